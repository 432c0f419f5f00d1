#include "designer/emulatedimage.h"

#include "common/files.h"
#include "flash/parameters.h"
#include "flash/sources.h"
#include "format/flashheader.h"
#include "format/layout.h"
#include "project/project.h"

#include <QCoreApplication>
#include <QFile>
#include <chrono>
#include <filesystem>
#include <sys/stat.h>

namespace {

struct FileTimes
{
    explicit FileTimes(const std::filesystem::path &path)
    {
        const auto sinceEpoch = [](timespec time) {
            return std::chrono::seconds(time.tv_sec) + std::chrono::nanoseconds(time.tv_nsec);
        };
        struct stat found;
        if (::stat(path.c_str(), &found) != 0)
            return;
        written = sinceEpoch(found.st_mtim);
        arrived = sinceEpoch(found.st_ctim);
    }

    // As files are from a machine whose clock is ahead, or from a zip made in another time zone.
    bool areAhead() const { return written > arrived; }

    bool areAfter(const FileTimes &other) const
    {
        return areAhead() && other.areAhead() ? written > other.written // by the same clock
                                              : qMin(written, arrived) > qMin(other.written, other.arrived);
    }

    std::chrono::nanoseconds written{}, arrived{}; // `arrived` is by this machine's clock, always
};

// Added and removed files change their folder's time.
bool hasChangedSince(const FileTimes &built, const QString &folder, const char *suffix = nullptr)
{
    std::error_code error;
    const std::filesystem::path top(QFile::encodeName(folder).constData());
    if (!suffix && FileTimes(top).areAfter(built))
        return true;
    for (const auto &entry : std::filesystem::recursive_directory_iterator(top, error))
        if ((!suffix || entry.path().extension() == suffix) && FileTimes(entry.path()).areAfter(built))
            return true;
    return false;
}

// Their file is written anew at each saving, so its time tells nothing.
bool hasBuiltSettings(const Project &project)
{
    ByteWriter settings;
    writeEntry(settings, collectUiConfig(project.settings()));
    QFile image(project.flashImageFile());
    return image.open(QIODevice::ReadOnly) && image.seek(uiConfigAddress) &&
           image.read(uiConfigImageLengthOffset) == settings.data().left(uiConfigImageLengthOffset);
}

bool hasNewDates(const Project &project)
{
    const FileTimes built(QFile::encodeName(project.flashImageFile()).constData());
    if (hasChangedSince(built, project.pageFolder(), ".cfg"))
        return true;
    for (const QString &media :
         {project.iconFolder(), project.pictureFolder(), project.fontFolder(), project.soundFolder(),
          project.animationFolder(), project.languageTextFolder(), project.variableControlFolder()})
        if (hasChangedSince(built, media))
            return true;
    for (const QString &list :
         {project.constantTextFile(), project.variableInitFile(), project.commandListFile()})
        if (FileTimes(QFile::encodeName(list).constData()).areAfter(built))
            return true;
    return false;
}

bool isImageCurrent(const Project &project)
{
    return project.isSaved() && hasBuiltSettings(project) &&
           (!hasNewDates(project) ||
            readFile(project.projectPath + sourceListFile) == sourceList(project).toUtf8());
}

} // namespace

QString giveToEmulator(const QString &image)
{
    if (rememberPath(emulatedImageFile, image))
        return {};
    return QCoreApplication::translate("MainWindow",
                                       "The emulator does not get this flash image: %1 cannot be written")
        .arg(applicationFolder() + emulatedImageFile);
}

QString offerImage(const Project &project)
{
    const QString image = project.flashImageFile();
    const QString failure = rememberedPath(emulatedImageFile) == image ? QString() : giveToEmulator(image);
    if (!QFile::exists(image))
        return QCoreApplication::translate("MainWindow",
                                           "This project has no flash image yet: build it first");
    if (!failure.isEmpty())
        return failure;
    return isImageCurrent(project)
               ? QString()
               : QCoreApplication::translate("MainWindow",
                                             "The flash image is older than the project: build it, and "
                                             "the emulator runs what you see here");
}
