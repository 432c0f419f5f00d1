#include "look/smallscreens.h"

#include "look/theme.h"

#include <QBoxLayout>
#include <QComboBox>
#include <QEvent>
#include <QFileDialog>
#include <QHeaderView>
#include <QMainWindow>
#include <QScreen>
#include <QScrollArea>
#include <QTreeView>
#include <functional>

namespace {

// All that a window holds, but for a main window's bars.
void scrollContents(QWidget &window)
{
    auto *mainWindow = qobject_cast<QMainWindow *>(&window);
    QWidget *holder = mainWindow ? mainWindow->centralWidget() : &window;
    if (!holder || !holder->layout())
        return;
    auto *contents = new QWidget;
    contents->setLayout(holder->layout());
    auto *area = new QScrollArea;
    area->setFrameShape(QFrame::NoFrame);
    area->setWidgetResizable(true);
    area->setWidget(contents);
    auto *layout = new QVBoxLayout(holder);
    layout->setContentsMargins(0, 0, 0, 0);
    layout->addWidget(area);
}

// Left alone, it cuts off names, sizes and dates.
void makeRoom(QFileDialog &files)
{
    files.resize(scaled(860), scaled(540));
    if (auto *list = files.findChild<QTreeView *>())
        list->header()->setSectionResizeMode(QHeaderView::ResizeToContents);
}

void fitToScreen(QWidget &window)
{
    constexpr int titleBar = 36; // about: the frame is not there yet
    if (auto *files = qobject_cast<QFileDialog *>(&window))
        makeRoom(*files);
    const QSize room = window.screen()->availableSize() - QSize(0, titleBar);
    activateLayouts(window);
    const QSize least = window.minimumSizeHint();
    if (least.width() > room.width() || least.height() > room.height()) {
        scrollContents(window);
        activateLayouts(window); // which held it at its least size
    }
    if (!window.isMaximized())
        window.resize(window.size().boundedTo(room));
}

} // namespace

void activateLayouts(const QWidget &window)
{
    const QList<QLayout *> layouts = window.findChildren<QLayout *>();
    std::for_each(layouts.rbegin(), layouts.rend(), std::mem_fn(&QLayout::activate)); // the inner ones first
}

bool SmallScreens::eventFilter(QObject *receiver, QEvent *event)
{
    if (event->type() == QEvent::Show && !event->spontaneous()) {
        auto *window = qobject_cast<QWidget *>(receiver);
        if (window && (window->windowType() == Qt::Window || window->windowType() == Qt::Dialog))
            fitToScreen(*window);
    } else if (event->type() == QEvent::Wheel && qobject_cast<QComboBox *>(receiver)) {
        event->ignore(); // it scrolls what the list lies on, and chooses nothing on its way
        return true;
    }
    return false;
}
