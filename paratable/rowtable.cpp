/*
 * Shows the rows of a RowModel and decides whether a value is typed or chosen. Double click, Enter
 * and a click on a mark lead to openEditor(), which opens a window of the row's own, a list of
 * choices, a colour or a file, and answers with what became of it; from that answer the caller
 * decides whether typing starts instead. Chosen values go to the model by setText(), typed ones by
 * its setData(). The current cell is kept in the value column, and setProject() has to come before
 * choices or files are opened.
 */
#include "paratable/rowtable.h"

#include "common/text.h"
#include "look/messages.h"
#include "look/tablelook.h"
#include "paratable/choices.h"
#include "paratable/incoming.h"
#include "paratable/pickers.h"
#include "paratable/rowdelegate.h"
#include "project/project.h"

#include <QApplication>
#include <QHeaderView>
#include <QKeyEvent>
#include <utility>

RowTable::RowTable(RowModel *rows, QWidget *parent)
    : QTableView(parent)
    , rows(rows)
{
    // setModel() does not take ownership; as a child, the model is deleted with the table.
    rows->setParent(this);
    setModel(rows);
    setItemDelegate(new RowDelegate(*rows, this));
    setTableLook(*this, {130, 0});
    // The starting width counts as fitted, otherwise the first fitCaptions() would take it for one
    // drawn by the user.
    fittedWidth = horizontalHeader()->sectionSize(RowModel::CaptionColumn);
    horizontalHeader()->setDefaultAlignment(Qt::AlignLeft | Qt::AlignVCenter);
    verticalHeader()->setDefaultSectionSize(fontMetrics().height() + 4); // there are many
    setSelectionMode(SingleSelection);
    // Double click is no trigger here because the handler below first tries the value's editor.
    // After a dismissed choice it still goes on to typing, unlike Enter.
    setEditTriggers(EditKeyPressed | AnyKeyPressed);
    connect(rows, &RowModel::modelReset, this, &QTableView::scrollToTop);
    connect(rows, &RowModel::modelReset, this, &RowTable::fitCaptions);
    connect(this, &QTableView::doubleClicked, this, [this](const QModelIndex &index) {
        if (openEditor(index.row()) != Answer::Taken)
            editValue(index.row());
    });
}

// The captions are read whole where the values keep enough room, as long as the user has not drawn the line.
void RowTable::fitCaptions()
{
    QHeaderView *header = horizontalHeader();
    // A width other than the one last set here was drawn by the user, and from then on it stays.
    if (header->sectionSize(RowModel::CaptionColumn) != fittedWidth)
        return;
    const int wanted =
        qMax(header->sectionSizeHint(RowModel::CaptionColumn), sizeHintForColumn(RowModel::CaptionColumn));
    // In a viewport 400 wide the captions get at most 240, even if they want 300.
    header->resizeSection(RowModel::CaptionColumn, qMin(wanted, viewport()->width() * 6 / 10));
    // Read back and not taken from the request, since the header may hold a section to its own
    // limits.
    fittedWidth = header->sectionSize(RowModel::CaptionColumn);
}

void RowTable::resizeEvent(QResizeEvent *event)
{
    QTableView::resizeEvent(event);
    fitCaptions();
}

void RowTable::setLanguage(Language language)
{
    // Comes first because refreshing the rows could take the open cell's text with it.
    commitTyped();
    rows->setLanguage(language);
    fitCaptions();
}

void RowTable::commitTyped()
{
    // indexWidget() also finds an open editor. Committing sends its text through setData(); NoHint
    // then closes it without moving to another cell.
    if (QWidget *editor = state() == EditingState ? indexWidget(currentIndex()) : nullptr) {
        commitData(editor);
        closeEditor(editor, QAbstractItemDelegate::NoHint);
    }
}

void RowTable::dropTyped()
{
    // Closed without commitData(), so the typed text does not reach the model.
    if (QWidget *editor = state() == EditingState ? indexWidget(currentIndex()) : nullptr)
        closeEditor(editor, QAbstractItemDelegate::RevertModelCache);
}

