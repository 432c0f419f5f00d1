/*
 * Drives a Canvas with simulated mouse and keyboard input and checks what becomes of the page's
 * widgets. The project is made once and shared; before each test, init() builds a new canvas and
 * empties page 0. A test typically creates widgets, drags them or presses keys, and compares
 * places(), which lists the position and size of each widget. Points are in canvas pixels, which
 * equal design pixels only at 100 percent.
 */
#include "canvas/canvas.h"
#include "widgets/types.h"

#include <QAbstractButton>
#include <QMessageBox>
#include <QPainter>
#include <QScrollArea>
#include <QSignalSpy>
#include <QTemporaryDir>
#include <QTextDocument>
#include <QTimer>
#include <QtTest>
#include <functional>
#include <numeric>

class TestCanvas : public QObject
{
    Q_OBJECT

private slots:
    void initTestCase()
    {
        ProjectSettings settings;
        settings.lcdWidth = 800;
        settings.lcdHeight = 480;
        project = Project::create(folder.filePath("Test.uiprj"), settings).project;
        QImage picture(80, 40, QImage::Format_RGB32);
        picture.fill(Qt::blue);
        QVERIFY(picture.save(folder.filePath("Icon/0001.png")));
    }

    // QtTest runs this before each test. The scroll area owns the canvas, so replacing the area
    // deletes the old canvas too.
    void init()
    {
        page = std::make_unique<OpenPage>(*project);
        page->switchToPage(0);
        area = std::make_unique<QScrollArea>();
        canvas = new Canvas;
        area->setWidget(canvas);
        area->resize(1000, 700);
        area->show();
        QVERIFY(QTest::qWaitForWindowExposed(area.get()));
        canvas->setPage(page.get());
        // The project outlives the single tests, so page 0 may still hold the widgets of the one
        // before.
        page->select(all());
        page->removeSelectedWidgets();
    }

    void drawing()
    {
        QSignalSpy status(canvas, &Canvas::statusChanged);
        canvas->armTool(*typeOf("wav_0"));
        QCOMPARE(status.last().value(0).toString(), QString("  Ready to make a new Wav"));
        QCOMPARE(canvas->cursor().shape(), Qt::CrossCursor);
        // The drawn rectangle becomes the widget, but 5 by 5 pixels are raised to 20 by 20. A drag
        // to the left and a mere click make nothing.
        drag({10, 20}, {110, 70});
        drag({20, 30}, {25, 35}); // on the first one
        drag({50, 50}, {40, 90});
        click({300, 50});
        QCOMPARE(places(), QString("10,20,100,50 20,30,20,20"));
        QCOMPARE(page->currentWidget(), 1);
        // The page is 800 pixels wide, so 799 is its last column: a drag that ends at 800 is
        // refused, one to 799 is accepted.
        QCOMPARE(answer([&] {
                     drag({700, 400}, {800, 450});
                 }),
                 QString("The focus is out of the effective range"));
        drag({700, 400}, {799, 450});
        QCOMPARE(page->count(), 3);

        // Choosing a widget puts the tool away, here from outside and below by a click on the
        // canvas, so the drags that follow draw nothing.
        page->select({0}); // in the widget table
        drag({300, 300}, {350, 350});
        QCOMPARE(page->count(), 3);

        canvas->armTool(*typeOf("wav_0"));
        click({100, 60});
        QCOMPARE(page->currentWidget(), 0);
        drag({300, 300}, {350, 350});
        QCOMPARE(page->count(), 3);

        canvas->armTool(*typeOf("wav_0"));
        // QTest::mouseClick() sends only press and release, so the context menu event of a real
        // right click is sent by hand.
        QTest::mouseClick(canvas, Qt::RightButton, {}, {5, 5});
        QContextMenuEvent menu(QContextMenuEvent::Mouse, {5, 5}, {5, 5});
        QApplication::sendEvent(canvas, &menu);
        QCOMPARE(status.last().value(0).toString(), QString("  Ready..."));
        drag({200, 200}, {250, 250});
        QCOMPARE(page->count(), 3);

        canvas->armTool(*typeOf("wav_0"));
        drag({200, 200}, {250, 250});
        QTest::keyClick(canvas, Qt::Key_Escape); // puts the tool away, then ends the selection
        QCOMPARE(page->currentWidget(), 3);
        drag({600, 200}, {650, 250});
        QCOMPARE(page->count(), 4);
        page->select({3});
        QTest::keyClick(canvas, Qt::Key_Escape);
        QVERIFY(page->selection().empty());
    }

