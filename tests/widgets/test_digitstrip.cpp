/*
 * Checks how a number's text is brought to a fixed count of digits, and how such text is then put
 * together from numbered pictures. The first test needs only strings. The second builds a small
 * project on disk, with widths and colours chosen so that sizes and single pixels tell which
 * picture was drawn where.
 */
#include "widgets/digitstrip.h"
#include "widgets/projectfacts.h"

#include <QDir>
#include <QTemporaryDir>
#include <QtTest>

class TestDigitStrip : public QObject
{
    Q_OBJECT

private slots:
    void numbersHaveFixedDigits()
    {
        // The minus sign takes no digit: -12.5 with three integer digits becomes -012.50. Surplus
        // leading digits are dropped, so 1230056 with four keeps 0056, or 56 without zeros. The
        // last row has 40 digits, more than a double holds exactly.
        const struct
        {
            const char *number;
            int integerDigits, decimals;
            const char *plain, *withZeros;
        } cases[] = {
            {"100", 4, 0, "100", "0100"},
            {"-12.5", 3, 2, "-12.50", "-012.50"},
            {"3.14159", 1, 2, "3.14", "3.14"},
            {"1230056", 4, 0, "56", "0056"},
            {"0", 2, 0, "0", "00"},
            {"7", 0, 0, "0", "0"},
            {"-0", 1, 0, "0", "0"},
            {"-0.5", 1, 1, "-0.5", "-0.5"},
            {".5", 1, 1, "0.0", "0.0"},
            {"1", 20, 20, "1.00000000000000000000", "00000000000000000001.00000000000000000000"},
        };
        for (const auto &c : cases) {
            QCOMPARE(fixedDigits(c.number, c.integerDigits, c.decimals, false), QString(c.plain));
            QCOMPARE(fixedDigits(c.number, c.integerDigits, c.decimals, true), QString(c.withZeros));
        }
    }

    void picturesFollowTheFirstByNumber()
    {
        QTemporaryDir folder;
        ProjectFacts project;
        project.projectPath = folder.path() + '/';
        // QImage::save() doesn't create folders.
        QDir(folder.path()).mkdir("Icon");
        const auto add = [&project](const QString &name, int width, QColor colour) {
            QImage picture(width, 10, QImage::Format_RGB32);
            picture.fill(colour);
            picture.save(project.iconPath(name));
            project.iconFileList += name;
        };
        // This picture and 0031 don't belong to the strip. At 50 pixels they would spoil the
        // widths below if they were taken.
        add("0001_other.png", 50, Qt::black);
        // The digits get the numbers 0010 to 0019. Blue is ten times the digit, and only the 1 is
        // 6 pixels wide instead of 8.
        for (int digit = 0; digit < 10; ++digit)
            add(QString("00%1_digit.png").arg(10 + digit), digit == 1 ? 6 : 8, QColor(0, 0, 10 * digit));
        add("0020_colon.png", 4, Qt::red);
        add("0031_other.png", 50, Qt::black);

        const DigitStrip strip(project, "0010_digit.png");
        // Each digit counts as 8 here, even the narrow 1, so the width doesn't depend on which
        // digits are shown.
        QCOMPARE(strip.widthOf("12:-3"), 3 * 8 + 4); // there is no minus sign
        const QImage drawn = strip.draw("1:-3");
        // The image has the counted width, 8 + 4 + 8, but the pictures are set side by side at
        // their own widths: the 1 at 0, the colon at 6, the 3 at 10. They end at 18, and the rest
        // stays transparent.
        QCOMPARE(drawn.size(), QSize(20, 10));
        QCOMPARE(drawn.pixelColor(5, 0), QColor(0, 0, 10));
        QCOMPARE(drawn.pixelColor(6, 0), QColor(Qt::red));
        QCOMPARE(drawn.pixelColor(10, 0), QColor(0, 0, 30));
        QCOMPARE(drawn.pixelColor(19, 0).alpha(), 0);

        const DigitStrip missing(project, "0010_missing.png");
        QVERIFY(missing.isNull() && missing.draw("1").isNull());
    }
};

// No GUI application is needed, as QImage works without one.
QTEST_GUILESS_MAIN(TestDigitStrip)
#include "test_digitstrip.moc"
