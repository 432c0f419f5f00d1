#include "designer/builder.h"

#include "common/files.h"
#include "flash/image.h"

void Builder::wait()
{
    if (thread.joinable())
        thread.join();
}

void Builder::start(const Project &project, const BuildSettings &settings)
{
    job = std::make_unique<BuildJob>(project, settings);
    thread = std::thread([this] {
        BuildLog log([this](const QString &line) { emit logged(line); }); // arrives on the window's thread
        const QString failure = buildProject(*job, log);
        QMetaObject::invokeMethod(this, [this, failure, log] { finish(failure, log); });
    });
}

void Builder::finish(const QString &failure, const BuildLog &log)
{
    wait();
    if (failure.isEmpty())
        rememberPath(QStringLiteral("currentbin_path.ini"), job->settings.flashImageFile());
    emit finished(failure, log.warnings + log.errors);
}
