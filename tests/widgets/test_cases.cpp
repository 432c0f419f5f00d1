// Runs the case files named as arguments, else all of tests/widgets/cases. A case file is a list of lines:
//
//   set rotation 1            settings for the cases below; they hold to the end of the file or until set
//   again:
//                             rotation, page WxH, vice WxH, lcd WxH, design WxH, colours 16|24, pageset 0|1,
//                             variables 0xC000, language en|zh
//   picture 0012_bar.png 200x20    a file in the project's folder "Icon"; "Picture/a.png" puts it elsewhere
//   font 03_Font16.bin GK 8 16     a font bin's header: kind, glyph width and height
//   file Constant_text.csv text    any other file; \n is a line end
//   page 0001_back.png             the picture (or colour) of the project's next page
//   frames 31 67 needle_1:...      the pictures that the build has made for a needle
//
//   case what it is about
//   create slider 2 40 30 200 40 0x0100    type, slot, place and next free address (a widget of the type that
//   the
//                             case already has counts as the latest one); or
//   line slider_2:...         the page line to read
//   edit maxValue 50          a row's new text; all edits of a case are applied together
//   resize 120x40             dragged to another size
//   paste 3 0x0200            renamed to a slot, with fresh addresses
//
// and then, in any number, what must come of it:
//   written slider_2:...      the page line written back; "written same" for the line as read
//   record 04 80 20 ...       the compiled record
//   vice 01 00 ...            the record for a widget in a container
//   variable 0x0100 01 2C     bytes of the variable memory's initial contents
//   error slider_2: ...       the build's error lines, each in its own line; "error" alone: none
//   rows 21                   the number of rows
//   row maxValue maxValue | 50    a row's caption and text, by its field's key
//   next 0x0101               the next free address afterwards
//   preview 200x40            the preview's size; "preview none"
//   pixel 10,20 FFFF0000      a pixel of the preview: alpha, red, green and blue
//   beside 210,30 20x20       place and size of the picture beside the widget
//   sliding 480x800           the extent that the widget sets for the pages sliding in it
#include "common/files.h"
#include "common/text.h"
#include "widgets/types.h"

#include <QDir>
#include <QFile>
#include <QGuiApplication>
#include <QTemporaryDir>
#include <cstdio>

namespace {

Extent extentOf(const QString &text)
{
    return {text.section(u'x', 0, 0).toInt(), text.section(u'x', 1).toInt()};
}

int numberOf(const QString &text)
{
    return text.toInt(nullptr, 0);
}

QString firstDifference(const QByteArray &got, const QByteArray &wanted)
{
    int at = 0;
    while (at < got.size() && at < wanted.size() && got[at] == wanted[at])
        ++at;
    const auto byteAt = [at](const QByteArray &bytes) {
        return at < bytes.size() ? QString::fromLatin1(bytes.mid(at, 1).toHex().toUpper())
                                 : QStringLiteral("nothing");
    };
    return QStringLiteral("byte %1 is %2, wanted %3\n    got    %4\n    wanted %5")
        .arg(at)
        .arg(byteAt(got), byteAt(wanted), QString::fromLatin1(got.toHex(' ').toUpper()),
             QString::fromLatin1(wanted.toHex(' ').toUpper()));
}

class CaseFile
{
public:
    explicit CaseFile(const QString &path)
        : path(path)
    {
        project.projectPath = folder.path() + u'/';
        for (const char *name : {"Icon", "Picture", "FontBin", "Gif", "MultiLanguage"})
            QDir(folder.path()).mkdir(name);
    }

    void run()
    {
        const auto lines = readTextLines(path);
        if (!lines) {
            fail("cannot be read");
            return;
        }
        for (const QString &line : *lines) {
            ++lineNumber;
            if (line.isEmpty() || line.startsWith(u'#'))
                continue;
            const QString word = line.section(u' ', 0, 0), rest = line.section(u' ', 1);
            if (word == "case")
                startCase(rest);
            else if (!arrange(word, rest) && !act(word, rest))
                check(word, rest);
        }
    }

    int cases = 0, failures = 0;

private:
    void fail(const QString &what)
    {
        ++failures;
        printf("%s:%d: %s: %s\n", qPrintable(path), lineNumber, qPrintable(name), qPrintable(what));
    }