    void movingAndResizing()
    {
        create("wav_0", {100, 100, 60, 40});
        drag({110, 110}, {147, 152});
        QCOMPARE(places(), QString("137,142,60,40"));
        // The widget stops at the page's edges, at 0 and at 480 - 40 = 440.
        drag({140, 150}, {0, 900});
        QCOMPARE(places(), QString("0,440,60,40"));
        // The width grows by 141 to 201, while the height would shrink by 179 and stops at 20.
        drag({59, 479}, {200, 300}); // the last pixel of the corner
        QCOMPARE(places(), QString("0,440,201,20"));
        // The corner's last pixel is now 200,459, so the grip reaches at least eight pixels
        // inwards. The width falls to 20, and the height ends at the page's edge: 480 - 440 = 40.
        drag({192, 451}, {0, 2000}); // the first one
        QCOMPARE(places(), QString("0,440,20,40"));
        drag({5, 460}, {8, 460});
        drag({8, 460}, {10, 462}); // a click with an unsteady hand
        QCOMPARE(places(), QString("3,440,20,40"));
        page->loadPreviousStep(); // each drag is one
        QCOMPARE(places(), QString("0,440,20,40"));
        // The first point lies on the body, the second on the corner. Escape puts either drag
        // back, and the later release changes nothing.
        for (QPoint press : {QPoint(5, 460), QPoint(19, 479)}) {
            QTest::mousePress(canvas, Qt::LeftButton, {}, press);
            moveTo({300, 300});
            QVERIFY(places() != QString("0,440,20,40"));
            QTest::keyClick(canvas, Qt::Key_Escape);
            QTest::mouseRelease(canvas, Qt::LeftButton, {}, {300, 300});
            QCOMPARE(places(), QString("0,440,20,40"));
        }

        page->select({0});
        canvas->lockWidgets();
        drag({10, 460}, {100, 100});
        drag({19, 479}, {100, 479});
        QTest::keyClick(canvas, Qt::Key_Right);
        QCOMPARE(places(), QString("0,440,20,40"));
    }

    void whatLacksItsPictureIsShownInItsOwnSize()
    {
        create("button_0", {100, 100, 60, 40});
        page->enterValues(0, {{"unpressedIcon", "0002_missing.png"}});
        // The widget's own width counts at the page's edge, 800 - 60 = 740, and its corner can be
        // dragged, by -20 and -10.
        drag({140, 120}, {900, 120});
        QCOMPARE(places(), QString("740,100,60,40"));
        drag({795, 135}, {775, 125});
        QCOMPARE(places(), QString("740,100,40,30"));
    }

    void aClickChoosesWhatLiesOnTheSelectedWidget()
    {
        create("wav_0", {0, 0, 200, 100});
        create("wav_0", {20, 20, 30, 30});
        page->select({0});
        // The press hits both widgets, and the selected one beneath moves. Only a click without a
        // move passes the selection to the one on top.
        drag({30, 30}, {40, 30});
        QCOMPARE(places(), QString("10,0,200,100 20,20,30,30"));
        click({30, 30});
        QCOMPARE(page->currentWidget(), 1);
    }

