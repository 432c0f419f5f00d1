/*
 * Reads and writes lists of Modbus commands, one to a line. Cells read from a file pass through
 * entered(), the rule for typed text, but what it rejects is kept as it stands so that
 * isReadable() can report it. Writing fills in an empty Item and Reserve and takes separators out
 * of the texts, so a command read back may differ from the one written.
 */
#include "project/commandlist.h"

#include "common/files.h"
#include "common/text.h"

std::optional<QString> ModbusCommand::entered(Cell cell, const QString &typed)
{
    const QString text = typed.trimmed();
    const bool isWord = cell == Register || cell == Quantity || cell == WriteAddr || cell == ResponseTime ||
                        cell == Parameter;
    const bool isDecimal = cell == Quantity || cell == Repeat || cell == ResponseTime;
    // The same text can mean different numbers: "12" is 12 as a Quantity but 18 as an Address.
    const std::optional<int> value = typedNumber(text, isDecimal ? 10 : 16, isWord ? 0xFFFF : 0xFF);
    // Text with "0x" stays as typed once its value is found to fit; an empty cell is accepted as
    // empty.
    if (text.isEmpty() || (value && text.startsWith(QLatin1String("0x"))))
        return text;
    return value ? std::optional(intToHexText(*value, 2)) : std::nullopt;
}

int ModbusCommand::valueOf(Cell cell) const
{
    return hexTextToInt(cells[cell]);
}

bool ModbusCommand::isReadable() const
{
    // Item is passed over, and empty cells pass.
    return std::all_of(cells.begin() + Address, cells.end(), [](const QString &cell) {
        return cell.isEmpty() || (cell.startsWith(QLatin1String("0x")) && typedNumber(cell, 16, INT_MAX));
    });
}

bool ModbusCommand::isComplete() const
{
    // Relies on the order of Cell, with Item before Address and Reserve last.
    return std::none_of(cells.begin() + Address, cells.begin() + Reserve,
                        [](auto &cell) { return cell.isEmpty(); });
}

// "cell,cell ...;select;description", where select is 0 for a selected command; with less it always is.
ModbusCommand parseCommandListLine(const QString &line)
{
    const QStringList parts = line.split(u';');
    const QStringList fields = parts[0].split(u',');
    ModbusCommand command;
    for (int cell = 0; cell < ModbusCommand::CellCount; ++cell)
        command.cells[cell] = ModbusCommand::entered(ModbusCommand::Cell(cell), fields.value(cell))
                                  .value_or(fields.value(cell));
    // With all three parts, anything but "1" selects the command.
    command.isSelected = parts.size() < 3 || parts[1].trimmed() != u'1';
    command.description = parts.value(2);
    return command;
}

QString commandListLine(const ModbusCommand &command)
{
    QStringList fields;
    // A separator left inside a cell would shift the ones after it when the line is read.
    for (const QString &cell : command.cells)
        fields += withoutSeparators(cell);
    if (fields[ModbusCommand::Item].isEmpty())
        fields[ModbusCommand::Item] = QStringLiteral("0xA5");
    if (fields[ModbusCommand::Reserve].isEmpty())
        fields[ModbusCommand::Reserve] = QStringLiteral("0x00");
    // The description must stay one part on one line: "start; stop" is written as "start, stop".
    return fields.join(u',') + (command.isSelected ? QStringLiteral(";0;") : QStringLiteral(";1;")) +
           QString(command.description).replace(u';', u',').replace(u'\n', u' ');
}

std::optional<ModbusCommands> readCommandListFile(const QString &path)
{
    const auto lines = readTextLines(path).emptyIfMissing();
    if (!lines)
        return std::nullopt;
    ModbusCommands commands;
    // Blank lines and others without a separator are no commands.
    for (const QString &line : *lines)
        if (line.contains(u',') || line.contains(u';'))
            commands += parseCommandListLine(line);
    return commands;
}

bool writeCommandListFile(const QString &path, const ModbusCommands &commands)
{
    QString file;
    for (const ModbusCommand &command : commands)
        if (command.isComplete())
            file += commandListLine(command) + u'\n';
    return writeText(path, file, ByteOrderMark::No);
}
