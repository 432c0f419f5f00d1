#include "look/theme.h"
#include "debugger/dialog.h"

int main(int argc, char *argv[])
{
    Application application(argc, argv, "Tobrel");
    Dialog window;
    window.show();
    return application.exec();
}
