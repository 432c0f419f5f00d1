#include "flash/sources.h"

#include "common/checksum.h"
#include "common/files.h"
#include "common/text.h"
#include "widgets/projectfiles.h"

QString checksumLine(const ProjectFiles &project, const QString &file)
{
    const QString checksum = intToHexText(int(crc32(readFile(file).emptyIfUnread())), 8);
    return file.mid(project.projectPath.size()) + u' ' + checksum + u'\n';
}

QString sourceList(const ProjectFiles &project)
{
    QStringList files{project.constantTextFile(), project.variableInitFile(), project.commandListFile()};
    const std::pair<QString, QString> sources[]{
        {project.pageFolder(), "*.cfg"}, {project.languageTextFolder(), "*.csv"},
        {project.iconFolder(), "*"},     {project.variableControlFolder(), "*.txt"},
        {project.pictureFolder(), "*"},  {project.fontFolder(), "*"},
        {project.soundFolder(), "*"},    {project.animationFolder(), "*"},
    };
    for (const auto &[folder, pattern] : sources)
        for (const QString &name : listFilesBelow(folder, {pattern}))
            files += folder + name;

    QStringList lines;
    for (const QString &file : qAsConst(files))
        lines += checksumLine(project, file);
    lines.sort(); // the same on every computer
    return lines.join(QString());
}
