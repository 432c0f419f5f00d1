/*
 * Builds the rows of the variable list from a fixed table of registers and from two
 * comma-separated lists of widgets. loadWidgetCsv() reads both lists, filters the touch list
 * through touchRows() and then walks the display list, where displayRows() makes the rows of one
 * widget and labelType() or numberType() finds the type of its value. Touch rows wait until the
 * display list reaches their page.
 */
#include "emulator/shell/variablelist.h"

#include "common/files.h"
#include "common/text.h"
#include "emulator/core/board.h"
#include "fonts/fontbin.h"

#include <algorithm>

namespace {

// Columns of a line. What stands in column 7 depends on the widget: a type code for texts and
// numbers, the preset address for a uitimer.
enum Cell { Page, WidgetName, Name, WriteAddr, ParameterAddr = 5, Kind = 7, PresetAddr = 7, ControlAddr = 9 };

VariableType textType(VariableEncoding encoding)
{
    return {true, {}, encoding};
}

VariableType labelType(int encodingCode)
{
    switch (encodingCode) {
    case FontEncoding::Gb2312:
        return textType(VariableEncoding::Gb2312);
    case FontEncoding::Big5:
        return textType(VariableEncoding::Big5);
    case FontEncoding::Unicode:
    case FontEncoding::UnicodeWidths:
    case FontEncoding::Custom:
        return textType(VariableEncoding::Unicode);
    case FontEncoding::TrueType:
    case FontEncoding::None: // what older lists call it
        return textType(VariableEncoding::Utf8);
    default:
        return textType(VariableEncoding::Gbk);
    }
}

// A single bit is read and written with its word.
VariableType numberType(int dataTypeCode)
{
    // Signed is a flag beside the size. Combinations without a case, such as Word | Signed, get a
    // default VariableType.
    switch (dataTypeCode) {
    case DataType::Byte:
        return {false, ValueType::Uchar};
    case DataType::Byte | DataType::Signed:
        return {false, ValueType::Char};
    case DataType::Word:
        return {false, ValueType::Ushort};
    case DataType::Double:
        return {false, ValueType::Uint};
    case DataType::Double | DataType::Signed:
        return {false, ValueType::Int};
    case DataType::Quad | DataType::Signed:
        return {false, ValueType::Longlong};
    default:
        return {};
    }
}

QString kindOf(const QStringList &cells)
{
    // "slider_3" gives "slider"; a line without a second cell gives an empty text.
    return cells.value(WidgetName).section(u'_', 0, 0);
}

// Of the touch widgets only those that hold a value.
QVector<AddressRow> touchRows(const QStringList &lines)
{
    QVector<AddressRow> rows;
    for (const QString &line : lines.mid(1)) {
        const QStringList cells = line.split(u',');
        const bool holdsValue = kindOf(cells) == "slider" || kindOf(cells) == "rtouch";
        // A single space stands for no address. A matching kind proves that the line has at least
        // two cells, so reading Page and WidgetName by index stays within it.
        if (holdsValue && cells.value(WriteAddr) != " ")
            rows += {cells[Page], cells[WidgetName], cells.value(Name), cells.value(WriteAddr)};
    }
    return rows;
}

QVector<AddressRow> displayRows(const QStringList &cells)
{
    QVector<AddressRow> rows;
    const auto add = [&](const QString &suffix, int address, const VariableType &type = {}) {
        rows += {cells[Page], cells[WidgetName], cells[Name] + suffix, cells[address], type};
    };
    const QString kind = kindOf(cells);
    if (cells[WriteAddr] != " ") {
        const bool isText = kind == "label" || kind == "textroll";
        const bool isNumber = kind == "number" || kind == "pngNumber";
        // The highest column that the kind needs must exist: 9 for a uitimer, 7 for texts and
        // numbers. A shorter line gives no rows at all, not even the vector address. Columns up to
        // 5 are checked by loadWidgetCsv().
        if (cells.size() <= (kind == "uitimer" ? ControlAddr : isText || isNumber ? Kind : 0))
            return {};
        if (kind == "uitimer") {
            add("_CalcAddr", WriteAddr);
            add("_PresetAddr", PresetAddr);
            add("_CtrlAddr", ControlAddr);
            return rows;
        }
        // Text codes are decimal, number codes hexadecimal: "11" is read as 11 for a label but as
        // 17 for a number.
        add({}, WriteAddr,
            isText             ? labelType(cells[Kind].toInt())
            : isNumber         ? numberType(cells[Kind].toInt(nullptr, 16))
            : kind == "qrcode" ? textType(VariableEncoding::Utf8)
                               : VariableType());
    }
    // 0xFFFF stands for no parameter address. A widget without a write address can still have this
    // row.
    if (cells[ParameterAddr] != "0xFFFF")
        add("_VectorAddr", ParameterAddr);
    return rows;
}

} // namespace

QVector<AddressRow> systemRows()
{
    static const std::pair<const char *, int> registers[] = {{"Switch page", Register::Page},
                                                             {"Brightness CTRL", Register::Brightness},
                                                             {"Year", Register::Year},
                                                             {"Month", Register::Month},
                                                             {"Day", Register::Day},
                                                             {"Hour", Register::Hour},
                                                             {"Minute", Register::Minute},
                                                             {"Second", Register::Second},
                                                             {"Refresh time", Register::SetClock},
                                                             {"Play music", Register::Sound},
                                                             {"Volume CTRL", Register::Volume},
                                                             {"Open pop_window", Register::Trigger},
                                                             {"Auto-dimming", Register::Dimming},
                                                             {"Dimming level", Register::DimmedLevel},
                                                             {"Time to enter sleep", Register::HoldTime},
                                                             {"Multi-language", Register::Language}};
    QVector<AddressRow> rows;
    for (const auto &[description, address] : registers)
        rows += {"-", "SystemFunction", description, intToHexText(address, 4)};
    return rows;
}

QVector<AddressRow> loadWidgetCsv(const QString &displayCsvPath, const QString &touchCsvPath)
{
    const auto touches = readTextLines(touchCsvPath), displays = readTextLines(displayCsvPath);
    if (!touches || !displays)
        return {};
    QVector<AddressRow> rows, waiting = touchRows(*touches);
    int page = -1;
    // Display lines are not sorted here, so ascending pages rest on their order in the file.
    for (const QString &line : displays->mid(1)) {
        const QStringList cells = line.split(u',');
        if (std::exchange(page, cells[Page].toInt()) != page) {
            // Moves out the touch rows up to this page, ahead of the page's display rows, and
            // keeps their order. With rows waiting for pages 0, 2 and 5 and the list now at page
            // 2, those of 0 and 2 go and 5 stays.
            const auto later =
                std::stable_partition(waiting.begin(), waiting.end(),
                                      [page](const AddressRow &row) { return row.page.toInt() <= page; });
            std::move(waiting.begin(), later, std::back_inserter(rows));
            waiting.erase(waiting.begin(), later);
        }
        // The first short line ends the display list, for instance an empty one at the end of the
        // file. Touch rows still waiting are added after the loop.
        if (cells.size() <= ParameterAddr)
            break;
        rows += displayRows(cells);
    }
    return rows + waiting;
}
