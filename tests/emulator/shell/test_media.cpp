/*
 * Plays generated sounds and videos through Player and MediaDesk and checks the signals and pixels
 * that follow. The AVI files are put together here from nested chunks, so the tests need no media
 * files of their own. What takes time is waited for with the QTRY macros, while fixed waits show
 * that something does not happen.
 */
#include "common/files.h"
#include "emulator/shell/mediadesk.h"
#include "emulator/shell/panelview.h"
#include "format/bytes.h"

#include <QTcpServer>
#include <QTemporaryDir>
#include <QtTest>

namespace {

// The name has four letters, and the length is that of the content without the zero byte that pads
// an odd one. Content of 5 bytes stores a 5 and takes 4 + 4 + 5 + 1 = 14 bytes.
QByteArray chunk(const char *name, const QByteArray &content)
{
    return ByteWriter()
        .bytes(name)
        .le32(quint32(content.size()))
        .bytes(content)
        .fill(0, content.size() % 2)
        .data();
}

// A video of ten pictures in one colour, 25 a second.
QByteArray aviFile(QSize size, QColor colour)
{
    constexpr int frames = 10;
    QImage picture(size, QImage::Format_RGB32);
    picture.fill(colour);
    QBuffer jpeg;
    picture.save(&jpeg, "JPG", 100);
    const quint32 length = quint32(jpeg.data().size()), width = quint32(size.width()),
                  height = quint32(size.height());

    ByteWriter main, stream, format;
    // 40000 microseconds a picture must agree with the rate of 25 over 1 in the stream's header
    // below.
    for (quint32 word :
         {40000u, length * 25, 0u, 0x10u, quint32(frames), 0u, 1u, length, width, height, 0u, 0u, 0u, 0u})
        main.le32(word);
    stream.bytes("vidsMJPG");
    for (quint32 word :
         {0u, 0u, 0u, 1u, 25u, 0u, quint32(frames), length, 10000u, 0u, 0u, width | height << 16})
        stream.le32(word);
    for (quint32 word : {40u, width, height, 0x180001u, 0x47504A4Du, width * height * 3, 0u, 0u, 0u, 0u})
        format.le32(word);
    QByteArray pictures;
    for (int i = 0; i < frames; ++i)
        pictures += chunk("00dc", jpeg.data());
    const QByteArray streamList =
        chunk("LIST", "strl" + chunk("strh", stream.data()) + chunk("strf", format.data()));
    return chunk("RIFF", "AVI " + chunk("LIST", "hdrl" + chunk("avih", main.data()) + streamList) +
                             chunk("LIST", "movi" + pictures));
}

// JPEG does not keep colours exactly, so the differences of the three channels may add up to 29.
bool isLike(QColor a, QColor b)
{
    return qAbs(a.red() - b.red()) + qAbs(a.green() - b.green()) + qAbs(a.blue() - b.blue()) < 30;
}

} // namespace

class TestMedia : public QObject
{
    Q_OBJECT

private slots:
    void sounds()
    {
        // 4410 zero bytes are a tenth of a second at 22050 samples of two bytes.
        const QByteArray moment(22050 * 2 / 10, '\0');
        Player player;
        QSignalSpy ended(&player, &Player::ended), failed(&player, &Player::failed);
        player.play(moment, false);
        QTRY_COMPARE(ended.count(), 1);
        // A repeated sound must not report an end, though 500 ms have room for five rounds of it.
        player.play(moment, true);
        QTest::qWait(500);
        QCOMPARE(ended.count(), 1);
        player.play(moment, false); // the newest one counts
        QTRY_COMPARE(ended.count(), 2);
        // Stopping is not an end either, so the count stays at 2 well after the sound would have
        // finished.
        player.play(moment, false);
        player.stop();
        QTest::qWait(300);
        QCOMPARE(ended.count(), 2);
        QCOMPARE(failed.count(), 0);
    }

    void videos()
    {
        const QTemporaryDir folder;
        QDir(folder.path()).mkpath("Video");
        QVERIFY(writeFile(folder.filePath("Video/0007_red.avi"), aviFile({64, 32}, Qt::red)));
        QVERIFY(writeFile(folder.filePath("Video/0008_broken.avi"), "no video"));

        PanelView view;
        MediaDesk desk(view);
        desk.begin(folder.path() + '/');
        QSignalSpy ended(&desk, &MediaDesk::videoEnded), problems(&desk, &MediaDesk::problem);
        const auto pixel = [&](int x, int y) { return view.grab().toImage().pixelColor(x, y); };

        const QRect area(100, 50, 64, 64); // higher than the video
        // The video is 32 high in an area of 64. It must be red in the middle, at y 82, and leave
        // y 55 black. The area ends at x 163, so x 165 lies outside.
        desk.handle(Media::PlayVideo{7, area, 3});
        QTRY_VERIFY(isLike(pixel(132, 82), Qt::red));
        QCOMPARE(pixel(132, 55), QColor(Qt::black));
        QCOMPARE(pixel(165, 82), QColor(Qt::black));
        QTRY_COMPARE(ended.count(), 1);
        QTRY_COMPARE(pixel(132, 82), QColor(Qt::black));

        desk.handle(Media::PlayVideo{7, area, 4}); // again and again
        QTRY_VERIFY(isLike(pixel(132, 82), Qt::red));
        // 180 looks with 5 ms between them take at least 900 ms, more than two rounds of the 400
        // ms video, so a black gap at a restart would show.
        for (int look = 0; look < 180; ++look) {
            QVERIFY(isLike(pixel(132, 82), Qt::red));
            QTest::qWait(5);
        }
        desk.handle(Media::CloseVideo());
        QCOMPARE(pixel(132, 82), QColor(Qt::black));
        QCOMPARE(ended.count(), 1);

        QCOMPARE(problems.count(), 0);
        // No file begins with 0009, which is reported at once. 0008 exists and fails only when it
        // is played, so that report is waited for.
        desk.handle(Media::PlayVideo{9, area, 3});
        QCOMPARE(problems.count(), 1);
        desk.handle(Media::PlayVideo{8, area, 3});
        QTRY_VERIFY(problems.count() > 1);
        QVERIFY(problems.last()[0].toString().startsWith("0008_broken.avi cannot be played"));
    }

    void playlists()
    {
        QTcpServer server;
        QVERIFY(server.listen(QHostAddress::LocalHost));
        const QTemporaryDir folder;
        // A playlist under a video's name must fail without fetching the address in it. The system
        // picks the server's port, and a connection to it would give the fetch away.
        const QString path = folder.filePath("0001.mp4");
        const QString list = "#EXTM3U\n#EXT-X-TARGETDURATION:9\n#EXTINF:9,\nhttp://127.0.0.1:%1/a.ts\n";
        QVERIFY(writeFile(path, list.arg(server.serverPort()).toUtf8()));
        Player player;
        QSignalSpy failed(&player, &Player::failed);
        player.play(path, false);
        QTRY_VERIFY(!failed.isEmpty());
        QVERIFY(!server.hasPendingConnections());
    }
};

QTEST_MAIN(TestMedia)
#include "test_media.moc"
