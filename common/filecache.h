// What programs made of files they read, kept until the file changes or newer ones need the room.
#pragma once

#include <QCache>
#include <QFile>
#include <QFileInfo>
#include <QMutex>
#include <filesystem>

// Far cheaper than QFileInfo's, which converts to local time.
inline std::filesystem::file_time_type changeTimeOf(const QString &path)
{
    std::error_code missing;
    return std::filesystem::last_write_time(QFile::encodeName(path).constData(), missing);
}

template <class Made> class FileCache
{
public:
    explicit FileCache(int megabytes)
        : entries(megabytes * 1024)
    {
    }

    // `make(path)` runs unlocked; `bytesOf(made)` tells the room it takes, 0 for what could not be made,
    // which is tried anew each time. May be called from any thread.
    template <class Make, class BytesOf> Made get(const QString &path, Make make, BytesOf bytesOf)
    {
        const qint64 size = QFileInfo(path).size();
        const auto changed = changeTimeOf(path);
        {
            const QMutexLocker lock(&mutex);
            const Entry *entry = entries.object(path);
            if (entry && entry->size == size && entry->changed == changed)
                return entry->made;
        }
        const Made made = make(path);
        const qint64 bytes = bytesOf(made);
        if (bytes == 0)
            return made;
        const QMutexLocker lock(&mutex);
        // What is larger than the whole cache has it to itself: it costs most to make again.
        const int room = qMin(int(bytes / 1024) + 1, entries.maxCost());
        entries.insert(path, new Entry{size, changed, made}, room);
        return made;
    }

private:
    struct Entry
    {
        qint64 size;
        std::filesystem::file_time_type changed;
        Made made;
    };

    QMutex mutex;
    QCache<QString, Entry> entries; // costs in kilobytes
};
