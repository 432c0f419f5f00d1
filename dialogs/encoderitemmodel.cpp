/*
 * Turns one encoder item between its comma-separated text and table rows. The kind of the item
 * selects a list of row descriptions, and a value's index in values is also its index in that
 * list. load() and setText() pass texts through the row's correcting function, and item() joins
 * the values again. For two of the three kinds the report switch stands elsewhere in the text than
 * in the table, so load() and item() move it in opposite directions.
 */
#include "dialogs/encoderitemmodel.h"

#include "common/text.h"

#include <algorithm>

namespace {

// A comma left in a value would split it in two when the item is loaded again.
QString plain(const QString &text)
{
    return withoutSeparators(text);
}

// Everything but the exact word Enable counts as Disable, an empty text too.
QString toggle(const QString &text)
{
    return text == QLatin1String("Enable") ? text : QStringLiteral("Disable");
}

// An empty text gives 0xFFFF. Larger numbers keep their low 16 bits, so 12345 becomes 2345.
QString address(const QString &text)
{
    return intToHexText(text.isEmpty() ? 0xFFFF : quint16(hexTextToInt(text)), 4);
}

// Text that is not a whole number becomes 0.
QString number(const QString &text)
{
    return QString::number(text.toInt());
}

// Limits to 0 to 255: 300 becomes 255, and unreadable text becomes 0.
QString time(const QString &text)
{
    return QString::number(qBound(0, text.toInt(), 255));
}

// Describes one row: its caption, its starting value, how texts are corrected and what the cell
// offers for editing.
struct ItemRow
{
    Caption caption;
    const char *first; // value of a new item
    QString (*correct)(const QString &);
    Editor editor = {};
};

using ItemRows = std::vector<ItemRow>;

// Used three times in comboRows. Rows are told apart by index, so captions may repeat.
const Caption value{"    _赋值", "    _value"};

// The order is part of the stored text, so moving a row changes how existing items are read. The
// first value differs by kind: 1 here, 2 and 3 in the lists below.
const ItemRows clickRows{
    {{"功能名称", "controlMode"}, "1", plain, edit::fixed},
    {{"串口返回使能", "reportToHost"}, "Disable", toggle, edit::enableDisable},
    {{"变量地址", "writeAddr"}, "0xFFFF", address},
    {{"数据类型", "dataType"}, "short", plain, edit::dataTypeShort},
    {{"最小值", "minValue"}, "0", number},
    {{"最大值", "maxValue"}, "100", number},
    {{"步进", "adjStep"}, "1", number},
    {{"变量变化模式", "gradation"}, "+", plain, edit::plusMinus},
    {{"循环使能", "loop"}, "Enable", toggle, edit::enableDisable},
};

// correctRange() finds the limits through minRow and maxRow, which have to follow if rows are put
// in or moved above them.
const ItemRows rotationRows{
    {{"功能名称", "controlMode"}, "2", plain, edit::fixed},
    {{"串口返回使能", "reportToHost"}, "Disable", toggle, edit::enableDisable},
    {{"变量地址", "writeAddr"}, "0xFFFF", address},
    {{"数据类型", "dataType"}, "short", plain, edit::dataTypeShort},
    {{"最小值", "minValue"}, "0", number},
    {{"最大值", "maxValue"}, "100", number},
    {{"步进一", "adjStep1"}, "1", number},
    {{"步进二", "adjStep2"}, "10", number},
    {{"步进三", "adjStep3"}, "100", number},
    {{"循环使能", "loop"}, "Enable", toggle, edit::enableDisable},
};

// Three switches come first, then a group of rows for each of the three actions. The text has the
// same order as these rows.
const ItemRows comboRows{
    {{"功能名称", "controlMode"}, "3", plain, edit::fixed},
    {{"单击功能", "click"}, "Disable", toggle, edit::enableDisable},
    {{"双击功能", "double click"}, "Disable", toggle, edit::enableDisable},
    {{"长按功能", "long press"}, "Disable", toggle, edit::enableDisable},
    {{"单击跳转页面", "singleClickPageGoto"}, "", plain, edit::page},
    {{"单击串口返回使能", "singleClickReport"}, "Disable", toggle, edit::enableDisable},
    {{"操作变量地址", "singleClick_Addr"}, "0xFFFF", address},
    {value, "0xFFFF", address},
    {{"双击跳转页面", "doubleClickPageGoto"}, "", plain, edit::page},
    {{"双击触发的有效时间(50ms)", "doubleClickTimeGap(50ms)"}, "2", time},
    {{"双击串口返回使能", "doubleClickReport"}, "Disable", toggle, edit::enableDisable},
    {{"操作变量地址", "doubleClick_Addr"}, "0xFFFF", address},
    {value, "0xFFFF", address},
    {{"长按跳转页面", "longPressPageGoto"}, "", plain, edit::page},
    {{"长按触发的有效时间(50ms)", "longPressDuration(50ms)"}, "20", time},
    {{"长按串口返回使能", "longPressReport"}, "Disable", toggle, edit::enableDisable},
    {{"操作变量地址", "longPress_Addr"}, "0xFFFF", address},
    {value, "0xFFFF", address},
};

const ItemRows &rowsOf(EncoderKind kind)
{
    static const ItemRows none;
    switch (kind) {
    case EncoderKind::Click:
        return clickRows;
    case EncoderKind::Rotation:
        return rotationRows;
    case EncoderKind::Combo:
        return comboRows;
    default:
        return none;
    }
}

constexpr int reportRow = 1, minRow = 4, maxRow = 5;

// The report switch is the second row, but ends the text of all kinds but this one.
bool isInRowOrder(EncoderKind kind)
{
    return kind == EncoderKind::Combo;
}

} // namespace

