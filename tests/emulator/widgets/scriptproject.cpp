/*
 * Turns the lines of a script into a project folder. Each line goes through add(), which writes
 * pictures, fonts and animation frames to the disk at once, but keeps settings, text files and
 * page lines in memory. finish() comes last: it turns the screen, creates the project and only
 * then writes the text files and saves the pages. A page must be begun before plates and widgets,
 * because these go to the page added last.
 */
#include "scriptproject.h"

#include "common/files.h"
#include "tools/fontgen/fontplan.h"
#include "widgets/types.h"

#include <QDir>
#include <QPainter>
#include <QStandardPaths>

namespace {

// A missing or unreadable part becomes 0, as toInt() gives 0 for it.
QSize sizeOf(const QString &text) // "12x24"
{
    return {text.section('x', 0, 0).toInt(), text.section('x', 1, 1).toInt()};
}

// The command itself is word 0, so "plate 10 10 60 40" gives x 10, y 10, width 60 and height 40.
// value() yields an empty string past the end, so missing numbers become 0.
QRect rectangleOf(const QStringList &words) // behind the first one
{
    return {words.value(1).toInt(), words.value(2).toInt(), words.value(3).toInt(), words.value(4).toInt()};
}

QByteArray bitmapFont(QSize cell, const QString &characters)
{
    // The word "GBK" is reserved: it selects the whole library. No characters at all mean ASCII,
    // and anything else is taken as the list of characters for a string font.
    const bool withGbk = characters == "GBK";
    GlyphStyle style;
    style.font = QFont(withGbk ? "Noto Sans CJK SC" : "Liberation Sans");
    // The multiplication comes first, so a cell 24 high gives 24 * 4 / 5 = 19 pixels, or 24 * 2 /
    // 3 = 16 with GBK. The offset below is then -2 or -4.
    style.font.setPixelSize(cell.height() * (withGbk ? 2 : 4) / (withGbk ? 3 : 5));
    style.cell = cell;
    style.offset = {0, -cell.height() / (withGbk ? 5 : 12)}; // these fonts sit low
    style.pixelFormat = 2;
    const int space = cell.width() / 2;
    const CharacterSet &gbk = characterSets[2];
    FontPlan plan = withGbk                ? planLibrary(gbk, gbk.startCode, gbk.endCode, style, space)
                    : characters.isEmpty() ? planAscii(style, space)
                                           : planString(characters, style, space);
    drawGlyphs(plan, style, [](int) { return true; });
    return plan.file;
}

// `words` are the colour and the caption.
void paintPlate(QImage &picture, QRect area, const QStringList &words)
{
    const QColor colour(words.value(0));
    QPainter painter(&picture);
    // Source mode replaces the pixels together with their alpha, so a translucent colour is stored
    // as given. savePlate() relies on this too: its new QImage starts with undefined content.
    painter.setCompositionMode(QPainter::CompositionMode_Source);
    painter.fillRect(area, colour);
    QFont font("Liberation Sans");
    // An area 20 high gets 12 pixels; one 8 high would get 4 and is raised to 6, one 60 high would
    // get 36 and is held at 24.
    font.setPixelSize(qBound(6, area.height() * 3 / 5, 24));
    painter.setFont(font);
    // Dark text needs a colour that is both opaque and light; on a translucent plate the caption
    // is white whatever the colour.
    painter.setPen(colour.alpha() == 255 && colour.lightness() > 128 ? Qt::black : Qt::white);
    painter.drawText(area, Qt::AlignCenter, words.value(1));
}

// The words are width, height, colour and caption. The folder is made first, since QImage::save()
// does not create one.
void savePlate(const QString &path, const QStringList &words)
{
    QDir().mkpath(QFileInfo(path).path());
    QImage picture(words.value(0).toInt(), words.value(1).toInt(), QImage::Format_ARGB32);
    paintPlate(picture, picture.rect(), words.mid(2));
    picture.save(path);
}

QStringList withPageLine(const QStringList &lines, const QStringList &newPage)
{
    // A "Page:" line counts as the page's own only when it is the first line. Otherwise the lines
    // of the freshly loaded page go in front.
    const bool hasOwn = !lines.isEmpty() && lines.first().startsWith("Page:");
    return hasOwn ? lines : newPage + lines;
}

} // namespace

void turnScreen(ProjectSettings &settings, int rotation)
{
    settings.rotationIndex = rotation;
    // Only odd quarter turns exchange the sides: 320x240 becomes 240x320 for 1 and 3, and stays
    // for 0 and 2.
    if (rotation % 2)
        std::swap(settings.lcdWidth, settings.lcdHeight);
}

