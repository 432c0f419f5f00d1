/*
 * Starts the numbering tool: opens its window maximized and runs the event loop.
 */
#include "look/theme.h"
#include "tools/numbering/mainwindow.h"

int main(int argc, char *argv[])
{
    Application application(argc, argv, "Wundra");
    MainWindow window;
    window.showMaximized();
    return application.exec();
}
