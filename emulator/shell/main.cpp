#include "emulator/shell/mainwindow.h"
#include "look/theme.h"

int main(int argc, char *argv[])
{
    Application application(argc, argv, "Meldrin");
    MainWindow window;
    window.show();
    return application.exec();
}