ScriptProject::ScriptProject(const QString &folder, int rotation)
    : folder(folder + '/')
    , rotation(rotation)
{
    settings.lcdWidth = 320;
    settings.lcdHeight = 240;
    // In this body `folder` is the parameter, without the slash that the member ends with.
    for (const QString &name : projectFolders)
        QDir(folder).mkpath(name);
}

QString ScriptProject::add(const QStringList &words, const QString &line)
{
    const QString &command = words[0];
    if (command == "set") {
        for (const Setting &setting : settingsTable)
            if (words.value(1) == QLatin1String(setting.key)) {
                setting.read(words.value(2), settings);
                return {};
            }
        return "no such setting";
    }
    if (command == "font")
        return addFont(words);
    if (command == "picture") {
        savePlate(folder + "Icon/" + words.value(1), words.mid(2));
        return {};
    }
    if (command == "file") {
        // Lines for the same name add up in their order, each with a line end; finish() writes the
        // file.
        files[words.value(1)] += words.value(2) + '\n';
        return {};
    }
    if (command == "animation") { // a folder of frames
        const QString frames = folder + "Gif/" + words.value(1);
        QDir().mkpath(frames);
        // Words from 4 on are colours, one for each frame, and the index of the word names the
        // file: two colours give 4.png and 5.png.
        for (int i = 4; i < words.size(); ++i)
            savePlate(QStringLiteral("%1/%2.png").arg(frames).arg(i), words.mid(2, 2) + words.mid(i, 1));
        return {};
    }
    if (command == "page") {
        // The picture is saved before the page is appended, so pages.size() is still the index of
        // the new page: 0 for the first.
        savePlate(pagePicture(pages.size()), words.mid(1));
        pages.append(QStringList());
        return {};
    }
    // What follows works on the last page, so this check must stay ahead of pages.last().
    if (pages.isEmpty())
        return "not known before the first page";
    if (command == "plate") {
        const QString path = pagePicture(pages.size() - 1);
        QImage picture(path);
        paintPlate(picture, rectangleOf(words), words.mid(5));
        picture.save(path);
        return {};
    }
    // A colon in the first word marks a finished line of a page file, which is kept as it stands.
    if (!command.contains(':'))
        return addWidget(words);
    pages.last() += line;
    return {};
}

QString ScriptProject::addFont(const QStringList &words)
{
    const QString path = folder + "FontBin/" + words.value(1);
    if (path.endsWith(".ttf"))
        return QFile::copy(QStandardPaths::locate(QStandardPaths::FontsLocation,
                                                  "truetype/liberation/LiberationSans-Regular.ttf"),
                           path)
                   ? QString()
                   : "the font is not there";
    return writeFile(path, bitmapFont(sizeOf(words.value(2)), words.value(3))) ? QString()
                                                                               : "cannot be written";
}

QString ScriptProject::addWidget(const QStringList &words)
{
    const WidgetType *type = typeOf(words[0]);
    if (!type || words.size() < 5)
        return "no such widget";
    const WidgetPtr para =
        type->create(words[0].section('_', 1).toInt(), rectangleOf(words), {facts, addresses});
    for (const QString &word : words.mid(5)) {
        // The key must match exactly. The value is all that follows the first "=", so it may
        // contain further ones. An unknown key ends the method before the widget reaches the page.
        const auto field = std::find_if(type->fields.begin(), type->fields.end(), [&](const Field &field) {
            return word.section('=', 0, 0) == QLatin1String(field.key);
        });
        if (field == type->fields.end())
            return "no field " + word;
        field->form->read(field->at(*para), word.section('=', 1));
    }
    pages.last() += para->toCfg();
    return {};
}

QString ScriptProject::pagePicture(int page) const
{
    return folder + QStringLiteral("Picture/%1.png").arg(page, 4, 10, QLatin1Char('0'));
}

// Call this once: with an odd rotation, a second call would exchange width and height again. The
// settings are turned before Project::create() gets them. Faults of all pages are gathered, and
// one is enough to end the program through qFatal().
std::unique_ptr<Project> ScriptProject::finish()
{
    turnScreen(settings, rotation);
    std::unique_ptr<Project> project = Project::create(folder + "Script.uiprj", settings).project;
    for (auto file = files.begin(); file != files.end(); ++file)
        writeFile(folder + file.key(), file.value().toUtf8());
    QString fault;
    for (int page = 0; page < pages.size(); ++page)
        fault += project->saveStep(page, withPageLine(pages[page], project->loadPage(page).lines));
    fault += project->saveAllPages();
    if (!fault.isEmpty())
        qFatal("%s", qPrintable(fault));
    return project;
}
