/*
 * Turns the values of a widget's record into the text of page lines and table cells, and back. A
 * Form bundles the functions for one spelling: read and write go between the line's text and the
 * field behind a ValueRef, show and apply between that text and the cell. Fields joins the groups
 * that a type lists, works out the order of the table's rows and cuts a line into values. Values
 * and fields are matched by position alone, so a type must list its fields in the order of the
 * line.
 */
#include "widgets/fields.h"

#include "common/files.h"
#include "common/names.h"
#include "common/text.h"
#include "widgets/projectfacts.h"
#include "widgets/widgetpara.h"

#include <QRegularExpression>
#include <limits>
#include <type_traits>

// A text counts as 0, so callers need not know which kind of field they hold.
qint64 numberAt(const ValueRef &value)
{
    return std::visit(
        [](auto *at) -> qint64 {
            if constexpr (std::is_same_v<decltype(at), QString *>)
                return 0;
            else
                return *at;
        },
        value);
}

void setNumberAt(const ValueRef &value, qint64 number)
{
    std::visit(
        [number](auto *at) {
            // The cast keeps only the low bits: 300 becomes 44 in a quint8, while a bool turns
            // true for anything but 0. Texts stay as they are.
            if constexpr (!std::is_same_v<decltype(at), QString *>)
                *at = std::remove_reference_t<decltype(*at)>(number);
        },
        value);
}

void limitNumberAt(const ValueRef &value, qint64 number)
{
    std::visit(
        [&](auto *at) {
            using Limits = std::numeric_limits<std::remove_reference_t<decltype(*at)>>;
            // Bounding comes before the cast in setNumberAt, so 300 becomes 255 in a quint8 and -5
            // becomes 0. QString has no numeric limits, which leaves texts out.
            if constexpr (Limits::is_integer)
                setNumberAt(value, qBound<qint64>(Limits::min(), number, Limits::max()));
        },
        value);
}

