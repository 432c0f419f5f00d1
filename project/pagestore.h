// The page files of a project. A page has its committed file "PageNNNN.cfg" and up to 50 working copies
// "PageNNNN.cfb1" to "PageNNNN.cfb50": each change of the page becomes the next copy, undo and redo step
// through them, and saving puts the copy that is shown in place of the committed file.
//
// Functions that write answer with an error text for the user, empty when all went well. A page that could
// not be read is never written, so that its file stays as it is.
#pragma once

#include "project/backupfile.h"
#include "project/pagefile.h"
#include "widgets/projectfiles.h"

#include <QCoreApplication>
#include <QHash>
#include <QSet>

class PageStore
{
    Q_DECLARE_TR_FUNCTIONS(PageStore)

public:
    PageStore(const ProjectFiles &files, quint32 supplierId);

    // Which file counts: 0 the committed one, else the number of a working copy.
    int position(int page) const { return snapshotCounters.value(page); }
    QString workingCopy(int page, int number) const;

    ProjectText load(int page); // the state at the page's position
    ProjectText loadCommitted(int page);
    // Both wrap around and pass over copies that are missing or damaged.
    ProjectText loadPreviousStep(int page) { return loadStep(page, -1); }
    ProjectText loadNextStep(int page) { return loadStep(page, 1); }

    // The lines as the page's next working copy, unless the last copy holds just these.
    [[nodiscard]] QString saveSnapshot(int page, const QStringList &lines);
    // The same for auto-save and before committing: only when the file at the page's position has other
    // lines.
    [[nodiscard]] QString saveChanges(int page, const QStringList &lines);
    [[nodiscard]] QString commit(); // each page's state becomes its committed file
    bool isCommitted() const;

    // A page that begins anew, whatever an earlier page of its number left on disk.
    [[nodiscard]] QString startPage(int page, const QStringList &lines);
    [[nodiscard]] QString emptyPage(int page); // also one that could not be read; undo brings its lines back
    void removePage(int page);                 // its committed file stays

    [[nodiscard]] QString restore(); // after an abnormal exit: the states that the backup file names

    BackupFile backup;

private:
    bool holds(int page, const QStringList &lines) const;
    QString fileAt(int page, int position) const;
    int latestSnapshotNumber(int page) const;
    ProjectText loadPosition(int page, int position);
    ProjectText loadStep(int page, int direction);
    QString commitPage(int page, const QString &copy);

    const ProjectFiles files;
    quint32 supplierId;
    QHash<int, int> snapshotCounters;
    QSet<int> unreadPages;
    QSet<int> newPages; // what their committed files hold is an earlier page's
};
