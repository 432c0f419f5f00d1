#include "common/theme.h"
#include "tools/numbering/mainwindow.h"

#include <QApplication>

int main(int argc, char *argv[])
{
    QApplication application(argc, argv);
    applyTheme(application);
    MainWindow window;
    window.showMaximized();
    return application.exec();
}