namespace {

QString &textAt(const ValueRef &value)
{
    // std::get throws if the field is no text, so forms that use this may only be given to QString
    // members.
    return *std::get<QString *>(value);
}

qint64 digitsOf(const QString &text, bool withSign)
{
    QString kept;
    // Other characters are skipped rather than ending the number: "1a2" gives 12. A minus sign
    // counts only before the first digit.
    for (QChar c : text)
        if ((c >= u'0' && c <= u'9') || (withSign && c == u'-' && kept.isEmpty()))
            kept += c;
    constexpr int most = 18; // always fit
    // 18 characters stay below the limit of a qint64, about 9.2 * 10^18; with more, toLongLong
    // could overflow and give 0.
    return kept.left(most).toLongLong();
}

void readDecimal(const ValueRef &to, const QString &text)
{
    setNumberAt(to, digitsOf(text, false));
}

void readSigned(const ValueRef &to, const QString &text)
{
    setNumberAt(to, digitsOf(text, true));
}

void readUpperLimit(const ValueRef &to, const QString &text)
{
    setNumberAt(to, text.isEmpty() ? 100 : digitsOf(text, true));
}

QString writeDecimal(const ValueRef &from)
{
    return QString::number(numberAt(from));
}

void readHex(const ValueRef &to, const QString &text)
{
    setNumberAt(to, quint32(hexTextToInt(text)));
}

void readWord(const ValueRef &to, const QString &text)
{
    setNumberAt(to, text.isEmpty() ? WidgetPara::noAddress : quint32(hexTextToInt(text)));
}

// A quantity as it is typed: "0x10" is 16, "2,5" is 2.5, "10,000" is ten thousand, and "20 ms" is 20. Empty
// when it is none, as "1e3".
QString typedQuantity(const QString &cell)
{
    // A comma groups thousands only if the first digit is not 0 and exactly three digits follow
    // each comma. "2,500" is thus 2500, but "0,500" is 0.5, and "1,234,56" fits neither reading
    // and ends up empty.
    static const QRegularExpression grouped(
        QStringLiteral("^[+-]?[1-9]\\d{0,2}((,\\d{3})+(?![\\d,])|([\\h'\u2019]\\d{3})+(?!\\d))"));
    static const QRegularExpression separators(QStringLiteral("[^-+\\d]"));
    static const QRegularExpression number(
        QStringLiteral("^([+-]?(?:\\d+\\.?\\d*|\\.\\d+))(?:[^\\d.]+\\.?)?$")); // and a unit
    QString text = cell.trimmed();
    if (text.startsWith(QLatin1String("0x"), Qt::CaseInsensitive)) {
        const std::optional<int> hex = typedNumber(text, 16, std::numeric_limits<int>::max());
        return hex ? QString::number(*hex) : QString();
    }
    const QString groups = grouped.match(text).captured();
    // Without groups the match is empty and this replaces nothing. It must run before the next
    // line, which takes any comma that is left for a decimal point.
    text.replace(0, groups.size(), QString(groups).remove(separators));
    return number.match(text.replace(u',', u'.')).captured(1);
}

// What is no such number changes nothing, here and below.
QString typedOr(const QString &lineText, const QString &cell, const QString &number)
{
    // An emptied cell passes through, so that the form's read can apply its own fallback; a cell
    // with text but no number keeps what the line had.
    return cell.isEmpty() || firstNumberOf(number) >= 0 ? number : lineText;
}

// 1.5 is not 15.
QString applyWhole(const QString &cell, const QString &lineText, const ProjectFacts &)
{
    return typedOr(lineText, cell, typedQuantity(cell).section(u'.', 0, 0));
}

template <int most> QString applyHex(const QString &cell, const QString &lineText, const ProjectFacts &)
{
    // What typedNumber does not accept leaves the line's text as it was; an empty cell stays
    // empty.
    const std::optional<int> typed = typedNumber(cell, 16, most);
    return cell.isEmpty() ? cell : typed ? intToHexText(*typed, 4) : lineText;
}

QString applyAddress(const QString &cell, const QString &lineText, const ProjectFacts &project)
{
    // The mark for none is written out, because forms that read with readHex would take an empty
    // text for address 0.
    return cell.isEmpty() ? QStringLiteral("0xFFFF") : applyHex<0xFFFF>(cell, lineText, project);
}

QString writeHex4(const ValueRef &from)
{
    return intToHexText(int(numberAt(from)), 4);
}

QString writeHex6(const ValueRef &from)
{
    return intToHexText(int(numberAt(from)), 6);
}

void readText(const ValueRef &to, const QString &text)
{
    textAt(to) = text;
}

QString writeText(const ValueRef &from)
{
    return textAt(from);
}

void readEscaped(const ValueRef &to, const QString &text)
{
    textAt(to) = unescapeHexText(text);
}

QString writeEscaped(const ValueRef &from)
{
    return escapeHexText(textAt(from));
}

void readToggle(const ValueRef &to, const QString &text)
{
    setNumberAt(to, text == QLatin1String("Enable"));
}

QString writeToggle(const ValueRef &from)
{
    return numberAt(from) ? QStringLiteral("Enable") : QStringLiteral("Disable");
}

void readFlag(const ValueRef &to, const QString &text)
{
    // The digits are compared as a number, so "01" is on as well, and "2" is off.
    setNumberAt(to, digitsOf(text, false) == 1);
}

QString showFlag(const QString &lineText, const ProjectFacts &)
{
    return lineText == QLatin1String("1") ? QStringLiteral("Enable") : QStringLiteral("Disable");
}

QString applyFlag(const QString &cell, const QString &, const ProjectFacts &)
{
    return cell == QLatin1String("Enable") ? QStringLiteral("1") : QStringLiteral("0");
}

// Links above 0x7FFF do not exist on the module.
void readOverlay(const ValueRef &to, const QString &text)
{
    const int link = hexTextToAddress(text);
    const bool exists = link >= 0 && link <= 0x7FFF;
    // 0xFFFF stays, as the mark for no link. The rest of the upper half and negative results
    // become the last link: 0x8000 reads as 0x7FFF.
    setNumberAt(to, exists || link == WidgetPara::noAddress ? link : 0x7FFF);
}

void readLock(const ValueRef &to, const QString &text)
{
    readDecimal(to, text);
    // Tests what the field holds after the cut to its width, not the text, so 0 is never left in
    // it. A missing value becomes 1, too.
    if (numberAt(to) == 0)
        setNumberAt(to, 1);
}

void readDataType(const ValueRef &to, const QString &text)
{
    textAt(to) = text == QLatin1String("long") ? QStringLiteral("longlong") : text;
}

void readNumberText(const ValueRef &to, const QString &text)
{
    QString &kept = textAt(to);
    // The text must be empty before the loop, since a minus sign is accepted only while nothing is
    // kept. "--1.2.3" becomes "-1.23".
    kept.clear();
    for (QChar c : text)
        if ((c >= u'0' && c <= u'9') || (c == u'-' && kept.isEmpty()) || (c == u'.' && !kept.contains(c)))
            kept += c;
}

QString applyNumberText(const QString &cell, const QString &lineText, const ProjectFacts &)
{
    QString number;
    readNumberText(&number, typedQuantity(cell));
    return typedOr(lineText, cell, number);
}

void readFontId(const ValueRef &to, const QString &text)
{
    setNumberAt(to, qMax(0, text.toInt()));
}

QString showFont(const QString &lineText, const ProjectFacts &project)
{
    const QStringList fonts = listFontFiles(project.fontFolder());
    // Searched from the end: if several files share an id, the last in the list is shown.
    for (auto font = fonts.rbegin(); font != fonts.rend(); ++font)
        if (fontIdOf(*font) == lineText.toInt())
            return *font;
    return {};
}

// With its file missing the cell is empty, and an edit elsewhere must not lose the id.
QString applyFont(const QString &cell, const QString &lineText, const ProjectFacts &)
{
    return cell.isEmpty() ? lineText : QString::number(fontIdOf(cell));
}

QString showEncoding(const QString &lineText, const ProjectFacts &)
{
    return encodingNames.value(lineText.toInt());
}

QString applyEncoding(const QString &cell, const QString &, const ProjectFacts &)
{
    // indexOf gives -1 for an unknown name, which becomes code 0 instead of a negative number in
    // the line.
    return QString::number(cell.isEmpty() ? 0 : qMax(0, encodingNames.indexOf(cell)));
}

QString showAlignment(const QString &lineText, const ProjectFacts &)
{
    // A number outside the list shows the first name.
    return alignmentNames.value(lineText.toInt(), alignmentNames.first());
}

QString applyAlignment(const QString &cell, const QString &, const ProjectFacts &)
{
    return QString::number(alignmentToIndex(cell));
}

QString showSide(const QString &lineText, const ProjectFacts &)
{
    const int side = lineText.toInt();
    return alignmentNames[side > 2 ? 0 : side];
}

QString applySide(const QString &cell, const QString &, const ProjectFacts &)
{
    return QString::number(leftMiddleRightToIndex(cell));
}

QString showPlain(const QString &lineText, const ProjectFacts &)
{
    return unescapeHexText(lineText);
}

QString applyPlain(const QString &cell, const QString &, const ProjectFacts &)
{
    return escapeHexText(cell);
}

} // namespace

