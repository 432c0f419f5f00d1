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
#include "widgets/projectfiles.h"

#include <QHash>
#include <QVector>

// What a state of a page has outside its own file.
struct PageBelongings
{
    QString info;                     // its entry in the project's list; empty: nothing is known
    int texts = 0, variableLists = 0; // versions of these files
    bool operator==(const PageBelongings &) const = default;
};

struct PageStep
{
    int copy = 0; // the number of its working copy; 0: the committed file
    PageBelongings belongings;
};

using PageSteps = QVector<PageStep>; // oldest first

class PageStore
{
public:
    PageStore(const ProjectFiles &files, quint32 supplierId);

    // Before anything else is done with a page. Steps that an abnormal exit left stay within reach of undo.
    void open(int page, const PageBelongings &committed);

    // Which file counts: 0 the committed one, else the number of a working copy.
    int position(int page) const { return history(page).current().copy; }
    PageBelongings belongings(int page) const { return history(page).current().belongings; }
    QString workingCopy(int page, int number) const;
    bool isUnread(int page) const { return history(page).isUnread; }
    bool isMissing(int page) const; // neither a file nor a change yet

    ProjectText load(int page); // the state at the page's position
    ProjectText loadCommitted(int page);
    // Both wrap around and pass over copies that are missing or damaged.
    ProjectText loadPreviousStep(int page) { return loadStep(page, -1); }
    ProjectText loadNextStep(int page) { return loadStep(page, 1); }

    // As the page's next working copy, unless the state at its position is the same.
    [[nodiscard]] QString saveStep(int page, const QStringList &lines, const PageBelongings &belongings);
    // A page's state becomes its committed file. One whose working copy is gone or damaged has only that file
    // left: it is named in `lost`, once, and is in nobody's way.
    [[nodiscard]] QString commit(int page, QStringList &lost);
    [[nodiscard]] QString commit(QStringList &lost); // all pages
    bool isCommitted() const;

    // A page that begins anew, whatever an earlier page of its number left on disk.
    [[nodiscard]] QString startPage(int page, const QStringList &lines, const PageBelongings &belongings);
    // Also one that could not be read; undo brings its lines back.
    [[nodiscard]] QString emptyPage(int page, const PageBelongings &belongings);
    void removePage(int page); // its committed file stays

    // After an abnormal exit: the states that the backup file names. Later pages than the saved ones are new.
    [[nodiscard]] QString restore(int savedPages);
    void removeWorkingCopies(); // of all pages: nothing can be undone any more

    BackupFile backup;

private:
    struct History
    {
        PageSteps steps{PageStep()}; // only the first can be the committed file
        int at = 0;
        int committedCopy = 0; // the one that the committed file was made from
        bool isNew = false;    // what the committed file holds is an earlier page's
        bool isUnread = false;

        const PageStep &current() const { return steps[at]; }
    };

    const History &history(int page) const;
    QString fileAt(int page, int position) const;
    QString stepsFile(int page) const;
    PageSteps readSteps(int page) const;
    bool hasFile(int page) const; // committed, and its own
    ProjectText read(int page, int position) const;
    ProjectText loadStep(int page, int direction);
    QString addStep(int page, History history, const QStringList &lines, const PageBelongings &belongings);
    bool writeStep(int page, int copy, const QByteArray &state, const PageSteps &steps) const;
    QString enterBackup(int page);
    [[nodiscard]] bool keepCommitted(int page);

    const ProjectFiles files;
    quint32 supplierId;
    QHash<int, History> histories;
};
