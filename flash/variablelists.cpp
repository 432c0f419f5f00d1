/*
 * Packs the pages' batches of variable writes into the flash image, with a table that tells where
 * each page's list lies. Room for the table is reserved first, then each page's file is read,
 * compiled and appended while the entries gather in memory, and last the table is written into its
 * room. Problems are reported to the build log.
 */
#include "flash/variablelists.h"

#include "format/layout.h"
#include "format/tables.h"
#include "project/variablecontrol.h"

namespace {

constexpr int longestBatch = 0xFF, longestList = 0xFFFF; // as the length fields hold them

QByteArray compileList(const VariableBatches &batches, const QString &page, BuildLog &log)
{
    ByteWriter list;
    for (const VariableBatch &batch : batches) {
        // Two bytes of address and two of value for each write, so a batch holds at most 63: 64
        // would need 256 bytes, more than the length byte can tell.
        const int length = 4 * batch.writes.size();
        const QString where = Build::tr("%1: variable association list, number %2").arg(page).arg(batch.key);
        if (length == 0)
            continue;
        if (length > longestBatch || list.size() + 3 + length > longestList) {
            log.error(Build::tr("%1 is left out: it has too many writes").arg(where));
            continue;
        }
        if (batch.key > 0xFF)
            log.error(Build::tr("%1 starts with the key %2").arg(where).arg(batch.key & 0xFF));
        list.u8(batch.key).u8(0).u8(length);
        for (const VariableWrite &write : batch.writes)
            list.le16(int(write.address)).le16(int(write.value));
    }
    return list.data();
}

int lastKeyOf(const VariableBatches &batches)
{
    int key = 0;
    // A batch without writes is not in the list, so its key doesn't count.
    for (const VariableBatch &batch : batches)
        key = batch.writes.isEmpty() ? key : batch.key;
    return key;
}

} // namespace

void packVariableLists(FlashBuild &build, int pageCount)
{
    build.log.line();
    build.log.line("Get page widget data...");
    build.header.varCtrlAddr = build.flash.reserve(pageCount * entrySize<VarCtrlTableEntry>());
    ByteWriter table;
    for (int page = 0; page < pageCount; ++page) {
        const QString path = build.settings.variableControlFile(page);
        const auto batches = readVariableControlFile(path);
        if (!batches)
            failBuild(build, Build::tr("Can't read %1").arg(path));
        const QByteArray list = compileList(batches.value_or(VariableBatches()), pageName(page), build.log);
        // The cursor is read before the list is appended, so the entry points at the list's first
        // byte.
        writeEntry(table, VarCtrlTableEntry{build.flash.cursor(), quint16(list.size()),
                                            quint16(lastKeyOf(batches.value_or(VariableBatches())))});
        build.flash.append(list);
    }
    build.flash.write(build.header.varCtrlAddr, table.data());
    build.log.line("Make Var_all.bin");
}