    void aPictureGivesTheSize()
    {
        create("button_0", {0, 0, 150, 90});
        drag({149, 89}, {169, 99});
        QCOMPARE(places(), QString("0,0,170,100"));
        page->changeWidget(0, [](WidgetPara &button) { button.setValue("unpressedIcon", "0001.png"); });
        // At 120 percent the 80 by 40 picture covers 96 by 48 canvas pixels, so 95,47 is its last
        // and 96,47 already shows the page.
        canvas->zoomIn();
        QCOMPARE(colourAt({95, 47}), QColor(Qt::blue));
        QCOMPARE(colourAt({96, 47}), QColor(Qt::black));
        // With a picture, pulling the corner changes neither size nor place.
        drag({90, 45}, {300, 300});
        QCOMPARE(places(), QString("0,0,80,40"));
        canvas->zoomOriginal();
    }

    void aSecondPictureStaysOnThePage()
    {
        create("slidemenuPro_0", {10, 10, 100, 100});
        page->changeWidget(0, [](WidgetPara &menu) {
            menu.setValue("sIcon", "0001.png");
            menu.setValue("Interval_H", "6");
        });
        // The second picture begins behind the widget's width and the gap: 10 + 100 + 6 = 116.
        QCOMPARE(colourAt({116, 10}), QColor(Qt::blue));
        // Both must stay on the page, which limits X to 800 - 80 - 6 - 100 = 614. The second
        // picture then ends at 799,49.
        drag({20, 20}, {790, 20});
        QCOMPARE(places(), QString("614,10,100,100"));
        QCOMPARE(colourAt({799, 49}), QColor(Qt::blue));
        QCOMPARE(colourAt({116, 10}), QColor(Qt::black));
    }

    void keys()
    {
        create("wav_0", {1, 1, 20, 20});
        create("wav_0", {31, 1, 20, 20});
        // The widget created last is selected. The second Up finds it at the top edge and changes
        // nothing.
        QTest::keyClick(canvas, Qt::Key_Right);
        QTest::keyClick(canvas, Qt::Key_Up);
        QTest::keyClick(canvas, Qt::Key_Up);
        QCOMPARE(places(), QString("1,1,20,20 32,0,20,20"));
        // The first Left brings widget 0 to the edge; the second moves neither, so the group keeps
        // its spacing. The step back undoes just the Down.
        page->select({0, 1});
        QTest::keyClick(canvas, Qt::Key_Left);
        QTest::keyClick(canvas, Qt::Key_Left);
        QTest::keyClick(canvas, Qt::Key_Down);
        QCOMPARE(places(), QString("0,2,20,20 31,1,20,20"));
        page->loadPreviousStep();
        QCOMPARE(places(), QString("0,1,20,20 31,0,20,20"));
    }

    // What was moved stays where it is, and is a step of its own.
    void otherActsEndADrag()
    {
        create("wav_0", {10, 10, 60, 60});
        create("wav_0", {100, 10, 60, 60});
        create("wav_0", {200, 10, 60, 60});
        const QString start = places(), moved = "10,10,60,60 110,20,60,60 200,10,60,60",
                      resized = "10,10,60,60 100,10,70,70 200,10,60,60";
        // Acts that make a step of their own take it back at once, so that the last step left is
        // the drag's.
        const std::pair<const char *, std::function<void()>> acts[]{
            {"copying", [&] { canvas->copyWidgets(); }},
            {"selecting all", [&] { page->select(all()); }},
            {"selecting another", [&] { page->select({2}); }},
            {"a tool", [&] { canvas->armTool(*typeOf("wav_0")); }},
            {"zooming", [&] { canvas->zoomIn(), canvas->zoomOriginal(); }},
            {"locking", [&] { canvas->lockWidgets(), page->loadPreviousStep(); }},
            {"deleting", [&] { canvas->deleteWidgets(), page->loadPreviousStep(); }},
            {"cloning", [&] { canvas->cloneWidget(), page->loadPreviousStep(); }},
        };
        // At 110,30 the drag moves the second widget, at 159,69 it pulls its corner. The act comes
        // after 10 pixels, and the next 10 must have no effect.
        for (const auto &[name, act] : acts)
            for (QPoint press : {QPoint(110, 30), QPoint(159, 69)}) {
                page->select({1});
                QTest::mousePress(canvas, Qt::LeftButton, {}, press);
                moveTo(press + QPoint(10, 10));
                act();
                moveTo(press + QPoint(20, 20));
                QTest::mouseRelease(canvas, Qt::LeftButton, {}, press + QPoint(20, 20));
                QVERIFY2(places() == (press.x() == 110 ? moved : resized), name);
                page->loadPreviousStep();
                QVERIFY2(places() == start, name);
                canvas->resetEditMode();
            }
    }