void RowTable::editValue(int row)
{
    const QModelIndex value = rows->index(row, RowModel::ValueColumn);
    setCurrentIndex(value);
    if (value.flags() & Qt::ItemIsEditable)
        edit(value);
}

RowTable::Answer RowTable::openEditor(int row)
{
    const Editor editor = rows->row(row).editor;
    switch (editor.kind) {
    case Editor::None:
    case Editor::Fixed:
        return Answer::NoEditor;
    case Editor::Part:
    case Editor::Items:
    case Editor::Languages:
        openDialog(rows->row(row));
        return Answer::Taken;
    default:
        break;
    }
    // What is left here is neither a list of choices nor a colour, so it is picked as a file.
    if (!hasChoices(editor) && editor.kind != Editor::Colour)
        return pickNumberedFile(row);
    const std::optional<QString> value = pick(row);
    if (!value)
        return Answer::Dismissed;
    // Unlike setData(), this stores the value even where it equals the one shown.
    rows->setText(row, *value);
    return Answer::Taken;
}

std::optional<QString> RowTable::pick(int row)
{
    const ParaRow &shown = rows->row(row);
    if (hasChoices(shown.editor)) {
        openProject->refresh(); // fonts may have been added
        const QRect cell = visualRect(rows->index(row, RowModel::ValueColumn));
        return pickChoice(choicesOf(shown.editor, *openProject), shown.text,
                          viewport()->mapToGlobal(cell.bottomLeft()), this);
    }
    return pickColour(shown.editor, shown.text, window());
}

// What the project cannot take leaves the row as it is.
RowTable::Answer RowTable::pickNumberedFile(int row)
{
    // A copy, as a reference into the rows would dangle if they were replaced while the user
    // picks.
    const ParaRow shown = rows->row(row);
    const std::optional<QString> path = pickFile(shown.editor, shown.text, *openProject, window());
    if (!path)
        return Answer::Dismissed;
    const QString name = fileNameOfPath(*path), mediaFolder = openProject->mediaFolder(shown.editor);
    // Each check runs if the one before found no fault, and the file is brought in last, so a
    // refused one leaves the project's folder untouched.
    QString error = faultOfMedia(*path, mediaFolder);
    if (error.isEmpty())
        error = faultOfOrder(row, name);
    if (error.isEmpty()) {
        // A row with pictures behind it finds the far end of its range from the chosen path and
        // their count. Any other row takes it from its neighbour, or has none.
        const int behind = picturesBehind(row);
        const QString otherEnd = behind ? lastPictureBehind(*path, behind) : otherEndOf(row);
        error = bringIntoProject(*path, otherEnd, mediaFolder, window());
    }
    openProject->refresh(); // the file may be a new one
    if (error.isEmpty()) {
        rows->setText(row, name);
    } else {
        emit logged(error);
        showInfoBox(error, tr("Message"), window());
    }
    // Also after an error, so that a double click does not go on to typing.
    return Answer::Taken;
}

// Of a numbered range of pictures; empty for other rows.
QString RowTable::otherEndOf(int row) const
{
    // The two ends must be neighbouring rows, the first picture directly above the last; the row
    // numbers are not checked.
    const Editor::Kind kind = rows->row(row).editor.kind;
    return kind == Editor::FirstPicture  ? rows->row(row + 1).text
           : kind == Editor::LastPicture ? rows->row(row - 1).text
                                         : QString();
}

QString RowTable::faultOfOrder(int row, const QString &picture) const
{
    const QString other = otherEndOf(row);
    const int number = fileNumberOf(picture), otherNumber = fileNumberOf(other);
    const bool isFirst = rows->row(row).editor.kind == Editor::FirstPicture;
    // Equal numbers are refused too: with a first picture 12, a last one of 12 fails and 13
    // passes. Without another end there is no order to break.
    return other.isEmpty() || (isFirst ? number < otherNumber : number > otherNumber)
               ? QString()
               : tr("The lastIcon ID must be larger than the firstIcon ID.");
}

