// A window on one of the project's data files. OK saves; Cancel does not; any other way of closing asks while
// something is unsaved. What could not be saved stays open.
#pragma once

#include <QMessageBox>

class QBoxLayout;

class DataDialog : public QDialog
{
    Q_OBJECT

public:
    DataDialog(const QString &question, QWidget *parent);

    void accept() override;
    void reject() override;
    void closeWithProject(); // asks as well, but the user cannot stay

protected:
    void showEvent(QShowEvent *event) override;

    [[nodiscard]] virtual bool save() = 0; // tells the user what went wrong
    virtual void discard() {}              // undoes what was shown elsewhere meanwhile

    void setModified(bool modified = true) { hasChanges = modified; }
    bool isModified() const { return hasChanges; }
    void endTyping(); // a cell that is open counts as entered

    QBoxLayout *const content; // above the buttons

private:
    void cancel();
    void leave(QMessageBox::StandardButtons answers);

    const QString question;
    bool hasChanges = false;
};

void showSaveError(const QString &path, QWidget *parent);
// A file that is there but cannot be read must not be replaced by an empty one.
void showReadError(const QString &path, QWidget *parent);
