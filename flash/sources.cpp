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
    QFile file(path);
    if (!QFileInfo(file).isFile() || !file.open(QIODevice::ReadOnly | QIODevice::Unbuffered))
        return 0;
    quint32 checksum = 0;
    QByteArray piece(1 << 18, Qt::Uninitialized);
    for (qint64 read; (read = file.read(piece.data(), piece.size())) > 0;)
        checksum = crc32(QByteArray::fromRawData(piece.constData(), int(read)), checksum);
    return checksum;
}

QString line(const QString &name, quint32 checksum)
{
    return name + u' ' + intToHexText(int(checksum), 8) + u'\n';
}

} // namespace

QString checksumLine(const ProjectFiles &project, const QString &file)
{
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
    if (!settings.fixedTimestamp)
        settings.buildTimestamp = {};
    return line("settings", crc32(settingsText(settings).toUtf8())) + lines.join(QString());
}
