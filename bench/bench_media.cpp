// uses: flash
// What packing page pictures costs, as a ratio to reading and decoding the same files on one core.
#include "bench/measure.h"
#include "common/files.h"
#include "flash/image.h"
#include "flash/pagepictures.h"

#include <QDir>
#include <QPainter>
#include <QTemporaryDir>
#include <cstdio>

// The number shifts the hue and the bars, so no two of the 60 pages are the same picture. All bars
// stay whole: they end by 989 across and 571 down.
static QImage page(int number)
{
    QImage image(1024, 600, QImage::Format_RGB32);
    QLinearGradient gradient(0, 0, 1024, 600);
    gradient.setColorAt(0, QColor::fromHsv(number * 7 % 360, 200, 90));
    gradient.setColorAt(1, QColor(90, 160, 200));
    QPainter painter(&image);
    painter.fillRect(image.rect(), gradient);
    for (int i = 0; i < 300; ++i)
        painter.fillRect((i + number) * 37 % 960, i * 91 % 560, 30, 12, QColor::fromHsv(i, 200, 220));
    return image;
}

int main()
{
    std::printf("%-5s %12s %9s %9s\n", "file", "decoding", "1 thread", "8 threads");
    for (const char *type : {"png", "jpg", "bmp"}) {
        QTemporaryDir folder;
        BuildSettings settings;
        // The slash belongs to the path, as the names below are appended to it directly.
        settings.projectPath = folder.path() + '/';
        QDir(folder.path()).mkdir("Picture");
        QStringList pages;
        for (int i = 0; i < 60; ++i) {
            // The ending also chooses the format that QImage writes.
            pages += QStringLiteral("%1.%2").arg(i).arg(type);
            page(i).save(settings.projectPath + "Picture/" + pages.last());
        }
        const Cost decoding = costOf([&] {
            for (const QString &name : pages)
                QImage::fromData(*readFile(settings.projectPath + "Picture/" + name));
        });
        std::printf("%-5s %9.0f ms", type, decoding.processor);
        for (int threads : {1, 8}) {
            settings.threads = threads;
            const Cost packing = costOf([&] {
                // Each run opens the file anew and packs all pages again, so the runs are alike.
                UnsyncedFile file(folder.filePath("image"));
                file.open();
                // Two bytes for each pixel: 60 pages of 1024 x 600 make 73,728,000 bytes.
                file.expect(pages.size() * 1024 * 600 * 2); // as the last build's
                FlashWriter flash(file);
                BuildLog log;
                FlashBuild build{settings, flash, log, {}};
                // Comes before the pages, as it begins the image that they are packed into.
                startImage(build);
                packPagePictures(build, pages);
            });
            // Processor time adds up all threads and would hide what eight of them gain, so there
            // the elapsed time counts. Both are divided by the processor time of decoding on one
            // core.
            const double time = threads == 1 ? packing.processor : packing.elapsed;
            std::printf(" %9.2f", time / decoding.processor);
        }
        std::printf("\n");
    }
}
