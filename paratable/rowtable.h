// A table of captions and values. A value is typed, or chosen in the editor that a double click, Enter or a
// click on the value's mark opens.
#pragma once

#include "paratable/rowmodel.h"

#include <QTableView>
#include <optional>

class Project;

class RowTable : public QTableView
{
    Q_OBJECT

public:
    explicit RowTable(RowModel *rows, QWidget *parent = nullptr); // takes the rows over

    void setProject(Project *project) { openProject = project; } // which choices and files come from
    void setLanguage(Language language);

    // What is being typed counts as entered. To be called before saving, closing, or anything else that works
    // on the rows while a cell may still be open.
    void commitTyped();

signals:
    void logged(const QString &line);

protected:
    virtual void openDialog(const ParaRow &) {}         // for rows that are edited in a window of their own
    virtual int picturesBehind(int) const { return 0; } // those in a row, which belong to it
    void dropTyped();

    bool event(QEvent *event) override;
    void keyPressEvent(QKeyEvent *event) override;
    void keyboardSearch(const QString &) override {} // it would lead to a cell that takes the next keys
    void mousePressEvent(QMouseEvent *event) override;
    void mouseReleaseEvent(QMouseEvent *event) override;
    void resizeEvent(QResizeEvent *event) override;
    QModelIndex moveCursor(CursorAction action, Qt::KeyboardModifiers modifiers) override;

protected slots:
    void closeEditor(QWidget *editor, QAbstractItemDelegate::EndEditHint hint) override;

private:
    enum class Answer { Taken, Dismissed, NoEditor };

    void fitCaptions();
    void editValue(int row); // by typing
    Answer openEditor(int row);
    std::optional<QString> pick(int row);
    Answer pickNumberedFile(int row);
    QString otherEndOf(int row) const;
    QString faultOfOrder(int row, const QString &picture) const;
    bool isMark(const QModelIndex &index, QPoint point) const;

    RowModel *rows;
    Project *openProject = nullptr;
    int pressedMark = -1; // row
    int fittedWidth = 0;  // of the captions, unless the user has set another
};
