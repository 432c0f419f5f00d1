/*
 * Runs buildProject() in a thread of its own and brings its log and result back to the thread of
 * the Builder. The worker appends lines to waiting under the mutex, and a timer lets passLog()
 * emit them in bunches. At the end the worker queues finish(), which joins it, passes on the last
 * lines and then emits finished().
 */
#include "designer/builder.h"

#include "fonts/ttffont.h"
#include "look/messages.h"
#include "project/project.h"

#include <QCoreApplication>
#include <QSet>

Builder::Builder(QObject *parent)
    : QObject(parent)
{
    timer.setInterval(100);
    connect(&timer, &QTimer::timeout, this, &Builder::passLog);
}

void Builder::wait()
{
    if (thread.joinable())
        waitInMainThread([this] { thread.join(); });
}

// Not to be called while isRunning(): assigning to a std::thread that is still joinable ends the
// program.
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
    emit finished(failure, log.warnings + log.errors);
}

QString closingList(const QString &failure, const QStringList &problems)
{
    QStringList lines = failure.split(u'\n', Qt::SkipEmptyParts);
    if (lines.size() > 1)
        lines.prepend(lines.takeLast()); // where the reason stands
    QStringList firsts, others;
    QSet<QString> widgets;
    for (const QString &line : lines + problems) {
        // The first line about "Page3: label_2" goes to the firsts, further ones behind those of
        // the other widgets.
        const QString widget = line.section(QStringLiteral(": "), 0, 1); // "Page3: label_2"
        (widgets.contains(widget) ? others : firsts) += line;
        widgets += widget;
    }
    return shortList(firsts + others, 10, QT_TRANSLATE_NOOP("MainWindow", "%1 more in Make_error_info.txt"));
}
