// uses: format
// What encoding pictures costs beside decoding their files: 1.0 would be nothing.
#include "bench/measure.h"
#include "format/pixels.h"

#include <QBuffer>
#include <QPainter>
#include <cstdio>

// A page as designers draw them: gradients, flat areas, some detail.
static QImage page()
{
    QImage image(800, 480, QImage::Format_ARGB32);
    QLinearGradient gradient(0, 0, 800, 480);
    gradient.setColorAt(0, QColor(20, 40, 90));
    gradient.setColorAt(1, QColor(90, 160, 200));
    QPainter painter(&image);
    painter.fillRect(image.rect(), gradient);
    // Every bar stays whole inside the picture, and the hue stays below 360, as fromHsv requires.
    for (int i = 0; i < 300; ++i)
        painter.fillRect(i * 37 % 760, i * 91 % 450, 30, 12, QColor::fromHsv(i, 200, 220));
    return image;
}

int main()
{
    std::printf("%-5s %-7s %9s %9s %9s\n", "file", "format", "decoding", "encoding", "ratio");
    for (const char *type : {"PNG", "JPG", "BMP"}) {
        QBuffer file;
        // The file is kept in memory, so no disk takes part in the decoding time.
        page().save(&file, type, 90);
        QImage picture;
        // Measured once for each file type; the decoded picture is then the input for every format
        // below.
        const double decoding = costOf([&] { picture = QImage::fromData(file.data()); }).processor;
        for (int format : {0, 1, 2, 3, 5, 6, 8}) {
            // More runs than the usual five, as a short piece of work is disturbed more easily.
            const double encoding = costOf([&] { encodePicture(picture, format, {}); }, 15).processor;
            // The cost of both steps as a multiple of decoding alone: 5 ms of encoding after 10 ms
            // of decoding gives 1.50.
            std::printf("%-5s %-7d %6.2f ms %6.2f ms %9.2f\n", type, format, decoding, encoding,
                        1 + encoding / decoding);
        }
    }
}
