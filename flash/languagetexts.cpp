/*
 * Packs the texts that widgets show in each language. At the start address lies a table with one
 * entry per language, giving the address and length of a block; the blocks follow it.
 * LanguagePacker reads the pages' text files once and then builds a block for each language, a
 * series of entries that each carry a variable's address, a length and the bytes to put there.
 */
#include "project/languagetexts.h"
#include "common/text.h"
#include "flash/texts.h"
#include "format/devicetext.h"
#include "format/layout.h"
#include "format/tables.h"

namespace {

constexpr int terminatorLength = 2;

// The widget's variable as it is when it holds this text, ended by a zero word.
QByteArray variableBytes(const LanguageWidget &widget, const QString &text)
{
    // With 8 words there is room for 16 bytes: at most 14 of text and 2 of zero. With 0 words both
    // parts are empty. A shorter text is not filled up to the full room.
    const int room = 2 * widget.wordLength;
    const QByteArray bytes = encodeDeviceText(text, widget.encoding, qMax(room - terminatorLength, 0));
    return bytes + QByteArray(qMin(terminatorLength, room), '\0');
}

class LanguagePacker
{
public:
    LanguagePacker(FlashBuild &build, const QVector<LanguagePage> &pages)
        : build(build)
        , pages(pages)
    {
        // Even a page whose file cannot be read adds its (empty) rows, since block finds the rows
        // of a page by the page's index.
        for (int page = 0; page < pages.size(); ++page) {
            const QString path = build.settings.languageFile(page);
            const auto read = readLanguageRows(path);
            if (!read)
                failBuild(build, Build::tr("Can't read %1").arg(path));
            rows += read.value_or(LanguageRows());
        }
    }

    // Rows are matched to widgets by name. A widget without a row gets no entry, and one with
    // several rows gets an entry for each.
    QByteArray block(int language)
    {
        ByteWriter block;
        for (int page = 0; page < pages.size(); ++page)
            for (const LanguageWidget &widget : pages[page])
                for (const LanguageRow &row : qAsConst(rows[page]))
                    if (row.name == widget.objectName)
                        add(block, widget, row, language);
        return block.data();
    }

private:
    // A language that came later may have no text yet: else the last language's would stay.
    void add(ByteWriter &block, const LanguageWidget &widget, const LanguageRow &row, int language)
    {
        QStringList texts = row.texts;
        // Null texts are those that were never given; an empty text that is not null stays and
        // clears the variable.
        texts.erase(std::remove_if(texts.begin(), texts.end(), [](auto &text) { return text.isNull(); }),
                    texts.end());
        if (language >= texts.size())
            build.log.line(QStringLiteral("Multi-Lang: %1, lang_index %2over than the max number!")
                               .arg(row.name)
                               .arg(language));
        // Has to come before the next step, which calls first() on the list. With two texts,
        // language 2 is logged and takes the first.
        if (texts.isEmpty())
            return;
        const QByteArray bytes = variableBytes(widget, texts.value(language, texts.first()));
        writeEntry(block, LanguageTextEntry{widget.writeAddr, quint16(bytes.size())});
        block.bytes(bytes);
    }

    FlashBuild &build;
    // Refers to the caller's vector, which must outlive the packer.
    const QVector<LanguagePage> &pages;
    QVector<LanguageRows> rows; // by page
};

} // namespace

void packLanguageTexts(FlashBuild &build, const QVector<LanguagePage> &pages)
{
    const int languages = build.settings.project.languageCount;
    const quint32 start = build.flash.cursor();
    build.header.languageAddr = start;
    build.header.languageLen = 0;
    build.log.line();
    build.log.line("Make Label MultiLanguage bin...");
    build.log.line("MultiLang_Msg_Addr:" + intToHexText(int(start), 8));
    build.log.line("lang_num = " + QString::number(languages));
    // With a single language the address is still recorded, with a length of 0 and no table.
    if (languages < 2)
        return;

    LanguagePacker packer(build, pages);
    // The table's room is taken first but filled last, as the address of a block is known only
    // when the blocks before it are appended.
    build.flash.reserve(languages * entrySize<LanguageTableEntry>());
    ByteWriter table;
    for (int language = 0; language < languages; ++language) {
        build.log.line("MultiLanguage scan " + QString::number(language));
        const QByteArray block = packer.block(language);
        writeEntry(table, LanguageTableEntry{build.flash.cursor(), quint32(block.size())});
        build.log.line(QStringLiteral("ml_Addr[i]=%1,ml_len[i]=%2")
                           .arg(intToHexText(int(build.flash.cursor()), 8))
                           .arg(block.size()));
        build.flash.append(block);
    }
    build.flash.write(start, table.data());
    // Covers the table as well as the blocks.
    build.header.languageLen = build.flash.cursor() - start;
    build.log.line("Make MultiLanguage.bin");
}
