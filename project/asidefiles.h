// Data files of pages that change outside the page's own file. What a file held before steps aside until its
// project is closed, so that undo and closing without saving bring it back. As saved last it lies in
// "PageNNNN.txt.cfb", which also outlives an abnormal exit.
#pragma once

#include <QHash>
#include <QStringList>

class AsideFiles
{
public:
    explicit AsideFiles(const QStringList &folders);

    // Each change makes another version of the file.
    int version(const QString &path) const { return states.value(path).present; }
    int savedVersion(const QString &path) const { return states.value(path).saved; }
    void beginAnew(const QString &path);
    [[nodiscard]] bool beginCopy(const QString &path); // what is in place stays there, to be written over
    void bringBack(const QString &path, int version);

    bool areSaved() const;
    void commit(const QString &path); // the version that is in place counts as saved
    void commitAll();
    void restore(); // after an abnormal exit: what is in place stays, the saved versions can come back
    void revert();  // the saved versions come back
    void clear();   // those in place stay for good

private:
    struct State
    {
        int present = 0, saved = 0, latest = 0;
    };

    static QString asideOf(const QString &path, const State &state, int version);
    static void stepAside(const QString &path, const State &state);
    QStringList savedAside() const;

    const QStringList folders;
    QHash<QString, State> states;
};
