/*
 * Describes by a table how the line of each old widget type becomes that of a new one, and finds
 * the entry for a line by the word before its first underscore. An entry tells by position which
 * key of the new widget takes which old value, which values are respelled on the way and which are
 * added. The small functions in front of the table are the respellings that its entries point to.
 */
#include "converter/oldtypes.h"

#include "common/text.h"

#include <QStringList>

namespace {

// Codes above 6 name no font of an old project.
QString encoding(const QString &old)
{
    // A 7 becomes "5", while a 6 keeps its text just as it was.
    return digitsToInt(old) > 6 ? QStringLiteral("5") : old;
}

// Everything but the exact word "Black" becomes white, an empty value and other spellings of the
// word included.
QString colourOfWord(const QString &old)
{
    return old == QLatin1String("Black") ? QStringLiteral("0x000000") : QStringLiteral("0xFFFFFF");
}

// A length of 8 words becomes 16 bytes. The count is first held between 0 and 0x7FFF, so the
// result is at most 65534 and still fits into 16 bits.
QString bytesOfWords(const QString &old)
{
    return QString::number(2 * qBound(0, digitsToInt(old), 0x7FFF));
}

// Only the low byte decides: 1 gives "Enable", but 256, which is 0x100, gives "Disable".
QString toggleOfNumber(const QString &old)
{
    return digitsToInt(old) & 0xFF ? QStringLiteral("Enable") : QStringLiteral("Disable");
}

// Formats that are not in the list become an empty text, which is then set in the new widget in
// place of the old word.
QString iconFormat(const QString &old)
{
    static const QStringList kept{"jpg", "aRGB4444", "aRGB4444_zip", "aRGB8888"};
    return kept.contains(old) ? old : QString();
}

// Values find their keys by position alone, so a key that is left out or moved shifts all behind
// it. In "gif", for example, "writes" stands at 17 and takes the values 17 to 32, "-" passes over
// 33, and "overlay" gets 34. The key strings are split at single blanks: each piece but the last
// must end with one, and a double blank would use up a value. Fields that an entry omits keep the
// defaults of OldType, so "batVar" has to say with directWrites 0 that even one write needs a
// batch.
const OldType oldTypes[]{
    {.word = "label",
     .keys = "writeAddr wordLength X Y W H fontWidth fontHeight fontID encoding alignment "
             "backgroundColor background_Color fontColor defaultText parameterAddr name passwordMode "
             "multi-language staticText Constant_Num overlay lock",
     .respelled = {{"encoding", encoding}}},
    {.word = "number",
     .keys = "writeAddr byteLength X Y W H fontWidth fontID encoding alignment integerDigit "
             "decimalDigit dataType unitSymbol_length fontColor unitSymbol defaultNumber parameterAddr "
             "name leadingZero overlay lock",
     .respelled = {{"encoding", encoding}},
     .added = {{"disappear_Addr", "0xFFFF"}, {"disappear_Value", "0xFFFF"}}},
    {.word = "pngNumber",
     .keys = "parameterAddr writeAddr byteLength X Y W H integerDigit decimalDigit dataType alignment "
             "firstIcon lastIcon defaultNumber name leadingZero overlay lock",
     .added = {{"disappear_Addr", "0xFFFF"}, {"disappear_Value", "0xFFFF"}}},
    {.word = "uitimer",
     .keys = "parameterAddr X Y W H presetAddr presetAddr_value countAddr countAddr_value controlAddr "
             "controlAddr_value firstIcon lastIcon displayFormat countMode globalCounting reportToHost "
             "name writes lock"},
    {.word = "gif",
     .keys = "parameterAddr hiddenNumber WriteAddr byteLength X Y W H startCode stopCode playAtStart "
             "interval(10ms) gifName dataFormat defaultStatus name playOnceCode writes - overlay lock",
     .added = {{"quitCode", "200"}},
     .emptyName = true},
    {.word = "autoVar",
     .keys = "parameterAddr X Y W H presetAddr presetAddr_value loopCode onceCode stopCode stepValue "
             "interval targetAddr dataType minValue maxValue gradation reportToHost writes name lock",
     .emptyName = true},
    {.word = "icon",
     .keys = "parameterAddr hiddenNumber writeAddr byteLength X Y W H firstIcon lastIcon dataFormat "
             "defaultDisplayID minDisplayID maxDisplayID name Display_mode overlay lock",
     .respelled = {{"dataFormat", iconFormat}}},
    {.word = "progress",
     .keys = "parameterAddr writeAddr X Y W H bar_X bar_Y direction barIcon minValue maxValue defaultValue "
             "background name lock"},
    {.word = "slider",
     .keys = "writeAddr X Y W H touch_X touch_Y touch_W touch_H minValue maxValue defaultValue bar_X "
             "bar_Y barIcon slideButton background direction name reportToHost lock",
     .added = {{"touch", "Enable"}}},
    {.word = "rProgress",
     .newWord = "rtouch",
     .keys = "- writeAddr X Y W H foreground background minValue maxValue defaultValue startAngle "
             "finalAngle promptNum_x promptNum_y integerDigit decimalDigit alignment fontID fontColor "
             "firstIcon lastIcon digitDisplayMode name overlay lock",
     .emptyName = true},
    {.word = "rtouch",
     .keys = "writeAddr X Y W H foreground background slideButton slide_R touch_R minValue maxValue "
             "defaultValue startAngle finalAngle promptNum_x promptNum_y integerDigit decimalDigit "
             "alignment fontID fontColor firstIcon lastIcon digitDisplayMode name reportToHost touch "
             "overlay lock",
     .respelled = {{"touch", toggleOfNumber}}},
    {.word = "button",
     .keys = "X Y W H returnValue unpressedIcon pressedIcon pageGoto name reportToHost hostControl "
             "hostControl_triggerValue overlay lock"},
    {.word = "batVar",
     .newWord = "comboButton",
     .keys = "X Y W H unpressedIcon pressedIcon Click_PageGoto writes name reportToHost hostControl "
             "hostControl_triggerValue overlay lock",
     .added = {{"Click_Function", "Enable"}, {"DoubleClick_delay", "10"}, {"LongPress_delay", "10"}},
     .writeAddr = "clickwriteAddr",
     .directWrites = 0},
    {.word = "keypad",
     .keys = "writeAddr byteLength X Y W H kpad_X kpad_Y input_X input_Y input_Max input_Min "
             "integerDigit decimalDigit fontWidth inputLimit alignment cursorColor fontID dataType "
             "pageID reservedText fontColor name reportToHost backgroundPage hostControl "
             "hostControl_triggerValue lock",
     .respelled = {{"cursorColor", colourOfWord}},
     .added = {{"inputMode", "New"}, {"cursorEnable", "Enable"}}},
    {.word = "enkeyB",
     .keys = "writeAddr wordLength X Y W H fontID fontWidth fontHeight cursorColor fontColor "
             "entryBox_X entryBox_Y pageID keyboard_X keyboard_Y inputMode displayFormat name "
             "reportToHost backgroundPage hostControl hostControl_triggerValue lock",
     .respelled = {{"cursorColor", colourOfWord}, {"wordLength", bytesOfWords}},
     .added = {{"cursorEnable", "Enable"}}},
    {.word = "cnkeyB",
     .keys = "writeAddr wordLength X Y W H fontID fontWidth fontHeight pinyinFontID pinyinWidth "
             "pinyinHeight cursorColor fontColor entryBox_X entryBox_Y hintColor pinyinHint_X "
             "pinyinHint_Y hanziHint_X hanziHint_Y pageID keyboard_X keyboard_Y inputMode textSpacing "
             "name reportToHost backgroundPage hostControl hostControl_triggerValue lock",
     .respelled = {{"cursorColor", colourOfWord}},
     .added = {{"cursorEnable", "Enable"}}},
    {.word = "textroll"},
    {.word = "Clock"},
    {.word = "RTC"},
    {.word = "qrcode"},
    {.word = "wav"},
    {.word = "bitIcon"},
    {.word = "curve"},
    {.word = "needle"},
    {.word = "slmenu"},
    {.word = "popbox"},
    {.word = "varAdj"},
    {.word = "kbkey"},
};

} // namespace

// The pointer leads into the table itself, so it stays valid while the program runs and must not
// be deleted. Callers have to test it for null: an encoder's line, for one, has no entry here.
const OldType *oldTypeOf(const QString &line)
{
    // The underscore stays part of the word, so "button_3:" gives "button_" and an entry matches
    // only as a whole word, not as the beginning of a longer one. Without an underscore indexOf()
    // gives -1, the word is empty and no entry fits.
    const QString word = line.left(line.indexOf(u'_') + 1);
    for (const OldType &type : oldTypes)
        if (word == QLatin1String(type.word) + u'_')
            return &type;
    return nullptr;
}
