/*
 * Runs a build or a check from the page files to the final reports. Driver reads the pages into
 * `pages`, checks them, compiles them with their variables into `context`, and for a build adds
 * the media. buildProject() writes the image, its lists and the logs, while checkBuild() packs
 * into a memory buffer and returns the widgets outside their pages. Each step leaves its results
 * in members that later ones read, so the order of calls matters. Searches and lists run beside
 * the packing as futures and need those members unchanged until they are fetched.
 */
#include "flash/driver.h"

#include "common/files.h"
#include "common/inorder.h"
#include "common/text.h"
#include "export/cheader.h"
#include "export/serialcommands.h"
#include "export/widgetcsv.h"
#include "flash/checks.h"
#include "flash/icons.h"
#include "flash/image.h"
#include "flash/mediause.h"
#include "flash/modbuscommands.h"
#include "flash/needleframes.h"
#include "flash/overlaps.h"
#include "flash/pagepictures.h"
#include "flash/pages.h"
#include "flash/parameters.h"
#include "flash/sounds.h"
#include "flash/sources.h"
#include "flash/triggers.h"
#include "flash/unseen.h"
#include "flash/variablelists.h"
#include "fonts/fonts.h"
#include "project/project.h"
#include "project/variableinit.h"

#include <QBuffer>
#include <QDir>
#include <functional>
#include <future>

namespace {

QString now()
{
    return timeText(QDateTime::currentDateTime(), "yyyy/MM/dd hh:mm:ss");
}

QString errorReport(const QStringList &errors, int pageCount)
{
    // One section per page, and a last one without a heading for the other errors. With 3 pages,
    // an error "Page1: text_0: x" goes to section 1 as "text_0: x"; one for which pageOfError()
    // gives 3 or more goes to the last section with its whole text.
    QVector<QString> sections(pageCount + 1);
    for (int page = 0; page < pageCount; ++page)
        sections[page] = QStringLiteral("Page%1:\n").arg(page);
    for (const QString &error : errors) {
        const int page = qMin(pageOfError(error), pageCount);
        sections[page] += (page < pageCount ? error.mid(error.indexOf(": ") + 2) : error) + '\n';
    }
    return QStringList(sections.toList()).join(QString());
}

struct TextFile
{
    QString name, text;
};

// With several threads `make` starts at once. With one it waits for get() and runs there, so it
// sees the members as they are then, and a result that nobody fetches is never made.
template <class Make> auto makeBeside(int threads, Make make)
{
    return std::async(threads > 1 ? std::launch::async : std::launch::deferred, make);
}

class Driver
{
public:
    // `areas` is a copy to work on; the job gets it back only after the image has been written.
    // `settings` must be set before `context`, which asks it for the size of the variable image.
    Driver(BuildJob &job, BuildLog &log)
        : job(job)
        , settings(job.settings)
        , log(log)
        , areas(job.materialAreas)
        , context{.project = job.facts,
                  .varImage = VariableImage(settings.project.modbusMaster ? commandAreaAddress : 0x10000)}
    {
        job.facts.setIcons(listPictureFilesWithPng(settings.iconFolder()));
        listTtfFiles(settings.fontFolder());
    }

    QString run()
    {
        log.line(now());
        log.line("Start to make bin...");
        for (const QString &folder : projectFolders)
            QDir().mkpath(settings.projectPath + folder);
        QString error = readPages([&](int page) { return readCommittedPage(page); });
        if (error.isEmpty()) {
            error = checkPages();
            // The build has failed already; packing into memory only gathers further errors.
            if (!error.isEmpty())
                packWithoutMedia();
        }
        for (const OutsideWidget &widget : qAsConst(outside))
            log.error(QStringLiteral("Page%1: %2: ").arg(widget.page).arg(widget.objectName) +
                      Build::tr("it lies outside its page"));
        if (error.isEmpty())
            error = writeImage();
        // Not started if the pages couldn't be read or the image file couldn't be opened, and
        // get() needs a valid future.
        if (unseen.valid())
            log.errors = unseen.get() + log.errors;
        log.sortErrors();
        // `lists` and `sources` are started by pack(), so they may be fetched only after
        // writeImage() has succeeded.
        writeTexts((error.isEmpty() ? lists.get() << listedSources() : QVector<TextFile>()) +
                   makeLogs(error));
        if (error.isEmpty())
            log.line("Generate \"Tavrix-V3_Flash.bin\" file on " + now());
        return error;
    }

    QVector<OutsideWidget> check(const PageReader &readPage)
    {
        // A braced list is evaluated from left to right, so the pages are read before they are
        // checked. Unlike run(), this goes on after a fault.
        for (const QString &stop : {readPages(readPage), checkPages()})
            for (const QString &line : stop.split('\n', Qt::SkipEmptyParts))
                log.error(line);
        packWithoutMedia();
        log.errors = unseen.get() + log.errors;
        log.sortErrors();
        return outside;
    }

private:
    std::optional<ProjectText> readCommittedPage(int page) const
    {
        const QString path = settings.pageFile(page);
        // A missing file gives nullopt, one that can't be read a ProjectText with an error.
        // readPages() only logs the first, but returns the second as a reason to stop.
        return isFileMissing(path) ? std::nullopt
                                   : std::optional(readPageFile(path, settings.project.supplierId()));
    }

