/*
 * Moves pages between a tab widget and windows of their own. The bar notices that a pressed tab is
 * dragged off it and signals the widget, which runs a drag and, if the mouse ends outside the
 * strip, puts the page into a popup. The popup reports when it rests and when it closes; both ways
 * back go through its closeEvent(), upon which the page becomes a tab again.
 */
#include "emulator/shell/mytabwidget.h"

#include <QDrag>
#include <QMimeData>
#include <QMouseEvent>
#include <QPainter>
#include <QVBoxLayout>

namespace {

constexpr int restMilliseconds = 300;
constexpr int titleHeight = 30;

QPixmap dragPicture(QWidget &page)
{
    const QPixmap content = page.grab();
    // Leaves room for a frame of one pixel and the title: a page of 400 by 300 gives 402 by 331,
    // since drawRect() with a size of 401 by 330 covers one pixel more each way.
    QPixmap picture((content.size() / content.devicePixelRatio() + QSize(2, titleHeight + 1)) *
                    content.devicePixelRatio());
    picture.setDevicePixelRatio(content.devicePixelRatio());
    picture.fill(Qt::white);
    QPainter painter(&picture);
    const QRect frame(0, 0, page.width() + 1, page.height() + titleHeight);
    painter.drawText(frame.adjusted(8, 0, 0, -page.height()), Qt::AlignLeft | Qt::AlignVCenter,
                     page.windowTitle());
    painter.drawPixmap(1, titleHeight, content);
    painter.drawRect(frame);
    return picture;
}

} // namespace

void MyTabBar::mousePressEvent(QMouseEvent *event)
{
    QTabBar::mousePressEvent(event);
    tabPressed = event->button() == Qt::LeftButton && tabAt(event->pos()) >= 0;
}

void MyTabBar::mouseMoveEvent(QMouseEvent *event)
{
    QTabBar::mouseMoveEvent(event);
    if (!tabPressed || rect().contains(event->pos()))
        return;
    // The made-up release ends the bar's own handling of the press and clears tabPressed, so one
    // press starts at most one drag. It must come before the signal, whose handler stays in the
    // drag until the drop.
    QMouseEvent release(QEvent::MouseButtonRelease, event->localPos(), Qt::LeftButton, {}, {});
    mouseReleaseEvent(&release); // the drag takes the real one
    emit beginDragOut(currentIndex());
}

void MyTabBar::mouseReleaseEvent(QMouseEvent *event)
{
    QTabBar::mouseReleaseEvent(event);
    tabPressed = false;
}

MyTabPopup::MyTabPopup(QWidget *owner, QWidget *page)
    : QWidget(owner, Qt::Dialog | Qt::WindowMaximizeButtonHint | Qt::WindowCloseButtonHint)
{
    setAttribute(Qt::WA_DeleteOnClose);
    setWindowTitle(page->windowTitle());
    auto *layout = new QVBoxLayout(this);
    layout->setContentsMargins({});
    layout->addWidget(page);
    rest.setSingleShot(true);
    rest.setInterval(restMilliseconds);
    connect(&rest, &QTimer::timeout, this, &MyTabPopup::moved);
}

// The window manager moves the window and does not tell when the mouse lets go of it.
void MyTabPopup::moveEvent(QMoveEvent *)
{
    rest.start();
}

void MyTabPopup::closeEvent(QCloseEvent *)
{
    // The page has to move out during this signal, since the popup deletes itself and its children
    // after closing.
    emit closed();
}

MyTabWidget::MyTabWidget(QWidget *parent)
    : QTabWidget(parent)
{
    auto *bar = new MyTabBar(this);
    setTabBar(bar);
    connect(bar, &MyTabBar::beginDragOut, this, &MyTabWidget::dragOut);
}

void MyTabWidget::setFixedPage(int index)
{
    // Kept by pointer, because indexes shift when tabs leave and return.
    fixedPages += widget(index);
}

int MyTabWidget::appendNormalPage(QWidget *page)
{
    const int index = addTab(page, page->windowTitle());
    setCurrentIndex(index);
    return index;
}

void MyTabWidget::dragOut(int index)
{
    QWidget *page = widget(index);
    if (!page || fixedPages.contains(page))
        return;
    auto *drag = new QDrag(this);
    // QDrag needs mime data, but its content does not matter: the mouse position after exec()
    // decides.
    drag->setMimeData(new QMimeData);
    drag->setPixmap(dragPicture(*page));
    drag->setHotSpot({10, 0});
    drag->exec(Qt::MoveAction);
    if (!isOverTabStrip(QCursor::pos()))
        popPage(page);
}

void MyTabWidget::popPage(QWidget *page)
{
    const QSize size = page->size();
    removeTab(indexOf(page));
    auto *popup = new MyTabPopup(this, page);
    connect(popup, &MyTabPopup::closed, this, [this, page] { appendNormalPage(page); });
    connect(popup, &MyTabPopup::moved, popup, [this, popup] {
        if (isOverTabStrip(QCursor::pos()))
            popup->close();
    });
    popup->resize(size);
    popup->move(QCursor::pos() - QPoint(10, 10));
    // Taking a page out of the tabs hides it, so it must be shown again explicitly.
    page->show();
    popup->show();
    popup->activateWindow();
}

// The strip is as wide as the pages, the bar only as its tabs.
bool MyTabWidget::isOverTabStrip(QPoint globalPos) const
{
    return QRect(0, tabBar()->y(), width(), tabBar()->height()).contains(mapFromGlobal(globalPos));
}
