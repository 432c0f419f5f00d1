// Numbers and times are drawn with pictures that follow one another: the digits, the marks, the weekdays.
#pragma once

constexpr int sundayPicture = 14; // counted from the digit 0

// What a clock shows, by the number of its format; weekdays are one picture. "Y", "M" and "D" are the marks
// behind year, month and day.
constexpr int weekdayFormat = 7;
constexpr const char *clockFormats[] = {
    "yyyy'Y'MM'M'dd hh:mm:ss",
    "yyyy'Y'MM'M'dd",
    "yyyy'Y'MM",
    "MM'M'dd",
    "hh:mm:ss",
    "hh:mm",
    "mm:ss",
    "",
    "yyyy'Y'MM'M'dd'D' hh:mm:ss",
    "yyyy'Y'MM'M'dd'D'",
    "yyyy'Y'MM'M'",
    "MM'M'dd'D'",
};

constexpr int blankWidth = 14; // of the gap between date and time

// Which one a character stands for, counted from the digit 0; -1 for none.
constexpr int digitPictureOf(char16_t character)
{
    switch (character) {
    case u'.':
    case u':':
        return 10;
    case u'-':
    case u'Y':
        return 11;
    case u'M':
        return 12;
    case u'D':
        return 13;
    default:
        return character >= u'0' && character <= u'9' ? character - u'0' : -1;
    }
}