    QString readPages(const PageReader &readPage)
    {
        const auto read = [&](int page) {
            const auto file = readPage(page);
            return std::pair(file, parseShownPage(file.value_or(ProjectText()).lines, page, job.facts));
        };
        QStringList failures;
        makeInOrder(job.facts.pagePictures.size(), settings.threads, read, [&](int number, auto page) {
            auto &[file, contents] = page;
            if (!file)
                log.error(missingPageNote(number));
            else if (!file->isRead())
                failures += file->error;
            for (const QString &problem : qAsConst(contents.problems))
                log.error(QStringLiteral("Page%1: ").arg(number) + problem);
            // A missing page is added too, so that an index in `pages` is the page's number.
            pages.push_back(std::move(contents));
        });
        return pages.empty() ? Build::tr("There aren't any page to bin!") : failures.join('\n');
    }

    QString checkPages()
    {
        sets = buildPageSets(pages, log);
        outside = widgetsOutside(pages, sets, job.facts);
        QStringList stops{checkPageLines(pages), checkMaterialSizes(pages, job.facts)};
        // Without this, two empty answers would join to a line break and look like a fault.
        stops.removeAll({});
        return stops.join('\n');
    }

    // Goes on where a build stops, with an image that nobody keeps: all that is wrong is told at once.
    void packWithoutMedia()
    {
        QBuffer image;
        image.open(QIODevice::ReadWrite);
        FlashWriter flash(image);
        // A log of its own, from which only errors, details and warnings are taken over; the
        // progress lines are dropped.
        BuildLog packing;
        FlashBuild build{settings, flash, packing, {}};
        packPagesAndVariables(build);
        packLanguageTexts(build, use.languagePages);
        packConstantTexts(build);
        packVariableLists(build, int(pages.size()));
        log.errors += packing.errors;
        log.details += packing.details;
        log.warnings += packing.warnings;
    }

    QString writeImage()
    {
        UnsyncedFile file(settings.flashImageFile());
        if (!file.open())
            return saveError(settings.flashImageFile());
        file.expect(fileSizeOf(settings.flashImageFile())); // as large as the last one
        FlashWriter flash(file, splitFlashAddress(settings.project).value_or(0));
        FlashBuild build{settings, flash, log, {}};
        pack(build);
        // Returning before commit() leaves the old image in place.
        if (!build.failure.isEmpty())
            return build.failure;
        if (!flash.isSound() || !file.commit())
            return saveError(settings.flashImageFile());

        // The image is in place from here on, so what fails below is a warning and not an error.
        if (!writeChipFiles(settings))
            log.warning(saveError(settings.firstChipFile()));
        // The job takes the new areas only when the disk has them too.
        if (writeMaterialAreas(settings.materialAreasFile(), areas))
            job.materialAreas = areas;
        else
            log.warning(saveError(settings.materialAreasFile()));
        return {};
    }

    void pack(FlashBuild &build)
    {
        // Has to come first: `settings` refers to the same object, and the tasks started below
        // read it.
        if (!settings.project.fixedTimestamp)
            job.settings.project.buildTimestamp = QDateTime::currentDateTime();
        packPagesAndVariables(build);
        lists = makeBeside(settings.threads, [this] { return makeLists(); });
        sources = makeBeside(settings.threads, [this] { return sourceList(job.facts, settings.project); });
        packMaterial(build);
        packVariableLists(build, int(pages.size()));
        // The commands go into a copy, as the tasks running beside may still be reading
        // context.varImage.
        QByteArray variables = context.varImage.data();
        finishImage(build, variables.replace(commandAreaAddress, commands.size(), commands), config);
    }

    void packPagesAndVariables(FlashBuild &build)
    {
        use = collectMediaUse(build, pages);
        checkFonts(settings, build.log);
        context.needleAnimations = numberNeedleFrames(use.needles, job.facts.iconFileList, build.log);
        build.log.line("Get UI message");
        config = collectUiConfig(settings.project);
        startImage(build);
        packPages(build, pages, sets, context);
        commands = compileCommandList(build);
        initVariables(build);
        // From here on pages and variables stay as they are.
        unseen = makeBeside(settings.threads, [this] {
            return findUnseen(pages, sets, context, settings.threads) + findOverlaps(pages) +
                   findSharedTriggers(pages, sets);
        });
    }

