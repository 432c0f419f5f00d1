/*
 * Turns widgets' values into the bytes of their records and gathers what the variable memory
 * begins with. A record starts with touch(), display() or longDisplay(), which leave a gap for the
 * length; the values follow, with places turned for the screen's rotation, and finish() fills the
 * gap. Texts and parameters go through storeText() into the VariableImage, which logs each write
 * with its writer, so that losses() can later find what another widget has overwritten. Errors are
 * added as lines to the shared CompileContext, and compiling goes on.
 */
#include "widgets/compile.h"

#include "common/colours.h"
#include "common/names.h"
#include "common/text.h"
#include "format/registers.h"
#include "widgets/type.h"

#include <QCoreApplication>
#include <QtEndian>
#include <algorithm>

// In bytes, two to a register, so it is compared with offsets and not with addresses.
constexpr int systemRegisters = 2 * Register::Page; // the module has its own values for them

bool VariableImage::put(int offset, const QByteArray &values, std::optional<int> read)
{
    const int end = offset + values.size();
    // With a size of 0xC000, a write to a system register above it succeeds but is neither stored
    // nor logged. Any other write that leaves the size is refused.
    if (offset < 0 || end > used)
        return offset >= systemRegisters && end <= bytes.size();
    bytes.replace(offset, values.size(), values);
    beginnings.push_back({writer, offset, values, read});
    return true;
}

bool VariableImage::store(int address, const QByteArray &values, std::optional<int> read)
{
    if (!put(2 * address, values, read))
        return false;
    // Noted under the word address, and only after success. storeByte() goes round this, so
    // storedAt() does not know of its bytes.
    lengths[address] = values.size();
    return true;
}

bool VariableImage::storeWord(int address, quint16 value)
{
    return store(address, highByteFirst(value));
}

bool VariableImage::storeByte(int offset, quint8 value)
{
    return put(offset, QByteArray(1, char(value)));
}

std::optional<quint16> VariableImage::firstValueAt(int address) const
{
    if (2 * address >= systemRegisters)
        return {};
    return qFromBigEndian<quint16>(bytes.constData() + 2 * address);
}

QVector<VariableImage::Loss> VariableImage::losses() const
{
    std::vector<const Beginning *> kept(size_t(bytes.size())); // who has put there what each byte begins with
    for (const Beginning &beginning : beginnings)
        for (int i = 0; i < beginning.values.size(); ++i) {
            const Beginning *&there = kept[size_t(beginning.offset + i)];
            // A byte changes hands only when its value changes: if A and then B write 5, it stays
            // A's; if C then writes 7, it is C's.
            if (!there || there->values[beginning.offset + i - there->offset] != beginning.values[i])
                there = &beginning;
        }
    QVector<Loss> losses;
    for (const Beginning &lost : beginnings) {
        // System registers are skipped, and of parameters only the bytes that the module reads are
        // compared.
        const int length = lost.offset < systemRegisters ? lost.read.value_or(lost.values.size()) : 0;
        const bool isChosen = lost.isChosen();
        for (int i = 0; i < length; ++i) {
            // Never null, since the first pass has given each logged byte an owner.
            const Beginning &other = *kept[size_t(lost.offset + i)];
            // No loss if the same widget wrote the same kind of thing there, or if the user chose
            // the new value. Zeros count as lost only to another's parameters.
            if (lost.values[i] != bytes[lost.offset + i] && !other.isLike(lost) && !other.widget.isEmpty() &&
                (isChosen || other.read)) {
                losses.push_back({lost, other});
                // One differing byte is enough: each beginning is listed at most once.
                break;
            }
        }
    }
    return losses;
}

bool NeedleAnimation::isSameAs(const NeedleAnimation &other) const
{
    // The needle's length and the icon ids are left out, as the build fills in the ids afterwards.
    return startAngle == other.startAngle && finalAngle == other.finalAngle && step == other.step &&
           needleIcon == other.needleIcon;
}

int enabledBits(std::initializer_list<bool> toggles)
{
    int bits = 0, bit = 1;
    for (bool isOn : toggles) {
        bits |= isOn ? bit : 0;
        bit <<= 1;
    }
    return bits;
}

void RecordWriter::touch(int code, bool reportToHost)
{
    u8(code);
    // Bit 7 is always set, bit 6 means that the host is told, bit 0 that the widget slides: both
    // together give 0xC1.
    u8(0x80 | enabledBits({reportToHost}) << 6 | (slides ? 0x01 : 0));
    lengthAt = size();
    u8(0);
}

void RecordWriter::display(int type)
{
    u8(type);
    u8(slides ? 1 : 0);
    le16(para.parameterAddr);
    lengthAt = size();
    u8(0);
}

void RecordWriter::longDisplay(int type)
{
    u8(type).u8(0).le16(WidgetPara::noAddress);
    lengthAt = size();
    // finish() and parameterBlock() skip this many bytes, so it must match the gap written next.
    lengthWidth = 2;
    le16(0);
}

void RecordWriter::finish()
{
    // Counts only what follows the length: a clock's record of 31 bytes with its length at 4 gives
    // 26. A one-byte length reaches 255.
    const int length = size() - lengthAt - lengthWidth;
    if (lengthWidth == 2)
        patchLe16(lengthAt, length);
    else
        patchU8(lengthAt, length);
}

