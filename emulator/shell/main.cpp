#include "look/theme.h"
#include "emulator/shell/mainwindow.h"

int main(int argc, char *argv[])
{
    Application application(argc, argv, "Meldrin");
    MainWindow window;
    window.show();
    return application.exec();
}
