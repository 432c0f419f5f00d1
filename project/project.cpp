/*
 * Opens, creates, edits and saves a project: its page list, its settings, its pages and the texts
 * and variable lists that belong to each page. An edit changes the state in memory and a ".cfb"
 * working copy that the backup records, while the `saved...` members hold what the project's own
 * files contain, so that comparing the two tells what is left to save. Page lines go through
 * `store` and data files through `asideFiles`; `follow` brings the second in step with the first
 * after undo, redo or a failed act. Saving writes pages, then the list, then commits the data
 * files, and only then counts pages as saved.
 */
#include "project/project.h"

#include "common/files.h"
#include "common/text.h"

#include <QDir>
#include <QFileInfo>

const QStringList projectFolders{"Picture", "FontBin", "Gif",    "Icon",          "Music",
                                 "Plugin",  "Video",   "WavBin", "MultiLanguage", "Variablecontrol"};

namespace {

// The two states of a page file before this one. A damaged one must not push the good ones out.
void keepBackups(const QString &path, quint32 supplierId)
{
    // A page equal to its ".bak" is passed over, as a second copy of the same state would push out
    // the older one: opening an unchanged project many times leaves both backups as they are.
    const auto page = readFile(path);
    const auto last = readFile(path + QStringLiteral(".bak"));
    if (!page || page->isEmpty() || page == last || !projectLines(*page, supplierId))
        return;
    // The older state moves on first, and ".bak" is overwritten only if that worked. With A in
    // ".bak" and B in the page, ".bak1" becomes A and ".bak" becomes B. A ".bak" that exists but
    // cannot be read stops both writes.
    if (last.isMissing() || (last && writeFileUnsynced(path + QStringLiteral(".bak1"), *last)))
        writeFileUnsynced(path + QStringLiteral(".bak"), *page);
}

QString pageLineOf(const PageInfo &info)
{
    // The three texts are filled in by one call of `arg`, so a "%1" within a picture name is not
    // taken for a placeholder.
    return QStringLiteral("Page:,0x0000,,0x0000,,0x0000,,0x0000,%1;%2;%3;Disable;0;0;Disable;")
        .arg(info.pageImage, info.pageColor, info.name);
}

QVector<PageInfo> firstPages(const QString &pictureFolder)
{
    // One page for each picture, which also gives the page its name, or a single page without a
    // picture if there are none: a list without pages could not be opened. The page numbers are
    // left to `writeNewPages`.
    QVector<PageInfo> pages;
    for (const QString &picture : listPictureFilesWithPng(pictureFolder)) {
        PageInfo info;
        info.name = info.pageImage = picture;
        pages += info;
    }
    if (pages.isEmpty()) {
        PageInfo info;
        info.name = info.pageColor;
        pages += info;
    }
    return pages;
}

QString joined(QStringList errors)
{
    // An empty text means success, so callers can collect the answer of each step unchecked: "",
    // "a", "", "b" become two lines, and nothing but successes becomes an empty text again.
    errors.removeAll(QString());
    return errors.join(u'\n');
}

} // namespace

QString settingsFileOf(const QString &projectFile)
{
    // Only the last suffix is replaced: "a.b.uiprj" has its settings in "a.b.ini".
    return folderOfPath(projectFile) + QFileInfo(projectFile).completeBaseName() + QStringLiteral(".ini");
}

ProjectText readPageList(const QString &path, quint32 supplierId)
{
    // Pages are addressed by their place in the list, so each entry's number must be its index.
    // Blank lines go first, or they would shift the places. Numbers 0, 1, 3 are refused at index
    // 2.
    ProjectText list = readProjectText(path, supplierId);
    list.lines.removeAll(QString());
    for (int page = 0; page < list.lines.size(); ++page)
        if (parsePageInfoEntry(list.lines[page]).pageId != page)
            return {{}, Project::tr("This is illegal uiprj")};
    if (list.isRead() && list.lines.isEmpty())
        return {{}, Project::tr("This project file is empty: ") + path};
    return list;
}

