// Data files of pages that change outside the page's own file. Each change makes another version of them, and
// undo brings a page's earlier ones back. All versions but the one in place lie beside it as
// "PageNNNN.txt.cfb0", "cfb1" ..., so an abnormal exit leaves them as they were. While another than the saved
// one is in place, "PageNNNN.txt.cfb" holds that: saving removes it, discarding and opening put it back.
//
// Functions that write answer whether they could; where not, nothing is lost.
#pragma once

#include "project/workingfiles.h"

#include <QHash>
#include <QVector>
#include <vector>

struct FileVersion
{
    static constexpr int saved = -1;

    QString path;
    int version;
};

class AsideFiles
{
public:
    explicit AsideFiles(const QStringList &folders);

    int version(const QString &path) const; // of what is in place

    // What is in place is kept as its version; what is written there next is another one.
    [[nodiscard]] bool stepAside(const QString &path);
    [[nodiscard]] bool remove(const QString &path); // in the same way
    // All of them or none: answers which one could not.
    [[nodiscard]] QString bringBack(QVector<FileVersion> files);
    [[nodiscard]] bool commit(const QString &path); // what is in place counts as saved
    [[nodiscard]] bool settle(const QString &path); // the same, if it is what was saved

    QStringList unsaved() const; // the paths of all whose saved version is aside
    void clear();                // what is in place stays for good

private:
    bool isUnsaved(const QString &path) const;
    bool isAside(const FileVersion &file) const;
    bool putBack(const FileVersion &file);

    std::vector<WorkingFiles> folders;
    mutable QHash<QString, int> versions; // at most those in place: counting on from 0 takes long
};
