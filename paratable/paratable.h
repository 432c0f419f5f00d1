// The parameters of the current widget, of the selected group or of the page itself: one row each, its
// caption and its value. A value is typed, or chosen in the editor that a double click or Enter opens.
#pragma once

#include "page/openpage.h"

#include <QPointer>
#include <QTableView>
#include <optional>

class ParaModel;

class ParaTable : public QTableView
{
    Q_OBJECT

public:
    explicit ParaTable(QWidget *parent = nullptr);

    void setPage(OpenPage *page); // null while no project is open
    void setLanguage(Language language);

    // What is being typed counts as entered. To be called before saving, closing, or anything else that works
    // on the page while a cell may still be open.
    void commitTyped();

signals:
    // The row is edited in a window of its own (Editor::Part, Items and Languages), which changes the page.
    void dialogRequested(int position, const Editor &editor);
    void logged(const QString &line);

protected:
    bool event(QEvent *event) override;
    void keyPressEvent(QKeyEvent *event) override;
    void mousePressEvent(QMouseEvent *event) override;
    QModelIndex moveCursor(CursorAction action, Qt::KeyboardModifiers modifiers) override;

protected slots:
    void closeEditor(QWidget *editor, QAbstractItemDelegate::EndEditHint hint) override;

private:
    enum class Answer { Taken, Dismissed, NoEditor };

    void editValue(int row); // by typing
    Answer openEditor(int row);
    std::optional<QString> pick(int row);
    std::optional<QString> pickNumberedFile(int row);
    bool keepsRangeOrder(int row, const QString &picture);
    void enterValue(int row, const QString &text);
    void dropTyped();

    QPointer<OpenPage> page;
    ParaModel *rows;
};
