// The commands that the module sends as a Modbus master: "command.list" and every other "*.list" file.
#pragma once

#include <QStringList>
#include <QVector>
#include <array>
#include <optional>

struct ModbusCommand
{
    enum Cell {
        Item,
        Address,
        Function,
        Register,
        Quantity,
        WriteAddr,
        ResponseTime,
        Repeat,
        Operation,
        Parameter,
        Reserve,
        CellCount
    };

    std::array<QString, CellCount> cells; // as typed: "0x03"
    bool isSelected = false;              // only selected commands are built
    QString description;

    // A text typed into a cell as it is kept. Without "0x" a quantity, a count or a time is decimal, all else
    // hexadecimal. Nothing when it is no number that the cell can hold.
    static std::optional<QString> entered(Cell cell, const QString &typed);

    int valueOf(Cell cell) const;
    bool isReadable() const; // no cell holds anything but a number
    bool isComplete() const; // Item and Reserve may stay empty
};

using ModbusCommands = QVector<ModbusCommand>;

ModbusCommand parseCommandListLine(const QString &line);
QString commandListLine(const ModbusCommand &command);

// Empty without a file; nothing when it cannot be read.
std::optional<ModbusCommands> readCommandListFile(const QString &path);
// Incomplete commands are left out.
[[nodiscard]] bool writeCommandListFile(const QString &path, const ModbusCommands &commands);
