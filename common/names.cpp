/*
 * Translates words into numeric codes, mostly by their position in a list. A word's place is
 * therefore its code: inserting or sorting entries changes the codes after it, and new words
 * belong at the end. Lookups share one helper that returns a fallback, 0 unless stated, for words
 * not in the list.
 */
#include "common/names.h"

const QStringList alignmentNames{"Left",    "Middle", "Right",    "T-Left", "T-Middle",
                                 "T-Right", "B-Left", "B-Middle", "B-Right"};
// Empty entries keep the later codes in place. Case matters here: "Unicode" is 3 and "unicode" is
// 6.
const QStringList encodingNames{"GB2312",  "GBK", "BIG5", "Unicode", "Ascii", "",
                                "unicode", "",    "",     "Custom",  "ttf"};

namespace {

int positionIn(const QStringList &names, const QString &name, int otherwise = 0)
{
    const int position = names.indexOf(name);
    return position < 0 ? otherwise : position;
}

} // namespace

int dataTypeToCode(const QString &name)
{
    static const QStringList unsignedTypes{"uchar", "ushort", "uint", "", "uchar_H8"};
    static const QStringList signedTypes{"char", "short", "int", "longlong", "char_H8"};
    // Must come before the lookup, where an empty name would match the gap in the unsigned list
    // and give 3.
    if (name.isEmpty())
        return 1;
    if (name.startsWith(QLatin1String("bit"))) {
        const int bit = name.midRef(3).toInt();
        // Building the name again from the number rejects other spellings: "bit7" gives 71, while
        // "bit07", "bit" and "bit16" give 1.
        const bool isBit = bit >= 0 && bit < 16 && name == QStringLiteral("bit%1").arg(bit);
        return isBit ? 64 + bit : 1;
    }
    // Both lists share positions, so a signed type is its unsigned partner plus 128: "ushort" is 1
    // and "short" 129. "longlong" has no partner and gives 131.
    const int signedCode = signedTypes.indexOf(name);
    return signedCode >= 0 ? 128 + signedCode : positionIn(unsignedTypes, name, 1);
}

int pictureFormatToCode(const QString &name)
{
    static const QStringList names{"RGB565",       "softpng",  "aRGB4444", "RGB565_zip", "softpng_zip",
                                   "aRGB4444_zip", "aRGB8888", "jpg",      "aRGB8565",   "ZoomIN"};
    // "RGB888" shares code 0 with "RGB565". The fallback lies outside the list, so an unknown
    // format stays distinguishable from the first one.
    return name == QLatin1String("RGB888") ? 0 : positionIn(names, name, unknownPictureFormat);
}

int alignmentToIndex(const QString &name)
{
    return positionIn(alignmentNames, name);
}

int leftMiddleRightToIndex(const QString &name)
{
    static const QStringList names{"Left", "Middle", "Right"};
    return positionIn(names, name);
}

int directionToIndex(const QString &name)
{
    static const QStringList names{"L_to_R", "R_to_L", "U_to_D", "D_to_U"};
    return positionIn(names, name);
}

int slideDirectionToIndex(const QString &name)
{
    // Unlike the list lookups, an unknown word here means horizontal, 1.
    return name == QLatin1String("Vertical") || name == QLatin1String("Vertical-Loop") ? 0 : 1;
}

int numberShowModeToIndex(const QString &name)
{
    static const QStringList names{"Null", "FontNum", "IconNum"};
    return positionIn(names, name);
}

int rtcFormatToIndex(const QString &name)
{
    // The last four entries differ from earlier ones just by a slash, so the exact comparison
    // matters: "YY/MM" is 2 and "YY/MM/" is 10.
    static const QStringList names{"YY/MM/DD HH:MM:SS", "YY/MM/DD",  "YY/MM",  "MM/DD",
                                   "HH:MM:SS",          "HH:MM",     "MM:SS",  "Week",
                                   "YY/MM/DD/HH:MM:SS", "YY/MM/DD/", "YY/MM/", "MM/DD/"};
    return positionIn(names, name);
}

int timerFormatToIndex(const QString &name)
{
    static const QStringList names{"NULL", "HH:MM:SS", "HH:MM", "MM:SS", "SS"};
    return positionIn(names, name);
}

int runModeToIndex(const QString &name)
{
    static const QStringList names{"Run", "Stop", "Disappear", "RunOnce"};
    return positionIn(names, name, 2);
}

int needleTypeToIndex(const QString &name)
{
    static const QStringList names{"2Ddrawing", "2Dsmooth", "PNGdrawing", "Animation", "Line", "Icon"};
    return positionIn(names, name);
}

int videoModeToIndex(const QString &name)
{
    static const QStringList names{"Continue", "Pause", "Close", "SinglePlay", "RepeatPlay"};
    return positionIn(names, name);
}