    // Three steps must come of this although the key is not released between them: going back
    // undoes the drag, then the second widget's arrow step, then the first one's.
    void clicksWhileAnArrowKeyIsHeldDown()
    {
        create("wav_0", {10, 10, 20, 20});
        create("wav_0", {100, 10, 20, 20});
        page->select({0});
        QTest::keyPress(canvas, Qt::Key_Right);
        click({110, 20});
        QTest::keyPress(canvas, Qt::Key_Right);
        QCOMPARE(places(), QString("11,10,20,20 101,10,20,20"));
        drag({110, 20}, {110, 50});
        QTest::keyRelease(canvas, Qt::Key_Right);
        QCOMPARE(places(), QString("11,10,20,20 101,40,20,20"));
        page->loadPreviousStep();
        QCOMPARE(places(), QString("11,10,20,20 101,10,20,20"));
        page->loadPreviousStep();
        QCOMPARE(places(), QString("11,10,20,20 100,10,20,20"));
        page->loadPreviousStep();
        QCOMPARE(places(), QString("10,10,20,20 100,10,20,20"));
    }

    void groups()
    {
        create("wav_0", {10, 10, 20, 20});
        create("wav_0", {50, 30, 20, 20});
        create("wav_0", {200, 30, 20, 20});
        page->select({1});
        canvas->lockWidgets();
        create("wav_0", {90, 50, 20, 20});
        // Drawn from the lower right to the upper left, the frame takes in all but the third
        // widget, the locked one included.
        drag({120, 80}, {5, 5});
        QCOMPARE(page->selection(), (std::vector<int>{0, 1, 3}));
        // The pull is 5 right and 40 up, but widget 0 starts at 10, so the group rises by only 10
        // while the locked one stays.
        drag({40, 40}, {45, 0}); // inside the frame, on the locked one
        QCOMPARE(places(), QString("15,0,20,20 50,30,20,20 200,30,20,20 95,40,20,20"));
        QCOMPARE(page->selection(), (std::vector<int>{0, 1, 3}));
        click({205, 35});
        QCOMPARE(page->currentWidget(), 2);
        QTest::mousePress(area->viewport(), Qt::LeftButton, {}, {900, 600});
        QVERIFY(page->selection().empty());

        // One without a size stays on the page as well.
        page->changeWidget(0, [](WidgetPara &widget) { widget.W = widget.H = 0; });
        canvas->setPage(page.get());
        page->select({0, 2});
        // The pull of 200 to the left ends after 15, when the widget without a size reaches the
        // edge: 200 becomes 185.
        drag({205, 35}, {5, 35});
        QCOMPARE(places(), QString("0,0,0,0 50,30,20,20 185,30,20,20 95,40,20,20"));
    }

