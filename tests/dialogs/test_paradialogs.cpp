/*
 * Opens the dialogs behind the rows of a widget's parameter table and checks what they write back
 * to the page. A test sets values on the first widget, lines up with whenOpen() what is to happen
 * in the dialog, and then calls open(), which returns after the dialog is closed. Accepted changes
 * are read back through text() and texts() or from the widget's whole line; cancelled dialogs must
 * leave both as they were. The last test needs no dialog and checks how language names are stored.
 */
#include "canvas/zoom.h"
#include "common/files.h"
#include "dialogproject.h"
#include "dialogs/dialoglist.h"
#include "dialogs/languagetexteditor.h"
#include "dialogs/paradialogs.h"
#include "dialogs/partview.h"
#include "dialogs/widgetadjustment.h"

#include <QComboBox>
#include <QDialogButtonBox>
#include <QPushButton>
#include <QSpinBox>
#include <QTableWidget>

namespace {

// The move event is built by hand so that it carries the held left button, and sendEvent()
// delivers it before the release. Points are in pixels of the view and may lie outside it, which
// the tests use to reach the limits.
void drag(QWidget &view, QPoint from, QPoint to)
{
    QTest::mousePress(&view, Qt::LeftButton, {}, from);
    QMouseEvent move(QEvent::MouseMove, to, Qt::NoButton, Qt::LeftButton, {});
    QApplication::sendEvent(&view, &move);
    QTest::mouseRelease(&view, Qt::LeftButton, {}, to);
}

QString text(const DialogProject &test, const char *key)
{
    const WidgetPara &widget = test.page->widget(0);
    return widget.valueOf(key);
}

QString texts(const DialogProject &test, std::initializer_list<const char *> keys)
{
    QStringList values;
    for (const char *key : keys)
        values += text(test, key);
    return values.join(' ');
}

// Five steps in from the standard zoom make a factor of two: touchArea() sees a widget of 300 by
// 100 as 600 by 200.
Zoom doubled()
{
    Zoom zoom;
    for (int i = 0; i < 5; ++i)
        zoom.in();
    return zoom;
}

// Finds the row of the first widget whose editor has this kind and part. The widget's table must
// contain such a row, as the result of the search is used directly. whenOpen() has to come before
// this call, which blocks while the dialog is open.
void open(DialogProject &test, Editor::Kind kind, int part, const Zoom &zoom = {})
{
    const QList<ParaRow> rows = test.page->widget(0).showTable(Language::English, test.page->facts());
    const auto isMeant = [=](const ParaRow &row) {
        return row.editor.kind == kind && row.editor.part == part;
    };
    const auto row = std::find_if(rows.begin(), rows.end(), isMeant);
    openParaDialog(*test.page, 0, *row, zoom, Language::English, nullptr);
}

} // namespace

class TestParaDialogs : public QObject
{
    Q_OBJECT

private slots:
    void touchArea()
    {
        DialogProject test;
        test.create("slider_0", {0, 0, 300, 100});
        test.page->enterValues(0,
                               {{"touch_X", "10"}, {"touch_Y", "20"}, {"touch_W", "100"}, {"touch_H", "30"}});
        const QString line = test.page->widgetLine(0);

        whenOpen<WidgetAdjustment>([](auto &dialog) {
            auto &view = *dialog.template findChild<PartView *>();
            QCOMPARE(view.size(), QSize(600, 200));
            // At double size the area covers 20 to 220 across and 40 to 100 down, so the press is
            // inside it. The 11 pixels are 5.5 on the canvas, of which 5 count: touch_X goes from
            // 10 to 15.
            drag(view, {50, 50}, {61, 50}); // an odd number of canvas pixels
            ok(dialog);
        });
        open(test, Editor::Part, 1, doubled());
        QCOMPARE(texts(test, {"touch_X", "touch_Y", "touch_W", "touch_H"}), QString("15 20 100 30"));

        whenOpen<WidgetAdjustment>([](auto &dialog) {
            auto &view = *dialog.template findChild<PartView *>();
            // The area now ends at 115 and 50, so this press takes its lower right corner. The
            // width stops at 20 instead of turning negative, and the height at 80, where 20 + 80
            // reaches the widget's lower edge.
            drag(view, {113, 48}, {3, 2000}); // by the corner
            // This press is inside the area but away from the corner, so it moves the area, which
            // stops at 0, 0 and keeps its size.
            drag(view, {20, 90}, {-500, -500});
            cancel(dialog);
            QCOMPARE(view.place(), QRect(0, 0, 20, 80));
        });
        open(test, Editor::Part, 1);
        QCOMPARE(text(test, "touch_X"), QString("15"));

        // One step back undoes the whole accepted dialog, and the cancelled one has left no step
        // of its own.
        test.page->loadPreviousStep();
        QCOMPARE(test.page->widgetLine(0), line);
    }

