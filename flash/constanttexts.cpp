/*
 * Packs the constant texts as a table of 32-bit addresses, language by language, followed by the
 * records. The table is reserved first and written last, since its addresses come from the records
 * collected in memory.
 */
#include "format/constanttexts.h"
#include "flash/texts.h"
#include "fonts/fonts.h"

#include <QMap>

namespace {

class FontEncodings
{
public:
    explicit FontEncodings(const QString &folder)
        : folder(folder)
    {
    }

    int of(int font)
    {
        // A font's encoding is read once, however many texts use it.
        if (!known.contains(font))
            known[font] = fontInfoOf(folder, font, 0).encoding;
        return known[font];
    }

private:
    const QString folder;
    QMap<int, int> known;
};

// By number, counted from 1; of several with one number the last counts.
QMap<int, ConstantText> byNumber(const ConstantTexts &texts)
{
    QMap<int, ConstantText> numbered;
    // toInt() gives 0 for a text that is no number, which is thus left out.
    for (const ConstantText &text : texts)
        if (const int number = text.number.toInt(); number > 0 && number <= 0xFFFF)
            numbered[number] = text;
    return numbered;
}

} // namespace

void packConstantTexts(FlashBuild &build)
{
    const ProjectSettings &project = build.settings.project;
    const QString path = build.settings.constantTextFile();
    build.log.line();
    build.log.line("Get Constant text data...");

    const auto file = readConstantTexts(path);
    // Goes on without texts, so that the later steps still run and report.
    if (!file)
        failBuild(build, Build::tr("Can't read %1").arg(path));
    const QMap<int, ConstantText> texts = byNumber(file.value_or(ConstantTexts()));
    // The highest number, not how many there are: texts 1, 2 and 5 give 5, and the entries for 3
    // and 4 are 0xFFFFFFFF.
    const int count = texts.isEmpty() ? 0 : texts.lastKey();
    const int languages = qMax(project.languageCount, 1);
    build.header.constTextCount = quint32(count);
    build.header.constTextAddr = build.flash.reserve(4 * languages * count);

    FontEncodings encodings(build.settings.fontFolder());
    ByteWriter table, records;
    for (int language = 0; language < languages; ++language) {
        for (int number = 1; number <= count; ++number) {
            if (!texts.contains(number)) {
                table.le32(0xFFFFFFFF);
                continue;
            }
            const ConstantText::Version text = texts[number].inLanguage(language);
            // Holds only while nothing else moves the cursor before append() below.
            table.le32(build.flash.cursor() + quint32(records.size()));
            records.bytes(
                label_EncodeConstantText(text, encodings.of(text.fontId.toInt()), project.colorOutputIndex));
        }
    }
    build.flash.append(records.data());
    build.flash.write(build.header.constTextAddr, table.data());
}
