/*
 * Registers a QSettings format with its own reader and writer. Reading leaves the parsing to a
 * second QSettings on the same open file and copies its keys. Writing builds the whole text in
 * memory, sends it in one go and reports a failed write or flush to QSettings.
 */
#include "common/inifile.h"

#include <QFile>
#include <QRegularExpression>
#include <utility>

namespace {

QString withEscapes(QString text)
{
    static const QRegularExpression plain(QStringLiteral("^[\\w./-]*$"),
                                          QRegularExpression::UseUnicodePropertiesOption);
    if (plain.match(text).hasMatch())
        return text;
    // Backslashes come first; later, those added for quotes and line breaks would be doubled too.
    text.replace(u'\\', QLatin1String("\\\\"));
    text.replace(u'"', QLatin1String("\\\""));
    text.replace(u'\n', QLatin1String("\\n"));
    return u'"' + text + u'"';
}

QString valueText(const QVariant &value)
{
    if (value.type() == QVariant::ByteArray) {
        QString bytes;
        // One hexadecimal digit is enough for small bytes, as a backslash or the closing bracket
        // follows: 5 and 10 become \x5\xa.
        for (char byte : value.toByteArray())
            bytes += QStringLiteral("\\x") + QString::number(quint8(byte), 16);
        return QStringLiteral("\"@ByteArray(%1)\"").arg(bytes);
    }
    QStringList texts;
    // Each text of a list is quoted by itself, so a comma within one does not split it.
    for (const QVariant &text : value.type() == QVariant::StringList ? value.toList() : QVariantList{value})
        texts += withEscapes(text.toString());
    return texts.join(QStringLiteral(", "));
}

bool read(QIODevice &device, QSettings::SettingsMap &values)
{
    // By another name, as QSettings has locked this one.
    QSettings file(QStringLiteral("/proc/self/fd/%1").arg(static_cast<QFile &>(device).handle()),
                   QSettings::IniFormat);
    file.setIniCodec("UTF-8");
    for (const QString &key : file.allKeys())
        values[key] = file.value(key);
    return file.status() != QSettings::AccessError; // a spoilt line costs no other one
}

bool write(QIODevice &device, const QSettings::SettingsMap &values)
{
    QString text, section;
    for (auto value = values.begin(); value != values.end(); ++value) {
        const int end = value.key().indexOf(u'/');
        const QString own = end < 0 ? QStringLiteral("General") : value.key().left(end);
        // The map is sorted by key, so a header is needed only where the section changes.
        // "view/grid/size" goes under [view] as grid\size.
        if (std::exchange(section, own) != own)
            text += u'[' + own + QStringLiteral("]\n");
        text += value.key().mid(end + 1).replace(u'/', u'\\') + u'=' + valueText(*value) + u'\n';
    }
    // QSettings takes what fails later for written.
    return device.write(text.toUtf8()) >= 0 && static_cast<QFileDevice &>(device).flush();
}

} // namespace

QSettings::Format wholeIniFormat()
{
    // Registered once, since each registration would yield another format.
    static const QSettings::Format format = QSettings::registerFormat(QStringLiteral("ini"), read, write);
    return format;
}