    // Three digits of 10 pixels are 30 wide and the number is held at 90. Its left edge is thus at
    // 90, at 90 - 15 = 75 or at 90 - 30 = 60.
    void anchors_data()
    {
        QTest::addColumn<QString>("alignment");
        QTest::addColumn<int>("left");
        QTest::newRow("left") << "Left" << 90;
        QTest::newRow("middle") << "Middle" << 75;
        QTest::newRow("right") << "Right" << 60;
    }

    // A number's place is where its alignment holds it; a place that stays is not rewritten.
    void anchors()
    {
        QFETCH(QString, alignment);
        QFETCH(int, left);
        DialogProject test;
        // The names run from 0000_d.png to 0011_d.png, the range that firstIcon and lastIcon give
        // below.
        for (int i = 0; i < 12; ++i)
            test.addPicture(QString("%1_d.png").arg(i, 4, 10, QChar('0')), {10, 20});
        test.create("needle_0", {0, 0, 200, 100});
        test.page->enterValues(0, {{"showNumber", "Enable"},
                                   {"showNumber_defaultNumber", "123"},
                                   {"showNumber_promptNum_X", "90"},
                                   {"showNumber_promptNum_Y", "40"},
                                   {"showNumber_firstIcon", "0000_d.png"},
                                   {"showNumber_lastIcon", "0011_d.png"},
                                   {"showNumber_alignment", alignment}});
        const QString line = test.page->widgetLine(0);
        whenOpen<WidgetAdjustment>([left](auto &dialog) {
            QCOMPARE(dialog.template findChild<PartView *>()->place(), QRect(left, 40, 30, 20));
            ok(dialog);
        });
        open(test, Editor::Part, 2);
        QCOMPARE(test.page->widgetLine(0), line);

        whenOpen<WidgetAdjustment>([](auto &dialog) {
            // The dialog opens with the focus in the field for x, which the cast relies on.
            auto *x = qobject_cast<QSpinBox *>(dialog.focusWidget());
            x->setValue(-30); // no place has a sign
            QCOMPARE(x->value(), 0);
            x->selectAll();
            QTest::keyClicks(x, "120");
            ok(dialog);
        });
        open(test, Editor::Part, 2);
        // The field holds the anchor and not the left edge, so 120 arrives unchanged with each of
        // the three alignments.
        QCOMPARE(texts(test, {"showNumber_promptNum_X", "showNumber_promptNum_Y"}), QString("120 40"));
    }

    // The button of a ring may be dragged anywhere: its distance from the middle counts.
    void ringButton()
    {
        DialogProject test;
        test.addPicture("0001_ring.png", {200, 200});
        test.addPicture("0002_button.png", {20, 20});
        test.create("rtouch_0", {0, 0, 200, 200});
        test.page->enterValues(
            0, {{"foreground", "0001_ring.png"}, {"slideButton", "0002_button.png"}, {"slide_R", "60"}});
        whenOpen<WidgetAdjustment>([](auto &dialog) {
            auto &view = *dialog.template findChild<PartView *>();
            // The middle of the ring is 100, 100. The button's own middle is 60 above it, at 100,
            // 40, which puts its corner at 90, 30.
            QCOMPARE(view.place(), QRect(90, 30, 20, 20));
            drag(view, {100, 40}, {130, 140});
            ok(dialog);
        });
        open(test, Editor::Part, 1);
        // The button was dropped 30 to the right of the middle and 40 below it: the root of 30 *
        // 30 + 40 * 40 is 50.
        QCOMPARE(text(test, "slide_R"), QString("50"));
    }

