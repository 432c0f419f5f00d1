/*
 * Checks how animated needles become numbered pictures. numberNeedleFrames gives each different
 * animation a range of ids after the last icon, and drawNeedleFrames then fills the Needle folder
 * with one file per id, replacing what was there. The file name carries the id and the frame's
 * offset, so a later step can place the frame without drawing it again. The last test checks the
 * drawing of single frames, angle by angle, against plain geometry.
 */
#include "flash/needleframes.h"
#include "mediaproject.h"

#include <QtTest>

// Angles are in degrees. The defaults let a test name only what matters to it.
static NeedleAnimation needle(int start, int final, int step, const QString &icon = "0030_n.png",
                              int length = 30)
{
    return {quint16(start), quint16(final), quint16(step), icon, quint16(length)};
}

class TestNeedleFrames : public QObject
{
    Q_OBJECT

private slots:
    void numbers()
    {
        MediaProject project;
        project.add("Icon/0030_n.png", plain(10, 40, 0xFFFF0000));
        project.add("Needle/0099_0_0_old.png", plain(1, 1, 0));
        const QVector<NeedleAnimation> needles{
            needle(0, 180, 5),  needle(0, 180, 5, "0030_n.png", 20), // shares the first one's pictures
            needle(0, 100, 30), needle(90, 90, 1),
            needle(0, 50, 0),   needle(0, 1, 1, "")};
        BuildLog log;
        const auto animations = numberNeedleFrames(needles, {"0030_n.png"}, log);
        QVector<QPair<int, int>> ids;
        for (const NeedleAnimation &animation : animations)
            ids += {animation.firstIconId, animation.lastIconId};
        // Six needles give five ranges. 0 to 180 by 5 takes 37 frames, 31 to 67. 0 to 100 by 30
        // takes five, as the last step is cut short to end at 100. Equal angles or a step of 0
        // still give two frames.
        QCOMPARE(ids, (QVector<QPair<int, int>>{{31, 67}, {68, 72}, {73, 74}, {75, 76}, {77, 78}}));
        QCOMPARE(log.lines, QStringList({"ndl_Ani_number:6", "Needle_Ani_Number:5"}));

        const QStringList drawn = drawNeedleFrames(animations, project.settings, log);
        const QStringList files = listPictureFilesWithPng(project.folder.filePath("Needle"));
        // The old picture with number 99 must be gone, or the two lists would differ.
        QCOMPARE(drawn, files);
        QCOMPARE(files.size(), 78 - 30);
        QCOMPARE(files.first().left(5), QString("0031_"));
        QCOMPARE(files.last(), QString("0078_0_0_.png")); // a needle without a picture
        // Frame 67 is the last of the first range, at 180 degrees. There the needle is upright and
        // 10 wide in a square of about 60.8, so its left edge is near (60.8 - 10) / 2, which gives
        // the 25.
        QCOMPARE(files[67 - 31], QString("0067_25_1_0030_n.png"));

        // With no needles left the folder is emptied too.
        QVERIFY(drawNeedleFrames({}, project.settings, log).isEmpty());
        QVERIFY(listPictureFilesWithPng(project.folder.filePath("Needle")).isEmpty());
    }

    // As for other pictures the number counts.
    void aRenamedPicture()
    {
        MediaProject project;
        project.add("Icon/0030_new.png", plain(10, 40, 0xFFFF0000));
        BuildLog log;
        const QStringList drawn =
            drawNeedleFrames(numberNeedleFrames({needle(0, 1, 1)}, {}, log), project.settings, log);
        // The needle asks for 0030_n.png but the folder has 0030_new.png; a red pixel in the
        // middle shows that it was found by its number.
        const QImage frame(project.folder.filePath("Needle/" + drawn.value(0)));
        QCOMPARE(frame.pixelColor(frame.rect().center()), QColor(Qt::red));
    }

    void linkedFolder()
    {
        MediaProject project;
        QTemporaryDir elsewhere;
        const QString picture = elsewhere.filePath("holiday.png");
        plain(1, 1, 0).save(picture);
        QVERIFY(QFile::link(elsewhere.path(), project.folder.filePath("Needle")));
        BuildLog log;
        drawNeedleFrames(numberNeedleFrames({needle(0, 1, 1, "")}, {}, log), project.settings, log);
        // The folder behind the link belongs to someone else, so clearing the old frames must not
        // reach its picture. Only the two new frames may appear under Needle.
        QVERIFY(QFile::exists(picture));
        QCOMPARE(listPictureFilesWithPng(project.folder.filePath("Needle")).size(), 2);
    }

    void tooLong()
    {
        MediaProject project;
        project.add("Icon/0030_n.png", plain(10, 40, 0xFFFF0000));
        BuildLog log;
        const auto animations = numberNeedleFrames({needle(45, 46, 1, "0030_n.png", 60000)}, {}, log);
        drawNeedleFrames(animations, project.settings, log);
        // Two frames would be drawn, but the error is given once for the animation.
        QCOMPARE(log.errors, QStringList("Needle length 60000 is over 4096: 0030_n.png"));
    }

    // The needle fills its frame whatever its angle, and the pivot stays where it is.
    void frames()
    {
        const int length = 30;
        for (int height : {40, 20}) { // beyond the pivot, and ending before it
            const QImage picture = plain(10, height, 0xFFFF0000);
            for (int angle = 0; angle < 360; angle += 15) {
                const NeedleFrame frame = drawNeedle(picture, length, angle);
                // The rectangles of a region don't overlap, so their areas add up to the exact
                // number of pixels.
                QRegion ink;
                for (int y = 0; y < frame.picture.height(); ++y)
                    for (int x = 0; x < frame.picture.width(); ++x)
                        if (qAlpha(frame.picture.pixel(x, y)) > 128)
                            ink += QRect(x, y, 1, 1);
                int pixels = 0;
                for (const QRect &rect : ink)
                    pixels += rect.width() * rect.height();
                const QByteArray where = QByteArray::number(height) + " at " + QByteArray::number(angle);
                // Smooth edges move some pixels across the limit of 128, hence a tolerance of one
                // pixel per line of the picture.
                QVERIFY2(qAbs(pixels - 10 * height) <= height,
                         (where + ": " + QByteArray::number(pixels)).constData());

                // Upright at 180 degrees, turning clockwise from there around the square's centre.
                const double side = std::sqrt(10 * 10 + 4.0 * length * length);
                // This is the middle of the picture seen from the pivot: 10 above it for a height
                // of 40, and 20 above for a height of 20.
                const QPointF tip = QTransform().rotate(angle - 180).map(QPointF(0, height / 2.0 - length));
                const QPointF expected = tip + QPointF(side / 2, side / 2);
                // The offset leads from the cropped frame back to the square.
                const QPointF middle = QRectF(ink.boundingRect()).center() + QPointF(frame.x, frame.y);
                QVERIFY2(QLineF(expected, middle).length() < 2.5, where.constData());
            }
        }
        // Without a picture or a length a frame of 20 by 20 takes the place of the needle.
        QCOMPARE(drawNeedle(QImage(), 30, 0).picture.size(), QSize(20, 20));
        QCOMPARE(drawNeedle(plain(10, 10, 0), 0, 0).picture.size(), QSize(20, 20));
    }
};

QTEST_GUILESS_MAIN(TestNeedleFrames)
#include "test_needleframes.moc"