    void packMaterial(FlashBuild &build)
    {
        const QStringList needleFrames = drawNeedleFrames(context.needleAnimations, settings, log);
        // Indexed by MaterialAreas::Kind, so the order must follow that enum. A missing entry
        // would be an empty function, which throws when called.
        const std::function<void()> packers[MaterialAreas::KindCount]{
            [&] { packFonts(build, use.fonts); },
            [&] { packLanguageTexts(build, use.languagePages); },
            [&] { packSounds(build); },
            [&] { packAnimations(build, use.animations); },
            [&] { packPagePictures(build, job.facts.pagePictures); },
            [&] { packIcons(build, job.facts.iconFileList, needleFrames, use.icons); },
            [&] { packConstantTexts(build); }};
        const int blockKb = settings.project.materialBlockKb();
        FlashWriter &flash = build.flash;
        if (areas.areFixed)
            flash.fill(roundUpToMaterialBlock(flash.cursor(), blockKb) - flash.cursor());
        for (int kind = 0; kind < MaterialAreas::KindCount; ++kind) {
            const qint64 start = flash.cursor();
            packers[kind]();
            const qint64 size = flash.cursor() - start;
            // place() answers where the next kind begins. If a kind ends at 1300 and the answer is
            // 2048, 748 bytes are filled.
            const qint64 gap = areas.place(MaterialAreas::Kind(kind), start, size, blockKb) - flash.cursor();
            if (gap > largestFlash)
                return failBuild(
                    build, Build::tr("OTA Update Addr Setting: the reserves are larger than any flash"));
            flash.fill(gap);
        }
    }

    void initVariables(FlashBuild &build)
    {
        if (!settings.project.variableInit)
            return;
        const QString path = settings.variableInitFile();
        const auto inits = readVariableInitFile(path);
        if (!inits)
            failBuild(build, Build::tr("Can't read %1").arg(path));
        context.varImage.setWriter({});
        // An initial value that can't be applied is logged, but doesn't fail the build as an
        // unreadable file does.
        for (const QString &error : applyVariableInits(inits.value_or(VariableInits()), context.varImage))
            build.log.error(error);
    }

    QVector<TextFile> makeLists() const
    {
        return {{"PageWidget.h", cHeader(pages)},
                {"TouchWidget.csv", widgetCsv(pages, WidgetTraits::Touch, context.varImage)},
                {"DisplayWidget.csv", widgetCsv(pages, WidgetTraits::Display, context.varImage)},
                {"SerialPortCommands.csv", serialCommands(pages, config, context.varImage)}};
    }

    TextFile listedSources()
    {
        // The checksum line is given the path of the image file, so this belongs after commit().
        // It works only once, since get() empties the future.
        return {sourceListFile, sources.get() + checksumLine(settings, settings.flashImageFile())};
    }

    // All that the window tells of at the end, and more than it has room for.
    QVector<TextFile> makeLogs(const QString &failure) const
    {
        const QChar mark = QChar::ByteOrderMark;
        // A failure of several lines is taken apart so that each line can go to its page's
        // section.
        const QStringList errors =
            log.errors + log.details + log.warnings + failure.split('\n', Qt::SkipEmptyParts);
        return {{"Make_info.txt", mark + log.lines.join('\n')},
                {"Make_error_info.txt", mark + errorReport(errors, int(pages.size()))}};
    }

    // The image is good without these files.
    void writeTexts(const QVector<TextFile> &files)
    {
        const auto write = [&](int i) {
            return writeFileUnsynced(settings.projectPath + files[i].name, files[i].text.toUtf8());
        };
        makeInOrder(files.size(), settings.threads, write, [&](int i, bool isWritten) {
            if (!isWritten)
                log.warning(saveError(settings.projectPath + files[i].name));
        });
    }

    BuildJob &job;
    const BuildSettings &settings;
    BuildLog &log;
    MaterialAreas areas;
    std::vector<PageContents> pages;
    PageSets sets;
    QVector<OutsideWidget> outside;
    MediaUse use;
    CompileContext context;
    QByteArray commands; // of the Modbus master
    UiConfig config;
    // Made while pictures are encoded.
    std::future<QStringList> unseen;
    // The futures must stay below the members that their tasks read. Members are destroyed in
    // reverse order, and a future from std::async waits for its running task, so `pages` and
    // `context` outlive the tasks even when a build ends early.
    std::future<QVector<TextFile>> lists;
    std::future<QString> sources;
};

} // namespace

BuildJob::BuildJob(const Project &project, const BuildSettings &settings)
    : settings(settings)
    , facts(project.facts())
    , materialAreas(project.materialAreas())
{
    // `this->` is needed because the parameter has the same name. The project's path and settings
    // replace those handed in.
    this->settings.projectPath = project.projectPath;
    this->settings.project = project.settings();
}

QString buildProject(BuildJob &job, BuildLog &log)
{
    return Driver(job, log).run();
}

QVector<OutsideWidget> checkBuild(BuildJob &job, const PageReader &readPage, BuildLog &log)
{
    return Driver(job, log).check(readPage);
}
