// What programs made of files they read, kept until the file changes or newer ones need the room.
#pragma once

#include <QCache>
#include <QFile>
#include <QMutex>
#include <filesystem>
#include <sys/stat.h>

// Far cheaper than QFileInfo's, which converts to local time.
inline std::filesystem::file_time_type changeTimeOf(const QString &path)
{
    std::error_code missing;
    return std::filesystem::last_write_time(QFile::encodeName(path).constData(), missing);
}

// What tells a changed file, at one look: texts ask for their font all the time.
struct FileState
{
    explicit FileState(const QString &path)
    {
        struct stat found;
        if (::stat(QFile::encodeName(path).constData(), &found) != 0)
            return;
        size = found.st_size;
        seconds = found.st_mtim.tv_sec;
        nanoseconds = found.st_mtim.tv_nsec;
    }
    bool operator==(const FileState &) const = default;

    qint64 size = 0, seconds = 0, nanoseconds = 0;
};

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
        const FileState state(path);
        {
            const QMutexLocker lock(&mutex);
            const Entry *entry = entries.object(path);
            if (entry && entry->state == state)
                return entry->made;
        }
        const Made made = make(path);
        const qint64 bytes = bytesOf(made);
        if (bytes == 0)
            return made;
        const QMutexLocker lock(&mutex);
        // What is larger than the whole cache has it to itself: it costs most to make again.
        const int room = qMin(int(bytes / 1024) + 1, entries.maxCost());
        entries.insert(path, new Entry{state, made}, room);
        return made;
    }

private:
    struct Entry
    {
        FileState state;
        Made made;
    };

    QMutex mutex;
    QCache<QString, Entry> entries; // costs in kilobytes
};
