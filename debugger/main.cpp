/*
 * Shows the one dialog, sized by scaled(), and runs the event loop until it ends.
 */
#include "debugger/dialog.h"
#include "look/theme.h"

int main(int argc, char *argv[])
{
    Application application(argc, argv, "Tobrel");
    Dialog window;
    window.resize(scaled(window.width()), scaled(window.height()));
    window.show();
    return application.exec();
}
