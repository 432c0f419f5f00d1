// uses: designer
// What the user waits for on a page with 500 widgets, as shares of the 16 ms that one frame lasts, and what
// the processor does of it.
#include "bench/measure.h"
#include "canvas/canvas.h"
#include "designer/pagetable.h"
#include "designer/widgettable.h"
#include "look/theme.h"
#include "paratable/paratable.h"
#include "widgets/types.h"

#include <QMouseEvent>
#include <QPainter>
#include <QScrollArea>
#include <QSplitter>
#include <QTemporaryDir>
#include <cstdio>
#include <functional>
#include <numeric>

// Every type that a page can hold often, with a picture where it shows one.
static void fill(OpenPage &page)
{
    const QStringList words{"button", "icon",   "label",     "number",
                            "varAdj", "keypad", "pngNumber", "stateButton"};
    int slot = 0;
    std::vector<WidgetPtr> widgets;
    // The size is checked only between rounds of eight, so 63 rounds make 504 widgets and the
    // resize below cuts the last four. Within a round all types share one slot number.
    for (; widgets.size() < 500; ++slot) {
        for (const QString &word : words) {
            const WidgetType &type = *typeOf(word + "_0");
            // Places fill rows of 25: widget 30 stands at 200, 28. The last of the 500 ends at
            // 998, 558, inside the page of 1024 x 600. main finds widgets again by the same
            // arithmetic, so both must change together.
            const int place = int(widgets.size());
            FreeAddresses next;
            WidgetPtr widget =
                type.create(slot, {place % 25 * 40, place / 25 * 28, 38, 26}, {page.facts(), next});
            // All four keys are tried on every widget, whatever its type. The pictures repeat
            // every ten slots: slot 12 takes 0002.png, one of the ten icons that main has saved
            // before.
            for (const char *key : {"unpressedIcon", "firstIcon", "lastIcon", "Icon"})
                widget->setValue(key, QStringLiteral("%1.png").arg(slot % 10, 4, 10, QLatin1Char('0')));
            widgets.push_back(std::move(widget));
        }
    }
    widgets.resize(500);
    page.addWidgets(std::move(widgets));
}

// The event goes straight to the canvas and is handled before this returns; it does not wait in
// the queue.
static void sendMouse(QWidget &canvas, QEvent::Type type, QPoint point)
{
    // After a release no button is held any more, while a press and a move carry the left one as
    // held.
    QMouseEvent event(type, point, canvas.mapToGlobal(point), Qt::LeftButton,
                      type == QEvent::MouseButtonRelease ? Qt::NoButton : Qt::LeftButton, {});
    QApplication::sendEvent(&canvas, &event);
}

// Prints the median of the runs, and the worst beside it. The action gets the number of its run,
// so that it can take another widget or place each time.
static void measure(const char *name, const std::function<void(int)> &act)
{
    constexpr int runs = 50;
    std::vector<double> elapsed, processor;
    for (int run = 0; run < runs; ++run) {
        const auto step = [&] {
            act(run);
            // Repaints that the action only asked for happen here, so they count as part of its
            // cost.
            QApplication::processEvents();
        };
        // A single run for each cost, because costOf would otherwise keep the best one and there
        // would be no median or worst to take.
        const Cost cost = costOf(step, 1);
        elapsed.push_back(cost.elapsed);
        processor.push_back(cost.processor);
    }
    std::sort(elapsed.begin(), elapsed.end());
    std::sort(processor.begin(), processor.end());
    // One percent of 16 ms is 0.16 ms, so a median of 4 ms prints as 25 %. Both lists are sorted
    // on their own, so the two medians may come from different runs.
    std::printf("%-26s %5.0f %%  (processor %.0f %%, worst %.0f %%)\n", name, elapsed[runs / 2] / 0.16,
                processor[runs / 2] / 0.16, elapsed.back() / 0.16);
}

