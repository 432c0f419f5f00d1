// Numbers and times drawn with pictures whose numbers follow one another: the digits 0 to 9, then the point
// or colon, then the other marks.
#pragma once

#include <QImage>
#include <QStringList>

struct ProjectFacts;
struct WidgetFaults;

class DigitStrip
{
public:
    DigitStrip(const ProjectFacts &project, const QString &firstIcon);

    bool isNull() const { return first < 0; } // the first picture is not in the icon list

    // The characters of a text choose the pictures. A missing one takes no room, a blank is a gap.
    QImage picture(QChar character) const;
    QImage pictureAt(int position) const; // counted from the digit 0

    // As wide as the set's digit 0 for every digit, and each mark's own width.
    int widthOf(const QString &text) const;
    int height() const; // of the digit 0

    QImage draw(const QString &text) const; // widthOf(text) wide
    QImage draw(const QString &text, int width) const;

private:
    const QStringList names;
    const QString folder;
    const int first;
};

// The module leaves out characters whose pictures the image does not hold. `text` is what
// is shown at first, `mostDigit` the highest digit that can follow.
void tellLackedPictures(WidgetFaults &faults, const QString &firstIcon, const QString &lastIcon,
                        const QString &text, int mostDigit = 9);

// A number text such as "-12.5" with its last `integerDigits` and first `decimals` digits: "-12.50".
QString fixedDigits(const QString &number, int integerDigits, int decimals, bool leadingZeros);
