#include "designer/emulatedimage.h"

#include "common/filecache.h"
#include "common/files.h"
#include "flash/parameters.h"
#include "format/flashheader.h"
#include "format/layout.h"
#include "project/project.h"

#include <QCoreApplication>

namespace {

// Added and removed files change their folder's time.
bool hasChangedSince(std::filesystem::file_time_type time, const QString &folder,
                     const char *suffix = nullptr)
{
    std::error_code error;
    const std::filesystem::path top(QFile::encodeName(folder).constData());
    if (!suffix && std::filesystem::last_write_time(top, error) > time && !error)
        return true;
    for (const auto &entry : std::filesystem::recursive_directory_iterator(top, error))
        if ((!suffix || entry.path().extension() == suffix) && entry.last_write_time(error) > time && !error)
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
    const auto built = changeTimeOf(project.flashImageFile());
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
        if (changeTimeOf(list) > built)
            return false;
    return true;
}

} // namespace

void giveToEmulator(const QString &image)
{
    rememberPath(emulatedImageFile, image);
}

QString offerImage(const Project &project)
{
    const QString image = project.flashImageFile();
    if (rememberedPath(emulatedImageFile) != image)
        giveToEmulator(image);
    if (!QFile::exists(image))
        return QCoreApplication::translate("MainWindow",
                                           "This project has no flash image yet: build it first");
    return isImageCurrent(project)
               ? QString()
               : QCoreApplication::translate("MainWindow",
                                             "The flash image is older than the project: build it, and "
                                             "the emulator runs what you see here");
}
