/*
 * Starts the application with its main window and passes each called signal on to followDesigner.
 */
#include "emulator/shell/mainwindow.h"
#include "look/theme.h"

int main(int argc, char *argv[])
{
    Application application(argc, argv, "Meldrin");
    MainWindow window;
    QObject::connect(&application, &Application::called, &window, &MainWindow::followDesigner);
    window.show();
    return application.exec();
}
