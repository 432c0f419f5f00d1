// uses: emulator_widgets_testhelpers
// What the emulated module takes of its cycle of 20 ms, on a page of 1024 x 600 with 100 widgets: the aims
// are 5 % for a cycle in which nothing happens, and one cycle for opening a page.
#include "emulator/core/device.h"
#include "emulator/widgets/kinds.h"
#include "tests/emulator/widgets/scriptproject.h"
#include "tests/emulator/widgets/testbuild.h"

#include <QElapsedTimer>
#include <QGuiApplication>
#include <QTemporaryDir>
#include <cstdio>

static void addPage(ScriptProject &project)
{
    QStringList lines{"page 1024 600 #203040 Bench",
                      "Page:Page0001,0x0000,Page0001,0x0000,,0x0000,,0x0000,;;;Enable;0;0;Enable;"};
    for (int i = 0; i < 100; ++i) {
        // Ten columns and ten rows: i = 37 stands at 710, 182. The last row begins at 536, so even
        // its tallest widget ends at 576, above the lower edge.
        const QString place = QStringLiteral("%1 %2").arg(10 + i % 10 * 100).arg(5 + i / 10 * 59);
        // The kinds alternate with i % 5, so i / 5 counts up once for each kind: i = 37 becomes
        // label_7, and every kind runs from 0 to 19.
        const QString slot = QString::number(i / 5); // each kind counts for itself
        const QStringList kinds{
            "button_" + slot + ' ' + place + " 80 40 unpressedIcon=0000_key.png pressedIcon=0000_key.png",
            "number_" + slot + ' ' + place + " 80 24 integerDigit=5 leadingZero=Enable fontColor=0xFFFFFF",
            "label_" + slot + ' ' + place + " 90 40 fontColor=0x00FF00 defaultText=Pressure",
            "progress_" + slot + ' ' + place + " 80 16 barIcon=0001_bar.png defaultValue=50",
            "icon_" + slot + ' ' + place + " 40 40 firstIcon=0002_lamp.png lastIcon=0002_lamp.png",
        };
        lines += kinds[i % kinds.size()];
    }
    for (const QString &line : lines) {
        const QString fault = project.add(line.split(' '), line);
        // A refused line ends the program, since a page with fewer widgets would give figures that
        // look too good.
        if (!fault.isEmpty())
            qFatal("%s: %s", qPrintable(line), qPrintable(fault));
    }
}

// The host keeps a picture while the next one is drawn, as Meldrin's window does.
static double millisecondsACycle(Device &device, int cycles, bool changesPage)
{
    // Lives across the cycles on purpose. QImage shares its pixels between copies, so whoever
    // paints on a picture that is still held here has to copy it first, and that cost belongs in
    // the figure.
    QImage shown;
    QElapsedTimer timer;
    timer.start();
    for (int i = 0; i < cycles; ++i) {
        // The page number goes in as two bytes, the high one first. Taking it from 1 flips between
        // pages 0 and 1, so the project needs both.
        if (changesPage)
            device.write(Register::Page, QByteArray(1, '\0') + char(1 - device.currentPage()));
        // The picture is fetched only after a cycle that changed something, so an idle cycle is
        // charged for the step alone.
        if (!device.step().changed.isEmpty())
            shown = device.picture();
    }
    return timer.nsecsElapsed() / 1e6 / cycles;
}

static double millisecondsADrag(Device &device, int cycles)
{
    QElapsedTimer timer;
    timer.start();
    for (int i = 0; i < cycles; ++i) {
        // The finger moves left by one pixel a cycle, from 900 on. With 500 cycles it ends at 401,
        // before the remainder would make it jump back. It is never lifted here.
        device.touch({900 - i % 800, 300});
        device.step();
    }
    return timer.nsecsElapsed() / 1e6 / cycles;
}

static void report(const char *what, double milliseconds)
{
    // Taken from the device's own constants, so the share stays right if they change. With a cycle
    // of 20 ms, 1 ms prints as 5.0 %.
    const double cycle = Device::tickMilliseconds * Device::ticksPerCycle;
    std::printf("%-28s %7.3f ms %6.1f %%\n", what, milliseconds, 100 * milliseconds / cycle);
}

int main(int argc, char **argv)
{
    qputenv("QT_QPA_PLATFORM", "offscreen");
    const QGuiApplication application(argc, argv);
    const QTemporaryDir folder;
    ScriptProject project(folder.path());
    // Sizes, font and pictures are added before the pages, whose widgets name these files.
    for (const char *line : {"set XSIZE 1024", "set YSIZE 600", "set ICType 4", "font 00_Font24.bin 12x24",
                             "picture 0000_key.png 80 40 #4060a0 Start", "picture 0001_bar.png 80 16 #40a060",
                             "picture 0002_lamp.png 40 40 #80ff0000"})
        project.add(QString(line).split(' '), line);
    // Two equal pages, so that each change of page costs the same in both directions.
    addPage(project);
    addPage(project);

    Device device(allWidgetKinds(), buildFlashImage(*project.finish()), QDateTime::currentDateTime());
    // Must be the first measurement and a single cycle: averaged with later openings, whatever the
    // first one costs extra would vanish.
    report("opening a page, first time", millisecondsACycle(device, 1, true));
    report("opening a page", millisecondsACycle(device, 200, true));
    report("nothing happens", millisecondsACycle(device, 5000, false));
    // Stays last, as it leaves the finger down on the page.
    report("sliding to another page", millisecondsADrag(device, 500));
}
