/*
 * Reads and converts an old project entirely in memory, then builds the new one in a temporary
 * folder that is renamed at the end. A failed read therefore leaves nothing on the disk, and after
 * a failed write the temporary folder removes itself. Errors travel as texts, where an empty one
 * means to go on. Last, the old folder and the converted pages are compared to list what was lost.
 */
#include "converter/conversion.h"

#include "common/files.h"
#include "common/text.h"
#include "converter/page.h"
#include "project/project.h"
#include "widgets/types.h"

#include <QDirIterator>
#include <QRegularExpression>
#include <QSet>
#include <QTemporaryDir>
#include <algorithm>

namespace {

// The name has no ending, since the page becomes two files: a .cfg in Plugin and a .txt in
// Variablecontrol.
struct NewPage
{
    QString name;
    ConvertedPage contents;
};

// All that is converted, read before anything is written.
struct NewProject
{
    QString error;
    QString settings = {};
    QStringList pageList = {};
    QVector<NewPage> pages = {};
    QStringList unset = {}; // what the old settings do not tell
};

bool isNewFormat(const QStringList &settings)
{
    // Both texts must stand in the same line.
    return std::any_of(settings.begin(), settings.end(), [](const QString &line) {
        return line.contains(QLatin1String("SupplierVer:")) && line.contains(QLatin1String("1.0"));
    });
}

// Controller, flash and supplier are those of a new project.
ProjectSettings convertSettings(ProjectSettings settings)
{
    // Default settings stand for a new project. hiddenPartOf() measures widgets against the same
    // defaults, so the two must stay in step.
    const ProjectSettings fresh;
    settings.icType = fresh.icType;
    settings.flashType = fresh.flashType;
    settings.supplierKey = fresh.supplierKey;
    settings.supplierVersion = fresh.supplierVersion;
    settings.otherLines.clear();
    return settings;
}

// Page files, too, may be spelled in any case.
QString pageNameOf(const QString &file)
{
    // "page0003" has the number 3 and becomes "Page0003", the spelling by which lossesOf() looks
    // pages up. A name that differs in more than case is kept.
    const QString name = QFileInfo(file).completeBaseName(), usual = pageName(firstNumberOf(name));
    return name.compare(usual, Qt::CaseInsensitive) == 0 ? usual : name;
}

// Stops at the first file that cannot be read, and the pages added until then are of no use. A
// folder without pages is an error, too.
QString convertPages(const QDir &plugin, quint32 supplierId, QVector<NewPage> &pages)
{
    // Name filters ignore case unless told otherwise, so "PAGE0001.CFG" is found as well.
    for (const QString &file : plugin.entryList({"*.cfg"}, QDir::Files)) {
        const ProjectText page = readPageFile(plugin.filePath(file), supplierId);
        if (!page.isRead())
            return page.error;
        pages += {pageNameOf(file), convertPage(page.lines)};
    }
    return pages.isEmpty() ? QStringLiteral("There aren't any page to bin!") : QString();
}

// Folders of old projects may be spelled in any case.
QString folderNamed(const QString &name, const QDir &parent)
{
    // The exact spelling wins over others. When nothing is found, the path of a folder that does
    // not exist comes back, in which callers simply find no files.
    const QStringList found = parent.entryList({name}, QDir::Dirs);
    return parent.filePath(found.contains(name) || found.isEmpty() ? name : found.first());
}

// The settings come first, because their supplier id is needed to read the page list and the
// pages.
NewProject readOldProject(const QString &projectFile, const QString &settingsFile)
{
    const auto lines = readTextLines(settingsFile);
    if (!lines)
        return {openError(settingsFile)};
    if (isNewFormat(*lines))
        return {"This engineering version does not comply!"};

    const ProjectSettings settings = parseSettings(*lines);
    const ProjectText pageList = readPageList(projectFile, settings.supplierId());
    NewProject project{pageList.error, settingsText(convertSettings(settings)), pageList.lines, {}};
    // A value has to begin with 1 to 9, so "XSIZE: 0" counts as not set, just like a missing line.
    for (const char *key : {"XSIZE", "YSIZE"})
        if (lines->filter(QRegularExpression(QLatin1String("^") + key + ": *[1-9]")).isEmpty())
            project.unset += key;
    // A page list that failed has already left its error in the project, and converting pages
    // would overwrite it.
    if (pageList.isRead())
        project.error = convertPages(folderNamed("Plugin", QFileInfo(projectFile).dir()),
                                     settings.supplierId(), project.pages);
    return project;
}

// writeConverted() fills these two folders, so copyMedia() leaves them out and links in them are
// not reported.
bool holdsPages(const QString &folder)
{
    return folder == QLatin1String("Plugin") || folder == QLatin1String("Variablecontrol");
}

// What they lead to is not the project's.
QStringList linkedFoldersIn(const QString &folder)
{
    if (QFileInfo(folder).isSymLink())
        return {folder};
    QStringList links;
    // The iterator lists links to folders but does not enter them. copyFolder() walks the same
    // way, so what is listed here is just what it leaves out.
    QDirIterator folders(folder, QDir::Dirs | QDir::NoDotAndDotDot, QDirIterator::Subdirectories);
    while (folders.hasNext())
        if (QFileInfo(folders.next()).isSymLink())
            links += folders.filePath();
    return links;
}

// An error text for the user, as from all functions below.
QString copyFolder(const QString &from, const QString &to)
{
    // Not an error: the link is reported among the losses instead.
    if (QFileInfo(from).isSymLink())
        return QString();
    QDirIterator files(from, QDir::Files, QDirIterator::Subdirectories);
    while (files.hasNext()) {
        // The part behind the folder keeps subfolders in place: from "/a/Icon", the file
        // "/a/Icon/x/1.png" goes to "/x/1.png" below the target.
        const QString file = files.next(), copy = to + file.mid(from.size());
        // Folders are made only for files, so empty ones do not appear in the copy.
        if (!QDir().mkpath(folderOfPath(copy)) || !copyFile(file, copy))
            return saveError(copy);
    }
    return QString();
}

// All but the pages and settings, which are converted, and the old designer's working copies of them.
QString copyMedia(const QDir &from, const QDir &to, const QStringList &converted)
{
    for (const QString &name : projectFolders) {
        if (holdsPages(name))
            continue;
        // Read in whatever spelling the old project has, written in the usual one.
        const QString error = copyFolder(folderNamed(name, from), to.filePath(name));
        if (!error.isEmpty())
            return error;
    }
    // Files directly in the project's folder are copied as well, except the two that are
    // converted. They are recognised by comparing whole paths.
    for (const QString &name : from.entryList(QDir::Files))
        if (!converted.contains(from.filePath(name)) && !copyFile(from.filePath(name), to.filePath(name)))
            return saveError(to.filePath(name));
    return QString();
}

QString writeConverted(const NewProject &project, const QDir &folder, const QString &projectName)
{
    // The settings begin with a UTF-8 byte order mark, while the other files are built with the
    // signature.
    QVector<QPair<QString, QByteArray>> files{
        {projectName, projectText(project.pageList, fileSignature)},
        {settingsFileOf(projectName), "\xEF\xBB\xBF" + project.settings.toUtf8()}};
    for (const NewPage &page : project.pages) {
        files += {"Plugin/" + page.name + ".cfg", projectText(page.contents.lines, fileSignature)};
        files += {"Variablecontrol/" + page.name + ".txt", variableControlText(page.contents.batches)};
    }
    // The results are not looked at: if a folder cannot be made, writing the first file into it
    // fails and is reported.
    folder.mkpath("Plugin");
    folder.mkpath("Variablecontrol");
    for (const auto &[name, bytes] : qAsConst(files))
        if (!writeFileUnsynced(folder.filePath(name), bytes))
            return saveError(folder.filePath(name));
    return QString();
}

// The folder gets its name when all is in it.
QString publish(QTemporaryDir &work, const QString &folder, QFile::Permissions permissions)
{
    // A temporary folder is open to its owner alone, so it takes the old folder's permissions.
    // Writing is added so that the copy of a read-only project can be edited.
    QFile::setPermissions(work.path(), permissions | QFile::WriteOwner);
    // Checked first, since renaming may silently replace an empty folder.
    if (QFileInfo::exists(folder) || !QDir().rename(work.path(), folder))
        return saveError(folder);
    // From here on the folder belongs to the user. On every earlier return the temporary folder is
    // deleted with its contents.
    work.setAutoRemove(false);
    return QString();
}

// What the controller of a new project makes of a widget that an old one showed; empty when it shows it, too.
QString hiddenPartOf(const QString &line)
{
    const ProjectSettings fresh;
    const WidgetType *type = typeOf(line);
    if (type && !fresh.controller().has(type->traits.needs))
        return lineNameOf(line) + ": the new controller does not know it";
    // Lines without a type leave here, too. Only a slider that has a bar picture loses something
    // on a controller without slider bars.
    if (type != typeOf("slider_") || fresh.controller().has(Controller::SliderBars) ||
        type->fromCfg(line)->valueOf("barIcon").isEmpty())
        return QString();
    return lineNameOf(line) + "'s bar: the new controller draws only the button";
}

QStringList foldersLeftBehind(const QDir &from)
{
    QStringList folders = from.entryList(QDir::Dirs | QDir::NoDotAndDotDot);
    for (const QString &name : projectFolders) {
        const QString folder = folderNamed(name, from);
        // Removed by the spelling on the disk, so that a folder which was copied under another
        // case is not reported.
        folders.removeAll(fileNameOfPath(folder));
        for (const QString &link : holdsPages(name) ? QStringList() : linkedFoldersIn(folder))
            folders += from.relativeFilePath(link);
    }
    return folders;
}

QStringList lossesOf(const NewProject &project, const QDir &from)
{
    QSet<QString> found;
    QStringList lost;
    for (const NewPage &page : project.pages) {
        // A page without lines is not counted as found, so the loop over the page list reports it
        // as a whole.
        if (page.contents.lines.isEmpty())
            continue;
        found += page.name;
        for (const QString &widget : page.contents.lost)
            lost += page.name + ": " + widget;
        for (const QString &line : page.contents.lines)
            if (const QString hidden = hiddenPartOf(line); !hidden.isEmpty())
                lost += page.name + ": " + hidden;
    }
    // A page's number is its position in the list, not a number taken from the entry's text.
    for (int number = 0; number < project.pageList.size(); ++number)
        if (!found.contains(pageName(number)))
            lost += pageName(number) + ": the whole page: its file is missing, empty or damaged";
    for (const QString &key : project.unset)
        lost += key + ": the old settings have none, so check the resolution";
    for (const QString &folder : foldersLeftBehind(from))
        lost += folder + "/: this folder was not copied";
    return lost;
}

} // namespace

