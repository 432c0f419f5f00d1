/*
 * Makes a text with a checksum line for the settings and for each source file, which can be
 * compared with the text of an earlier build. sourceList gathers the paths, has checksumLine make
 * a line of each and sorts them; the line of the settings stands in front.
 */
#include "flash/sources.h"

#include "common/checksum.h"
#include "common/files.h"
#include "common/text.h"
#include "project/settings.h"
#include "widgets/projectfacts.h"

#include <QFile>
#include <QFileInfo>

namespace {

// In pieces, as whole films may lie among the pictures.
quint32 checksumOf(const QString &path)
{
    constexpr qint64 partSize = 1 << 18;
    QFile file(path);
    // A file that is missing or cannot be opened keeps 0, as does an empty one, so it still has
    // its line.
    quint32 checksum = 0;
    if (QFileInfo(file).isFile() && file.open(QIODevice::ReadOnly))
        for (QByteArray part = file.read(partSize); !part.isEmpty(); part = file.read(partSize))
            checksum = crc32(part, checksum);
    return checksum;
}

QString line(const QString &name, quint32 checksum)
{
    return name + u' ' + intToHexText(int(checksum), 8) + u'\n';
}

} // namespace

QString checksumLine(const ProjectFiles &project, const QString &file)
{
    // Cuts off the project's path, with which `file` must begin, so that a project copied
    // elsewhere gives the same lines.
    return line(file.mid(project.projectPath.size()), checksumOf(file));
}

QString sourceList(const ProjectFacts &project, ProjectSettings settings)
{
    QStringList files{project.constantTextFile(), project.variableInitFile(), project.commandListFile()};
    for (int page = 0; page < project.pagePictures.size(); ++page)
        files += project.pageFile(page);
    const std::pair<QString, QString> sources[]{
        {project.languageTextFolder(), "*.csv"},
        {project.variableControlFolder(), "*.txt"},
        {project.iconFolder(), "*"},
        {project.pictureFolder(), "*"},
        {project.fontFolder(), "*"},
        {project.soundFolder(), "*"},
        {project.animationFolder(), "*"},
    };
    for (const auto &[folder, pattern] : sources)
        for (const QString &name : listFilesBelow(folder, {pattern}))
            files += folder + name;

    QStringList lines;
    for (const QString &file : qAsConst(files))
        lines += checksumLine(project, file);
    lines.sort(); // the same on every computer
    // The time alone makes no image old.
    settings.fixedTimestamp = false;
    // `settings` is a copy, so clearing the time does not reach the caller.
    settings.buildTimestamp = {};
    return line("settings", crc32(settingsText(settings).toUtf8())) + lines.join(QString());
}
