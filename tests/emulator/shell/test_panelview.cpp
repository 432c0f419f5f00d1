/*
 * Checks the three things PanelView does with a panel: it shows the picture turned, zoomed and
 * darkened, turns mouse positions back into panel pixels, and sorts keys into encoder keys and
 * others. The view is grabbed as an image and compared pixel by pixel, and its signals are
 * recorded.
 */
#include "emulator/shell/panelview.h"

#include <QtTest>

class TestPanelView : public QObject
{
    Q_OBJECT

private slots:
    // The panel is 800 by 480. A quarter turn takes (x, y) to (y, 799 - x), so (10, 20) is seen at
    // (20, 789); a half turn gives (799 - 10, 479 - 20) = (789, 459).
    void turned_data()
    {
        QTest::addColumn<int>("rotation");
        QTest::addColumn<QPoint>("shownAt");
        QTest::newRow("0") << 0 << QPoint(10, 20);
        QTest::newRow("90") << 1 << QPoint(20, 789);
        QTest::newRow("180") << 2 << QPoint(789, 459);
        QTest::newRow("270") << 3 << QPoint(459, 10);
    }

    // One pixel is seen where it belongs, alone, and touched there.
    void turned()
    {
        QFETCH(int, rotation);
        QFETCH(QPoint, shownAt);
        const QPoint pixel(10, 20);
        QImage picture(800, 480, QImage::Format_ARGB32_Premultiplied);
        picture.fill(Qt::black);
        picture.setPixelColor(pixel, Qt::white);

        PanelView view;
        view.setPanel(picture.size(), rotation);
        view.showPicture(picture, picture.rect(), 0);
        const QImage shown = view.grab().toImage();
        QCOMPARE(shown.size(), rotation % 2 ? picture.size().transposed() : picture.size());
        QCOMPARE(shown.pixelColor(shownAt), QColor(Qt::white));
        // Black neighbours show that the pixel is neither smeared nor shifted by one.
        QCOMPARE(shown.pixelColor(shownAt + QPoint(1, 0)), QColor(Qt::black));
        QCOMPARE(shown.pixelColor(shownAt - QPoint(0, 1)), QColor(Qt::black));

        QSignalSpy touches(&view, &PanelView::touched), releases(&view, &PanelView::released);
        QTest::mouseClick(&view, Qt::LeftButton, {}, shownAt);
        QCOMPARE(touches.count(), 1);
        QCOMPARE(touches[0][0].toPoint(), pixel);
        QCOMPARE(releases.count(), 1);
        view.setZoom(2);
        // At zoom 2 a pixel covers two by two points. The added (1, 1) hits the last of them,
        // which must still count as the same pixel.
        QTest::mouseClick(&view, Qt::LeftButton, {}, 2 * shownAt + QPoint(1, 1));
        QCOMPARE(touches.last()[0].toPoint(), pixel);
    }

    void darkened()
    {
        QImage picture(80, 60, QImage::Format_ARGB32_Premultiplied);
        picture.fill(Qt::white);
        PanelView view;
        view.setPanel(picture.size(), 0);
        for (double zoom : {1.0, 0.4, 3.0}) {
            view.setZoom(zoom);
            // The area is empty, yet the darkness must show at each zoom. White less 255 - 4 * 30
            // = 135 leaves 120.
            view.showPicture(picture, {}, 255 - 4 * 30);
            QCOMPARE(view.grab().toImage().pixelColor(5, 5), QColor(120, 120, 120));
        }
    }

    void keys()
    {
        PanelView view;
        QVector<EncoderKey> keys;
        // The 4 must reach only the other signal, so the list ends after two keys.
        connect(&view, &PanelView::encoderKeyPressed, this, [&](EncoderKey key) { keys += key; });
        QSignalSpy others(&view, &PanelView::otherKeyPressed);
        QTest::keyClick(&view, Qt::Key_Left);
        QTest::keyClick(&view, Qt::Key_3);
        QTest::keyClick(&view, Qt::Key_4);
        QCOMPARE(keys, QVector<EncoderKey>({EncoderKey::Left, EncoderKey::LongPress}));
        QCOMPARE(others.count(), 1);
    }
};

QTEST_MAIN(TestPanelView)
#include "test_panelview.moc"
