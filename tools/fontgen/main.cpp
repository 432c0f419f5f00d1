#include "look/theme.h"
#include "tools/fontgen/mainwindow.h"

int main(int argc, char *argv[])
{
    Application application(argc, argv, "Glimra");
    MainWindow window;
    window.show();
    return application.exec();
}
