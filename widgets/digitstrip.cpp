/*
 * Turns number and time texts into a row of pictures and checks whether the pictures a text needs
 * are packed. digitPictureOf gives a character's position, the position is added to the file
 * number of the first picture, and the icon list is searched for the sum. Measuring and drawing
 * share this path, so a missing file is a null image of width 0. The fault check compares file
 * numbers alone, and fixedDigits handles plain text; neither needs a strip.
 */
#include "widgets/digitstrip.h"

#include "common/pictures.h"
#include "common/text.h"
#include "format/digitpictures.h"
#include "widgets/faults.h"
#include "widgets/projectfacts.h"

#include <QPainter>
#include <algorithm>

namespace {

QString withoutLeadingZeros(const QString &digits)
{
    int zeros = 0;
    while (zeros < digits.size() && digits[zeros] == u'0')
        ++zeros;
    return digits.mid(zeros);
}

} // namespace

// Members are initialised in the order of their declaration, so names has to stay declared before
// first, which searches it.
DigitStrip::DigitStrip(const ProjectFacts &project, const QString &firstIcon)
    : names(project.iconFileList)
    , folder(project.iconPath({}))
    , first(names.indexOf(firstIcon))
{
}

QImage DigitStrip::pictureAt(int position) const
{
    if (isNull() || position < 0)
        return {};
    const int number = fileNumberOf(names[first]) + position;
    // Matches by file number, not by list index, so a gap in the numbering gives a null image
    // instead of the neighbour's picture.
    const auto found = std::find_if(names.begin() + first, names.end(),
                                    [&](const QString &name) { return fileNumberOf(name) == number; });
    return found == names.end() ? QImage() : readImageFile(folder + *found);
}

QImage DigitStrip::picture(QChar character) const
{
    return pictureAt(digitPictureOf(character.unicode()));
}

int DigitStrip::widthOf(const QString &text) const
{
    const int digit = picture(u'0').width();
    int width = 0;
    for (QChar character : text)
        width += character == u' ' ? blankWidth : character.isDigit() ? digit : picture(character).width();
    return width;
}

int DigitStrip::height() const
{
    return picture(u'0').height();
}

QImage DigitStrip::draw(const QString &text) const
{
    return draw(text, widthOf(text));
}

QImage DigitStrip::draw(const QString &text, int width) const
{
    QImage strip = transparentImage(width, height());
    // A null strip goes back before a painter is opened on it, since QPainter cannot paint on a
    // null image.
    if (strip.isNull())
        return strip;
    QPainter painter(&strip);
    int x = 0;
    for (QChar character : text) {
        const QImage drawn = picture(character);
        painter.drawImage(x, 0, drawn);
        x += character == u' ' ? blankWidth : drawn.width();
    }
    return strip;
}

void tellLackedPictures(WidgetFaults &faults, const QString &firstIcon, const QString &lastIcon,
                        const QString &text, int mostDigit)
{
    const int first = fileNumberOf(firstIcon);
    // Without the first picture there is nothing to count from, so the function ends here; it adds
    // a fault only if one of the two names is empty.
    if (!faults.others.packedIcons.contains(first)) {
        if (firstIcon.isEmpty() || lastIcon.isEmpty())
            faults.add(faults.tr("its digits need both a firstIcon and a lastIcon"));
        return;
    }
    const std::pair<QChar, QString> marks[]{
        {u'.', faults.tr("the point (%1)")},
        {u':', faults.tr("the colon (%1)")},
        {u'-', faults.tr("the minus sign (%1)")},
        {u'Y', faults.tr("the mark behind the year (%1)")},
        {u'M', faults.tr("the mark behind the month (%1)")},
        {u'D', faults.tr("the mark behind the day (%1)")},
    };
    QStringList lacked;
    int digit = -1; // none is shown
    // One digit in the text is enough to demand mostDigit, as the value may change later: "12:30"
    // with mostDigit 9 gives 9. With a first number of 100 the picture 109 is then looked for.
    for (QChar mark : text)
        if (mark.isDigit())
            digit = qMax(qMax(digit, mark.digitValue()), mostDigit);
    const int last = first + digit;
    if (digit >= 0 && fileNumberOf(lastIcon) < last && !faults.others.packedIcons.contains(last))
        lacked += faults.tr("the digit %1 (%2)").arg(digit).arg(last, 4, 10, QLatin1Char('0'));
    for (const auto &[mark, name] : marks)
        if (const int number = first + digitPictureOf(mark.unicode());
            text.contains(mark) && !faults.others.packedIcons.contains(number) &&
            number != fileNumberOf(lastIcon)) // which is told as missing
            lacked += name.arg(number, 4, 10, QLatin1Char('0'));
    if (!lacked.isEmpty())
        faults.add(faults.tr("its pictures up to lastIcon lack %1").arg(lacked.join(", ")));
}

QString fixedDigits(const QString &number, int integerDigits, int decimals, bool leadingZeros)
{
    const int point = number.indexOf(u'.');
    const bool hasFraction = point > 0;
    QString digits = point == 0 ? QString() : number.left(point);
    const bool negative = digits.startsWith(u'-');
    // A bool serves as the count of characters to skip: 1 drops the minus sign, 0 keeps the text
    // whole.
    digits = withoutLeadingZeros(digits.mid(negative));
    // "-0" loses its sign, while "-0.5" keeps it because a fraction follows.
    const QString sign = negative && (hasFraction || !digits.isEmpty()) ? "-" : "";

    // Cutting can bring new zeros to the front: "1205" with two integer digits gives "05", then
    // "5". The next line pads it to "05" again if leading zeros are wanted.
    digits = withoutLeadingZeros(digits.right(integerDigits));
    const QString whole = sign + digits.rightJustified(leadingZeros ? qMax(1, integerDigits) : 1, u'0');
    if (decimals == 0)
        return whole;
    // Surplus decimals are cut, not rounded: "1.29" with one decimal gives "1.2".
    const QString fraction = hasFraction ? number.mid(point + 1, decimals) : QString();
    return whole + u'.' + fraction.leftJustified(decimals, u'0');
}
