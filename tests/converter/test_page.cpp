// Lines of old pages and what becomes of them.
#include "converter/page.h"

#include <QtTest>

// Feeds old lines to convertPage() and compares three results: the new lines, the batches of
// variable writes moved out of them, and the names of what was lost.
class TestPage : public QObject
{
    Q_OBJECT

private:
    // Writes batches in short form, the key in decimal, addresses and values in hex without 0x:
    // "1: 20=1 30=0" is batch 1 with 0x20=1 and 0x30=0. A batch without writes gives just "2:".
    static QString batchText(const VariableBatches &batches)
    {
        QStringList texts;
        for (const VariableBatch &batch : batches) {
            QString text = QString::number(batch.key) + ':';
            for (const VariableWrite &write : batch.writes)
                text += QString(" %1=%2").arg(write.address, 0, 16).arg(write.value, 0, 16);
            texts += text;
        }
        return texts.join("; ");
    }

    static QString nulls(int count) { return QString("NULL;").repeated(count); }

private slots:
    void widgets_data()
    {
        QTest::addColumn<QString>("old");
        QTest::addColumn<QString>("wanted");
        QTest::addColumn<QString>("batches");
        const auto row = [](const char *name, const QString &old, const QString &wanted,
                            const QString &batches = {}) { QTest::newRow(name) << old << wanted << batches; };
        // Sixteen empty fields, that is eight unused pairs of address and value.
        const QString noWrites = QString(",").repeated(16);

        row("unchanged", "needle_0:oops,*Hex:41;", "needle_0:oops,*Hex:41;");
        // Shows rules that recur below: an empty name becomes the widget's own, 0x9000 is capped
        // at 0x7FFF, a last field of 0 becomes 1, and "enable" in lower case ends as Disable.
        // Hello is stored as its bytes in hex.
        row("label", "label_3:0x0010,20,1,2,30,40,16,24,1,9,2,1,0xFF,0x1,Hello,,,enable,1,0,7,0x9000,0;",
            "label_3:0x0010,20,1,2,30,40,16,24,1,5,2,0,0,1,0x0000FF,0x000001,*Hex:48656C6C6F,0xFFFF,label_3,"
            "Disable,1,0,0,0x7FFF,1;");
        // A number without 0x is not taken as an address: 16 gives 0x0000, while an empty first
        // field gives 0xFFFF in the next row. -5 turns into 5, and "12 kg" keeps its leading 12.
        row("number", "number_1:16,2,-5,2,30,40,16,1,7,2,3,1,long,2,0xFF,kg,12 kg;",
            "number_1:0x0000,2,5,2,30,40,16,1,5,2,3,1,longlong,2,0x0000FF,kg,12,0xFFFF,number_1,Disable,"
            "0xFFFF,"
            "0xFFFF,0xFFFF,1;");
        row("pngNumber", "pngNumber_3:,0x0100,2,10,20,60,24,3,1,long,Right,a0.png,a9.png,-1.5,,Enable,,0;",
            "pngNumber_3:0xFFFF,0x0100,2,10,20,60,24,3,1,longlong,Right,a0.png,a9.png,-1.5,pngNumber_3,"
            "Enable,"
            "0xFFFF,0xFFFF,0xFFFF,1;");
        row("icon", "icon_2:,2,0x0010,2,1,2,3,4,a.png,b.png,RGB565,,7,3,,Enable,,0;",
            "icon_2:0xFFFF,2,0x0010,2,1,2,3,4,a.png,b.png,,,7,8,icon_2,Enable,0xFFFF,1;");
        row("progress", "progress_2:0x0200,0x0010,10,20,200,30,4,5,L_to_R,bar.png,0,100,50,bg.png,,1;",
            "progress_2:0x0200,0x0010,10,20,200,30,4,5,L_to_R,bar.png,0,100,50,bg.png,progress_2,1;");
        row("progress with its limits turned", "progress_0:,,0,0,9,9,0,0,,,100,0,50,,my progress,2;",
            "progress_0:0xFFFF,0x0000,0,0,9,9,0,0,,,0,100,50,,my progress,2;");
        // A ring progress becomes an rtouch. Its first field is dropped, and an empty image and
        // two zeros after base.png fill the places that hold knob.png, 80 and 90 in the next row.
        row("ring progress",
            "rProgress_0:0x0300,0x0030,10,10,120,120,ring.png,base.png,0,100,25,0,360,50,50,3,0,Middle,1,"
            "0x00FF00,,,NULL,,,1;",
            "rtouch_0:0x0030,10,10,120,120,ring.png,base.png,,0,0,0,100,25,0,360,50,50,3,0,Middle,1,0x00FF00,"
            ",,"
            "NULL,,Disable,Disable,0xFFFF,1;");
        row("ring touch",
            "rtouch_1:0x0020,0,0,200,200,fg.png,bg.png,knob.png,80,90,0,100,30,0,270,100,100,3,0,Left,0,"
            "0xFF0000,,,NULL,,Enable,1,,0;",
            "rtouch_1:0x0020,0,0,200,200,fg.png,bg.png,knob.png,80,90,0,100,30,0,270,100,100,3,0,Left,0,"
            "0xFF0000,,,NULL,rtouch_1,Enable,Enable,0xFFFF,1;");
        // The empty upper limit becomes 100, and 500 is cut down to it.
        row("slider", "slider_2:0x0010,1,2,30,40,0,0,30,40,-5,,500,3,4,a.png,b.png,c.png,L_to_R,,enable,2;",
            "slider_2:0x0010,1,2,30,40,0,0,30,40,-5,100,100,3,4,a.png,b.png,c.png,L_to_R,slider_2,Disable,"
            "Enable,0xFFFF,2;");
        row("keypad",
            "keypad_0:0x0010,2,1,2,3,4,5,6,7,8,-10,5,3,1,16,true,Left,Black,1.bin,long,Page0002,,0xF800,,1,,,"
            ",0;",
            "keypad_0:0x0010,2,1,2,3,4,5,6,7,8,6,5,3,1,16,true,New,Left,0x000000,Enable,1.bin,longlong,"
            "Page0002,,"
            "0x00F800,keypad_0,Disable,,Disable,0x0000,1;");
        // 256 is kept in one byte and wraps to 0, just as 300 becomes 300 - 256 = 44 in the next
        // row. "Black" gives 0x000000 there, but "black" in lower case gives 0xFFFFFF.
        row("English keyboard",
            "enkeyB_0:0x0010,20,1,2,3,4,1.bin,16,256,black,0xF800,5,6,Page0002,7,8,New,Normal,,Enable,"
            "Page0003,"
            "Enable,0x12,1;",
            "enkeyB_0:0x0010,40,1,2,3,4,1.bin,16,0,0xFFFFFF,Enable,0x00F800,5,6,Page0002,7,8,New,Normal,"
            "enkeyB_0,"
            "Enable,Page0003,Enable,0x0012,1;");
        row("Chinese keyboard",
            "cnkeyB_0:0x0010,20,1,2,3,4,1.bin,300,16,2.bin,8,16,Black,0xF800,5,6,0xFF,7,8,9,10,Page0002,11,"
            "12,"
            "New,3,,Enable;",
            "cnkeyB_0:0x0010,20,1,2,3,4,1.bin,44,16,2.bin,8,16,0x000000,Enable,0x00F800,5,6,0x0000FF,7,8,9,"
            "10,"
            "Page0002,11,12,New,3,cnkeyB_0,Enable,,Disable,0x0000,1;");

        const QString timer = "uitimer_0:,1,2,3,4,0x10,60,,5,0x12,1,a.png,b.png,MM:SS,+,Disable,yes,,";
        const QString newTimer = "uitimer_0:0xFFFF,1,2,3,4,0x0010,60,0x0000,5,0x0012,1,a.png,b.png,MM:SS,+,"
                                 "Disable,Disable,uitimer_0,";
        row("timer without writes", timer + noWrites + "0;", newTimer + "0xFFFF,0xFFFF,1;");
        // A single write fits into the widget itself, even from the third of the eight pairs.
        row("timer with one write", timer + ",,,,0x20,0x1,,,,,,,,,,,2;", newTimer + "0x0020,0x0001,2;");
        // Two writes do not fit, so they move to batch 1, and the timer writes that key, 0x0001,
        // to 0x7014 instead. The 5 has no 0x and therefore reads as 0.
        row("timer with two writes", timer + ",,0x20,0x1,,,,,0x30,5,,,,,,,1;", newTimer + "0x7014,0x0001,1;",
            "1: 20=1 30=0");
        // "a-5b" yields -5. The upper limit of -9 lies below that, so it becomes -5 + 1 = -4.
        row("automatic variable",
            "autoVar_0:0x1,1,2,3,4,0x10,0,1,1,1,1,0,0x20,short,a-5b,-9,+,Disable," + noWrites + ",0;",
            "autoVar_0:0x0001,1,2,3,4,0x0010,0,1,2,3,1,1,0x0020,short,-5,-4,+,Disable,0xFFFF,0xFFFF,,1;");
        row("animation",
            "gif_0:,2,0x10,2,1,2,3,4,5,4,0,5,a.gif,,run,,4,0x20,1,0x21,0x2,,,,,,,,,,,,,Enable,0x8000,0;",
            "gif_0:0xFFFF,2,0x0010,2,1,2,3,4,5,4,0,5,a.gif,,Disappear,,6,200,0x7014,0x0001,0x7FFF,1;",
            "1: 20=0 21=2");
        // The place %1 is for the second code. The first is 10, so the code that gets added is 11,
        // or 12 when the second is 11 already.
        const QString gif = "gif_0:0xFFFF,2,0x0010,2,1,2,3,4,10,%1,0,5,a.gif,,Run,g,";
        row("animation without a code to play once", gif.arg(100) + ',' + noWrites + "Enable,,1;",
            gif.arg(100) + "11,200,0xFFFF,0xFFFF,0xFFFF,1;");
        row("the same, with the next code taken", gif.arg(11) + ',' + noWrites + "Enable,,1;",
            gif.arg(11) + "12,200,0xFFFF,0xFFFF,0xFFFF,1;");
        // The button changes its kind but keeps its number, and batVar_3 lives on as its name.
        // Even one write goes through a batch here, unlike in the timer.
        row("variable button",
            "batVar_3:1,2,3,4,a.png,b.png,Page0001,0x20,0x1,,,,,,,,,,,,,,,,enable,,,0x9000,0;",
            "comboButton_3:1,2,3,4,a.png,b.png,Enable,Disable,Disable,0x0000,Page0001,0x7014,0x0001,0x0000,"
            "10,,"
            "0xFFFF,0xFFFF,0x0000,10,,0xFFFF,0xFFFF,batVar_3,Disable,Disable,0x0000,0x7FFF,1;",
            "1: 20=1");
        row("variable button without writes", "batVar_3:1,2,3,4;",
            "comboButton_3:1,2,3,4,,,Enable,Disable,Disable,0x0000,,0xFFFF,0xFFFF,0x0000,10,,0xFFFF,0xFFFF,"
            "0x0000,10,,0xFFFF,0xFFFF,batVar_3,Disable,Disable,0x0000,0xFFFF,1;");

        const QString unset = QString("0xFFFF,0,");
        const QString head = "encoder_0:0x0010,1,2,3,4,";
        // Sixteen items follow the name, here two and fourteen NULL. 40000 wraps as a signed
        // 16-bit value to 40000 - 65536 = -25536.
        row("encoder's clicks and turns",
            head + ",1,0x1000,-5,100,1,+,Enable,Disable;2,0x1000,0,40000,1,Enable;" + nulls(14) + "0;",
            head +
                "encoder_0,1,0x1000,short,-5,100,1,+,Enable,Disable;"
                "2,0x1000,short,0,-25536,1,10,100,Enable,Enable;" +
                nulls(14) + "1;");
        // Keys count up through the page: the first item with writes takes 1, and the next takes 2
        // although it has nothing to write, so its batch stays empty.
        row("encoder's pages",
            head + "e,NULL;3,Page0001,0x1000,1,0x1002,0x5," + unset.repeated(6) + "Enable;3,," +
                unset.repeated(8) + "on;" + nulls(13) + "1;",
            head +
                "e,NULL;3,Enable,Disable,Disable,Page0001,Enable,0x7014,0x0001,,2,Disable,0xFFFF,0xFFFF,,20,"
                "Disable,0xFFFF,0xFFFF;"
                "3,Enable,Disable,Disable,,Disable,0x7014,0x0002,,2,Disable,0xFFFF,0xFFFF,,20,Disable,0xFFFF,"
                "0xFFFF;" +
                nulls(13) + "1;",
            "1: 1000=0 1002=5; 2:");
        // Kind 4 becomes 3. Its three lists of writes are handled one by one: the first two are
        // unused and get 0xFFFF, while the last uses only its eighth pair and still needs a batch.
        row("encoder's combined item",
            head + "e,4,Page0001,Enable," + unset.repeated(8) + ",3,Disable," + unset.repeated(8) +
                ",30,Enable," + unset.repeated(7) + "0x20,0x7;" + nulls(15) + "1;",
            head +
                "e,3,Enable,Disable,Enable,Page0001,Enable,0xFFFF,0xFFFF,,3,Disable,0xFFFF,0xFFFF,,30,Enable,"
                "0x7014,0x0001;" +
                nulls(15) + "1;",
            "1: 20=7");
    }

