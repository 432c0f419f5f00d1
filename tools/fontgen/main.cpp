/*
 * Starts the program, shows its window and passes the application's called signal on to it.
 */
#include "look/theme.h"
#include "tools/fontgen/mainwindow.h"

int main(int argc, char *argv[])
{
    Application application(argc, argv, "Glimra");
    MainWindow window;
    QObject::connect(&application, &Application::called, &window, &MainWindow::followDesigner);
    window.show();
    return application.exec();
}