// Both pairs of values begin equal, as nothing is changed yet. `create` passes an empty list, so
// the pages it adds then differ from the saved list and get written.
Project::Project(const QString &projectFile, const ProjectSettings &settings, const QStringList &pageInfoList)
    : ProjectFiles{folderOfPath(projectFile)}
    , store(*this, settings.supplierId())
    , file(projectFile)
    , values(settings)
    , savedValues(settings)
    , pageInfoList(pageInfoList)
    , savedPageInfoList(pageInfoList)
    , asideFiles({languageTextFolder(), variableControlFolder()})
    , listCopies(pageFolder())
{
    for (const QString &name : projectFolders) // empty ones get lost in archives and version control
        QDir(projectPath).mkpath(name);
}

// What the project writes without being asked must have been read.
QString Project::readState()
{
    const auto placed = readMaterialAreas(materialAreasFile());
    if (!placed || !store.backup.isRead())
        return openError(placed ? backupFile() : materialAreasFile());
    areas = *placed;
    areas.choose(values.materialAreas, values.materialBlockKb());
    // The backups are made before the store opens the pages, so they hold what the last session
    // left in the files.
    for (int page = 0; page < pageCount(); ++page)
        keepBackups(pageFile(page), values.supplierId());
    return openPages();
}

QString Project::openPages()
{
    // One page that fails does not keep the others from being opened; the errors are reported
    // together.
    QStringList errors;
    for (int page = 0; page < pageCount(); ++page)
        errors += store.open(page, belongingsOf(page));
    return joined(errors);
}

Project::Opened Project::open(const QString &projectFile)
{
    // Every other path is derived from this one, so it must not depend on the current folder.
    const QString path = QFileInfo(projectFile).absoluteFilePath();
    const auto lines = readTextLines(settingsFileOf(path)).emptyIfMissing();
    if (!lines)
        return {nullptr, openError(settingsFileOf(path))};
    if (isPreviousFormat(*lines))
        return {nullptr,
                tr("%1 is a project of the previous format. Convert it with Sarnic and open the new project")
                    .arg(path)};
    // The settings come before the list because the list can be read only with their supplier id.
    const ProjectSettings settings = parseSettings(*lines); // defaults without the file
    const ProjectText list = readPageList(path, settings.supplierId());
    if (!list.isRead())
        return {nullptr, list.error};
    std::unique_ptr<Project> project(new Project(path, settings, list.lines));
    if (const QString error = project->readState(); !error.isEmpty())
        return {nullptr, error};
    return {std::move(project), QString()};
}

QString Project::whyNotCreate(const QString &projectFile)
{
    // Page files without a list count as well. `create` relies on this check: when it fails later,
    // it removes page files, list and settings by name, and these must be its own.
    const QDir folder(folderOfPath(QFileInfo(projectFile).absoluteFilePath()));
    const bool isTaken = !folder.entryList({"*.uiprj"}).isEmpty() ||
                         !QDir(folder.filePath("Plugin")).entryList({"Page*.cfg"}).isEmpty();
    return isTaken ? tr("This folder already holds a project: choose another one") : QString();
}

Project::Opened Project::create(const QString &projectFile, const ProjectSettings &settings)
{
    const QString path = QFileInfo(projectFile).absoluteFilePath();
    if (const QString reason = whyNotCreate(path); !reason.isEmpty())
        return {nullptr, reason};
    if (!QDir().mkpath(folderOfPath(path)))
        return {nullptr, saveError(folderOfPath(path))};

    // This object only writes the files. The project that the caller gets is read back by `open`,
    // so a new project passes the same checks as any other.
    Project project(path, settings, {});
    const QString error = project.writeNewPages();
    if (error.isEmpty())
        return open(path);
    for (int page = 0; page < project.pageCount(); ++page)
        QFile::remove(project.pageFile(page));
    for (const QString &made : {settingsFileOf(path), path})
        QFile::remove(made);
    return {nullptr, error};
}

