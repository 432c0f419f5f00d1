/*
 * Packs whole files behind a table of their addresses and lengths. The table's place is reserved
 * first and filled last, because an address is known only when its file is appended.
 */
#include "flash/filetable.h"

#include "common/files.h"
#include "common/inorder.h"
#include "format/layout.h"

QVector<BlockTableEntry> packFiles(FlashBuild &build, const QStringList &paths,
                                   const std::function<void(int)> &announce)
{
    const quint32 address = build.flash.reserve(paths.size() * entrySize<BlockTableEntry>());
    const auto read = [&](int number) -> std::optional<Block> {
        if (paths[number].isEmpty())
            return Block();
        const auto bytes = readFile(paths[number]);
        return bytes ? std::optional(Block(*bytes)) : std::nullopt;
    };
    QVector<BlockTableEntry> entries;
    ByteWriter table;
    // Entries are appended without a look at `number`, so files must arrive in rising order,
    // however many threads read them.
    makeInOrder(paths.size(), build.settings.threads, read,
                [&](int number, const std::optional<Block> &file) {
                    if (!paths[number].isEmpty())
                        announce(number);
                    if (!file)
                        failBuild(build, Build::tr("Can't read %1").arg(paths[number]));
                    // A file that failed goes on as an empty block: its number keeps its entry,
                    // and later numbers don't shift.
                    const Block block = file.value_or(Block());
                    entries.push_back({build.flash.cursor(), quint32(block.bytes.size())});
                    writeEntry(table, entries.last());
                    build.flash.append(block);
                });
    build.flash.write(address, table.data());
    return entries;
}
