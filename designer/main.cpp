#include "look/theme.h"
#include "designer/mainwindow.h"

int main(int argc, char *argv[])
{
    Application application(argc, argv, "Vaskor");
    MainWindow window;
    window.show();
    return application.exec();
}
