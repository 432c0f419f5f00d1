/*
 * Opens the window with its remembered folders and lets it follow the designer's project whenever
 * the application is called.
 */
#include "look/theme.h"
#include "tools/wav/mainwindow.h"

int main(int argc, char *argv[])
{
    Application application(argc, argv, "Pexilo");
    MainWindow window;
    QObject::connect(&application, &Application::called, &window, &MainWindow::followDesigner);
    window.loadFolderMemory();
    window.show();
    return application.exec();
}
