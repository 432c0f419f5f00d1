/*
 * Reads, writes and applies the initial values of variables. Lines become pairs of address and
 * data that stay text until applyVariableInits() turns them into bytes for the image, so a faulty
 * line can be read, kept and reported.
 */
#include "project/variableinit.h"

#include "common/files.h"
#include "common/hexlists.h"
#include "common/text.h"
#include "project/datafile.h"
#include "widgets/compile.h"

namespace {

constexpr int mostBytes = 4096;

// Commas separate the fields of a line, but for those of a text in quotes.
QString firstFieldOf(const QString &text)
{
    bool isQuoted = false;
    for (int at = 0; at < text.size(); ++at) {
        if (text[at] == u'"')
            isQuoted = !isQuoted;
        if (text[at] == u',' && !isQuoted)
            return text.left(at);
    }
    return text;
}

// Takes out line ends and each comma outside quotes, since either would split the line when it is
// read again: 12,34 becomes 1234.
QString fieldOf(QString text)
{
    for (QChar lineEnd : {u'\r', u'\n'})
        text.remove(lineEnd);
    for (int end = firstFieldOf(text).size(); end < text.size(); end = firstFieldOf(text).size())
        text.remove(end, 1);
    return text;
}

bool apply(const VariableInit &init, VariableImage &varImage)
{
    bool isAddress = false;
    // Addresses count words, the image counts bytes: "0x0010" loses its first two characters and
    // stands for byte 32.
    const int address = init.address.midRef(2).toUShort(&isAddress, 16);
    const QByteArray bytes = parseVariableInitData(init.data);
    // The area's last word always starts as 0.
    return isAddress && !bytes.isEmpty() && 2 * address + bytes.size() < varImage.size() &&
           varImage.store(address, bytes);
}

} // namespace

std::optional<VariableInits> readVariableInitFile(const QString &path)
{
    const auto lines = readTextLines(path).emptyIfMissing();
    if (!lines)
        return std::nullopt;
    // Without a comma in any line the list stays empty; with one, even blank lines become entries.
    VariableInits inits;
    if (!lines->filter(QStringLiteral(",")).isEmpty())
        for (const QString &line : *lines)
            inits += {line.section(u',', 0, 0), firstFieldOf(line.section(u',', 1))};
    return listOf(*lines, inits);
}

bool writeVariableInitFile(const QString &path, const VariableInits &inits)
{
    QString file;
    for (const VariableInit &init : inits)
        file += fieldOf(init.address) + u',' + fieldOf(init.data) + u'\n';
    return writeText(path, file, ByteOrderMark::No, LineEnd::CrLf);
}

// Longer data is cut at the limit, not refused.
QByteArray parseVariableInitData(const QString &data)
{
    return typedDataToBytes(data, [](const QString &text) { return text.toUtf8(); }).left(mostBytes);
}

// Entries without an address or without data are passed over silently.
QStringList applyVariableInits(const VariableInits &inits, VariableImage &varImage)
{
    QStringList errors;
    for (const VariableInit &init : inits)
        if (!init.address.isEmpty() && !init.data.isEmpty() && !apply(init, varImage))
            errors += QStringLiteral("VariableInit.txt: ") + init.address + u',' + init.data;
    return errors;
}
