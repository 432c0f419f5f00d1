/*
 * Looks for faults in a project and clears away files that builds have left in it. checkProject
 * has checkBuild go through the pages, then joins the findings in the media folders, the log and
 * the widgets outside their pages into one text. The folder checks share one table of folders and
 * patterns, and each returns an empty text when it finds nothing, so that the whole is empty, too.
 * clearProject is independent of this and only deletes.
 */
#include "flash/projectcheck.h"

#include "common/files.h"
#include "common/pictures.h"
#include "flash/driver.h"
#include "project/project.h"

#include <QDir>
#include <QSet>

namespace {

struct MediaFolder
{
    // A pointer to the member function, so that one static table serves whichever project is being
    // checked.
    QString (ProjectFiles::*path)() const;
    QStringList patterns;
    int digits; // that a file's number has
};

const QVector<MediaFolder> &mediaFolders()
{
    static const QStringList pictures{"*.png", "*.bmp", "*.jpg"};
    static const QVector<MediaFolder> folders{
        {&ProjectFiles::fontFolder, {"*.bin"}, 2},  {&ProjectFiles::animationFolder, {"*.gif"}, 4},
        {&ProjectFiles::iconFolder, pictures, 4},   {&ProjectFiles::pictureFolder, pictures, 4},
        {&ProjectFiles::videoFolder, {"*.mp3"}, 4}, {&ProjectFiles::soundFolder, {"*.bin"}, 4}};
    return folders;
}

QStringList filesOf(const QString &folder, const QStringList &patterns)
{
    // Files in subfolders are not listed, and a folder that does not exist gives an empty list.
    return QDir(folder).entryList(patterns, QDir::Files, QDir::Name | QDir::IgnoreCase);
}

// "0001.png" or "0001_start.png". What stands in place of the first one's number is not looked at.
bool isNumbered(const QString &name, int digits)
{
    // Guards name[digits] below: a name of four characters has no fifth one to look at.
    if (name.size() <= digits)
        return false;
    bool isNumber = false;
    name.leftRef(digits).toInt(&isNumber);
    // With four digits, "0001_start.png" and "0001.png" pass, "00010.png" fails at its fifth
    // character and "0001.old.png" at its second dot.
    return (name[digits] == '_' && isNumber) || (name[digits] == '.' && name.count('.') == 1);
}

QString badNames(const QString &folder, const MediaFolder &media)
{
    QString lines;
    for (const QString &name : filesOf(folder, media.patterns))
        if (!isNumbered(name, media.digits))
            lines += '"' + folder + name + "\"\n";
    return lines;
}

QString repeatedNumbers(const QString &folder, const MediaFolder &media)
{
    QString lines;
    QSet<QString> numbers;
    for (const QString &name : filesOf(folder, media.patterns)) {
        // The names come sorted, so of "0001.png" and "0001_a.png" the second is told of and the
        // first is not.
        const QString number = name.left(media.digits);
        if (numbers.contains(number))
            lines += '"' + folder + name + "\" " + Build::tr("File name is repeated!") + '\n';
        numbers += number;
    }
    return lines;
}

using FolderCheck = QString (*)(const QString &folder, const MediaFolder &media);

QString checkFolders(const ProjectFiles &files, const QString &title, FolderCheck check)
{
    QString sections;
    for (const MediaFolder &media : mediaFolders()) {
        // A check sees one folder at a time, so the same number in two folders is no repetition.
        const QString folder = (files.*media.path)(), lines = check(folder, media);
        if (!lines.isEmpty())
            sections += QDir(folder).dirName() + " Folder:\n" + lines;
    }
    return sections.isEmpty() ? sections : title + '\n' + sections + '\n';
}

QString sizeText(const QString &path, QSize size)
{
    return QStringLiteral("%1 尺寸:%2x%3").arg(path).arg(size.width()).arg(size.height());
}

// An icon and those that replace it in other languages are matched by their numbers.
QString checkIconSizes(const QString &folder)
{
    const QStringList patterns{"*.png", "*.jpg", "*.jpeg", "*.bmp"};
    const QDir icons(folder);
    QString lines;
    // Each subfolder of the icons counts as one language.
    for (const QString &language :
         icons.entryList(QDir::Dirs | QDir::NoDotAndDotDot, QDir::Name | QDir::IgnoreCase)) {
        const QDir translated(icons.filePath(language));
        const QStringList names = filesOf(translated.path(), patterns);
        for (const QString &name : filesOf(folder, patterns)) {
            // Only the first four characters are compared, so the rest of the name and the file
            // type may differ. An icon without a counterpart is no fault.
            const auto other = std::find_if(names.begin(), names.end(), [&](const QString &candidate) {
                return candidate.leftRef(4) == name.leftRef(4);
            });
            if (other == names.end())
                continue;
            const QString pathA = icons.absoluteFilePath(name), pathB = translated.absoluteFilePath(*other);
            const QSize sizeA = imageSizeOf(pathA), sizeB = imageSizeOf(pathB);
            // An empty size on either side settles nothing, so the pair is passed over.
            if (!sizeA.isEmpty() && !sizeB.isEmpty() && sizeA != sizeB)
                lines += "尺寸不同 - 文件名:" + name + "\n  A 路径:" + sizeText(pathA, sizeA) +
                         "\n  B 路径:" + sizeText(pathB, sizeB) + '\n';
        }
    }
    return lines;
}

void removeBelow(const QString &folder, const QStringList &patterns)
{
    // The files of a linked folder lie elsewhere, so nothing is deleted through the link.
    if (isLinkedFolder(folder))
        return;
    // The names are relative to the folder, which must end with its separator.
    for (const QString &file : listFilesBelow(folder, patterns))
        QFile::remove(folder + file);
}

QString positionReport(const QVector<OutsideWidget> &outside)
{
    QString lines;
    for (const OutsideWidget &widget : outside)
        lines += QStringLiteral("Page%1,widget_Name:%2, X:%3 Y:%4\n")
                     .arg(widget.page)
                     .arg(widget.objectName)
                     .arg(widget.corner.x())
                     .arg(widget.corner.y());
    return lines.isEmpty() ? lines : Build::tr("Out of page range!") + '\n' + lines;
}

QString checkAssetFolders(const ProjectFiles &files)
{
    return checkFolders(files, Build::tr("Incorrect file naming!"), badNames) +
           checkFolders(files, Build::tr("File name is repeated!"), repeatedNumbers) +
           checkIconSizes(files.iconFolder());
}

} // namespace

QString checkProject(Project &project)
{
    BuildJob job(project);
    BuildLog log;
    const auto outside = checkBuild(
        job,
        [&](int page) {
            // A missing page is handed on as nullopt instead of being loaded.
            return project.history().isMissing(page) ? std::nullopt : std::optional(project.loadPage(page));
        },
        log);
    // Must stand after checkBuild, which fills the log. Warnings come before errors.
    const QStringList faults = log.warnings + log.errors;
    return checkAssetFolders(project) + (faults.isEmpty() ? QString() : faults.join('\n') + '\n') +
           positionReport(outside);
}

void clearProject(const ProjectFiles &files)
{
    // In these folders .bin files can go by their pattern. Fonts and sounds are .bin files
    // themselves, so in their folders only one fixed name is removed.
    for (const QString &folder :
         {files.pageFolder(), files.pictureFolder(), files.animationFolder(), files.iconFolder()})
        removeBelow(folder, {"*.bin", "*.tmp"});
    removeBelow(files.fontFolder(), {"Font_all.bin"});
    removeBelow(files.soundFolder(), {"Wav_all.bin"});
    QFile::remove(files.projectPath + "Tavrix-II_Flash.bin");
}