// Del belongs to the cell, and not to the widget whose rows these are.
bool RowTable::event(QEvent *event)
{
    // Accepting the override makes Qt send Del on as a key press, which reaches keyPressEvent(),
    // instead of triggering a shortcut.
    if (event->type() == QEvent::ShortcutOverride && static_cast<QKeyEvent *>(event)->key() == Qt::Key_Delete)
        event->accept();
    return QTableView::event(event);
}

void RowTable::keyPressEvent(QKeyEvent *event)
{
    const int row = currentIndex().row();
    if (row < 0 || state() == EditingState) {
        QTableView::keyPressEvent(event);
    } else if (event->key() == Qt::Key_Return || event->key() == Qt::Key_Enter) {
        if (openEditor(row) == Answer::NoEditor)
            editValue(row);
    } else if (event->key() == Qt::Key_Delete) {
        // setData() leaves rows alone that cannot be typed in, so Del does not empty them.
        rows->setData(rows->index(row, RowModel::ValueColumn), QString(), Qt::EditRole);
    } else {
        QTableView::keyPressEvent(event);
    }
}

bool RowTable::isMark(const QModelIndex &index, QPoint point) const
{
    // The cast relies on the delegate set in the constructor; one of another class must not be put
    // in its place.
    return index.isValid() &&
           static_cast<RowDelegate *>(itemDelegate())->markOf(index, visualRect(index)).contains(point);
}

// The captions only name the values.
void RowTable::mousePressEvent(QMouseEvent *event)
{
    const QModelIndex pressed = indexAt(event->pos());
    // The press just remembers the row. The editor opens on release over the same mark, so
    // dragging away cancels it.
    pressedMark = event->button() == Qt::LeftButton && isMark(pressed, event->pos()) ? pressed.row() : -1;
    QTableView::mousePressEvent(event);
    if (currentIndex().column() == RowModel::CaptionColumn)
        setCurrentIndex(rows->index(currentIndex().row(), RowModel::ValueColumn));
}

void RowTable::mouseReleaseEvent(QMouseEvent *event)
{
    QTableView::mouseReleaseEvent(event);
    // Cleared before openEditor(), which may run a window of its own, so that no later release
    // finds an old row.
    const int row = std::exchange(pressedMark, -1);
    const QModelIndex released = indexAt(event->pos());
    if (row >= 0 && released.row() == row && isMark(released, event->pos()))
        openEditor(row);
}

QModelIndex RowTable::moveCursor(CursorAction action, Qt::KeyboardModifiers modifiers)
{
    // Without a current cell this is -1, and MoveNext leads to row 0. At the first and last row
    // the cursor stays and does not wrap round.
    int row = currentIndex().row();
    if (action == MoveNext)
        row = qMin(row + 1, rows->rowCount() - 1);
    else if (action == MovePrevious)
        row = qMax(row - 1, 0);
    else
        row = QTableView::moveCursor(action, modifiers).row();
    return rows->index(row, RowModel::ValueColumn);
}

// Tab goes on to the next value, and into it where it is typed.
void RowTable::closeEditor(QWidget *editor, QAbstractItemDelegate::EndEditHint hint)
{
    const bool goesOn =
        hint == QAbstractItemDelegate::EditNextItem || hint == QAbstractItemDelegate::EditPreviousItem;
    // Given the original hint, the base class would itself open the next editable cell for typing,
    // even one whose value is chosen from a list.
    QTableView::closeEditor(editor, goesOn ? QAbstractItemDelegate::NoHint : hint);
    if (!goesOn)
        return;
    const QModelIndex next =
        moveCursor(hint == QAbstractItemDelegate::EditNextItem ? MoveNext : MovePrevious, Qt::NoModifier);
    setCurrentIndex(next);
    if (rows->row(next.row()).editor.kind == Editor::None)
        edit(next);
}
