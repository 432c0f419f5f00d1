/*
 * Shows the converter's window and runs the event loop until it ends.
 */
#include "look/theme.h"
#include "converter/mainwindow.h"

int main(int argc, char *argv[])
{
    Application application(argc, argv, "Sarnic");
    MainWindow window;
    window.show();
    return application.exec();
}
