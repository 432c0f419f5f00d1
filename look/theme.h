// The look that all programs of the suite share.
#pragma once

#include <QApplication>

// The application object of each program: themed, with the program's own icon, and sharp at any display
// density.
class Application : public QApplication
{
public:
    Application(int &argc, char **argv, const QString &program); // "Vaskor"
};

void applyTheme(QApplication &application);