    void compare(const QString &got, const QString &wanted)
    {
        if (got != wanted)
            fail(QStringLiteral("\n    got    %1\n    wanted %2").arg(got, wanted));
    }

    void compareBytes(const QByteArray &got, const QString &wanted)
    {
        const QByteArray bytes = QByteArray::fromHex(wanted.toLatin1());
        if (got != bytes)
            fail(firstDifference(got, bytes));
    }

    void startCase(const QString &title)
    {
        name = title;
        ++cases;
        para.reset();
        readLine.clear();
        edits.clear();
        compiled = false;
    }

    bool arrange(const QString &word, const QString &rest)
    {
        const QString first = rest.section(u' ', 0, 0), second = rest.section(u' ', 1);
        const QString inFolder = folder.path() + u'/';
        if (word == "set") {
            set(first, second);
        } else if (word == "picture") {
            const Extent size = extentOf(second);
            QImage picture(size.width, size.height, QImage::Format_ARGB32);
            picture.fill(Qt::red);
            const QString path = inFolder + (first.contains(u'/') ? first : "Icon/" + first);
            QDir().mkpath(folderOfPath(path));
            picture.save(path);
            project.setIcons(listPictureFilesWithPng(inFolder + "Icon/"));
        } else if (word == "font") {
            const QStringList header = second.split(u' ');
            QByteArray bytes =
                header.value(0).toLatin1() + char(header.value(1).toInt()) + char(header.value(2).toInt());
            writeFile(inFolder + "FontBin/" + first, bytes.leftJustified(200, '\0'));
        } else if (word == "file") {
            writeFile(inFolder + first, QString(second).replace("\\n", "\n").toUtf8());
        } else if (word == "frames") {
            const QString line = second.section(u' ', 1);
            const WidgetPtr needle = typeOf(line)->fromCfg(line);
            if (auto animation = needle->animation()) {
                animation->firstIconId = quint16(first.toInt());
                animation->lastIconId = quint16(numberOf(second.section(u' ', 0, 0)));
                needleAnimations += *animation;
            }
        } else if (word == "page") {
            project.pagePictures += rest;
        } else {
            return false;
        }
        return true;
    }

    void set(const QString &key, const QString &value)
    {
        if (key == "rotation")
            project.rotationIndex = value.toInt();
        else if (key == "colours")
            project.colorOutputIndex = value == "24";
        else if (key == "lcd")
            project.lcd = extentOf(value);
        else if (key == "design")
            project.design = extentOf(value);
        else if (key == "page")
            page = extentOf(value);
        else if (key == "vice")
            vice = extentOf(value);
        else if (key == "pageset")
            pageSet = value == "1";
        else if (key == "variables")
            variables = numberOf(value);
        else if (key == "language")
            language = value == "zh" ? Language::Chinese : Language::English;
        else
            fail("unknown setting " + key);
    }

    bool act(const QString &word, const QString &rest)
    {
        const QStringList words = rest.split(u' ');
        compiled = compiled && word != "create" && word != "line";
        if (word == "create") {
            const WidgetType *type = typeOf(words.value(0) + "_0");
            if (!type) {
                fail("no such type");
                return true;
            }
            addresses.next = numberOf(words.value(6));
            const WidgetPtr latest = para && para->type == type ? std::move(para) : nullptr;
            para = type->create(words.value(1).toInt(),
                                QRect(words.value(2).toInt(), words.value(3).toInt(), words.value(4).toInt(),
                                      words.value(5).toInt()),
                                {project, addresses, 0, latest.get()});
        } else if (word == "line") {
            const WidgetType *type = typeOf(rest);
            if (type)
                para = type->fromCfg(rest);
            else
                fail("no such type");
            readLine = rest;
        } else if (word == "edit") {
            edits[words.value(0)] = rest.section(u' ', 1);
        } else if (word == "resize" && para) {
            const Extent size = extentOf(rest);
            para->W = size.width;
            para->H = size.height;
            para->takePreviewSize(page, project);
        } else if (word == "paste" && para) {
            para->rename(words.value(0).toInt());
            addresses.next = numberOf(words.value(1));
            para->takeAddresses(addresses);
        } else {
            return false;
        }
        compiled = false;
        return true;
    }

