#include "designer/builder.h"

#include "common/filecache.h"
#include "common/files.h"
#include "flash/parameters.h"
#include "format/flashheader.h"
#include "format/layout.h"
#include "project/project.h"

#include <QCoreApplication>
#include <QSet>

namespace {

const QString imagePathFile = QStringLiteral("currentbin_path.ini"); // where the emulator looks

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

Builder::Builder(QObject *parent)
    : QObject(parent)
{
    timer.setInterval(100);
    connect(&timer, &QTimer::timeout, this, &Builder::passLog);
}

void Builder::wait()
{
    if (thread.joinable())
        thread.join();
}

void Builder::start(const Project &project, const BuildSettings &settings)
{
    job = std::make_unique<BuildJob>(project, settings);
    timer.start();
    thread = std::thread([this] {
        BuildLog log([this](const QString &line) {
            const QMutexLocker lock(&mutex);
            waiting += line;
        });
        const QString failure = buildProject(*job, log);
        QMetaObject::invokeMethod(this, [this, failure, log] { finish(failure, log); });
    });
}

void Builder::passLog()
{
    QStringList lines;
    {
        const QMutexLocker lock(&mutex);
        lines.swap(waiting);
    }
    if (!lines.isEmpty())
        emit logged(lines.join(u'\n'));
}

void Builder::finish(const QString &failure, const BuildLog &log)
{
    wait();
    timer.stop();
    passLog();
    if (failure.isEmpty())
        rememberPath(imagePathFile, job->settings.flashImageFile());
    emit finished(failure, log.warnings + log.errors);
}

QString closingList(const QString &failure, const QStringList &problems)
{
    constexpr int most = 10;
    QStringList lines = failure.split(u'\n', Qt::SkipEmptyParts);
    if (lines.size() > 1)
        lines.prepend(lines.takeLast()); // where the reason stands
    lines += problems;

    QStringList shown;
    QSet<QString> widgets;
    for (const QString &line : qAsConst(lines)) {
        const QString widget = line.section(QStringLiteral(": "), 0, 1); // "Page3: label_2"
        if (shown.size() < most && !widgets.contains(widget))
            shown += line;
        widgets += widget;
    }
    if (const int more = lines.size() - shown.size(); more > 0)
        shown += QCoreApplication::translate("MainWindow", "%1 more in Make_error_info.txt").arg(more);
    return shown.join(u'\n');
}

QString offerImage(const Project &project)
{
    const QString image = project.flashImageFile();
    if (rememberedPath(imagePathFile) != image)
        rememberPath(imagePathFile, image);
    if (!QFile::exists(image))
        return QCoreApplication::translate("MainWindow",
                                           "This project has no flash image yet: build it first");
    return isImageCurrent(project)
               ? QString()
               : QCoreApplication::translate("MainWindow",
                                             "The flash image is older than the project: build it, and "
                                             "the emulator runs what you see here");
}
