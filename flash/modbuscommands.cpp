/*
 * Turns the project's selected Modbus commands into records of one size and enters their address
 * and length in the header. Each command is checked on its own: a bad one is reported and left
 * out, and the rest go on. With master mode off, no readable file or nothing selected, the result
 * is empty and the header is left as it was.
 */
#include "flash/modbuscommands.h"

#include "project/commandlist.h"

#include <QFile>
#include <functional>

namespace {

// Must equal what compileCommand() writes: six single bytes and five numbers of two bytes make 6 +
// 10 = 16.
constexpr int recordSize = 16;

bool isKnownFunction(int function)
{
    return (function >= 0x01 && function <= 0x06) || function == 0x0F || function == 0x10;
}

// Numbers of two bytes have the high byte first, as on the wire.
QByteArray compileCommand(const ModbusCommand &command)
{
    using Command = ModbusCommand;
    ByteWriter record;
    const auto byte = [&](Command::Cell cell) { record.u8(command.valueOf(cell)); };
    const auto word = [&](Command::Cell cell) { record.bytes(highByteFirst(command.valueOf(cell))); };
    record.u8(0xA5);
    byte(Command::Address);
    byte(Command::Function);
    word(Command::Register);
    word(Command::Quantity);
    word(Command::WriteAddr);
    word(Command::ResponseTime);
    byte(Command::Repeat);
    byte(Command::Operation);
    word(Command::Parameter);
    byte(Command::Reserve);
    return record.data();
}

} // namespace

QByteArray compileCommandList(FlashBuild &build)
{
    const QString path = build.settings.commandListFile();
    if (!build.settings.project.modbusMaster) {
        // Read for the warning alone: an unreadable file counts as empty here and does not fail
        // the build.
        const ModbusCommands unused = readCommandListFile(path).value_or(ModbusCommands());
        if (std::any_of(unused.begin(), unused.end(), std::mem_fn(&ModbusCommand::isSelected)))
            build.log.warning(Build::tr(
                "The Modbus commands are left out: \"Master mode\" is off in the project settings"));
        return {};
    }
    if (!QFile::exists(path)) {
        build.log.line("Open fail: " + path);
        return {};
    }
    const auto commands = readCommandListFile(path);
    if (!commands) {
        failBuild(build, Build::tr("Can't read %1").arg(path));
        return {};
    }

    // The area holds 0x4000 / 16 = 1024 records, so the 1025th good command is reported.
    QByteArray records;
    bool isAnySelected = false;
    for (const ModbusCommand &command : *commands) {
        if (!command.isSelected)
            continue;
        // Set before the checks: a list whose selected commands are all bad is not called empty,
        // and the header then gets a length of 0.
        isAnySelected = true;
        if (!isKnownFunction(command.valueOf(ModbusCommand::Function)))
            build.log.error(Build::tr("Wrong command index: %1").arg(commandListLine(command)));
        else if (!command.isReadable())
            build.log.error(Build::tr("Unreadable number in the command: %1").arg(commandListLine(command)));
        else if (records.size() + recordSize > commandAreaSize)
            build.log.error(Build::tr("No room for the command: %1").arg(commandListLine(command)));
        else
            records += compileCommand(command);
    }
    if (!isAnySelected) {
        build.log.line("Command.list have nothing!");
        return {};
    }
    build.header.modbusAddr = build.header.varInitAddr + commandAreaAddress;
    build.header.modbusLen = quint32(records.size());
    return records;
}