// The list comes first: pages without a file are empty, so a project can be opened whatever ends this.
QString Project::writeNewPages()
{
    // The list must be empty here: numbers are given by its growing length, and `pages` is indexed
    // by the same numbers below.
    const QVector<PageInfo> pages = firstPages(pictureFolder());
    for (PageInfo info : pages) {
        info.pageId = pageCount();
        pageInfoList += pageInfoEntry(info);
    }
    const QString error = saveAllPages();
    for (int page = 0; error.isEmpty() && page < pageCount(); ++page)
        if (!writeFileUnsynced(pageFile(page), projectText({pageLineOf(pages[page])}, values.supplierId())))
            return saveError(pageFile(page));
    return error;
}

QString Project::setSettings(const ProjectSettings &settings)
{
    values = settings;
    return keepWorkingCopy(settingsFileOf(file));
}

QString Project::useVariableInits(bool areUsed)
{
    // This choice goes straight into the settings file instead of waiting for a save. It is
    // applied to the saved values, not to the current ones, so that other unsaved settings do not
    // reach the file with it. If writing fails, the choice in memory stays as it was.
    const QString path = settingsFileOf(file);
    ProjectSettings saved = savedValues;
    saved.variableInit = areUsed;
    if (areUsed != savedValues.variableInit && !writeSettings(saved))
        return saveError(path);
    values.variableInit = savedValues.variableInit = areUsed;
    // A working copy of the settings that already exists is written again, or a restore would
    // bring the old choice back.
    const bool hasCopy = !store.backup.copyOf(fileNameOfPath(path)).isEmpty(); // with the old choice
    return hasCopy ? keepWorkingCopy(path) : QString();
}

QString Project::setMaterialAreas(const MaterialAreas &changed)
{
    if (changed.choices() == areas.choices())
        return QString();
    areas = changed;
    values.materialAreas = areas.choices();
    return keepWorkingCopy(settingsFileOf(file));
}

QString Project::keepBuild(const MaterialAreas &placed, const QDateTime &buildTimestamp)
{
    areas = placed;
    if (values.buildTimestamp == buildTimestamp)
        return QString();
    // As in `useVariableInits`, only this value is added to what is saved. Here, however, the
    // memory takes the new timestamp even when the file could not be written, and the error is
    // still returned.
    ProjectSettings saved = savedValues;
    saved.buildTimestamp = buildTimestamp;
    const bool isWritten = writeSettings(saved);
    values.buildTimestamp = savedValues.buildTimestamp = buildTimestamp;
    return isWritten ? QString() : saveError(settingsFileOf(file));
}

bool Project::writeSettings(const ProjectSettings &changed) const
{
    const QString path = settingsFileOf(file);
    // The new text starts from the lines that the file has at this moment, not from those read at
    // opening. A file that is missing or cannot be read counts as having none.
    const QStringList present = readTextLines(path).emptyIfUnread();
    return writeText(path, updatedSettingsText(present, savedValues, changed), ByteOrderMark::Yes);
}

QString Project::setPageInfo(const PageInfo &info)
{
    return setPageEntry(info.pageId, pageInfoEntry(info));
}

QString Project::setPageEntry(int page, const QString &entry)
{
    // `exchange` stores the new entry and returns the old one, so the comparison is with what was
    // there before. An unchanged entry writes no working copy. `page` must be a valid index.
    if (entry == std::exchange(pageInfoList[page], entry))
        return QString();
    return keepWorkingCopy(file);
}

QStringList Project::pageNameList() const
{
    QStringList names;
    for (int page = 0; page < pageCount(); ++page)
        names += pageName(page);
    return names;
}

