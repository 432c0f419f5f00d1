#include "common/theme.h"
#include "tools/wav/mainwindow.h"

#include <QApplication>

int main(int argc, char *argv[])
{
    QApplication application(argc, argv);
    applyTheme(application);
    MainWindow window;
    window.loadFolderMemory();
    window.show();
    return application.exec();
}
