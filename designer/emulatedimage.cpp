/*
 * Hands the path of a project's flash image to the emulator through a small file, and words for
 * the user what stands in the way. An empty string means success in both public functions.
 * offerImage hands the path over first and judges the image afterwards, so an outdated image is
 * still offered.
 */
#include "designer/emulatedimage.h"

#include "common/files.h"
#include "flash/sources.h"
#include "project/project.h"

#include <QCoreApplication>
#include <QFile>

namespace {

bool isImageCurrent(const Project &project)
{
    if (!project.isSaved())
        return false;
    // The image is current if the list stored beside the project equals the one made now, checksum
    // line included.
    const QString list =
        sourceList(project.facts(), project.settings()) + checksumLine(project, project.flashImageFile());
    return readFile(project.projectPath + sourceListFile) == list.toUtf8();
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

QString offerImage(const Project &project, bool areWindowsSaved)
{
    const QString image = project.flashImageFile();
    // The path is written only if it differs from the remembered one. A missing image is reported
    // before a failed write.
    const QString failure = rememberedPath(emulatedImageFile) == image ? QString() : giveToEmulator(image);
    if (!QFile::exists(image))
        return QCoreApplication::translate("MainWindow",
                                           "This project has no flash image yet: build it first");
    if (!failure.isEmpty())
        return failure;
    return areWindowsSaved && isImageCurrent(project)
               ? QString()
               : QCoreApplication::translate("MainWindow",
                                             "The flash image is older than the project: build it, and "
                                             "the emulator runs what you see here");
}