// With the data files of another page, if any. The list comes last: a page in it is whole.
QString Project::appendPage(PageInfo info, const QStringList &lines, int source)
{
    if (pageCount() == mostPages)
        return tr("A project has at most %1 pages").arg(mostPages);
    info.pageId = pageCount();
    // For a page without a source, `source` is -1; the paths made from it are not read.
    const QStringList data = dataFiles(info.pageId), sourceData = dataFiles(source);
    for (int i = 0; i < data.size(); ++i) {
        // The source is read before anything is removed. A missing source file counts as empty,
        // and an empty one is not written, so the new page has no such file either.
        const auto copied = source < 0 ? QByteArray() : readFile(sourceData[i]).emptyIfMissing();
        if (!copied || !asideFiles.remove(data[i]) || // an earlier page's
            (!copied->isEmpty() && !writeLastingCopy(data[i], *copied)))
            return saveError(data[i]);
    }
    // The entry must be in the list before the page starts, because `belongingsOf` takes it from
    // there for the page's first step. On failure it is taken out again and the data files go back
    // to their saved versions.
    pageInfoList += pageInfoEntry(info);
    const QString error = store.startPage(info.pageId, lines, belongingsOf(info.pageId));
    if (error.isEmpty())
        return keepWorkingCopy(file);
    pageInfoList.removeLast();
    forgetPage(info.pageId);
    return error;
}

QString Project::newPage()
{
    PageInfo info;
    // Assignments run from right to left, so name and colour get the same text: with 3 pages
    // present, it begins with "0003_".
    info.name = info.pageColor = intToDecTextPadded(pageCount(), 4) + u'_' + info.pageColor;
    return appendPage(info, {});
}

QString Project::clonePage(int source, const QStringList &lines)
{
    return appendPage(pageInfo(source), lines, source);
}

QString Project::cleanPage(int page)
{
    // This must be noted before the variable list is removed, as it holds the version that
    // `follow` brings back if the page cannot be emptied. A page list that could not be kept does
    // not undo the cleaning: `keepUnkept` tries it again.
    const PageBelongings before = belongingsOf(page);
    if (!asideFiles.remove(variableControlFile(page)))
        return saveError(variableControlFile(page));
    PageInfo info;
    info.pageId = page;
    info.name = info.pageColor;
    const QString listError = setPageInfo(info);
    const QString error = store.emptyPage(page, belongingsOf(page));
    if (error.isEmpty())
        return listError;
    follow(page, before);
    return error;
}

QString Project::deleteLastPage()
{
    if (pageCount() < 2)
        return tr("A project keeps its first page");
    pageInfoList.removeLast();
    QStringList errors;
    // The list is already shorter, so its length is the number of the removed page. With 4 pages
    // and start page 3, the length is now 3 and the start page becomes 2.
    if (values.startPage == pageCount()) {
        --values.startPage;
        errors += keepWorkingCopy(settingsFileOf(file));
    }
    errors << keepWorkingCopy(file) << forgetPage(pageCount()); // a listed page keeps its files
    return joined(errors);
}

QString Project::forgetPage(int page)
{
    store.removePage(page);
    return bringBackSaved(dataFiles(page));
}

QStringList Project::dataFiles(int page) const
{
    // The order matters to `appendPage`, which pairs the files of two pages by index.
    return {languageFile(page), variableControlFile(page)};
}

QString Project::bringBackSaved(const QStringList &paths)
{
    QVector<FileVersion> files;
    for (const QString &path : paths)
        files += {path, FileVersion::saved};
    return bringBack(files);
}

QString Project::bringBack(const QVector<FileVersion> &files)
{
    // The answer is the path that failed, and an empty one means that all files are in place.
    const QString failed = asideFiles.bringBack(files);
    return failed.isEmpty() ? QString() : saveError(failed);
}

QString Project::commitData(const QStringList &paths)
{
    for (const QString &path : paths)
        if (!asideFiles.commit(path))
            return saveError(path);
    return QString();
}

