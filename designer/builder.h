// Builds a project's flash image beside the window, which lives on meanwhile.
#pragma once

#include "flash/driver.h"

#include <QObject>
#include <thread>

class Builder : public QObject
{
    Q_OBJECT

public:
    using QObject::QObject;
    ~Builder() override { wait(); }

    void start(const Project &project, const BuildSettings &settings); // as last saved
    bool isRunning() const { return thread.joinable(); }               // until finished() is told
    // As the last image has them.
    const MaterialAreas &materialAreas() const { return job->materialAreas; }
    const QDateTime &timestamp() const { return job->settings.project.buildTimestamp; }

signals:
    void logged(const QString &line);
    // `failure` is empty when the image is ready; `problems` tell what it lacks all the same.
    void finished(const QString &failure, const QStringList &problems);

private:
    void wait();
    void finish(const QString &failure, const BuildLog &log);

    std::unique_ptr<BuildJob> job;
    std::thread thread;
};
