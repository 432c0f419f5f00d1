/*
 * Keeps the designer's settings in editorConfig.ini in the application folder, by way of
 * QSettings. The constructor enters the group "set" and leaves it open, so the keys used by the
 * other methods lie in that section too. What addRecentProject stores feeds both the list of
 * recent projects and the folder that file dialogs start in, while buildSettings turns the stored
 * numbers into what a build takes.
 */
#include "designer/editorconfig.h"

#include "common/files.h"
#include "common/inifile.h"
#include "common/text.h"

#include <QDir>
#include <QFile>
#include <QStandardPaths>
#include <QThread>

namespace {

constexpr int mostRecentProjects = 8;

// Written at the first start, so that who looks for them finds them.
const std::pair<const char *, int> defaults[]{
    {"LanguageIndex", 0},          {"ToolBarTextIndex", 0},          {"Auto_Save_index", 1},
    {"JPG_compression_rate", 100}, {"GIF_JPG_compression_rate", -1}, {"Varibale_Init", 1},
    {"Make_pic_addr_flag", 0},     {"Size_Alignment", 16},           {"Size_Multiple", 64},
    {"Alignment_980", 4},
};

} // namespace

EditorConfig::EditorConfig()
    : QSettings(applicationFolder() + QStringLiteral("editorConfig.ini"), wholeIniFormat())
{
    beginGroup(QStringLiteral("set"));
    // Only missing keys are written, so a value changed by hand, say Size_Multiple set to 32,
    // outlives the next start.
    for (const auto &[key, value] : defaults)
        if (!contains(key))
            setValue(key, value);
}

int EditorConfig::number(const char *key) const
{
    return value(key).toInt();
}

QStringList EditorConfig::recentProjects() const
{
    QStringList files = value("RecentProjects").toStringList();
    const auto isGone = [](const QString &file) { return !QFile::exists(file); };
    files.erase(std::remove_if(files.begin(), files.end(), isGone), files.end());
    return files;
}

void EditorConfig::addRecentProject(const QString &projectFile)
{
    // Removing before prepending keeps each file once: A, B, C and then C again gives C, A, B. A
    // ninth entry falls off the end.
    QStringList files = recentProjects();
    files.removeAll(projectFile);
    files.prepend(projectFile);
    setValue("RecentProjects", QStringList(files.mid(0, mostRecentProjects)));
    setValue("LastLoadPath", folderOfPath(projectFile));
}

QString EditorConfig::folderOfProjects() const
{
    QDir folder(value("LastLoadPath").toString());
    // An empty or relative path, or one whose parent cannot be entered, leads to the documents
    // folder; /work/Panel gives /work.
    if (folder.isRelative() || !folder.cdUp())
        folder.setPath(QStandardPaths::writableLocation(QStandardPaths::DocumentsLocation));
    return folder.exists() ? folder.path() : QDir::homePath();
}

BuildSettings EditorConfig::buildSettings() const
{
    BuildSettings settings;
    settings.sizeAlignment = number("Size_Alignment");
    settings.alignment980 = number("Alignment_980");
    settings.sizeMultiple = number("Size_Multiple");
    const int jpgQuality = number("JPG_compression_rate");
    // A stored 0 goes on as -1; other values pass unchanged.
    settings.jpgQuality = jpgQuality == 0 ? -1 : jpgQuality;
    settings.gifJpgQuality = number("GIF_JPG_compression_rate");
    settings.makePicAddrFlag = number("Make_pic_addr_flag") == 1;
    settings.threads = QThread::idealThreadCount();
    return settings;
}
