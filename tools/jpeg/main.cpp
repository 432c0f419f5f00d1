/*
 * Starts the JPEG tool: opens its window at a scaled size and runs the event loop.
 */
#include "look/theme.h"
#include "tools/jpeg/mainwindow.h"

int main(int argc, char *argv[])
{
    Application application(argc, argv, "Corvix");
    MainWindow window;
    window.resize(scaled(window.width()), scaled(window.height()));
    window.show();
    return application.exec();
}
