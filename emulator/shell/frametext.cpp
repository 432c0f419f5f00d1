/*
 * Joins header, length, function, address, data and, unless the config turns it off, a CRC into
 * one line of hex parts separated by blanks.
 */
#include "emulator/shell/frametext.h"

#include "common/text.h"
#include "format/commandframe.h"

#include <QStringList>

namespace {

// 0F, but 1a
QString lengthText(int length)
{
    const QString digits = QString::number(length, 16);
    return digits.size() == 1 ? u'0' + digits.toUpper() : digits;
}

QString frameText(const QString &function, const QString &address, const QString &data,
                  const UiConfig &config)
{
    // Drops the "0x" that the address must begin with.
    const QString addressDigits = address.mid(2);
    QString counted = function + addressDigits + data;
    QStringList parts{function, addressDigits, data};
    // The CRC covers function, address and data, and is itself counted in the length. Without it a
    // read has 1 + 2 + 2 bytes for a four-digit address, so its length is 05.
    if (!(config.commOptions & UiConfig::NoCrc)) {
        parts += withoutBlanks(crcTextOf(QByteArray::fromHex(counted.toLatin1())));
        counted += parts.last();
    }
    const QString header = intToHexDigits(config.cmdHeader[0] << 8 | config.cmdHeader[1], 4);
    return (QStringList{header, lengthText(counted.size() / 2)} + parts).join(u' ');
}

} // namespace

QString readFrameText(const QString &address, const QString &value, const VariableType &type,
                      const UiConfig &config)
{
    // Four hex digits make a word: 8 digits ask for 2.
    const int words = hexOfValue(value, type).size() / 4;
    return frameText("03", address, intToHexDigits(words, 4), config);
}

QString writeFrameText(const QString &address, const QString &value, const VariableType &type,
                       const UiConfig &config)
{
    return frameText("10", address, hexOfValue(value, type), config);
}