    void zoom()
    {
        QSignalSpy percent(canvas, &Canvas::zoomChanged);
        // Ten steps of 20 lead from 100 to 300, and the eleventh reports 300 again. Downwards the
        // end is 40.
        for (int i = 0; i < 11; ++i)
            canvas->zoomIn();
        canvas->zoomOriginal();
        for (int i = 0; i < 4; ++i)
            canvas->zoomOut();
        QStringList levels;
        for (const QList<QVariant> &change : qAsConst(percent))
            levels += change[0].toString();
        QCOMPARE(levels.join(u' '), QString("120 140 160 180 200 220 240 260 280 300 300 100 80 60 40 40"));
        QCOMPARE(canvas->size(), QSize(320, 192));
        canvas->zoomOriginal();

        area->resize(400, 300);
        // The visible middle is near 600,330 here, which at 120 percent is 720,396. Scroll bars
        // shift it a little, hence the tolerance.
        area->ensureVisible(799, 479, 0, 0); // the corner at the bottom right
        canvas->zoomIn();
        const QPoint middle = canvas->visibleRegion().boundingRect().center();
        QVERIFY2(abs(middle.x() - 720) < 15 && abs(middle.y() - 396) < 15, "scrolled away");
        canvas->zoomOriginal();
    }

    void wholeZoomsMoveByWholePixels()
    {
        create("wav_0", {100, 50, 100, 100});
        // Five steps make 200 percent, five more 300. An arrow key moves by one canvas pixel, so a
        // design pixel takes `times` presses: X goes from 100 to 101, then to 102.
        for (int times = 2; times <= 3; ++times) {
            for (int i = 0; i < 5; ++i)
                canvas->zoomIn();
            page->select({0});
            for (int i = 0; i < times; ++i)
                QTest::keyClick(canvas, Qt::Key_Right);
            QCOMPARE(page->widget(0).X, qint16(99 + times));
        }
        canvas->zoomOriginal();
    }

    void whatStandsStillKeepsItsPlaceAtAZoom()
    {
        canvas->zoomIn();
        create("wav_0", {100, 50, 100, 100});
        // Ten canvas pixels at 120 percent are 8.33 design pixels, so Y becomes 58, while X must
        // not drift by rounding.
        drag({130, 70}, {130, 80});
        QCOMPARE(places(), QString("100,58,100,100"));
        drag({239, 189}, {251, 189});
        QCOMPARE(places(), QString("100,58,110,100"));
        canvas->zoomOriginal();
        for (int i = 0; i < 10; ++i)
            canvas->zoomIn();
        page->select({0});
        for (int i = 0; i < 4; ++i) // by canvas pixels, three to a design pixel
            QTest::keyClick(canvas, Qt::Key_Right);
        QCOMPARE(places(), QString("101,58,110,100"));
        canvas->zoomOriginal();
    }

    void aGroupKeepsItsSpacingAtEveryZoom()
    {
        for (int x : {0, 37, 74, 111})
            create("wav_0", {x, 0, 33, 33});
        const QString start = places();
        // The zoom goes down to 40 percent, then up to 220. At the far corner the last widget
        // stands at 800 - 33 = 767 and 480 - 33 = 447, and the others must still be 37 apart.
        for (int i = 0; i < 12; ++i) {
            i < 3 ? canvas->zoomOut() : canvas->zoomIn();
            page->select(all());
            const QPoint end = canvas->rect().bottomRight();
            drag({5, 5}, end);
            QCOMPARE(places(), QString("656,447,33,33 693,447,33,33 730,447,33,33 767,447,33,33"));
            QTest::keyClick(canvas, Qt::Key_Left);
            QTest::keyClick(canvas, Qt::Key_Right);
            drag(end - QPoint(5, 5), {0, 0});
            QCOMPARE(places(), start);
        }
        canvas->zoomOriginal();
    }

