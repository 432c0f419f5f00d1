// What a build hands to the widgets' compilers, and the writer they make their records with.
#pragma once

#include "fonts/fonts.h"
#include "format/bytes.h"
#include "widgets/projectfacts.h"

#include <QByteArray>
#include <QHash>
#include <QString>
#include <QVector>
#include <cstring>
#include <optional>

struct WidgetPara;

// The initial contents of the module's variable memory: 16-bit words, high byte first.
class VariableImage
{
public:
    explicit VariableImage(int size = 0x10000)
        : bytes(0x10000, '\0')
        , used(size)
    {
    }

    int size() const { return used; } // 0xC000 with the Modbus master on
    const QByteArray &data() const { return bytes; }

    // False, and nothing written, when the bytes would end beyond the size. A system register may lie there:
    // the module has its own value for it. Of a widget's parameters, `read` tells how many bytes the module
    // takes from here; the others it takes from the widget's record all the same.
    bool store(int address, const QByteArray &values, std::optional<int> read = {});
    bool storeWord(int address, quint16 value);
    bool storeByte(int offset, quint8 value); // a byte offset: 2 * address, or that + 1 for the low byte

    // What the module begins with; nothing where it has its own value.
    std::optional<quint16> firstValueAt(int address) const;

    // What is stored from here on is this widget's; without one it is the user's own choice.
    void setWriter(const QString &widget) { writer = widget; }

    // What a widget has stored: a variable's first value, or its parameters.
    struct Beginning
    {
        QString widget;
        int offset;
        QByteArray values;
        std::optional<int> read; // of parameters, as told to store()

        int address() const { return offset / 2; }
        bool isLike(const Beginning &other) const // a widget may store its value in parts
        {
            return widget == other.widget && read.has_value() == other.read.has_value();
        }
        bool isChosen() const
        {
            return values.count('\0') < values.size() && values.count('\xFF') < values.size();
        }
    };

    // A widget will not begin with what it has stored, because another one has stored something else there
    // since. Zeros and 0xFFFF are what nobody chose: losing them is no loss, unless to parameters.
    struct Loss
    {
        Beginning lost, other;
    };
    QVector<Loss> losses() const;

    int storedAt(int address) const { return lengths.value(address); } // bytes that store() put there last

private:
    bool put(int offset, const QByteArray &values, std::optional<int> read = {});

    QByteArray bytes;
    int used;
    QHash<int, int> lengths;
    QString writer;
    QVector<Beginning> beginnings; // in the order of writing
};

// A needle that turns as a row of pictures: one at its first angle, one after each step, one at its last. The
// build makes the pictures before it compiles pages; needles with the same angles and picture share them.
struct NeedleAnimation
{
    quint16 startAngle = 0, finalAngle = 0, step = 1;
    QString needleIcon;
    quint16 needleLength = 0;                          // from the picture's top to the pivot
    quint16 firstIconId = 0xFFFF, lastIconId = 0xFFFF; // given by the build

    bool isSameAs(const NeedleAnimation &other) const;
};

struct CompileContext
{
    const ProjectFacts &project;
    VariableImage varImage{};
    QString makeErrorText{};

    bool compilingPageSet = false; // compiling the pages that slide over their head page
    Extent pageBack{};             // of the page being compiled, as the turned panel sees it
    Extent viceBack{};             // of the sliding pages' background

    QVector<NeedleAnimation> needleAnimations{};
    std::optional<QVector<FontInfo>> fonts{}; // of the project, read for the first text
    QString fontErrorText{};                  // as makeErrorText, of fonts that the project lacks
};

// Bit 0 is set when the first one is on, bit 1 for the second, and so on.
int enabledBits(std::initializer_list<bool> toggles);

class RecordWriter : public ByteWriter
{
public:
    RecordWriter(const WidgetPara &para, CompileContext &build)
        : build(build)
        , para(para)
        , slides(build.compilingPageSet)
    {
    }

    // For widgets that never count as part of a sliding page: from here on the record carries no mark of one
    // and turns within the page itself.
    void stayOnPage() { slides = false; }

    // Each record starts with one of these; finish() fills in the length byte.
    void touch(int code, bool reportToHost);
    void display(int type);
    void longDisplay(int type); // 16-bit length, no parameter address
    void finish();

    // Rectangles and points turned for the screen's rotation.
    Rect16 turned(Rect16 rect) const;
    Rect16 turnedArea() const;  // the widget's own
    int roomBelow(int y) const; // to the page's lower edge, as the user sees it
    void point(Point16 point);
    void corner(Rect16 rect);        // left and top
    void inclusiveArea(Rect16 rect); // left, top, right and bottom pixel
    void exclusiveArea(Rect16 rect); // right and bottom are the first pixels outside

    // A page that pops up over the screen, and a place on it: a keyboard's or a box's.
    void popupCorner(Point16 corner, const QString &pageName);
    void popupPoint(Point16 point, const QString &pageName);

    void colour(quint32 rgb); // 3 bytes in the project's form
    void icon(const QString &fileName);
    QString iconPath(const QString &fileName) const; // of the file that the module draws
    void page(const QString &pageName);
    void direction(const QString &direction); // "L_to_R" and so on, as it runs on the turned panel
    enum class Bit7 { Loops, Stops };
    void slideDirection(const QString &direction, Bit7 marks); // "Vertical-Loop" and so on

    // The project's font; an id above the highest one is a line of the fonts' errors and no font.
    FontInfo font(int id);

    // A text's first contents, or parameters as VariableImage::store() takes them: they must end before the
    // last byte of the variable memory.
    void storeText(quint16 address, const QByteArray &text, const char *error, std::optional<int> read = {});
    // Copies the record behind its head, but for `leftOut` bytes at its end, to the widget's parameter
    // address, if it has one.
    void parameterBlock(const char *error, int leftOut = 0);
    void error(const char *message); // begins with ": "; one line of the build's errors

    CompileContext &build;

private:
    Extent back() const { return slides ? build.viceBack : build.pageBack; }

    void tell(const char *message, QString &errors) const;

    const WidgetPara &para;
    bool slides; // with the page set being compiled
    int lengthAt = 0;
    int lengthWidth = 1;
};
