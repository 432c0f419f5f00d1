// A window on one of the project's data files. OK saves; Cancel does not; any other way of closing asks while
// something is unsaved. What could not be saved stays open. What is edited in a window that stays open beside
// the designer's is saved with the project.
#pragma once

#include <QMessageBox>

class QBoxLayout;
class QDialogButtonBox;

class DataDialog : public QDialog
{
    Q_OBJECT

public:
    DataDialog(const char *question, QWidget *parent); // in the derived class's words

    void accept() override;
    void reject() override;
    void cancel(); // without asking

    bool isReadable() const { return isRead; } // false where the file is there, but nothing can read it
    bool hasUnsavedChanges();
    [[nodiscard]] QString saveChanges(); // an error text for the user, empty when nothing is left unsaved

protected:
    void showEvent(QShowEvent *event) override;
    void changeEvent(QEvent *event) override;

    [[nodiscard]] virtual QString save() = 0; // an error text for the user, empty when all went well
    virtual void retranslate() {}             // for windows that stay open while the language changes
    virtual void discard() {}                 // undoes what was shown elsewhere meanwhile

    void openBelowPage(int width); // which shows what is typed
    void setModified(bool modified = true) { hasChanges = modified; }
    bool endTyping(); // a cell that is open counts as entered; false where that was refused

    QBoxLayout *const content; // above the buttons
    bool isRead = false;       // each window tells when it has read its file

private:
    void prepareButtons();

    const char *const question;
    QDialogButtonBox *const buttons;
    bool hasChanges = false;
};

// A file that is there but cannot be read must not be replaced by an empty one.
void showReadError(const QString &path, QWidget *parent);
