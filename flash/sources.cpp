#include "flash/sources.h"

#include "common/checksum.h"
#include "common/files.h"
#include "common/text.h"

QStringList mediaFolders(const ProjectFiles &project)
{
    return {project.iconFolder(),  project.pictureFolder(),   project.fontFolder(),
            project.soundFolder(), project.animationFolder(), project.variableControlFolder()};
}

QString sourceList(const ProjectFiles &project)
{
    QStringList files{project.constantTextFile(), project.variableInitFile(), project.commandListFile()};
    const auto add = [&](const QString &folder, const QString &pattern) {
        for (const QString &name : listFilesBelow(folder, {pattern}))
            files += folder + name;
    };
    add(project.pageFolder(), QStringLiteral("*.cfg"));
    add(project.languageTextFolder(), QStringLiteral("*.csv"));
    for (const QString &folder : mediaFolders(project))
        add(folder, QStringLiteral("*"));

    QStringList lines;
    for (const QString &file : qAsConst(files))
        lines += file.mid(project.projectPath.size()) + u' ' +
                 intToHexText(int(crc32(readFile(file).emptyIfUnread())), 8);
    lines.sort(); // the same on every computer
    return lines.join(u'\n');
}
