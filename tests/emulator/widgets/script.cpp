/*
 * Runs a test script line by line. Lines first describe a project, until a command builds it or
 * opens a finished project or image; from then on they operate the device and check what it shows,
 * stores and reports. Functions that can fail return the fault as text, and an empty string means
 * success. Time passes only in step(), so a script decides how far the device gets between two
 * checks.
 */
#include "script.h"

#include "common/files.h"
#include "common/names.h"
#include "common/pictures.h"
#include "damage.h"
#include "emulator/core/direction.h"
#include "emulator/widgets/kinds.h"
#include "page/pagepreview.h"
#include "testbuild.h"
#include "widgets/types.h"

#include <QCoreApplication>
#include <QDebug>
#include <QDir>
#include <QProcess>

namespace {

// Fixed, so that whatever shows the time looks the same in each run.
const QDateTime startTime(QDate(2024, 5, 6), QTime(7, 8, 9));

QStringList wordsOf(const QString &line) // quotes keep blanks together
{
    // Starts with one empty word, so that last() has something to add to. Repeated blanks leave
    // empty words, which are removed at the end: text 0x10 "a b" gives three words.
    QStringList words(QString{});
    bool isQuoted = false;
    for (QChar character : line) {
        if (character == '"')
            isQuoted = !isQuoted;
        else if (character == ' ' && !isQuoted)
            words += QString();
        else
            words.last() += character;
    }
    words.removeAll({});
    return words;
}

// Base 0 takes 0x10 as 16, but also 010 as 8. Text that is no number gives 0.
int number(const QString &text)
{
    return text.toInt(nullptr, 0);
}

// Missing words count as 0, so a command without numbers yields an empty rectangle.
QRect rectangle(const QStringList &words)
{
    return {number(words.value(0)), number(words.value(1)), number(words.value(2)), number(words.value(3))};
}

QString differs(const QString &is, const QString &expected)
{
    return is == expected ? QString() : "is " + is + ", not " + expected;
}

// With 5 bits for a colour, neighbouring shades are 8 apart; with 4 bits they are 16 apart, and
// two such roundings add up to 32.
constexpr int shadeOf5Bits = 8;
constexpr int shadeOf4Bits = 32; // of colour and transparency together

bool isLike(QColor a, QColor b, int shade = shadeOf5Bits)
{
    return qAbs(a.red() - b.red()) <= shade && qAbs(a.green() - b.green()) <= shade &&
           qAbs(a.blue() - b.blue()) <= shade;
}

QRegion differences(const QImage &is, const QImage &expected, QRect area, QPoint shift = {})
{
    QRegion different;
    // Keeps both the pixel and its shifted partner inside the expected picture: with a shift of 2,
    // a width of 100 is compared from 0 to 97. The other picture must be at least as large.
    area &= expected.rect() & expected.rect().translated(-shift);
    for (int y = area.top(); y <= area.bottom(); ++y)
        for (int x = area.left(); x <= area.right(); ++x)
            if (!isLike(is.pixel(x, y), expected.pixel(QPoint(x, y) + shift), shadeOf4Bits))
                different += QRect(x, y, 1, 1);
    return different;
}

// The module puts numbers a pixel or two beside where the designer shows them.
bool isBeside(const QImage &is, const QImage &expected, QRect number)
{
    // Tries all 25 shifts; the whole number has to fit with a single one.
    for (int x = -2; x <= 2; ++x)
        for (int y = -2; y <= 2; ++y)
            if (differences(is, expected, number, {x, y}).isEmpty())
                return true;
    return false;
}

QString screensFolder()
{
    const QString folder = QCoreApplication::applicationDirPath() + "/screens/";
    QDir().mkpath(folder);
    return folder;
}

} // namespace

// The project works in the temporary folder, which therefore has to be constructed before it.
Script::Script(const QString &file, int rotation)
    : file(file)
    , rotation(rotation)
    , project(folder.path(), rotation)
{
}

// Stops at the first fault and returns it with file name, line number and the line itself.
QString Script::run()
{
    const auto lines = readTextLines(file);
    if (!lines)
        return "cannot be read";
    for (int i = 0; i < lines->size(); ++i) {
        const QString fault = runLine(lines->at(i).trimmed());
        // The last two texts are filled in by one call, so a %4 within the script's line is not
        // taken for a place to fill.
        if (!fault.isEmpty())
            return QStringLiteral("%1:%2: %3: %4")
                .arg(QFileInfo(file).fileName())
                .arg(i + 1)
                .arg(lines->at(i), fault);
    }
    return {};
}

