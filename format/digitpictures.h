// Numbers and times are drawn with pictures that follow one another: the digits, then the marks.
#pragma once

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
