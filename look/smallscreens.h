// Lets the windows of a program be used on screens smaller than they are.
#pragma once

#include <QObject>

class QWidget;

class SmallScreens : public QObject
{
    Q_OBJECT

public:
    using QObject::QObject;

    bool eventFilter(QObject *receiver, QEvent *event) override; // for the application object
};

// Before it is shown for the first time, a window does not know how large its inner layouts are.
void activateLayouts(const QWidget &window);