QString Script::runLine(const QString &line)
{
    const QStringList words = wordsOf(line);
    if (words.isEmpty() || line.startsWith('#'))
        return {};
    const QString &command = words[0];
    const QString argument = words.value(1);
    // These three commands create the device and work with or without an earlier one.
    if (command == "start")
        return start(project.finish());
    if (command == "project")
        return open(argument);
    if (command == "image")
        return start(readFile(QFileInfo(file).dir().filePath(argument)).emptyIfUnread());
    // Without a device, any other line belongs to the project being described.
    if (!device)
        return project.add(words, line);

    if (command == "expect")
        return expect(words.mid(1));
    if (command == "write" || command == "text")
        return write(words);
    // Times are rounded down to whole cycles, so one shorter than a cycle does nothing. A tap
    // touches and releases before the next cycle, while touch and release each run a cycle of
    // their own.
    if (command == "mark")
        marked = picture();
    else if (command == "save")
        return save(argument) ? QString() : "cannot be saved";
    else if (command == "cycles")
        step(number(argument));
    else if (command == "ms")
        step(number(argument) / Device::tickMilliseconds / Device::ticksPerCycle);
    else if (command == "seconds")
        step(number(argument) * 1000 / Device::tickMilliseconds / Device::ticksPerCycle);
    else if (command == "touch")
        device->touch(onPanel(words)), step(1);
    else if (command == "release")
        device->release(), step(1);
    else if (command == "tap")
        device->touch(onPanel(words)), device->release(), step(2);
    else if (command == "key") {
        // The position in this list becomes the EncoderKey, so the order must match that type.
        const QStringList keys{"Right", "Left", "Click", "DoubleClick", "LongPress"};
        device->press(EncoderKey(keys.indexOf(argument)));
        step(1);
    } else
        return "no such command";
    return {};
}

// Scripts see the turned screen.
QPoint Script::onPanel(const QStringList &words) const
{
    // Turning works on rectangles, and one of a single pixel stays a single pixel.
    const QRect seen(number(words.value(1)), number(words.value(2)), 1, 1);
    return ::onPanel(seen, device->picture().size(), device->image().rotation()).topLeft();
}

QImage Script::picture() const
{
    // Turned back, so that one script's positions and pictures hold for each rotation.
    return turned(device->picture(), -device->image().rotation());
}

bool Script::save(const QString &name) const
{
    // An image is saved in the small form that useAnyImage() takes; for other names the ending
    // selects the picture format.
    const QString path = screensFolder() + name;
    return name.endsWith(".image") ? writeFile(path, withoutVariables(image)) : picture().save(path);
}

QString Script::open(const QString &projectFile)
{
    const QFileInfo original(QFileInfo(file).dir().filePath(projectFile));
    const QString copy = folder.filePath("opened"); // a build writes into its project
    QProcess::execute("cp", {"-r", original.path(), copy});
    Project::Opened opened = Project::open(copy + '/' + original.fileName());
    if (!opened.project)
        return opened.error;
    // The screen must be turned before the build, which takes the size and rotation from the
    // settings.
    ProjectSettings settings = opened.project->settings();
    turnScreen(settings, rotation);
    const QString fault = opened.project->setSettings(settings);
    return fault.isEmpty() ? start(std::move(opened.project)) : fault;
}

QString Script::start(std::unique_ptr<Project> opened)
{
    // Kept beyond the build, because the preview is drawn from the project and not from the image.
    shown = std::move(opened);
    return start(buildFlashImage(*shown));
}

// An image read from a file brings no project, so a preview can only be expected after a project
// was started. One cycle runs before the first picture is marked.
QString Script::start(const QByteArray &built)
{
    image = built;
    device = std::make_unique<Device>(allWidgetKinds(), image, startTime);
    step(1);
    marked = picture();
    return {};
}

void Script::step(int cycles, int ticks)
{
    for (int i = 0; i < cycles; ++i) {
        const CycleOutput output = device->step(ticks);
        // Reports gather over all cycles until the script asks for them.
        reports += output.reports;
        for (const QString &line : output.log)
            qInfo().noquote() << line;
    }
}

