#include "look/theme.h"
#include "tools/wav/mainwindow.h"

int main(int argc, char *argv[])
{
    Application application(argc, argv, "Pexilo");
    MainWindow window;
    window.loadFolderMemory();
    window.show();
    return application.exec();
}
