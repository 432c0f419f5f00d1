#include "common/theme.h"
#include "tools/jpeg/mainwindow.h"

#include <QApplication>

int main(int argc, char *argv[])
{
    QApplication application(argc, argv);
    applyTheme(application);
    MainWindow window;
    window.show();
    return application.exec();
}
