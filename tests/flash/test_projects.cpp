// Builds project folders: those named as arguments, else the examples and the folders of
// tests/flash/projects. A folder is built in a copy, and its "expected.txt" says what must come of it; lines
// that begin with # are remarks. Without that file the image must be ready and lack nothing.
//
//   fails page parameters are incorrect.     the build ends with this message; without such a line it must
//                                            be ready; PROJECT stands for the folder
//   log Make Page_para_all.bin               lines of the log, in this order; others may stand between them
//   error Page0: label_3: ...                all errors, in order; a folder without such a line has none
//   header pageListAddr 0x11DD0              a word of the image's directory
//   at 0x80 04 0C                            bytes of the image; "at pageListAddr+12 ..." counts from a word
//   displays 0 01 00 ...                     all of a page's display records; "touches" and "contained" alike
//   variable 0x0010 00 01                    the variables' first values
//   file TouchWidget.csv PageID,WidgetName   a line of a file that the build wrote
//   lacks PageWidget.h PAGE0001_LABEL        a text that stands nowhere in it
#include "common/files.h"
#include "flash/driver.h"
#include "flash/image.h"
#include "flash/projectcheck.h"
#include "format/layout.h"
#include "format/tables.h"
#include "project/project.h"

#include <QDir>
#include <QDirIterator>
#include <QGuiApplication>
#include <QTemporaryDir>
#include <cstdio>

namespace {

void copyFolder(const QString &from, const QString &to)
{
    for (QDirIterator it(from, QDir::Files, QDirIterator::Subdirectories); it.hasNext();) {
        const QString path = it.next();
        const QString copy = to + path.mid(from.size());
        QDir().mkpath(QFileInfo(copy).path());
        QFile::copy(path, copy);
    }
}

quint32 wordOf(FlashHeader header, const QString &name)
{
    static const QStringList names{"varInitAddr",
                                   "",
                                   "pageListAddr",
                                   "pageListCount",
                                   "fontAddr",
                                   "fontCount",
                                   "wavAddr",
                                   "wavCount",
                                   "pictureAddr",
                                   "pictureCount",
                                   "gifAddr",
                                   "gifCount",
                                   "iconAddr",
                                   "iconCount",
                                   "",
                                   "",
                                   "pinyinAddr",
                                   "pinyinLen",
                                   "modbusAddr",
                                   "modbusLen",
                                   "languageAddr",
                                   "languageLen",
                                   "vicePageAddr",
                                   "vicePageLen",
                                   "constTextAddr",
                                   "constTextCount",
                                   "imageSize",
                                   "",
                                   "varCtrlAddr",
                                   "varCtrlLen"};
    int position = names.indexOf(name);
    quint32 value = 0;
    header.layout([&](auto... words) { ((value = position-- == 0 ? words : value), ...); });
    return value;
}

class ProjectCase
{
public:
    explicit ProjectCase(const QString &folder)
        : folder(folder)
    {
        copyFolder(folder, copy.path());
    }

    int run()
    {
        const QStringList expected = readTextLines(folder + "/expected.txt").emptyIfUnread();
        const QStringList files = QDir(copy.path()).entryList({"*.uiprj"});
        if (files.isEmpty()) {
            fail("there is no project");
            return failures;
        }
        build(copy.filePath(files.first()));
        QStringList wantedErrors;
        QString wantedFailure;
        for (const QString &line : expected) {
            const QString word = line.section(' ', 0, 0), rest = line.section(' ', 1);
            if (word == "error")
                wantedErrors += rest;
            else if (word == "fails")
                wantedFailure += (wantedFailure.isEmpty() ? "" : "\n") + rest;
            else if (!line.isEmpty() && word != "#")
                check(word, rest);
        }
        compare("the end", result, wantedFailure);
        compare("errors", log.errors.join('\n'), wantedErrors.join('\n'));
        return failures;
    }

private:
    void build(const QString &projectFile)
    {
        const auto opened = Project::open(projectFile);
        if (!opened.project) {
            result = opened.error;
            return;
        }
        ProjectSettings settings = opened.project->settings();
        settings.variableInit = QFile::exists(copy.filePath("VariableInit.txt"));
        if (!opened.project->setSettings(settings).isEmpty())
            fail("the settings cannot be written");
        BuildJob job(*opened.project);
        job.settings.project.fixedTimestamp = true;
        // Several threads come first, when none of them knows a font yet.
        job.settings.threads = 8;
        result = buildProject(job, log);
        const QByteArray file = readFile(job.settings.flashImageFile()).emptyIfUnread();
        image = ImageReader(file);

        // Work done side by side makes no difference. The log's first and last line tell the time.
        BuildLog singleLog;
        job.settings.threads = 1;
        const bool isSameEnd = buildProject(job, singleLog) == result;
        const auto untimed = [](const BuildLog &log) { return log.lines.mid(1, log.lines.size() - 2); };
        if (!isSameEnd || readFile(job.settings.flashImageFile()).emptyIfUnread() != file ||
            untimed(singleLog) != untimed(log) || singleLog.errors != log.errors)
            fail("image, log or errors differ when built by several threads");
        header = readEntry<FlashHeader>(image, 0);
        checkFindsTheSame(*opened.project);
    }

