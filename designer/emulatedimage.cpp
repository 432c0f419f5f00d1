#include "designer/emulatedimage.h"

#include "common/files.h"
#include "flash/parameters.h"
#include "format/flashheader.h"
#include "format/layout.h"
#include "project/project.h"

#include <QCoreApplication>
#include <QFile>
#include <chrono>
#include <filesystem>
#include <sys/stat.h>

namespace {

using namespace std::chrono_literals;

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

// Added and removed files change their folder's time. So does copying it together with the image, and an
// empty one that got lost in an archive is made anew.
bool isFolderAsBuilt(const std::filesystem::directory_entry &entry, const FileTimes &times,
                     const FileTimes &built)
{
    constexpr auto copying = 1min;
    std::error_code error;
    const bool cameTogether = std::chrono::abs(built.arrived - built.written) > copying &&
                              std::chrono::abs(times.written - built.arrived) < copying;
    return entry.is_directory(error) && (cameTogether || std::filesystem::is_empty(entry.path(), error));
}

bool hasChangedSince(const FileTimes &built, const std::filesystem::directory_entry &entry)
{
    const FileTimes times(entry.path());
    return times.areAfter(built) && !isFolderAsBuilt(entry, times, built);
}

bool hasChangedSince(const FileTimes &built, const QString &folder, const char *suffix = nullptr)
{
    std::error_code error;
    const std::filesystem::directory_entry top(QFile::encodeName(folder).constData(), error);
    if (!suffix && hasChangedSince(built, top))
        return true;
    for (const auto &entry : std::filesystem::recursive_directory_iterator(top, error))
        if ((!suffix || entry.path().extension() == suffix) && hasChangedSince(built, entry))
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

bool isImageCurrent(const Project &project)
{
    const FileTimes built(QFile::encodeName(project.flashImageFile()).constData());
    if (!project.isSaved() || !hasBuiltSettings(project) ||
        hasChangedSince(built, project.pageFolder(), ".cfg"))
        return false;
    for (const QString &media :
         {project.iconFolder(), project.pictureFolder(), project.fontFolder(), project.soundFolder(),
          project.animationFolder(), project.languageTextFolder(), project.variableControlFolder()})
        if (hasChangedSince(built, media))
            return false;
    for (const QString &list :
         {project.constantTextFile(), project.variableInitFile(), project.commandListFile()})
        if (FileTimes(QFile::encodeName(list).constData()).areAfter(built))
            return false;
    return true;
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
