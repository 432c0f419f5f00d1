// uses: flash
// What a whole build costs, as a ratio to reading and decoding the same pictures on one core: 100 pages at
// 800 x 480 with a picture each, 300 icons on them, and four gauges whose needles the build draws. Waiting
// for the disk shows in the elapsed time only.
#include "bench/measure.h"
#include "common/files.h"
#include "flash/driver.h"
#include "flash/image.h"
#include "project/project.h"
#include "widgets/types.h"

#include <QCryptographicHash>
#include <QGuiApplication>
#include <QPainter>
#include <QTemporaryDir>
#include <cstdio>

// Only pages below needleCount get a needle, and page n takes icon n for it, so needleCount must
// stay within both other counts.
constexpr int pageCount = 100, iconCount = 300, needleCount = 4;

// The result depends on size and number alone, so each run works on the same pictures. The number
// shifts both the hue and the bars. The bars grow with the width: 200 on a page of 800, 25 on an
// icon of 100.
static QImage picture(QSize size, int number)
{
    QImage image(size, QImage::Format_RGB32);
    QLinearGradient gradient(0, 0, size.width(), size.height());
    gradient.setColorAt(0, QColor::fromHsv(number * 7 % 360, 200, 90));
    gradient.setColorAt(1, QColor(90, 160, 200));
    QPainter painter(&image);
    painter.fillRect(image.rect(), gradient);
    for (int i = 0; i < size.width() / 4; ++i)
        painter.fillRect((i + number) * 37 % size.width(), i * 91 % size.height(), 30, 12,
                         QColor::fromHsv(i % 360, 200, 220));
    return image;
}

// Each turns a little further than the one before, and so has pictures of its own.
static QString needleLine(int number, const QString &icon, const Creation &creation)
{
    // The widget lives only long enough to be written as its line of text. Number 3 ends at an
    // angle of 183, so no two needles share their final angle.
    const WidgetPtr para = typeOf("needle_0")->create(0, {300, 200, 200, 200}, creation);
    para->setValue("needleType", "Animation");
    para->setValue("needleIcon", icon);
    para->setValue("finalAngle", QString::number(180 + number));
    para->setValue("step", "2");
    return para->toCfg();
}

// The order matters: the folders come first, then the pictures and the font in them, then the
// project. The icon list is read from the project's facts right after it is created, without a
// refresh, so the icons must be on the disk by then.
static std::unique_ptr<Project> makeProject(const QString &folder)
{
    for (const QString &name : projectFolders)
        QDir(folder).mkpath(name);
    // Padding to four digits, as in 0007.png, makes the order of the names the order of the
    // numbers.
    for (int page = 0; page < pageCount; ++page)
        picture({800, 480}, page)
            .save(QStringLiteral("%1/Picture/%2.png").arg(folder).arg(page, 4, 10, QChar('0')));
    for (int icon = 0; icon < iconCount; ++icon)
        picture({100, 60}, icon)
            .save(QStringLiteral("%1/Icon/%2_icon.png").arg(folder).arg(icon, 4, 10, QChar('0')));
    addFont(folder);

    ProjectSettings settings;
    settings.lcdWidth = 800;
    settings.lcdHeight = 480;
    auto project = Project::create(folder + "/Bench.uiprj", settings).project;
    const QStringList icons = project->facts().iconFileList;
    const WidgetType &button = *typeOf("button_0"), &label = *typeOf("label_0");
    FreeAddresses addresses;
    for (int page = 0; page < pageCount; ++page) {
        QStringList lines = project->loadPage(page).lines;
        for (int i = 0; i < 24; ++i) {
            // Six columns and four rows: i = 8 lands in column 2, row 1, at 260, 110. The last one
            // ends at 750, 390, still within the page. The button and the label share one place.
            const QRect place(i % 6 * 130, i / 6 * 110, 100, 60);
            const WidgetPtr key = button.create(i, place, {project->facts(), addresses});
            // Each page starts three icons after the one before, and page 99 wraps from icon 299
            // to 0. Over 100 pages of 24 buttons each of the 300 icons is used eight times.
            key->setValue("unpressedIcon", icons[(3 * page + i) % iconCount]);
            const WidgetPtr text = label.create(i, place, {project->facts(), addresses});
            lines += {key->toCfg(), text->toCfg()};
        }
        if (page < needleCount)
            lines += needleLine(page, icons[page], {project->facts(), addresses});
        // saveStep answers with an error text, which is empty on success. Going on without a page
        // would measure a smaller build.
        if (!project->saveStep(page, lines).isEmpty())
            qFatal("the project cannot be written");
    }
    // The move is written out because a conditional expression would copy the local pointer, which
    // a unique_ptr forbids.
    return project->saveAllPages().isEmpty() ? std::move(project) : nullptr;
}

int main(int argc, char *argv[])
{
    // Must be set before the application is constructed, as that is when Qt chooses its platform.
    // With this one no display is needed.
    qputenv("QT_QPA_PLATFORM", "offscreen");
    QGuiApplication app(argc, argv);
    QTemporaryDir folder;
    const auto project = makeProject(folder.path());
    // The yardstick for every ratio below: all files are read and decoded one after the other in
    // this thread, and the pictures are dropped at once.
    const Cost decoding = costOf([&] {
        for (const char *name : {"Picture/", "Icon/"})
            for (const QString &file : listPictureFilesWithPng(folder.filePath(name)))
                QImage::fromData(*readFile(folder.filePath(name + file)));
    });
    std::printf("%-10s %20s %20s\n", "", "processor", "elapsed");
    // Processor time is divided by processor time and elapsed by elapsed, so decoding itself shows
    // 1.00 twice. The line is left open for the builds to add their hash and result.
    const auto report = [&](const char *what, const Cost &cost) {
        std::printf("%-10s %9.2f (%5.0f ms) %9.2f (%5.0f ms)", what, cost.processor / decoding.processor,
                    cost.processor, cost.elapsed / decoding.elapsed, cost.elapsed);
    };
    report("decoding", decoding);
    std::printf("\n");
    for (int threads : {1, 8}) {
        QString result;
        BuildJob job(*project);
        job.settings.threads = threads;
        // The two hashes printed below can be compared only if the time of the build does not get
        // into the image.
        job.settings.project.fixedTimestamp = true;
        const Cost building = costOf([&] {
            // The work runs several times, so each run gets a fresh log, and result keeps the text
            // of the last run.
            BuildLog log;
            result = buildProject(job, log);
        });
        // Read after the measurement, so that neither this nor the hash counts as building.
        const QByteArray image = readFile(job.settings.flashImageFile()).emptyIfUnread();
        report(threads == 1 ? "1 thread" : "8 threads", building);
        std::printf(" %s %s\n",
                    QCryptographicHash::hash(image, QCryptographicHash::Md5).toHex().left(8).constData(),
                    qPrintable(result));
    }
}