QString Project::writeTexts(int page, const LanguageRows &rows)
{
    const QString texts = languageFile(page);
    // The present texts are set aside first, so that undo can reach them. If that fails, the file
    // is not overwritten.
    return asideFiles.stepAside(texts) && writeLanguageRows(texts, rows) ? QString() : saveError(texts);
}

QString Project::copyTexts(const QString &source, int page, const LanguageCopies &copies)
{
    if (store.isUnread(page)) // whose widgets are still to be rescued
        return QString();
    const auto from = readLanguageRows(source);
    auto to = readLanguageRows(languageFile(page));
    if (!from || !to)
        return openError(from ? languageFile(page) : source);
    // The file is written only when the copying reports a change, so nothing is set aside for a
    // copy without effect.
    return copyLanguageTexts(*from, *to, copies) ? writeTexts(page, *to) : QString();
}

bool Project::write(const QString &path, const QString &target) const
{
    // `path` tells what to write and `target` where, so the real file and its working copy get
    // their contents from the same code. Any path but the list's own means the settings.
    if (path == file)
        return writeProjectText(target, pageInfoList, values.supplierId());
    return writeText(target, settingsText(values), ByteOrderMark::Yes);
}

QString Project::workingCopyOf(const QString &path) const
{
    // The whole file name is kept, so list and settings have separate copies: "demo.uiprj.cfb" and
    // "demo.ini.cfb".
    return pageFolder() + fileNameOfPath(path) + QStringLiteral(".cfb");
}

QString Project::keepWorkingCopy(const QString &path)
{
    // Every change of list or settings that passes here can change the facts, so they are gathered
    // anew when next asked for.
    areFactsKnown = false;
    const QString copy = workingCopyOf(path);
    // The backup records the copy only after it was written. A path that fails at either step is
    // noted once in `unkeptCopies`, however often it fails, and `keepUnkept` tries it again with a
    // later step.
    const bool isKept = write(path, copy) && store.backup.record(copy);
    unkeptCopies.removeAll(path);
    if (!isKept)
        unkeptCopies += path;
    return isKept ? QString() : saveError(copy);
}

PageBelongings Project::belongingsOf(int page) const
{
    // Beyond the end of the list the entry is empty, which `follow` takes as a step that does not
    // tell its belongings.
    return {pageInfoList.value(page), asideFiles.version(languageFile(page)),
            asideFiles.version(variableControlFile(page))};
}

QString Project::saveStep(int page, const QStringList &lines)
{
    return joined({store.saveStep(page, lines, belongingsOf(page)), keepUnkept()});
}

QString Project::keepUnkept()
{
    QStringList errors;
    store.backup.keep(); // the next step tells if it still fails
    // The loop runs over a copy, because `keepWorkingCopy` changes the list itself.
    for (const QString &path : QStringList(unkeptCopies))
        errors += keepWorkingCopy(path);
    return joined(errors);
}

ProjectText Project::loadPreviousStep(int page, QString &error)
{
    return loadWhole(page, &PageStore::loadPreviousStep, &Project::followStep, error);
}

ProjectText Project::loadNextStep(int page, QString &error)
{
    return loadWhole(page, &PageStore::loadNextStep, &Project::followStep, error);
}

ProjectText Project::loadCommitted(int page, QString &error)
{
    const ProjectText text = loadWhole(page, &PageStore::loadCommitted, &Project::followSaved, error);
    // The step is added only after `followSaved` has put entry and data files back, so that it
    // records the saved versions and not those from before.
    if (text.isRead())
        store.addCommitted(page, belongingsOf(page));
    return text;
}

