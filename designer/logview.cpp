#include "designer/logview.h"

#include <QKeyEvent>
#include <QScrollBar>

LogView::LogView(QWidget *parent)
    : QPlainTextEdit(parent)
{
    setReadOnly(true);
    setUndoRedoEnabled(false);
    setMaximumBlockCount(10000);
}

void LogView::log(const QString &lines)
{
    append(lines, {});
}

void LogView::logProblems(const QString &lines)
{
    QTextCharFormat red;
    red.setForeground(QColor(0xC53030));
    append(lines, red);
}

// The view's own way gives new lines the colour of the one that was clicked last.
void LogView::append(const QString &lines, const QTextCharFormat &format)
{
    const bool isAtEnd = verticalScrollBar()->value() == verticalScrollBar()->maximum();
    QTextCursor end(document());
    end.movePosition(QTextCursor::End);
    if (!document()->isEmpty())
        end.insertBlock();
    end.insertText(lines, format);
    if (isAtEnd)
        verticalScrollBar()->setValue(verticalScrollBar()->maximum());
}

// Text that is selected here is what Copy means.
bool LogView::event(QEvent *event)
{
    if (event->type() == QEvent::ShortcutOverride &&
        static_cast<QKeyEvent *>(event)->matches(QKeySequence::Copy) && textCursor().hasSelection())
        event->accept();
    return QPlainTextEdit::event(event);
}
