#pragma once

#include <QStringList>
#include <functional>

struct Recompression
{
    QString source; // paths
    QString target;
};

QStringList listJpegFilesBelow(const QString &folder); // paths

QStringList filesOutside(const QString &folder, const QStringList &files); // not directly in it

// Every file gets a ".jpg" of its own directly in the folder, named as far as the first dot. A file that has
// such a name already keeps it; a name that is taken by another source or by another file of this run gets a
// number: "a-1.jpg". What lies in the folder itself is replaced instead, as "a.JPG" or "a.old.jpg": a number
// would add a file at every run.
QList<Recompression> planRecompression(const QStringList &sources, const QString &folder);

// Writes the pictures at a quality of 0 to 100, -1 for the usual one, on all cores. Returns the sources that
// could not be read or written anew. `progress` is called in the caller's thread; where it returns false,
// only the files in hand are still written.
QStringList recompress(const QList<Recompression> &plan, int quality,
                       const std::function<bool(int done)> &progress);