// Where texts and lists cannot follow, the page stays as it is: saving would take the half for the whole.
ProjectText Project::loadWhole(int page, ProjectText (PageStore::*load)(int), QString (Project::*follow)(int),
                               QString &error)
{
    // Position and entry are noted before loading, since loading moves the position and following
    // changes the entry. If following fails, both are put back and the error is in the returned
    // text; `error` only tells of working copies that could not be kept although the page was
    // loaded.
    const int position = store.position(page);
    const QString entry = pageInfoList[page];
    const ProjectText text = (store.*load)(page);
    if (!text.isRead())
        return text;
    const QString left = (this->*follow)(page);
    if (left.isEmpty()) {
        error = keepUnkept();
        return text;
    }
    store.returnTo(page, position);
    setPageEntry(page, entry);
    return {{}, left};
}

QString Project::followStep(int page)
{
    // The store must already stand at the step, because its belongings are those of the current
    // position.
    return follow(page, store.belongings(page));
}

QString Project::followSaved(int page)
{
    if (page >= savedPageInfoList.size()) // its file is there, but the list could not be written
        return QString();
    setPageEntry(page, savedPageInfoList[page]);
    return bringBackSaved(dataFiles(page));
}

// To a step that does not tell what belongs to it: from now on that is what it finds in place.
QString Project::followUnlisted(int page)
{
    // Position 0 is the committed file, to which the saved entry and data files belong. For a
    // working copy no version is known, so what lies in place is recorded.
    const QString error = store.position(page) == 0 ? followSaved(page) : QString();
    if (error.isEmpty())
        store.setBelongings(page, belongingsOf(page));
    return error;
}

// Page lines hold copies of the entry, but old or none where other programs wrote them. Where it cannot be
// kept, that is tried again.
QString Project::follow(int page, const PageBelongings &belongings)
{
    if (belongings.info.isEmpty())
        return followUnlisted(page);
    setPageEntry(page, belongings.info);
    return bringBack(
        {{languageFile(page), belongings.texts}, {variableControlFile(page), belongings.variableLists}});
}

QStringList Project::changedElsewhere() const
{
    return changedElsewhere(0, pageCount() - 1, pageInfoList);
}

QStringList Project::changedElsewhere(int page) const
{
    // First page and list are found as in `savePage`, so the check covers just what that would
    // write.
    return changedElsewhere(firstSavedWith(page), page, listWith(page));
}

QStringList Project::changedElsewhere(int firstPage, int lastPage, const QStringList &list) const
{
    const QStringList present =
        readPageList(file, values.supplierId()).lines; // none: a conflict is left there
    QStringList changed;
    for (int page = firstPage; page <= lastPage; ++page) {
        // The page is new here, but the list on disk has grown to the same number. With 3 pages
        // saved, 4 here and 4 on disk, page 3 is a conflict.
        const bool isAddedTwice = page >= savedPageInfoList.size() && page < present.size();
        // A page whose state is already in its file will not overwrite anything, so a change from
        // outside is no conflict.
        if (isAddedTwice || (!store.isInItsFile(page) && store.isChangedElsewhere(page)))
            changed += fileNameOfPath(pageFile(page));
    }
    // The list conflicts only if this save would write it and the disk holds neither what was last
    // saved nor what is to be written. Two programs that made the same change do not conflict.
    if (list != savedPageInfoList && present != savedPageInfoList && present != list && !isFileMissing(file))
        changed += fileNameOfPath(file);
    return changed;
}

QString Project::saveAllPages()
{
    QStringList lost;
    // Pages in `lost` do not stop the save; they are named in the answer at the end. An error
    // does, before settings and list are touched.
    const QString error = store.commit(lost);
    if (!error.isEmpty())
        return error;
    // What is the same stays: other programs may have changed it.
    if (const QString path = settingsFileOf(file);
        !(areSettingsSaved() && QFile::exists(path)) && !writeSettings(values))
        return saveError(path);
    savedValues = values;
    if (!(pageInfoList == savedPageInfoList && QFile::exists(file)) && !write(file, file))
        return saveError(file);

    // Variable lists of deleted pages go only after the shorter list is on disk; until then those
    // pages still belong to the saved project. The loop needs the old length: 5 pages saved and 3
    // left removes those of 3 and 4.
    for (int page = pageCount(); page < savedPageInfoList.size(); ++page)
        QFile::remove(variableControlFile(page));
    savedPageInfoList = pageInfoList;
    if (const QString left = commitData(asideFiles.unsaved()); !left.isEmpty())
        return left;
    // Only now are page files, list and data files all in place. If the save ends earlier, the
    // committed pages are still restored after an abnormal exit.
    store.countAsSaved();
    removeListCopies();
    return lost.join(u'\n');
}

