// The look that all programs of the suite share.
#pragma once

#include <QApplication>

// The application object of each program: themed, with the program's own icon, and sharp at any display
// density.
class Application : public QApplication
{
    Q_OBJECT

public:
    Application(int &argc, char **argv, const QString &program); // "Vaskor"

    bool notify(QObject *receiver, QEvent *event) override;

signals:
    void called(); // to the front, by another program
};

void applyTheme(QApplication &application);

// Icons and margins keep up with texts, which follow the display's density where the rest does not.
int scaled(int pixels);
