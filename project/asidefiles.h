// Data files of pages that change outside the page's own file. Each change makes another version of them, and
// undo brings a page's earlier ones back. All versions but the one in place lie beside it as
// "PageNNNN.txt.cfb0", "cfb1" ..., so an abnormal exit leaves them as they were. While another than the saved
// one is in place, "PageNNNN.txt.cfb" holds that: saving removes it, discarding and opening put it back.
//
// Functions that write answer whether they could; where not, nothing is lost.
#pragma once

#include <QStringList>

class AsideFiles
{
public:
    explicit AsideFiles(const QStringList &folders)
        : folders(folders)
    {
    }

    static int version(const QString &path); // of what is in place

    // What is in place is kept as its version; what is written there next is another one.
    [[nodiscard]] static bool stepAside(const QString &path);
    [[nodiscard]] static bool remove(const QString &path); // in the same way
    [[nodiscard]] static bool bringBack(const QString &path, int version);
    [[nodiscard]] static bool bringBackSaved(const QString &path);
    static void commit(const QString &path); // what is in place counts as saved

    // All files of the folders.
    QStringList unsaved() const; // their paths
    void commit() const;
    void clear() const; // what is in place stays for good

private:
    const QStringList folders;
};