// New pages before it are saved with a page, as the list has no gaps.
int Project::firstSavedWith(int page) const
{
    // With 3 pages saved, saving page 5 begins at 3 and takes 4 along; saving page 2 begins at 2.
    return qMin(page, savedPageInfoList.size());
}

QStringList Project::listWith(int page) const
{
    // Entries of other changed pages stay as saved. From saved a, b, c and current a, B, C, saving
    // page 1 gives a, B, c. From saved a and current a, b, c, saving page 2 gives all three.
    const int first = firstSavedWith(page);
    return savedPageInfoList.mid(0, first) + pageInfoList.mid(first, page + 1 - first) +
           savedPageInfoList.mid(page + 1);
}

QString Project::savePage(int page)
{
    QStringList lost;
    const int first = firstSavedWith(page);
    for (int saved = first; saved <= page; ++saved)
        if (const QString error = store.commit(saved, lost); !error.isEmpty())
            return error;
    const QStringList list = listWith(page);
    if (list != savedPageInfoList && !writeProjectText(file, list, values.supplierId()))
        return saveError(file);
    savedPageInfoList = list;
    // The data files follow once the list is written, and each page counts as saved only after its
    // own are committed. Settings are not part of this save.
    for (int saved = first; saved <= page; ++saved) {
        if (const QString left = commitData(dataFiles(saved)); !left.isEmpty())
            return left;
        store.countAsSaved(saved);
    }
    // While another page's entry is still unsaved, the working copy of the list is needed for a
    // restore and stays recorded.
    if (list == pageInfoList)
        store.backup.forget(fileNameOfPath(file));
    return lost.join(u'\n');
}

bool Project::isSaved() const
{
    return store.isCommitted() && asideFiles.unsaved().isEmpty() && pageInfoList == savedPageInfoList &&
           areSettingsSaved();
}

bool Project::areSettingsSaved() const
{
    // The values are compared in the form in which they are written, so a difference that the file
    // would not show does not count.
    return settingsText(values) == settingsText(savedValues);
}

bool Project::hasLastState() const
{
    return !store.backup.copies().filter(QStringLiteral(".cfb")).isEmpty() || !asideFiles.unsaved().isEmpty();
}

// The texts and lists that it left in place stay there: bringing them back could fail. On a page without an
// unsaved step they are half an act, or undo had just reached what is saved.
QString Project::restoreLastState(QStringList &lost)
{
    // A copy counts only if the backup names it and it still exists; otherwise the saved settings
    // or list stay in use.
    const auto isLeft = [this](const QString &path) {
        return !store.backup.copyOf(fileNameOfPath(path)).isEmpty() && !isFileMissing(workingCopyOf(path));
    };
    // The settings come first because their supplier id is needed to read the list. The saved
    // values are not touched, so what is restored still counts as unsaved.
    if (const QString path = settingsFileOf(file); isLeft(path)) {
        const auto lines = readTextLines(workingCopyOf(path));
        if (!lines)
            return openError(workingCopyOf(path));
        values = parseSettings(*lines);
    }
    if (isLeft(file)) {
        const ProjectText list = readPageList(workingCopyOf(file), values.supplierId());
        if (!list.isRead())
            return list.error;
        pageInfoList = list.lines;
    }
    areFactsKnown = false;
    areas.choose(values.materialAreas, values.materialBlockKb());
    if (const QString error = store.restore(pageCount(), lost); !error.isEmpty())
        return error;
    QStringList errors;
    // Pages that were not restored go back to their saved entry and data files, and are then
    // opened again so that their history begins with these.
    for (int page = 0; page < pageCount(); ++page)
        if (!store.isRestored(page) && page < savedPageInfoList.size())
            errors << followSaved(page) << store.open(page, belongingsOf(page));
    // This comes after the loop above, as each page now follows the step at which its history
    // stands.
    for (int page = 0; page < pageCount(); ++page) {
        errors += followStep(page);
        for (const QString &path : store.hasFile(page) ? dataFiles(page) : QStringList())
            if (!asideFiles.settle(path)) // else what is typed there next would go with a later "No"
                errors += saveError(path);
    }
    errors += keepUnkept();
    return joined(errors);
}