namespace form {
const Form decimal{readDecimal, writeDecimal, nullptr, applyWhole};
const Form signedDecimal{readSigned, writeDecimal, nullptr, applyWhole};
const Form upperLimit{readUpperLimit, writeDecimal, nullptr, applyWhole};
const Form byte{readDecimal, writeDecimal, nullptr, applyWhole, Form::Nothing, 0xFF};
const Form hex4{readHex, writeHex4, nullptr, applyHex<0xFFFF>};
const Form reported{readHex, writeHex4, nullptr, applyHex<0xFFFF>, Form::Reported};
const Form word{readWord, writeHex4, nullptr, applyHex<0xFFFF>};
const Form variable{readHex, writeHex4, nullptr, applyHex<0xFFFF>, Form::OwnVariable};
const Form inputAddress{readHex, writeHex4, nullptr, applyAddress, Form::OwnVariable};
const Form address{readWord, writeHex4, nullptr, applyAddress, Form::OtherVariable};
const Form ownAddress{readWord, writeHex4, nullptr, applyAddress, Form::OwnVariable};
const Form lateAddress{readHex, writeHex4, nullptr, applyAddress, Form::OtherVariable};
const Form parameters{readWord, writeHex4, nullptr, applyAddress};
const Form colour{readHex, writeHex6, nullptr, applyHex<0xFFFFFF>};
const Form text{readText, writeText};
const Form escapedText{readEscaped, writeEscaped, showPlain, applyPlain};
const Form toggle{readToggle, writeToggle};
const Form flag{readFlag, writeDecimal, showFlag, applyFlag};
const Form overlay{readOverlay, writeHex4};
const Form lock{readLock, writeDecimal};
const Form fontId{readFontId, writeDecimal, showFont, applyFont};
const Form encoding{readDecimal, writeDecimal, showEncoding, applyEncoding};
const Form alignment{readDecimal, writeDecimal, showAlignment, applyAlignment};
const Form side{readDecimal, writeDecimal, showSide, applySide};
const Form dataType{readDataType, writeText};
const Form numberText{readNumberText, writeText, nullptr, applyNumberText};
} // namespace form