QString Script::write(const QStringList &words)
{
    QByteArray values;
    // Several texts follow one another, each with its closing zero: AB is stored as 41 42 00.
    for (const QString &word : words.mid(2))
        values += words[0] == "text" ? word.toLatin1() + '\0' : highByteFirst(number(word));
    device->write(number(words.value(1)), values);
    step(1);
    return {};
}

QString Script::expect(const QStringList &words)
{
    const QString &what = words.value(0);
    if (what == "page")
        return differs(QString::number(device->currentPage()), words.value(1));
    // Reverses darkness = 255 - 4 * light: a darkness of 135 is light 30.
    if (what == "light")
        return differs(QString::number((255 - device->darkness()) / 4), words.value(1));
    if (what == "pixel") {
        const QColor is = picture().pixel(number(words.value(1)), number(words.value(2)));
        return isLike(is, QColor(words.value(3))) ? QString() : "is " + is.name();
    }
    if (what == "same" || what == "changed") {
        const QRect area = rectangle(words.mid(1));
        const bool isSame = marked.copy(area) == picture().copy(area);
        return isSame == (what == "same") ? QString() : "it is not";
    }
    if (what == "preview")
        return expectPreview(rectangle(words.mid(1)));
    if (what == "picture")
        return expectPicture(rectangle(words.mid(1)), words.value(5));
    if (what == "report") {
        // Takes the oldest report and uses it up. With none left, the word none is compared, so a
        // script can also expect silence.
        const QByteArray next = reports.isEmpty() ? "none" : reports.takeFirst().toHex(' ').toUpper();
        return differs(next, words.mid(1).join(' '));
    }
    VarMemory memory;
    memory.setBytes(0, device->variables());
    if (what == "text") {
        // Reads 300 bytes at most and compares them up to the first zero.
        const QByteArray text = memory.bytes(number(words.value(1)), 300);
        return differs(QString::fromLatin1(text.constData()), words.value(2));
    }
    // Here the first word is the address itself, then come the value and, if it is no short, the
    // type.
    return differs(QString::number(memory.number(number(what), dataTypeToCode(words.value(2, "short")))),
                   words.value(1));
}

QString Script::expectPicture(QRect area, const QString &name)
{
    const QImage is = picture().copy(area);
    // QImage finds pictures of different formats unequal, so the file's is converted first. A
    // missing file gives an empty picture and so differs too.
    const QImage expected = QImage(QFileInfo(file).dir().filePath(name)).convertToFormat(is.format());
    if (is == expected)
        return {};
    // Saved under the same name, ready to be looked at or to take the expected picture's place.
    is.save(screensFolder() + name);
    return "the picture differs; it now is in " + screensFolder() + name;
}

QString Script::expectPreview(QRect area)
{
    const int page = device->currentPage();
    const QImage is = picture();
    const QImage expected = renderPagePreview(*shown, page);
    // Without an area the whole preview is compared.
    QRegion different = differences(is, expected, area.isEmpty() ? expected.rect() : area);
    QVector<QPair<QString, QRect>> widgets;
    // Lines without a known widget type are skipped. The name is what stands before the first
    // colon.
    for (const QString &line : shown->loadPage(page).lines)
        if (const WidgetType *type = typeOf(line)) {
            const WidgetPtr widget = type->fromCfg(line);
            widgets.append({line.section(':', 0, 0), {widget->X, widget->Y, widget->W, widget->H}});
        }
    // Leaving out the first letter finds names with a small and a capital N. A number that fits
    // when shifted is forgiven with a margin of 2 pixels, as far as the shift reaches.
    for (const auto &[name, place] : widgets)
        if (name.section('_', 0, 0).endsWith("umber") && isBeside(is, expected, place))
            different -= place.adjusted(-2, -2, 2, 2);
    if (different.isEmpty())
        return {};
    is.save(screensFolder() + "module.png");
    expected.save(screensFolder() + "preview.png");
    QString fault = "the module and its preview, both in " + screensFolder() + ", differ in";
    // Names the widgets that a remaining difference touches. One outside of all widgets is still a
    // fault, just without a name.
    for (const auto &[name, place] : widgets)
        if (different.intersects(place))
            fault += ' ' + name;
    return fault;
}
