#include "fonts/ttffont.h"

#include "common/filecache.h"
#include "common/files.h"

#include <QCoreApplication>
#include <QCryptographicHash>
#include <QFontDatabase>
#include <QHash>
#include <QSemaphore>
#include <QThread>
#include <QtEndian>
#include <atomic>

namespace {

std::atomic_bool isMainThreadWaiting;

// A text may need a substitute font at any moment in the main thread, where Qt then reads the system's list
// without a lock. So nobody else changes it, unless the main thread is waiting and draws nothing meanwhile.
// One that does not answer is waiting, too.
void runInMainThread(const std::function<void()> &work)
{
    struct Turn
    {
        std::atomic_flag isTaken;
        QSemaphore done;
    };
    if (QThread::currentThread() == qApp->thread())
        return work();
    const auto turn = std::make_shared<Turn>();
    QMetaObject::invokeMethod(qApp, [turn, work] {
        if (!turn->isTaken.test_and_set()) {
            work();
            turn->done.release();
        }
    });
    constexpr int patience = 2000, interval = 10;
    for (int waited = 0; waited < patience && !isMainThreadWaiting; waited += interval)
        if (turn->done.tryAcquire(1, interval))
            return;
    if (turn->isTaken.test_and_set())
        turn->done.acquire();
    else
        work();
}

// The "name" table that gives a font this one name.
QByteArray nameTable(const QString &name)
{
    QByteArray text(2 * name.size(), 0);
    for (int i = 0; i < name.size(); ++i)
        qToBigEndian(name[i].unicode(), text.data() + 2 * i);
    constexpr quint16 header[]{0, 2, 6 + 2 * 12}; // version, names, where the texts begin
    QByteArray table;
    const auto add = [&](quint16 word) {
        word = qToBigEndian(word);
        table.append(reinterpret_cast<const char *>(&word), sizeof word);
    };
    for (quint16 word : header)
        add(word);
    for (quint16 kind : {1, 4}) // family and full name, in UTF-16 for English
        for (quint16 word : {quint16(3), quint16(1), quint16(0x409), kind, quint16(text.size()), quint16(0)})
            add(word);
    return table + text;
}

// Fonts are told apart by their family: two versions of a file, or two that carry the same name, would be
// drawn as one. So each is listed under a name of its own.
QByteArray renamed(QByteArray font, const QString &name)
{
    constexpr int entryLength = 16;
    const auto wordAt = [&](qint64 position) {
        return position + 4 > font.size() ? 0 : qFromBigEndian<quint32>(font.constData() + position);
    };
    const qint64 header = font.startsWith("ttcf") ? wordAt(12) : 0; // of several fonts the first
    const int tables = wordAt(header + 4) >> 16;
    for (int i = 0; i < tables; ++i) {
        const qint64 entry = header + 12 + i * entryLength;
        if (wordAt(entry) != 0x6E616D65 || entry + entryLength > font.size()) // "name"
            continue;
        const QByteArray table = nameTable(name);
        font.append(-font.size() & 3, '\0');
        qToBigEndian(quint32(font.size()), font.data() + entry + 8);
        qToBigEndian(quint32(table.size()), font.data() + entry + 12);
        return font + table;
    }
    return font;
}

std::shared_mutex listedFonts;

// The family under which the bytes are listed; empty when they are no font. They stay listed: removing one
// would make Qt build the list anew in whatever thread draws next.
QString familyOf(const QByteArray &bytes)
{
    static QHash<QByteArray, QString> families;
    const QByteArray key = QCryptographicHash::hash(bytes, QCryptographicHash::Sha1);
    {
        const std::shared_lock lock(listedFonts);
        if (const auto known = families.constFind(key); known != families.cend())
            return *known;
    }
    QString family;
    runInMainThread([&] {
        const std::unique_lock lock(listedFonts);
        if (!families.contains(key)) {
            const QFontDatabase filled; // the first font of an empty list makes Qt build it anew, too
            const QString name = QStringLiteral("Vaskor file %1").arg(families.size());
            const int id = QFontDatabase::addApplicationFontFromData(renamed(bytes, name));
            families[key] = QFontDatabase::applicationFontFamilies(id).value(0);
        }
        family = families[key];
    });
    return family;
}

} // namespace

TtfFont::TtfFont(const QString &file)
{
    static FileCache<TtfFont> cache(1);
    *this = cache.get(
        file, [](const QString &path) { return fromBytes(readFile(path).emptyIfUnread()); },
        [](const TtfFont &font) { return font.isNull() ? 0 : 1; });
}

TtfFont TtfFont::fromBytes(const QByteArray &bytes)
{
    TtfFont font;
    if (!bytes.isEmpty())
        font.family = familyOf(bytes);
    return font;
}

QFont TtfFont::sized(int pixels) const
{
    QFont font = isNull() ? QFont() : QFont(family);
    font.setPixelSize(qMax(1, pixels));
    font.setStyleStrategy(QFont::NoFontMerging); // the module has no other font for what this one lacks
    return font;
}

void waitInMainThread(const std::function<void()> &wait)
{
    isMainThreadWaiting = true;
    wait();
    isMainThreadWaiting = false;
}

std::shared_lock<std::shared_mutex> holdListedFonts()
{
    return std::shared_lock(listedFonts);
}
