// The page files of a project. A page has its committed file "PageNNNN.cfg" and up to 50 working copies
// "PageNNNN.cfb1" to "PageNNNN.cfb50": each change of the page becomes the next copy, undo and redo step
// through them, and saving puts the copy that is shown in place of the committed file.
//
// Functions that write answer with an error text for the user, empty when all went well. A page that could
// not be read is never written, so that its file stays as it is. One whose file is missing is empty.
#pragma once

#include "project/backupfile.h"
#include "project/pagefile.h"
#include "widgets/projectfiles.h"

#include <QHash>
#include <QSet>

class PageStore
{
public:
    PageStore(const ProjectFiles &files, quint32 supplierId);

    // Which file counts: 0 the committed one, else the number of a working copy.
    int position(int page) const { return snapshotCounters.value(page); }
    QString workingCopy(int page, int number) const;
    bool isUnread(int page) const { return unreadPages.contains(page); }
    bool isMissing(int page) const; // neither a file nor a change yet

    ProjectText load(int page); // the state at the page's position
    ProjectText loadCommitted(int page);
    // Both wrap around and pass over copies that are missing or damaged.
    ProjectText loadPreviousStep(int page) { return loadStep(page, -1); }
    ProjectText loadNextStep(int page) { return loadStep(page, 1); }

    // The lines as the page's next working copy, unless the last copy holds just these and no step is wanted.
    [[nodiscard]] QString saveSnapshot(int page, const QStringList &lines, bool isStep = false);
    // The same for auto-save and before committing: only when the file at the page's position has other
    // lines.
    [[nodiscard]] QString saveChanges(int page, const QStringList &lines);
    // A page's state becomes its committed file. One whose working copy is gone or damaged has only that file
    // left: it is named in `lost`, once, and is in nobody's way.
    [[nodiscard]] QString commit(int page, QStringList &lost);
    [[nodiscard]] QString commit(QStringList &lost); // all pages
    bool isCommitted() const;

    // A page that begins anew, whatever an earlier page of its number left on disk.
    [[nodiscard]] QString startPage(int page, const QStringList &lines);
    [[nodiscard]] QString emptyPage(int page); // also one that could not be read; undo brings its lines back
    void removePage(int page);                 // its committed file stays

    // After an abnormal exit: the states that the backup file names. Later pages than the saved ones are new.
    [[nodiscard]] QString restore(int savedPages);
    void removeWorkingCopies(); // of all pages: nothing can be undone any more

    BackupFile backup;

private:
    bool holds(int page, const QStringList &lines) const;
    bool hasFile(int page) const; // committed, and its own
    QString fileAt(int page, int position) const;
    int latestSnapshotNumber(int page) const;
    ProjectText read(int page, int position) const;
    ProjectText loadPosition(int page, int position);
    ProjectText loadStep(int page, int direction);

    const ProjectFiles files;
    quint32 supplierId;
    QHash<int, int> snapshotCounters;
    QSet<int> unreadPages;
    QSet<int> newPages;              // what their committed files hold is an earlier page's
    QHash<int, int> committedCopies; // the copy that each committed file was made from
};
