// uses: tools_jpeg
// Recompressing a folder, against reading and writing the same files one after the other in this process.

#include "common/files.h"
#include "tools/jpeg/recompress.h"

#include <QElapsedTimer>
#include <QImage>
#include <QTemporaryDir>
#include <QTextStream>

namespace {

// Smooth shapes with some grain, as photos have.
QImage photo(int seed)
{
    QImage image(1600, 1200, QImage::Format_RGB32);
    quint32 grain = quint32(seed);
    for (int y = 0; y < image.height(); ++y) {
        auto *row = reinterpret_cast<QRgb *>(image.scanLine(y));
        for (int x = 0; x < image.width(); ++x) {
            // A simple generator of pseudo-random numbers that relies on unsigned overflow
            // wrapping round. The same seed gives the same picture.
            grain = grain * 1664525 + 1013904223;
            // The grain takes the top four bits, 0 to 15, since the low bits of such a generator
            // repeat after a few steps. The masks let each colour start again after 255: x * y /
            // 4096 reaches 468 in the far corner.
            row[x] =
                qRgb((x / 8 + seed * 16) & 0xFF, (y / 6 + int(grain >> 28)) & 0xFF, (x * y / 4096) & 0xFF);
        }
    }
    return image;
}

// Elapsed time of a single run in whole milliseconds, so the work must be long enough for that to
// be exact.
qint64 millisecondsOf(const std::function<void()> &work)
{
    QElapsedTimer timer;
    timer.start();
    work();
    return timer.elapsed();
}

} // namespace

int main()
{
    QTemporaryDir sources, targets;
    for (int i = 0; i < 40; ++i)
        photo(i).save(sources.filePath(QString("%1.jpg").arg(i)), "JPG", 90);
    const QStringList files = listJpegFilesBelow(sources.path());
    // Both timings follow this one plan, so they deal with the same files at the same quality of
    // 75.
    const auto plan = planRecompression(files, targets.path());

    const qint64 plain = millisecondsOf([&] {
        for (const Recompression &file : plan)
            QImage(file.source).save(file.target, "JPG", 75);
    });
    const qint64 ours = millisecondsOf([&] { recompress(plan, 75, [](int) { return true; }); });
    // A ratio below 1 means that recompressing was the faster way: 500 ms against 2000 ms prints
    // 0.25.
    QTextStream(stdout) << files.size() << " pictures: one after the other " << plain
                        << " ms, recompressed in " << ours << " ms, ratio "
                        << QString::number(double(ours) / double(plain), 'f', 2) << '\n';
}