int main(int argc, char **argv)
{
    qputenv("QT_QPA_PLATFORM", "offscreen");
    const Application application(argc, argv, "Vaskor");
    QTemporaryDir folder;
    const auto project = Project::create(folder.filePath("Bench.uiprj"), {}).project;
    for (int i = 0; i < 10; ++i) {
        QImage icon(38, 26, QImage::Format_ARGB32);
        icon.fill(QColor::fromHsv(i * 36, 200, 200, 200));
        icon.save(folder.filePath(QStringLiteral("Icon/000%1.png").arg(i)));
    }
    addFont(folder.path());
    // The icons and the font were put into the folders after the project was created, so it has to
    // look again before a page uses them.
    project->refresh();
    // Kept to the end, where it decides the exit code.
    QString error = project->newPage();
    OpenPage page(*project);
    page.switchToPage(0);
    QImage(1024, 600, QImage::Format_RGB32).save(folder.filePath("Picture/0000.png"));
    PagePara para = page.pagePara();
    para.pageImage = "0000.png";
    page.setPagePara(para);
    fill(page);
    page.selectPage();

    // The views are locals declared after the widgets that hold them. They are destroyed first and
    // leave their parents, so no parent tries to delete an object on the stack. Keep this order.
    QSplitter window;
    QScrollArea area(&window);
    Canvas canvas;
    PageTable pages(&window);
    WidgetTable widgets(&window);
    ParaTable parameters(&window);
    area.setWidget(&canvas);
    window.resize(1900, 1000);
    window.setSizes({1100, 200, 300, 300});
    window.show();
    canvas.setPage(&page);
    pages.setPage(&page);
    widgets.setPage(&page);
    parameters.setPage(&page);
    // The first layout and painting are done here, or they would be charged to the first
    // measurement.
    QApplication::processEvents();

    // A point ten pixels inside the widget of that position: run 30 gives 210, 38. This holds
    // while the zoom is at 100 %, so the zoom comes last.
    const auto place = [](int run) { return QPoint(run % 25 * 40 + 10, run / 25 * 28 + 10); };
    measure("select a widget", [&](int run) {
        sendMouse(canvas, QEvent::MouseButtonPress, place(run));
        sendMouse(canvas, QEvent::MouseButtonRelease, place(run));
    });
    // Pressed outside the measurement, so each run is one move only, a pixel further right and
    // down than the last.
    sendMouse(canvas, QEvent::MouseButtonPress, place(30));
    measure("drag it one step",
            [&](int run) { sendMouse(canvas, QEvent::MouseMove, place(30) + QPoint(run, run)); });
    sendMouse(canvas, QEvent::MouseButtonRelease, place(30));
    measure("drop it, with its history", [&](int run) {
        sendMouse(canvas, QEvent::MouseButtonPress, place(run));
        sendMouse(canvas, QEvent::MouseMove, place(run) + QPoint(1, 1));
        sendMouse(canvas, QEvent::MouseButtonRelease, place(run) + QPoint(1, 1));
    });

    std::vector<int> all(500);
    std::iota(all.begin(), all.end(), 0);
    // Odd runs clear the selection, so that every even run has all 500 to select again.
    measure("select all", [&](int run) { page.select(run % 2 ? std::vector<int>() : all); });
    // The last run, 49, was an odd one and left nothing selected.
    page.select(all);
    sendMouse(canvas, QEvent::MouseButtonPress, place(30));
    measure("drag all one step",
            [&](int run) { sendMouse(canvas, QEvent::MouseMove, place(30) + QPoint(run, run)); });
    sendMouse(canvas, QEvent::MouseButtonRelease, place(30));

    measure("open the page", [&](int) { page.reload(); });
    measure("to another page and back", [&](int) {
        page.switchToPage(1);
        page.switchToPage(0);
    });
    // Not measured itself: a zoom already loads the page again.
    canvas.zoomIn();
    measure("open it at 120 %", [&](int) { page.reload(); });
    return error.isEmpty() ? 0 : 1;
}