    void tools()
    {
        create("wav_0", {10, 10, 30, 30});
        create("wav_0", {100, 60, 20, 20});
        create("wav_0", {130, 110, 20, 20});
        page->selectPage();
        QCOMPARE(answer([&] { canvas->armAlignment(Alignment::Left); }),
                 QString("Please choose one reference widget first!"));
        page->select({0});
        canvas->armAlignment(Alignment::Shape);
        // Each drag frames part of one widget, which takes the reference's 30 by 30. The tool and
        // its reference stay for the second.
        drag({90, 50}, {110, 70});
        drag({120, 100}, {140, 120});
        QCOMPARE(places(), QString("10,10,30,30 100,60,30,30 130,110,30,30"));
        // The outer two keep their places and the middle one goes to 70, which leaves gaps of 30
        // on both sides.
        canvas->armSpacing(Qt::Horizontal);
        drag({1, 1}, {200, 200});
        QCOMPARE(places(), QString("10,10,30,30 70,60,30,30 130,110,30,30"));
    }

    void copies()
    {
        QCOMPARE(answer([&] { canvas->copyWidgets(); }), QString("Please select the widgets"));
        QCOMPARE(answer([&] { canvas->cloneWidget(); }), QString("Please select one reference widget"));
        create("wav_0", {10, 10, 30, 30});
        canvas->copyWidgets();
        // A paste lands on the original's place, a clone 10 pixels further right and down.
        canvas->pasteWidgets();
        QCOMPARE(page->currentWidget(), 1);
        canvas->cloneWidget();
        QCOMPARE(places(), QString("10,10,30,30 10,10,30,30 20,20,30,30"));
        drag({200, 200}, {210, 210}); // a new selection, though of nothing, empties the clipboard
        canvas->pasteWidgets();
        QCOMPARE(page->count(), 3);
    }

private:
    std::vector<int> all() const
    {
        std::vector<int> positions(size_t(page->count()));
        std::iota(positions.begin(), positions.end(), 0);
        return positions;
    }

    void create(const QString &name, const QRect &place) { page->createWidget(*typeOf(name), place); }

    void click(QPoint point) { QTest::mouseClick(canvas, Qt::LeftButton, {}, point); }

    void drag(QPoint from, QPoint to)
    {
        QTest::mousePress(canvas, Qt::LeftButton, {}, from);
        moveTo((from + to) / 2);
        moveTo(to);
        QTest::mouseRelease(canvas, Qt::LeftButton, {}, to);
    }

    // The event names the left button as held and goes straight to the canvas, so the real pointer
    // plays no part.
    void moveTo(QPoint point)
    {
        QMouseEvent move(QEvent::MouseMove, point, canvas->mapToGlobal(point), Qt::NoButton, Qt::LeftButton,
                         {});
        QApplication::sendEvent(canvas, &move);
    }

    // The text of the message box that an act brings up.
    template <class Act> QString answer(Act act)
    {
        // A message box holds act() up in an event loop of its own, so the timer has to be set
        // beforehand. It fires inside that loop, reads the text without its markup and clicks the
        // first button, which lets act() return.
        QString text;
        QTimer::singleShot(0, this, [&text] {
            auto *box = qobject_cast<QMessageBox *>(QApplication::activeModalWidget());
            QTextDocument document;
            document.setHtml(box->text());
            text = document.toPlainText().trimmed();
            box->buttons().first()->click();
        });
        act();
        return text;
    }

    QString places() const
    {
        QStringList places;
        for (int i = 0; i < page->count(); ++i) {
            const WidgetPara &widget = page->widget(i);
            places += QStringLiteral("%1,%2,%3,%4").arg(widget.X).arg(widget.Y).arg(widget.W).arg(widget.H);
        }
        return places.join(u' ');
    }

    QColor colourAt(QPoint point) const { return canvas->grab().toImage().pixelColor(point); }

    // Members are destroyed from last to first: the area takes the canvas with it, then go the
    // page, the project and the folder.
    QTemporaryDir folder;
    std::unique_ptr<Project> project;
    std::unique_ptr<OpenPage> page;
    std::unique_ptr<QScrollArea> area;
    Canvas *canvas = nullptr;
};

QTEST_MAIN(TestCanvas)
#include "test_canvas.moc"
