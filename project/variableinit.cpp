#include "project/variableinit.h"

#include "common/files.h"
#include "common/text.h"
#include "project/datafile.h"
#include "widgets/compile.h"

namespace {

constexpr int mostBytes = 4096;

QString fieldOf(QString text)
{
    for (QChar separator : {u',', u'\r', u'\n'})
        text.remove(separator);
    return text;
}

bool appendHexBytes(QByteArray &bytes, const QByteArray &digits)
{
    for (int i = 0; i + 1 < digits.size(); i += 2)
        bytes += char(hexPairToByte(QLatin1Char(digits[i]), QLatin1Char(digits[i + 1])));
    return digits.size() % 2 == 0;
}

bool apply(const VariableInit &init, VariableImage &varImage)
{
    bool isAddress = false;
    const int address = init.address.midRef(2).toUShort(&isAddress, 16);
    const QByteArray bytes = parseVariableInitData(init.data);
    // The area's last word always starts as 0.
    return isAddress && !bytes.isEmpty() && 2 * address + bytes.size() < varImage.size() &&
           varImage.store(address, bytes);
}

} // namespace

std::optional<VariableInits> readVariableInitFile(const QString &path)
{
    const auto lines = readDataLines(path);
    if (!lines)
        return std::nullopt;
    VariableInits inits;
    for (const QString &line : *lines)
        inits += {line.section(u',', 0, 0), line.section(u',', 1, 1)};
    return inits;
}

bool writeVariableInitFile(const QString &path, const VariableInits &inits)
{
    QString file;
    for (const VariableInit &init : inits)
        file += fieldOf(init.address) + u',' + fieldOf(init.data) + u'\n';
    return writeText(path, file, ByteOrderMark::No, LineEnd::CrLf);
}

QByteArray parseVariableInitData(const QString &data)
{
    const QByteArray text = data.toUtf8();
    QByteArray bytes, digits;
    for (int at = 0; at < text.size() && text[at] != '/'; ++at) {
        if (text[at] == '"') {
            const int end = text.indexOf('"', at + 1);
            bytes += text.mid(at + 1, end < 0 ? -1 : end - at - 1);
            at = end < 0 ? text.size() : end;
            digits.clear();
        } else if (text[at] == ' ') {
            if (!appendHexBytes(bytes, digits))
                return QByteArray();
            digits.clear();
        } else if (text[at] > ' ' && quint8(text[at]) < 0x80) {
            digits += text[at];
        }
    }
    return appendHexBytes(bytes, digits) ? bytes.left(mostBytes) : QByteArray();
}

QStringList applyVariableInits(const VariableInits &inits, VariableImage &varImage)
{
    QStringList errors;
    for (const VariableInit &init : inits)
        if (!init.address.isEmpty() && !init.data.isEmpty() && !apply(init, varImage))
            errors += QStringLiteral("VariableInit.txt: ") + init.address + u',' + init.data;
    return errors;
}