QString newFolderFor(const QString &oldProject)
{
    // For a project in "/a/old" this is "/a/old_converted", then "/a/old_converted_2" and so on
    // until a name is free.
    const QString wanted = QFileInfo(oldProject).absolutePath() + QStringLiteral("_converted");
    QString folder = wanted;
    for (int number = 2; QFileInfo::exists(folder); ++number)
        folder = wanted + u'_' + QString::number(number);
    return folder;
}

Conversion convertProject(const QString &oldProject, const QString &newFolder)
{
    const QDir from = QFileInfo(oldProject).absoluteDir();
    // Built with the same filePath() that copyMedia() uses, or its comparison would miss the file
    // and copy the old one.
    const QString projectFile = from.filePath(fileNameOfPath(oldProject));
    const QString settingsFile = findFile(settingsFileOf(projectFile));
    const NewProject project = readOldProject(projectFile, settingsFile);
    // Returns before the temporary folder is made.
    if (!project.error.isEmpty())
        return {project.error, {}};

    QTemporaryDir work(newFolder + ".XXXXXX"); // on the same disk, to be renamed
    QString error =
        work.isValid() ? copyMedia(from, work.path(), {projectFile, settingsFile}) : saveError(newFolder);
    if (error.isEmpty())
        error = writeConverted(project, work.path(), fileNameOfPath(projectFile));
    if (error.isEmpty())
        error = publish(work, newFolder, QFile::permissions(from.path()));

    // The losses are listed even when writing failed.
    return {error, lossesOf(project, from)};
}