    // A half-circle gauge turns about a point on its lower edge.
    void pivotOnTheEdge()
    {
        DialogProject test;
        test.create("needle_0", {0, 0, 200, 100});
        test.page->enterValues(0, {{"pivot_X", "100"}, {"pivot_Y", "100"}});
        whenOpen<WidgetAdjustment>([](auto &dialog) {
            auto &view = *dialog.template findChild<PartView *>();
            // Points are counted from the middle of the view. Half of the widget's height of 100
            // is 50, so the press hits the pivot on the lower edge, and 20 to the right makes 120.
            drag(view, view.rect().center() + QPoint(0, 50), view.rect().center() + QPoint(20, 50));
            ok(dialog);
        });
        open(test, Editor::Part, 1);
        QCOMPARE(texts(test, {"pivot_X", "pivot_Y"}), QString("120 100"));

        whenOpen<WidgetAdjustment>([](auto &dialog) {
            // Index 4 relies on the order in which the dialog creates its spin boxes; a new box
            // before this one would shift it.
            auto *centreX = dialog.template findChildren<QSpinBox *>()[4];
            centreX->selectAll();
            QTest::keyClicks(centreX, "40");
            ok(dialog);
        });
        open(test, Editor::Part, 1);
        QCOMPARE(texts(test, {"pivot_X", "pivot_Y"}), QString("40 100"));
    }

    void keyboardOverItsPage()
    {
        DialogProject test;
        QImage picture(800, 480, QImage::Format_ARGB32);
        // With an alpha of 0 the colour must not show, although the red is stored in the pixels. A
        // view that ignored the alpha would be red at the point grabbed below.
        picture.fill(qRgba(255, 0, 0, 0)); // a red that is not to be seen
        QVERIFY(picture.save(test.project->picturePath("0001_clear.png")));
        PageInfo info = test.project->pageInfo(1);
        info.pageImage = "0001_clear.png";
        QCOMPARE(test.project->setPageInfo(info), QString());
        test.create("keypad_0");
        test.page->enterValues(
            0, {{"kpad_X", "0"}, {"kpad_Y", "0"}, {"pageID", "Page0001"}, {"backgroundPage", "Page0007"}});
        whenOpen<WidgetAdjustment>([](auto &dialog) {
            auto &view = *dialog.template findChild<PartView *>();
            QCOMPARE(view.size(), QSize(800, 480));
            QCOMPARE(view.grab().toImage().pixelColor(790, 470), QColor(Qt::black));
            ok(dialog);
        });
        open(test, Editor::Part, 1);
        whenOpen<WidgetAdjustment>([](auto &dialog) {
            drag(*dialog.template findChild<PartView *>(), {30, 20}, {40, 30});
            ok(dialog);
        });
        open(test, Editor::Part, 2);
        QCOMPARE(texts(test, {"kpad_X", "kpad_Y", "input_X", "input_Y"}), QString("0 0 30 20"));
    }

    void encoderItems()
    {
        DialogProject test;
        test.create("encoder_0");
        const QString click = "1,0x0010,int,-5,50,2,-,Disable,Enable";
        test.page->enterValues(0, {{"item3", click}});
        QVERIFY(test.page->widgetLine(0).contains(click));
        // Accepting without a change must write the item back as it was, including the "-" among
        // its fields.
        whenOpen<DialogList>([](auto &dialog) { ok(dialog); });
        open(test, Editor::Items, 3);
        QVERIFY(test.page->widgetLine(0).contains(click));

        whenOpen<DialogList>([](auto &dialog) {
            dialog.template findChild<QComboBox *>()->setCurrentIndex(1);
            for (auto *button : dialog.template findChildren<QPushButton *>())
                if (button->text() == "New")
                    QTest::mouseClick(button, Qt::LeftButton);
            auto *table = dialog.template findChild<QTableView *>();
            // The position in the list is the row of the table, and an empty text leaves its row
            // alone. Row 2 is the address, and rows 4 and 5 are the lower and the upper limit.
            const QStringList typed{"", "", "0x1a", "", "-40000", "-50000"}; // more than a short holds
            for (int row = 0; row < typed.size(); ++row)
                if (!typed[row].isEmpty()) {
                    // Moving on to the next cell enters the one before.
                    table->setCurrentIndex(table->model()->index(row, 1));
                    QTest::keyClick(table, Qt::Key_F2);
                    QTest::keyClicks(table->indexWidget(table->currentIndex()), typed[row]);
                }
            ok(dialog); // with the last cell still open
        });
        open(test, Editor::Items, 3);
        // The lower limit -40000 is raised to -32768, the least a short holds. The upper limit
        // -50000 may not lie below that and becomes -32767, one above it.
        QVERIFY2(test.page->widgetLine(0).contains("2,0x001A,short,-32768,-32767,1,10,100,Enable,Disable;"),
                 qPrintable(test.page->widgetLine(0)));
    }

