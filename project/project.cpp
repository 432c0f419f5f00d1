#include "project/project.h"

#include "common/files.h"
#include "common/text.h"
#include "project/datafile.h"

#include <QDir>
#include <QFileInfo>

const QStringList projectFolders{"Picture", "FontBin", "Gif",    "Icon",          "Music",
                                 "Plugin",  "Video",   "WavBin", "MultiLanguage", "Variablecontrol"};

namespace {

// An earlier page's data steps aside rather than being lost: the page may come back when nothing is saved.
void setAside(const QString &path)
{
    if (QFile::exists(path)) {
        QFile::remove(path + QStringLiteral(".bak"));
        QFile::rename(path, path + QStringLiteral(".bak"));
    }
}

// The two states of a page file before this one.
void keepBackups(const QString &path)
{
    const auto page = readFile(path);
    const auto last = readFile(path + QStringLiteral(".bak"));
    if (!page || page->isEmpty() || page == last)
        return;
    if (last)
        writeFile(path + QStringLiteral(".bak1"), *last);
    writeFile(path + QStringLiteral(".bak"), *page);
}

QString pageLineOf(const PageInfo &info)
{
    return QStringLiteral("Page:,0x0000,,0x0000,,0x0000,,0x0000,%1;%2;%3;Disable;0;0;Disable;")
        .arg(info.pageImage, info.pageColor, info.name);
}

// Defaults for a project without the file; nothing when it is there and cannot be read.
std::optional<ProjectSettings> readSettings(const QString &path)
{
    const auto lines = readDataLines(path);
    return lines ? std::optional(parseSettings(*lines)) : std::nullopt;
}

QVector<PageInfo> firstPages(const QString &pictureFolder)
{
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

} // namespace

QString settingsFileOf(const QString &projectFile)
{
    return folderOfPath(projectFile) + QFileInfo(projectFile).completeBaseName() + QStringLiteral(".ini");
}

ProjectText readPageList(const QString &path, quint32 supplierId)
{
    ProjectText list = readProjectText(path, supplierId);
    list.lines.removeAll(QString());
    for (int page = 0; page < list.lines.size(); ++page)
        if (parsePageInfoEntry(list.lines[page]).pageId != page)
            return {{}, Project::tr("This is illegal uiprj")};
    return list;
}

Project::Project(const QString &projectFile, const ProjectSettings &settings, const QStringList &pageInfoList)
    : ProjectFiles{folderOfPath(projectFile)}
    , store(*this, settings.supplierId())
    , file(projectFile)
    , values(settings)
    , pageInfoList(pageInfoList)
    , savedPageInfoList(pageInfoList)
    , savedSettings(settingsText(settings))
{
    for (const QString &name : projectFolders) // empty ones get lost in archives and version control
        QDir(projectPath).mkpath(name);
    materialAreas = readMaterialAreas(materialAreasFile()).value_or(MaterialAreas());
    for (int page = 0; page < pageCount(); ++page)
        keepBackups(pageFile(page));
}

Project::Opened Project::open(const QString &projectFile)
{
    const QString path = QFileInfo(projectFile).absoluteFilePath();
    const auto settings = readSettings(settingsFileOf(path));
    if (!settings)
        return {nullptr, openError(settingsFileOf(path))};
    const ProjectText list = readPageList(path, settings->supplierId());
    if (!list.isRead())
        return {nullptr, list.error};
    return {std::unique_ptr<Project>(new Project(path, *settings, list.lines)), QString()};
}

Project::Opened Project::create(const QString &projectFile, const ProjectSettings &settings)
{
    const QString path = QFileInfo(projectFile).absoluteFilePath();
    const QDir folder(folderOfPath(path));
    if (!folder.entryList({"*.uiprj"}).isEmpty() ||
        !QDir(folder.filePath("Plugin")).entryList({"Page*.cfg"}).isEmpty())
        return {nullptr, tr("This folder already holds a project: choose another one")};
    if (!folder.mkpath(QStringLiteral(".")))
        return {nullptr, saveError(folder.path())};

    Project project(path, settings, {});
    for (PageInfo info : firstPages(folder.filePath("Picture"))) {
        info.pageId = project.pageCount();
        project.pageInfoList += pageInfoEntry(info);
        const QString page = project.pageFile(info.pageId);
        if (!writeProjectText(page, {pageLineOf(info)}, settings.supplierId()))
            return {nullptr, saveError(page)};
    }
    const QString error = project.saveAllPages();
    return error.isEmpty() ? open(path) : Opened{nullptr, error};
}

QString Project::setSettings(const ProjectSettings &settings)
{
    values = settings;
    return keepWorkingCopy(settingsFileOf(file));
}

QString Project::setPageInfo(const PageInfo &info)
{
    pageInfoList[info.pageId] = pageInfoEntry(info);
    return keepWorkingCopy(file);
}

QStringList Project::pageNameList() const
{
    QStringList names;
    for (int page = 0; page < pageCount(); ++page)
        names += pageName(page);
    return names;
}

QString Project::appendPage(PageInfo info, const QStringList &lines)
{
    if (pageCount() == mostPages)
        return tr("A project has at most %1 pages").arg(mostPages);
    info.pageId = pageCount();
    const QString error = store.startPage(info.pageId, lines);
    if (!error.isEmpty())
        return error;
    setAside(languageFile(info.pageId));
    setAside(variableControlFile(info.pageId));
    pageInfoList += pageInfoEntry(info);
    return keepWorkingCopy(file);
}

QString Project::newPage()
{
    PageInfo info;
    info.name = info.pageColor = intToDecTextPadded(pageCount(), 4) + u'_' + info.pageColor;
    return appendPage(info, {});
}

QString Project::clonePage(int source, const QStringList &lines)
{
    QString error = store.saveSnapshot(source, lines);
    if (error.isEmpty())
        error = appendPage(pageInfo(source), lines);
    if (!error.isEmpty())
        return error;
    const int page = pageCount() - 1;
    for (auto fileOf : {&Project::languageFile, &Project::variableControlFile}) {
        const auto data = readFile((this->*fileOf)(source));
        if (data && !writeFile((this->*fileOf)(page), *data))
            return saveError((this->*fileOf)(page));
    }
    return QString();
}

QString Project::cleanPage(int page)
{
    PageInfo info;
    info.pageId = page;
    info.name = info.pageColor;
    const QString error = store.emptyPage(page);
    if (!error.isEmpty())
        return error;
    setAside(variableControlFile(page));
    return setPageInfo(info);
}

QString Project::deleteLastPage()
{
    if (pageCount() < 2)
        return tr("A project keeps its first page");
    pageInfoList.removeLast();
    store.removePage(pageCount());
    values.startPage = qMin(values.startPage, pageCount() - 1);
    return keepWorkingCopy(file);
}

bool Project::write(const QString &path, const QString &target) const
{
    if (path == file)
        return writeProjectText(target, pageInfoList, values.supplierId());
    return writeText(target, settingsText(values), ByteOrderMark::Yes);
}

QString Project::workingCopyOf(const QString &path) const
{
    return pageFolder() + fileNameOfPath(path) + QStringLiteral(".cfb");
}

QString Project::keepWorkingCopy(const QString &path)
{
    areFactsKnown = false;
    const QString copy = workingCopyOf(path);
    return write(path, copy) && store.backup.record(copy) ? QString() : saveError(copy);
}

QString Project::saveAllPages()
{
    const QString error = store.commit();
    if (!error.isEmpty())
        return error;
    for (const QString &path : {settingsFileOf(file), file})
        if (!write(path, path))
            return saveError(path);

    for (int page = pageCount(); page < savedPageInfoList.size(); ++page)
        QFile::remove(variableControlFile(page));
    savedPageInfoList = pageInfoList;
    savedSettings = settingsText(values);
    forgetLastState();
    return QString();
}

bool Project::isSaved() const
{
    return store.isCommitted() && pageInfoList == savedPageInfoList && settingsText(values) == savedSettings;
}

bool Project::hasLastState() const
{
    return !store.backup.copies().filter(QStringLiteral(".cfb")).isEmpty();
}

QString Project::restoreLastState()
{
    const QString settingsFile = settingsFileOf(file);
    if (!store.backup.copyOf(fileNameOfPath(settingsFile)).isEmpty())
        values = readSettings(workingCopyOf(settingsFile)).value_or(values);
    if (!store.backup.copyOf(fileNameOfPath(file)).isEmpty()) {
        const ProjectText list = readPageList(workingCopyOf(file), values.supplierId());
        if (!list.isRead())
            return list.error;
        pageInfoList = list.lines;
    }
    areFactsKnown = false;
    return store.restore();
}

void Project::forgetLastState()
{
    store.backup.clear();
    for (const QString &path : {settingsFileOf(file), file})
        QFile::remove(workingCopyOf(path));
}

int Project::lastPage() const
{
    const int page = readTextLines(lastPageFile()).value_or(QStringList()).value(0).toInt();
    return page >= 0 && page < pageCount() ? page : 0;
}

void Project::writeLastPage(int page) const
{
    writeFileUnsynced(lastPageFile(), QByteArray::number(page));
}

QString Project::lastPageFile() const
{
    return pageFolder() + QStringLiteral("LastPage.txt");
}

const ProjectFacts &Project::facts() const
{
    if (areFactsKnown)
        return knownFacts;
    areFactsKnown = true;
    knownFacts.projectPath = projectPath;
    knownFacts.iconFileList = listPictureFilesWithPng(iconFolder());
    knownFacts.pagePictures.clear();
    for (int page = 0; page < pageCount(); ++page)
        knownFacts.pagePictures += pageInfo(page).background();
    knownFacts.design = {values.designWidth(), values.designHeight()};
    knownFacts.lcd = {values.lcdWidth, values.lcdHeight};
    knownFacts.rotationIndex = values.rotationIndex;
    knownFacts.colorOutputIndex = values.colorOutputIndex;
    knownFacts.languageCount = values.languageCount;
    return knownFacts;
}

const QStringList &Project::fontFileList() const
{
    if (!fonts)
        fonts = listFontFiles(fontFolder());
    return *fonts;
}

void Project::refresh()
{
    areFactsKnown = false;
    fonts.reset();
}
