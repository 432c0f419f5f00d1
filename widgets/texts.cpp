/*
 * Tells the user what would go wrong with a text shown from variables: a character its font lacks,
 * too few words for it, or a keyboard whose characters the font shows as others. The checks in
 * tellTextFaults() do not depend on each other, so one widget can collect several faults in the
 * same WidgetFaults.
 */
#include "widgets/texts.h"

#include "fonts/fonts.h"
#include "format/devicetext.h"
#include "widgets/projectfacts.h"

void tellLackedCharacter(WidgetFaults &faults, const QString &text, int fontId)
{
    const QString character = characterLackedBy(fontFileOf(faults.project.fontFolder(), fontId), text);
    if (!character.isEmpty())
        faults.add(faults.tr("its font has no \"%1\"").arg(character));
}

namespace {

bool isReadable(int typed, int fontEncoding)
{
    switch (fontEncoding) {
    case FontEncoding::Unicode:
    case FontEncoding::UnicodeWidths:
    case FontEncoding::Custom:
        return false;
    case FontEncoding::Ascii:
    case FontEncoding::Big5:
        return typed == FontEncoding::Ascii;
    default:
        return true;
    }
}

} // namespace

void tellTextFaults(WidgetFaults &faults, const VariableText &shown)
{
    constexpr int endOfTranslations = 2;
    const auto wordsOf = [&](const QString &text, int endBytes) {
        // Bytes are rounded up to whole words: 5 bytes and 2 end bytes give (5 + 2 + 1) / 2 = 4.
        // An empty text needs none, not even for its end.
        return text.isEmpty() ? 0 : (encodeDeviceText(text, shown.encoding).size() + endBytes + 1) / 2;
    };
    int words = wordsOf(shown.text, shown.endBytes);
    for (const QString &translation : shown.translations)
        words = qMax(words, wordsOf(translation, endOfTranslations));
    if (words > shown.wordLength)
        faults.add(faults.tr("its text needs a wordLength of %1").arg(words));
    for (const QString &text : QStringList(shown.text) + shown.translations)
        tellLackedCharacter(faults, text, shown.fontId);
    const auto typed = faults.others.typedTexts.constFind(shown.address);
    if (typed != faults.others.typedTexts.constEnd() && !isReadable(typed->encoding, shown.encoding))
        faults.add(faults.tr("its font shows other characters than %1 enters: choose a GBK or TrueType font")
                       .arg(typed->keyboard));
}