    void languages()
    {
        DialogProject test(3);
        test.create("label_0");
        test.create("label_1");
        test.page->enterValues(0, {{"defaultText", "a,b"}, {"multi-language", "Enable"}});
        test.page->enterValues(1, {{"multi-language", "Enable"}});
        const QString path = test.project->languageFile(0);
        // A row for a widget that this test does not put on the page; it must survive the saving.
        const LanguageRow hidden{"textroll_2", "0x0000", "5", {"x", "y", "z"}};
        QVERIFY(writeLanguageRows(path, {hidden}));
        const QStringList lines = test.page->pageLines();

        // What is only looked at or given up leaves the page as it was.
        whenOpen<LanguageTextEditor>([&](auto &dialog) {
            auto *table = dialog.template findChild<QTableWidget *>();
            QCOMPARE(table->currentItem()->text(), QString("a,b"));
            // Column 3 is the first language and column 4 the second, with the languages' names in
            // row 0. The preview follows the cell just changed: 48 61 6C 6C 6F is "Hallo".
            table->item(2, 4)->setText("Hallo");
            QCOMPARE(test.previewed("defaultText"), QString("*Hex:48616C6C6F"));
            cancel(dialog);
            // Giving up restores the preview to "a,b", which is 61 2C 62.
            QCOMPARE(test.previewed("defaultText"), QString("*Hex:612C62"));
        });
        open(test, Editor::Languages, 0);
        QCOMPARE(test.page->pageLines(), lines);
        QCOMPARE(readLanguageRows(path)->size(), 1);
        // chopped(4) takes off the file's ending; the copy beside it has the same bytes.
        QCOMPARE(readFile(path.chopped(4) + ".csb0"), readFile(path));

        whenOpen<LanguageTextEditor>([&](auto &dialog) {
            auto *table = dialog.template findChild<QTableWidget *>();
            table->item(0, 4)->setText("Deutsch");
            table->item(2, 3)->setText("Hello");
            table->item(2, 4)->setText("Hallo");
            // The dialog is itself open here, so this waits for the second window, the question
            // that close() asks.
            whenOpen<QMessageBox>([](auto &box) { press(box, QMessageBox::Yes); });
            dialog.close();
        });
        open(test, Editor::Languages, 0);
        const LanguageRows rows = *readLanguageRows(path);
        QCOMPARE(findLanguageRow(rows, "label_0")->texts, QStringList({"Hello", "Hallo"}));
        QCOMPARE(findLanguageRow(rows, "textroll_2")->texts, hidden.texts);
        QCOMPARE(readLanguageNames(test.project->languageNamesFile(), 3)->at(1), QString("Deutsch"));
        // The text of the first language also becomes the widget's own: 48 65 6C 6C 6F is "Hello".
        QCOMPARE(text(test, "defaultText"), QString("*Hex:48656C6C6F"));
    }

    void languagesWithoutANameFollowTheDesigner()
    {
        struct : QTranslator
        {
            // No translation file is loaded, so the base class would call itself empty, and
            // installTranslator() returns false for such a translator.
            bool isEmpty() const override { return false; }
            QString translate(const char *, const char *text, const char *, int) const override
            {
                return QString("other ") + text;
            }
        } other;
        const DialogProject test(2);
        const QString path = test.project->languageNamesFile();
        QVERIFY(writeLanguageNames(path, {"A", "Language1"}));
        QCoreApplication::installTranslator(&other);
        const QStringList shown = *readLanguageNames(path, 2);
        // The name is written while the translator is still installed, so the translated default
        // has to be recognised and stored as plain "Language1" again.
        const bool isWritten = writeLanguageNames(path, shown);
        // Comes before the checks: a failing one leaves the function, and the last reading has to
        // be done without the translator.
        QCoreApplication::removeTranslator(&other);
        QCOMPARE(shown, QStringList({"A", "other Language1"}));
        QVERIFY(isWritten);
        QCOMPARE(*readLanguageNames(path, 2), QStringList({"A", "Language1"}));
    }
};

QTEST_MAIN(TestParaDialogs)
#include "test_paradialogs.moc"
