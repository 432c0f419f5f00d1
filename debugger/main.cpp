#include "common/theme.h"
#include "debugger/dialog.h"

#include <QApplication>

int main(int argc, char *argv[])
{
    QApplication application(argc, argv);
    applyTheme(application);
    Dialog window;
    window.show();
    return application.exec();
}
