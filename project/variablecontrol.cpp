/*
 * Reads and writes the batches as lines of comma-separated fields. Reading takes each line with a
 * comma for one batch; writing puts a UTF-8 byte order mark in front and leaves out places that
 * are still unfilled.
 */
#include "project/variablecontrol.h"

#include "common/files.h"
#include "common/text.h"
#include "project/datafile.h"

namespace {

// "key,bytes,address,value,address,value ..."; a count of 0 stands for no writes, whatever follows it.
VariableBatch parseBatch(const QStringList &fields)
{
    // The caller passes only lines with a comma, so fields 0 and 1 exist. An address without a
    // value at the end is dropped.
    VariableBatch batch{fields[0].toInt(), {}};
    for (int at = 2; at + 1 < fields.size() && fields[1].toInt() != 0; at += 2)
        batch.writes += {quint32(hexTextToInt(fields[at])), quint32(hexTextToInt(fields[at + 1]))};
    return batch;
}

// The count is in bytes, four to a write: two filled places give 8, none gives 0.
QString batchLine(const VariableBatch &batch)
{
    QStringList writes;
    for (const VariableWrite &write : batch.writes)
        if (write.address != VariableWrite::noAddress)
            writes += intToHexText(int(write.address), 4) + u',' + intToHexText(int(write.value), 4);
    return QStringLiteral("%1,%2,%3\r\n").arg(batch.key).arg(4 * writes.size()).arg(writes.join(u','));
}

} // namespace

std::optional<VariableBatches> readVariableControlFile(const QString &path)
{
    const auto lines = readTextLines(path).emptyIfMissing();
    if (!lines)
        return std::nullopt;
    VariableBatches batches;
    for (const QString &line : *lines)
        if (line.contains(u','))
            batches += parseBatch(line.split(u','));
    return listOf(*lines, batches);
}

QByteArray variableControlText(const VariableBatches &batches)
{
    QByteArray text = "\xEF\xBB\xBF";
    for (const VariableBatch &batch : batches)
        text += batchLine(batch).toUtf8();
    return text;
}

bool writeVariableControlFile(const QString &path, const VariableBatches &batches)
{
    return writeFile(path, variableControlText(batches));
}