// Starts from the kind's default values, so fields missing from a short text keep them and surplus
// fields are ignored. Whatever follows the first semicolon is dropped.
void EncoderItemModel::load(const QString &item)
{
    startItem(encoder_ItemKind(item));
    QStringList texts = item.section(u';', 0, 0).split(u',');
    // Moves the last field to index 1: of nine fields for a click, index 8. In a text of another
    // length the last field need not be the switch, so nothing is moved.
    if (!isInRowOrder(itemKind) && texts.size() == values.size())
        texts.move(texts.size() - 1, reportRow);
    for (int i = 0; i < qMin(texts.size(), values.size()); ++i)
        values[i] = rowsOf(itemKind)[size_t(i)].correct(texts[i]);
    refresh();
}

void EncoderItemModel::startItem(EncoderKind kind)
{
    itemKind = kind;
    values.clear();
    for (const ItemRow &row : rowsOf(kind))
        values += QString::fromLatin1(row.first);
    refresh();
}

void EncoderItemModel::clear()
{
    startItem(EncoderKind::Empty);
}

QString EncoderItemModel::item() const
{
    if (values.isEmpty())
        return QStringLiteral("NULL");
    QStringList texts = values;
    // Undoes the move made in load(), so that an item loaded and written again keeps its order.
    if (!isInRowOrder(itemKind))
        texts.move(reportRow, texts.size() - 1);
    return texts.join(u',');
}

void EncoderItemModel::setText(int row, const QString &text)
{
    values[row] = rowsOf(itemKind)[size_t(row)].correct(text);
    if (itemKind == EncoderKind::Rotation)
        correctRange();
    refresh();
}

// Keeps the minimum below the maximum within the signed 16-bit range. A minimum of 200 with a
// maximum of 100 gives 200 and 201; the minimum stops at 32766 to leave room for one more.
void EncoderItemModel::correctRange()
{
    const int least = qBound(-32768, values[minRow].toInt(), 32766);
    const int most = qBound(least + 1, values[maxRow].toInt(), 32767);
    values[minRow] = QString::number(least);
    values[maxRow] = QString::number(most);
}

void EncoderItemModel::refresh()
{
    QList<ParaRow> newRows;
    for (const ItemRow &row : rowsOf(itemKind)) {
        const char *caption = language == Language::Chinese ? row.caption.chinese : row.caption.english;
        // The size before the row is added is the index of its value.
        newRows += {QString::fromUtf8(caption), values[newRows.size()], row.editor};
    }
    updateRows(newRows);
}