QString Project::beginAsSaved()
{
    // The saved data files must be in place before the pages are opened, as opening records their
    // versions.
    const QString error = bringBackSaved(asideFiles.unsaved());
    return joined({error, openPages()});
}

QString Project::forgetLastState()
{
    // The backup is cleared first. If that fails, nothing else is touched and the last state can
    // still be restored.
    if (!store.backup.clear())
        return saveError(backupFile());
    removeListCopies();
    return beginAsSaved();
}

QString Project::close()
{
    const QString error = forgetLastState();
    if (!error.isEmpty()) // all comes back with the next opening
        return error;
    // What undo and restore need is removed only after the saved state is back without an error.
    asideFiles.clear();
    store.removeWorkingCopies();
    return QString();
}

void Project::removeListCopies()
{
    for (const QString &path : {settingsFileOf(file), file})
        if (const QString copy = workingCopyOf(path); listCopies.contains(copy))
            QFile::remove(copy);
}

int Project::lastPage() const
{
    // A missing file or a text that is no number gives 0, and so does a page that no longer
    // exists, such as 7 in a project of 5 pages.
    const int page = readTextLines(lastPageFile()).emptyIfUnread().value(0).toInt();
    return page >= 0 && page < pageCount() ? page : 0;
}

void Project::writeLastPage(int page) const
{
    // The result is ignored, since without this file `lastPage` merely begins at the first page.
    writeFileUnsynced(lastPageFile(), QByteArray::number(page));
}

const ProjectFacts &Project::facts() const
{
    // The facts are gathered once and reused until an edit, a restore or `refresh` clears the
    // flag. Callers get a reference to the same object, so its contents change with the next
    // gathering.
    if (areFactsKnown)
        return knownFacts;
    areFactsKnown = true;
    knownFacts.projectPath = projectPath;
    knownFacts.setIcons(listPictureFilesWithPng(iconFolder()));
    // The pictures are appended in page order, so those of the last gathering must go first.
    knownFacts.pagePictures.clear();
    for (int page = 0; page < pageCount(); ++page)
        knownFacts.pagePictures += pageInfo(page).background();
    knownFacts.design = {values.designWidth(), values.designHeight()};
    knownFacts.lcd = {values.lcdWidth, values.lcdHeight};
    knownFacts.icType = values.icType;
    knownFacts.rotationIndex = values.rotationIndex;
    knownFacts.colorOutputIndex = values.colorOutputIndex;
    knownFacts.languageCount = values.languageCount;
    knownFacts.hasPinyinTable = values.gbkCode;
    return knownFacts;
}

const QStringList &Project::fontFileList() const
{
    // The folder is listed on first use and not watched. `refresh` drops the list, so a reference
    // from here must not be kept beyond it.
    if (!fonts)
        fonts = listFontFiles(fontFolder());
    return *fonts;
}

void Project::refresh()
{
    // Icons and fonts are cached, so files added to their folders from outside show up only after
    // this call or, for icons, the next change of list or settings.
    areFactsKnown = false;
    fonts.reset();
}
