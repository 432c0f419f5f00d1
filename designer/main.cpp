/*
 * Opens the window, which is destroyed before the application object it needs.
 */
#include "designer/mainwindow.h"
#include "look/theme.h"

int main(int argc, char *argv[])
{
    Application application(argc, argv, "Vaskor");
    MainWindow window;
    window.show();
    return application.exec();
}