    // What "Check project" finds, whatever stops a build. Widgets outside their pages are told in its own
    // way.
    void checkFindsTheSame(Project &project)
    {
        const QString report = checkProject(project);
        for (const QString &fault : log.errors + result.split('\n'))
            if (!report.contains(fault) && !fault.endsWith("it lies outside its page"))
                fail("the project's check does not find: " + fault);
    }

    void check(const QString &word, const QString &rest)
    {
        const QString first = rest.section(' ', 0, 0), second = rest.section(' ', 1);
        if (word == "log") {
            const int found = log.lines.indexOf(QString(rest).replace("PROJECT", copy.path()), logged);
            found < 0 ? fail("not in the log: " + rest) : void(logged = found + 1);
        } else if (word == "header") {
            compare(first, QString::number(wordOf(header, first), 16),
                    QString::number(second.toUInt(nullptr, 0), 16));
        } else if (word == "at") {
            compareBytes(rest, addressOf(first), second);
        } else if (word == "variable") {
            compareBytes(rest, header.varInitAddr + 2 * first.toUInt(nullptr, 0), second);
        } else if (word == "file") {
            const auto lines = readTextLines(copy.filePath(first));
            if (!lines || !lines->contains(QString(second).replace("PROJECT", copy.path())))
                fail(QStringLiteral("%1 has no line %2\n%3")
                         .arg(first, second, lines.emptyIfUnread().join('\n')));
        } else if (word == "lacks") {
            const QString text = readTextLines(copy.filePath(first)).emptyIfUnread().join('\n');
            if (text.isEmpty() || text.contains(second))
                fail(QStringLiteral("%1 has %2").arg(first, second));
        } else {
            checkRecords(word, first.toInt(), second);
        }
    }

    void checkRecords(const QString &list, int page, const QString &wanted)
    {
        const auto lists = readEntry<PageTableEntry>(image, header.pageListAddr + 12 * page);
        const auto contained = readEntry<VicePageTableEntry>(image, header.vicePageAddr + 6 * page);
        const QByteArray bytes = list == "displays"    ? image.bytes(lists.displayAddr, lists.displayLen)
                                 : list == "touches"   ? image.bytes(lists.touchAddr, lists.touchLen)
                                 : list == "contained" ? image.bytes(contained.address, contained.length)
                                                       : "unknown";
        compare(list + ' ' + QString::number(page), spelled(bytes), wanted);
    }

    quint32 addressOf(const QString &text) const
    {
        const quint32 address = text.section('+', 0, 0).toUInt(nullptr, 0);
        return (address ? address : wordOf(header, text.section('+', 0, 0))) +
               text.section('+', 1, 1).toUInt(nullptr, 0);
    }

    static QString spelled(const QByteArray &bytes) { return QString(bytes.toHex(' ')).toUpper(); }

    void compareBytes(const QString &what, quint32 address, const QString &wanted)
    {
        compare(what, spelled(image.bytes(address, (wanted.size() + 1) / 3)), wanted);
    }

    void compare(const QString &what, QString got, const QString &wanted)
    {
        if (got.replace(copy.path(), "PROJECT") != wanted)
            fail(QStringLiteral("%1\n    got    %2\n    wanted %3").arg(what, got, wanted));
    }

    void fail(const QString &what)
    {
        ++failures;
        printf("%s: %s\n", qPrintable(folder), qPrintable(what));
    }

    const QString folder;
    const QTemporaryDir copy;
    BuildLog log;
    QString result;
    ImageReader image;
    FlashHeader header;
    int logged = 0, failures = 0;
};

} // namespace

int main(int argc, char *argv[])
{
    qputenv("QT_QPA_PLATFORM", "offscreen");
    QGuiApplication app(argc, argv);
    QStringList folders = app.arguments().mid(1);
    if (folders.isEmpty())
        for (const char *place : {"/tests/flash/projects", "/examples"}) {
            const QDir all(SOURCE_DIR + QString(place));
            for (const QString &name : all.entryList(QDir::Dirs | QDir::NoDotAndDotDot))
                folders += all.filePath(name);
        }
    int failures = 0;
    for (const QString &folder : folders)
        failures += ProjectCase(QDir(folder).absolutePath()).run();
    printf("%d projects, %d failures\n", folders.size(), failures);
    return failures > 0;
}
