// Tabs whose pages can be torn off: a tab that is dragged out of the tab bar becomes a window of its own.
// Closing that window, or leaving it over the strip of the tabs, brings the page back.
#pragma once

#include <QTabBar>
#include <QTabWidget>
#include <QTimer>

class MyTabBar : public QTabBar
{
    Q_OBJECT

public:
    using QTabBar::QTabBar;

signals:
    void beginDragOut(int index);

protected:
    void mousePressEvent(QMouseEvent *event) override;
    void mouseMoveEvent(QMouseEvent *event) override;
    void mouseReleaseEvent(QMouseEvent *event) override;

private:
    bool tabPressed = false;
};

class MyTabPopup : public QWidget
{
    Q_OBJECT

public:
    MyTabPopup(QWidget *owner, QWidget *page);

signals:
    void moved(); // and now at rest
    void closed();

protected:
    void moveEvent(QMoveEvent *event) override;
    void closeEvent(QCloseEvent *event) override;

private:
    QTimer rest;
};

class MyTabWidget : public QTabWidget
{
    Q_OBJECT

public:
    explicit MyTabWidget(QWidget *parent = nullptr);

    void setFixedPage(int index); // which cannot be torn off
    int appendNormalPage(QWidget *page);

private:
    void dragOut(int index);
    void popPage(QWidget *page);
    bool isOverTabStrip(QPoint globalPos) const;

    QWidgetList fixedPages;
};