    void widgets()
    {
        QFETCH(QString, old);
        QFETCH(QString, wanted);
        QFETCH(QString, batches);
        // Each row is a page of its own, so the keys start at 1 again. No row may report a loss,
        // even where values were replaced.
        const ConvertedPage page = convertPage({old});
        QCOMPARE(page.lines.join('\n'), wanted);
        QCOMPARE(batchText(page.batches), batches);
        QCOMPARE(page.lost, QStringList());
    }

    void slotsAndLosses()
    {
        // rtouch_2 keeps its number although it comes after the two ring progresses, which take
        // the free 0 and 1. Widgets without a number or of an unknown kind are lost whole, but
        // encoder_1 loses only the item with too few fields.
        const ConvertedPage page =
            convertPage({"button_", "Page:,0x0000;", "rProgress_2:;", "rProgress_0:;", "camera_0:1;",
                         "rtouch_2:;", "encoder_1:0x0,0,0,0,0,,1,2,3;;1;", "slider:1;"});
        QStringList names;
        for (const QString &line : page.lines)
            names += line.section(':', 0, 0);
        QCOMPARE(names, QStringList({"Page", "rtouch_0", "rtouch_1", "rtouch_2", "encoder_1"}));
        QCOMPARE(page.lost, QStringList({"button_", "camera_0", "encoder_1 item0", "slider"}));

        // With rtouch_0 to rtouch_31 present, no slot is free for the ring progress, though it
        // stands first on the page.
        QStringList full{"rProgress_0:;"};
        for (int slot = 0; slot < 32; ++slot)
            full += QString("rtouch_%1:;").arg(slot);
        QCOMPARE(convertPage(full).lost, QStringList("rProgress_0"));
    }
};

QTEST_GUILESS_MAIN(TestPage)
#include "test_page.moc"