// Flattens the groups, then builds rows in two passes: fields without a place of their own first,
// in the order of the line, then the placed ones. Fields without a row are left out of rows only
// and still take their value in split.
Fields::Fields(std::initializer_list<Group> groups)
{
    for (const Group &group : groups)
        insert(end(), group.begin(), group.end());

    const Field *const fields = data();
    std::vector<int> placed;
    for (int field = 0; field < int(size()); ++field)
        if (fields[field].hasRow())
            (fields[field].upper ? placed : rows).push_back(field);
    for (int field : placed) {
        const auto upper = std::find_if(rows.begin(), rows.end(), [&](int row) {
            return !qstrcmp(fields[row].key, fields[field].upper);
        });
        // A placed field lands directly below its upper one, so a later field with the same upper
        // pushes an earlier one down: with D and then E below A, rows A B become A E D B. An
        // unknown or empty key leads to the top. Inserting invalidates iterators, so each round
        // searches anew, and a field can stand below a placed one only if that was inserted before
        // it.
        rows.insert(upper == rows.end() ? rows.begin() : upper + 1, field);
    }
}

QStringList Fields::split(const QString &line) const
{
    // Without a colon indexOf gives -1, so reading starts at the beginning of the line.
    int from = line.indexOf(u':') + 1;
    const int end = line.endsWith(u';') ? line.size() - 1 : line.size();
    QStringList values;
    for (const Field &field : *this) {
        // The last field ends at either mark, whatever its own end says; anything behind it is
        // ignored.
        const char *marks = &field == &back() ? ",;" : field.end;
        int to = from;
        // toLatin1 gives 0 for a character beyond Latin-1, and strchr finds that 0 at the end of
        // marks. Without the test for 128, a Chinese character would end the value.
        while (to < end && !(line[to].unicode() < 128 && strchr(marks, line[to].toLatin1())))
            ++to;
        // Once the line is used up, the remaining fields get empty texts, so there is always one
        // value per field: "gif_0:1,2;" with three fields gives "1", "2" and "".
        values += from < end ? line.mid(from, to - from) : QString();
        from = to + 1;
    }
    return values;
}
