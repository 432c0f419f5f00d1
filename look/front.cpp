#include "look/front.h"

#include "common/files.h"

#include <QApplication>
#include <QFileSystemWatcher>
#include <QWidget>

namespace {

QString callOf(const QString &program)
{
    return applicationFolder() + QStringLiteral("call-") + program;
}

void comeToFront()
{
    const QWidgetList windows = QApplication::topLevelWidgets();
    for (QWidget *window : windows) {
        if (!window->isVisible())
            continue;
        window->setWindowState(window->windowState() & ~Qt::WindowMinimized);
        window->raise();
        window->activateWindow();
    }
}

} // namespace

void callToFront(const QString &program)
{
    QFile(callOf(program)).open(QIODevice::WriteOnly);
}

void comeWhenCalled(const QString &program, const std::function<void()> &then)
{
    QFile::remove(callOf(program)); // to one that had ended
    auto *folder = new QFileSystemWatcher({applicationFolder()}, qApp);
    QObject::connect(folder, &QFileSystemWatcher::directoryChanged, qApp, [=] {
        if (!QFile::remove(callOf(program)))
            return;
        comeToFront();
        then();
    });
}
