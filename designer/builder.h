// Builds a project's flash image beside the window, which lives on meanwhile.
#pragma once

#include "flash/driver.h"

#include <QMutex>
#include <QObject>
#include <QTimer>
#include <thread>

class Builder : public QObject
{
    Q_OBJECT

public:
    explicit Builder(QObject *parent);
    ~Builder() override { wait(); }

    void start(const Project &project, const BuildSettings &settings); // as last saved
    bool isRunning() const { return thread.joinable(); }               // until finished() is told
    // As the last image has them.
    const MaterialAreas &materialAreas() const { return job->materialAreas; }
    const QDateTime &timestamp() const { return job->settings.project.buildTimestamp; }

signals:
    void logged(const QString &lines);
    // `failure` is empty when the image is ready; `problems` tell what it lacks all the same.
    void finished(const QString &failure, const QStringList &problems);

private:
    void wait();
    void finish(const QString &failure, const BuildLog &log);
    void passLog();

    std::unique_ptr<BuildJob> job;
    std::thread thread;

    // Large projects log faster than a window shows lines, so it gets many at a time.
    QMutex mutex;
    QStringList waiting;
    QTimer timer;
};

// What a message box has room for: the reason of a failure, a line for each widget or file, then what else is
// known of them. The rest stands in "Make_error_info.txt".
QString closingList(const QString &failure, const QStringList &problems);
