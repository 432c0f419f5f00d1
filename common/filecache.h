// What programs made of files they read, kept until the file changes or newer ones need the room.
#pragma once

#include <QCache>
#include <QDateTime>
#include <QFileInfo>
#include <QMutex>

template <class Made> class FileCache
{
public:
    explicit FileCache(int megabytes)
        : entries(megabytes * 1024)
    {
    }

    // `make(path)` runs unlocked; `bytesOf(made)` tells the room it takes. May be called from any thread.
    template <class Make, class BytesOf> Made get(const QString &path, Make make, BytesOf bytesOf)
    {
        const QFileInfo file(path);
        const qint64 size = file.size();
        const QDateTime modified = file.lastModified();
        {
            const QMutexLocker lock(&mutex);
            const Entry *entry = entries.object(path);
            if (entry && entry->size == size && entry->modified == modified)
                return entry->made;
        }
        const Made made = make(path);
        const QMutexLocker lock(&mutex);
        entries.insert(path, new Entry{size, modified, made}, int(bytesOf(made) / 1024) + 1);
        return made;
    }

private:
    struct Entry
    {
        qint64 size;
        QDateTime modified;
        Made made;
    };

    QMutex mutex;
    QCache<QString, Entry> entries; // costs in kilobytes
};
