// The page files of a project. A page has its committed file "PageNNNN.cfg" and up to 50 working copies
// "PageNNNN.cfb1" to "PageNNNN.cfb50": each change of the page becomes the next copy, undo and redo step
// through them, and saving puts the copy that is shown in place of the committed file. What that held becomes
// a working copy, so that undo still reaches it. "PageNNNN.cfb" lists the steps.
//
// Functions that write answer with an error text for the user, empty when all went well. A page that could
// not be read is never written, so that its file stays as it is. One whose file is missing is empty.
#pragma once

#include "project/backupfile.h"
#include "project/pagefile.h"
#include "project/pagehistory.h"
#include "project/workingfiles.h"
#include "widgets/projectfiles.h"

#include <QHash>
#include <QSet>

class PageStore
{
public:
    PageStore(const ProjectFiles &files, quint32 supplierId);

    // Before anything else is done with a page. Steps that an abnormal exit left stay within reach of undo.
    [[nodiscard]] QString open(int page, const PageBelongings &committed);

    // Which file counts: 0 the committed one, else the number of a working copy.
    int position(int page) const { return history(page).current().copy; }
    PageBelongings belongings(int page) const { return history(page).current().belongings; }
    void setBelongings(int page, const PageBelongings &belongings);
    QString workingCopy(int page, int number) const;
    bool isUnread(int page) const { return unreadPages.contains(page); }
    bool hasFile(int page) const;            // committed, and its own
    bool isMissing(int page) const;          // neither a file nor a change yet
    bool isInItsFile(int page) const;        // what the page now is
    bool isChangedElsewhere(int page) const; // another program wrote its file since it was read for this

    ProjectText load(int page);         // the state at the page's position
    ProjectText loadToChange(int page); // the same; what others do to its file from now on is noticed
    ProjectText loadCommitted(int page);
    void addCommitted(int page, const PageBelongings &belongings); // as `saveStep`, which tries again
    // Both pass over copies that are missing or damaged. Undo goes on from the oldest step to the newest.
    // Redo ends there: the oldest one may be an empty page, which the next build would save.
    ProjectText loadPreviousStep(int page) { return loadStep(page, -1); }
    ProjectText loadNextStep(int page) { return loadStep(page, 1); }
    void returnTo(int page, int position); // from a step that was taken in vain

    // As the page's next working copy, unless the state at its position is the same.
    [[nodiscard]] QString saveStep(int page, const QStringList &lines, const PageBelongings &belongings);
    // A page's state becomes its committed file. One whose working copy is gone or damaged has only that file
    // left: it is named in `lost`, once, and is in nobody's way.
    [[nodiscard]] QString commit(int page, QStringList &lost);
    [[nodiscard]] QString commit(QStringList &lost); // all pages
    bool isCommitted() const;
    // When the project's list is saved, too: until then an abnormal exit leaves committed pages to be
    // restored.
    void countAsSaved(int page);
    void countAsSaved(); // all pages

    // A page that begins anew, whatever an earlier page of its number left on disk.
    [[nodiscard]] QString startPage(int page, const QStringList &lines, const PageBelongings &belongings);
    // Also one that could not be read; undo brings its lines back.
    [[nodiscard]] QString emptyPage(int page, const PageBelongings &belongings);
    void removePage(int page); // its committed file stays

    // After an abnormal exit: the states that the backup file names. One that cannot be brought back is named
    // in `lost`.
    [[nodiscard]] QString restore(int pageCount, QStringList &lost);
    bool isRestored(int page) const { return aheadOfList.contains(page); } // else it is as last saved
    void removeWorkingCopies(); // of all pages: nothing can be undone any more

    BackupFile backup;

private:
    const PageHistory &history(int page) const;
    std::optional<PageHistory> readHistory(int page) const;
    PageHistory unlistedHistory(int page) const;
    bool writeHistory(int page, const PageHistory &history) const;
    QString fileAt(int page, int position) const;
    QString stepsFile(int page) const;
    ProjectText read(int page, int position) const;
    bool isCopyOfFile(int page, int copy) const;
    quint32 checksumAt(int page, int position) const;
    void beginWithFile(int page);
    void beginAllWith(int page, quint32 file);
    ProjectText loadStep(int page, int direction);
    QString addStep(int page, PageHistory history, const QByteArray &state, const PageBelongings &belongings,
                    bool isCommitted = false);
    void goTo(int page, int copy, PageHistory history);
    QString enterBackup(int page);
    [[nodiscard]] bool keepCommitted(int page);

    const ProjectFiles files;
    const WorkingFiles workingFiles;
    quint32 supplierId;
    QHash<int, PageHistory> histories;
    QSet<int> unreadPages;
    QSet<int> aheadOfList; // pages that are committed or restored, but do not count as saved yet
};