    void applyEdits()
    {
        if (edits.isEmpty())
            return;
        para->applyTable(std::exchange(edits, {}), page, project);
    }

    void compile()
    {
        if (compiled)
            return;
        compiled = true;
        const auto context = [this] {
            return CompileContext{project, VariableImage(variables), {}, pageSet, page,
                                  vice,    needleAnimations};
        };
        CompileContext forRecord = context(), forVice = context();
        record = para->compile(forRecord);
        viceRecord = para->compileVice(forVice);
        image = forRecord.varImage.data();
        sliding = forRecord.viceBack;
        const auto told = [](const CompileContext &build) {
            return build.fontErrorText + build.makeErrorText;
        };
        errors = told(forRecord).split(u'\n', Qt::SkipEmptyParts);
        if (told(forVice) != told(forRecord) || forVice.varImage.data() != image)
            fail("compiled for a container, it leaves other variables or errors");
    }

    void check(const QString &word, const QString &rest)
    {
        if (!para) {
            fail("no widget for " + word);
            return;
        }
        applyEdits();
        const QString first = rest.section(u' ', 0, 0), second = rest.section(u' ', 1);
        if (word == "written") {
            compare(para->toCfg(), rest == "same" ? readLine : rest);
        } else if (word == "next") {
            compare(intToHexText(addresses.next, 4), rest);
        } else if (word == "rows") {
            compare(QString::number(para->showTable(language, project).size()), rest);
        } else if (word == "row") {
            for (const ParaRow &row : para->showTable(language, project))
                if (row.key == first)
                    return compare(QStringLiteral("%1 | %2").arg(row.caption, row.text).trimmed(),
                                   second.trimmed());
            fail("no such row");
        } else if (word == "preview") {
            const QImage picture = para->preview(project);
            compare(picture.isNull() ? "none"
                                     : QStringLiteral("%1x%2").arg(picture.width()).arg(picture.height()),
                    rest);
        } else if (word == "pixel") {
            const QImage picture = para->preview(project);
            const QPoint at(first.section(u',', 0, 0).toInt(), first.section(u',', 1).toInt());
            compare(QString::number(picture.pixelColor(at).rgba(), 16).toUpper().rightJustified(8, u'0'),
                    second);
        } else if (word == "beside") {
            const SidePicture side = para->sidePicture(project);
            compare(QStringLiteral("%1,%2 %3x%4")
                        .arg(side.place.x())
                        .arg(side.place.y())
                        .arg(side.image.width())
                        .arg(side.image.height()),
                    rest);
        } else {
            compile();
            if (word == "record")
                compareBytes(record, rest);
            else if (word == "vice")
                compareBytes(viceRecord, rest);
            else if (word == "sliding")
                compare(QStringLiteral("%1x%2").arg(sliding.width).arg(sliding.height), rest);
            else if (word == "variable")
                compareBytes(image.mid(2 * numberOf(first), QByteArray::fromHex(second.toLatin1()).size()),
                             second);
            else if (word == "error")
                compare(errors.isEmpty() ? QString() : errors.takeFirst(), rest);
            else
                fail("unknown word " + word);
        }
    }

    const QString path;
    QTemporaryDir folder;
    ProjectFacts project;
    Extent page{800, 480}, vice{800, 480};
    QVector<NeedleAnimation> needleAnimations;
    int variables = 0x10000;
    bool pageSet = false;
    Language language = Language::English;

    int lineNumber = 0;
    QString name, readLine;
    WidgetPtr para;
    FreeAddresses addresses;
    Cells edits;
    bool compiled = false;
    QByteArray record, viceRecord, image;
    Extent sliding;
    QStringList errors;
};

} // namespace

int main(int argc, char **argv)
{
    qputenv("QT_QPA_PLATFORM", "offscreen");
    QGuiApplication application(argc, argv);
    QStringList paths = application.arguments().mid(1);
    const QDir all(SOURCE_DIR "/tests/widgets/cases");
    if (paths.isEmpty())
        for (const QString &name : all.entryList({"*.txt"}))
            paths += all.filePath(name);

    int cases = 0, failures = 0;
    for (const QString &path : paths) {
        CaseFile file(path);
        file.run();
        cases += file.cases;
        failures += file.failures;
    }
    printf("%d cases, %d differences\n", cases, failures);
    return failures ? 1 : 0;
}