Rect16 RecordWriter::turned(Rect16 rect) const
{
    return rotateRect(rect, back(), build.project.rotationIndex);
}

Rect16 RecordWriter::turnedArea() const
{
    return turned({quint16(para.X), quint16(para.Y), quint16(para.W), quint16(para.H)});
}

int RecordWriter::roomBelow(int y) const
{
    const bool isOnSide = build.project.rotationIndex % 2;
    // On its side, the panel's width is the user's height: a width of 800 and y = 100 leave 700.
    return (isOnSide ? back().width : back().height) - y;
}

void RecordWriter::point(Point16 point)
{
    const Point16 turned = rotatePoint(point, back(), build.project.rotationIndex);
    le16(turned.x).le16(turned.y);
}

// Does not turn the rectangle; the caller passes a turned one.
void RecordWriter::corner(Rect16 rect)
{
    le16(rect.x).le16(rect.y);
}

void RecordWriter::inclusiveArea(Rect16 rect)
{
    corner(rect);
    // With x = 10 and w = 5 the right edge is 14 here and 15 in exclusiveArea().
    le16(rect.x + rect.w - 1).le16(rect.y + rect.h - 1);
}

void RecordWriter::exclusiveArea(Rect16 rect)
{
    corner(rect);
    le16(rect.x + rect.w).le16(rect.y + rect.h);
}

void RecordWriter::popupCorner(Point16 at, const QString &pageName)
{
    const Extent popup = build.project.pagePictureSize(firstNumberOf(pageName));
    // Turned within the whole screen, not back(), because a popup lies over the page.
    corner(rotateRect({at.x, at.y, quint16(popup.width), quint16(popup.height)}, build.project.lcd,
                      build.project.rotationIndex));
}

void RecordWriter::popupPoint(Point16 point, const QString &pageName)
{
    const int rotation = build.project.rotationIndex;
    const Extent popup = build.project.pagePictureSize(firstNumberOf(pageName));
    const Extent turned = rotation == 2 ? popup : Extent{popup.height, popup.width};
    const Point16 at = rotatePoint(point, turned, rotation);
    le16(at.x).le16(at.y);
}

void RecordWriter::colour(quint32 rgb)
{
    le24(deviceColour(rgb, build.project.colorOutputIndex));
}

void RecordWriter::icon(const QString &fileName)
{
    le16(fileNumberOf(fileName));
}

QString RecordWriter::iconPath(const QString &fileName) const
{
    return build.project.iconPath(build.project.drawnIcon(fileName));
}

void RecordWriter::page(const QString &pageName)
{
    le16(firstNumberOf(pageName));
}

void RecordWriter::direction(const QString &direction)
{
    // A row for each rotation, a column for each direction: direction 0 becomes 2 at rotation 1.
    static const quint8 turned[4][4]{{0, 1, 2, 3}, {2, 3, 1, 0}, {1, 0, 3, 2}, {3, 2, 0, 1}};
    u8(turned[build.project.rotationIndex & 3][directionToIndex(direction)]);
}

void RecordWriter::slideDirection(const QString &direction, Bit7 marks)
{
    const bool loops =
        direction == QLatin1String("Vertical-Loop") || direction == QLatin1String("Horizontal-Loop");
    // A quarter turn swaps vertical and horizontal, which flips the lowest bit.
    const int axis = slideDirectionToIndex(direction) ^ (build.project.rotationIndex & 1);
    // Bit 7 is set for a loop under Bit7::Loops, and for a direction without loop under
    // Bit7::Stops.
    u8(axis | (loops == (marks == Bit7::Loops) ? 0x80 : 0));
}

FontInfo RecordWriter::font(int id)
{
    // The fonts are listed once and kept in the context, so later records of the build reuse them.
    if (!build.fonts)
        build.fonts = listFonts(build.project.fontFolder());
    if (id < build.fonts->size())
        return build.fonts->at(id);
    tell(": fontlib id is more than max value", build.fontErrorText);
    return {0, 0, 0, 0, 0, 0, FontEncoding::None};
}

void RecordWriter::storeText(quint16 address, const QByteArray &text, const char *message,
                             std::optional<int> read)
{
    // Ending exactly at the size is refused too: at address 0x7FFE of a full memory, 3 bytes fit
    // and 4 do not. What passes here store() cannot refuse.
    if (2 * address + text.size() >= build.varImage.size())
        error(message);
    else
        build.varImage.store(address, text, read);
}

void RecordWriter::parameterBlock(const char *message, int leftOut)
{
    // Nobody reads there in which container a widget lies.
    const WidgetTraits &traits = para.type->traits;
    // These two bytes at the end are still copied but not counted as read: a block of 26 counts as
    // 24, so overwriting the last two is no loss.
    const int link = traits.contained && !traits.container && !leftOut ? 2 : 0;
    const QByteArray block = data().mid(lengthAt + lengthWidth).chopped(leftOut);
    if (para.parameterAddr != WidgetPara::noAddress)
        storeText(para.parameterAddr, block, message, block.size() - link);
}

void RecordWriter::error(const char *message)
{
    tell(message, build.makeErrorText);
}

void RecordWriter::tell(const char *message, QString &errors) const
{
    errors += para.objectName + QCoreApplication::translate("Build", message) + u'\n';
}
