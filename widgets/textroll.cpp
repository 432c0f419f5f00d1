// A line of text that scrolls through its rectangle.
#include "common/names.h"
#include "common/pictures.h"
#include "fonts/fonts.h"
#include "format/devicetext.h"
#include "widgets/texts.h"
#include "widgets/types.h"

#include <QPainter>

namespace {

// The text stands in variables from writeAddr on, two bytes to a word, so wordLength bounds it
// alike in the preview, in tellFaults() and in the compiled record.
struct TextrollPara : WidgetPara
{
    quint16 writeAddr = 0;
    quint16 wordLength = 32;
    quint8 fontWidth = 24, fontHeight = 24;
    quint8 fontID = 0, encoding = 0;
    quint32 fontColor = 0, backgroundColor = 0x0000FF;
    quint16 trailingSpace = 64; // between the text's end and its next beginning
    quint16 interval = 50;      // of a step by one pixel, in 10 ms
    bool multiLanguage = false;
    QString alignment = "Left", defaultText;
    bool scrollMode = true, transparency = false;

    void start(const Creation &creation) override;
    void takeAddresses(FreeAddresses &free) override;
    // A gap wider than the widget is cut to its width: 64 with W = 40 becomes 40.
    void repair() override { trailingSpace = quint16(qMin<int>(trailingSpace, W)); }
    void refresh(const ProjectFacts &project) override;
    Editor editor(const Field &field) const override
    {
        // The language editor is withheld until multiLanguage is on; every other field keeps its
        // own.
        return field.editor.kind == Editor::Languages && !multiLanguage ? Editor() : field.editor;
    }
    int bytesAt(const Field &) const override { return 2 * wordLength; }
    QString labelText() const override { return defaultText; }
    QImage preview(const ProjectFacts &project) const override;
    void compileRecord(RecordWriter &record) const override;
    void tellFaults(WidgetFaults &faults) const override
    {
        const QStringList none;
        // The 0 means no end bytes, so the text may fill all wordLength words. Translations are
        // looked up by object name, and only when multiLanguage is on, so those left over from an
        // earlier setting raise no fault.
        tellTextFaults(faults, {writeAddr, defaultText, fontID, encoding, wordLength, 0,
                                multiLanguage ? faults.translations.value(objectName) : none});
    }
};

using P = TextrollPara;
const Editor colour = edit::colour("Select TextRoll Color");

void TextrollPara::start(const Creation &creation)
{
    // WidgetType::create() has already named the widget when it calls start(), so a new one shows
    // its object name as its text.
    defaultText = objectName;
    takeAddresses(creation.addresses);
}

void TextrollPara::takeAddresses(FreeAddresses &free)
{
    // One request covers the whole text, 32 words for a new widget.
    writeAddr = free.take(wordLength);
}

void TextrollPara::refresh(const ProjectFacts &project)
{
    // Width, height and encoding follow from the font: whatever they held is replaced here. The
    // present fontHeight goes in as a parameter and the resulting height comes back into the same
    // member.
    const FontInfo font = fontInfoOf(project.fontFolder(), fontID, fontHeight);
    fontWidth = quint8(font.width);
    fontHeight = quint8(font.height);
    encoding = font.encoding;
}

QImage TextrollPara::preview(const ProjectFacts &project) const
{
    QImage picture = transparentImage(W, H);
    const QString file = fontFileOf(project.fontFolder(), fontID);
    // Without a font file the rectangle stays transparent, even if a background is wanted.
    if (picture.isNull() || file.isEmpty())
        return picture;
    // The stored colour has no alpha, so it is added: 0x0000FF becomes 0xFF0000FF, an opaque
    // pixel.
    if (!transparency)
        picture.fill(backgroundColor | 0xFF000000);

    // The limit in bytes is the one compileRecord() encodes with, 64 for 32 words. The encoding is
    // asked of the font again, so the preview does not depend on an earlier refresh().
    const QString stored =
        fittingDeviceText(defaultText, fontInfoOf(project.fontFolder(), fontID, 0).encoding, 2 * wordLength);
    const int side =
        scrollMode ? 0 : leftMiddleRightToIndex(alignment); // a text that scrolls begins at the left
    const QImage text = isTtfFile(file)
                            ? renderTtfTextLine(W, H, 0, fontHeight, side, stored, file, fontColor)
                            : renderFontBinText(stored, file, fontColor);
    // Alignment counts only while text and gap fit together. With W = 200, a text of 100 and a gap
    // of 64, side 1 gives x = 50 and side 2 gives x = 100; a text of 150 would start at 0. A text
    // taller than the widget starts at its top instead of above it.
    const int room = text.width() + trailingSpace > W ? 0 : (W - text.width()) * side;
    QPainter(&picture).drawImage(room / 2, qMax(0, (H - text.height()) / 2), text);
    return picture;
}

void TextrollPara::compileRecord(RecordWriter &record) const
{
    const FontInfo font = record.font(fontID);
    const bool isTrueType = font.encoding == FontEncoding::TrueType;
    // Such a font gets width 0 and the height set in the widget; any other gets the sizes of the
    // font itself. The member encoding comes from the last refresh(), font.encoding from the
    // build, and either being TrueType is enough, provided the build has a font at all.
    const bool hasOwnHeight =
        font.encoding != FontEncoding::None && (isTrueType || encoding == FontEncoding::TrueType);

    // The order of these calls is the order of the bytes, so a moved or added call shifts
    // everything behind it.
    record.display(9);
    record.le16(writeAddr);
    record.inclusiveArea(record.turnedArea());
    record.le16(wordLength).u8(fontID);
    record.u8(hasOwnHeight ? 0 : font.width).u8(hasOwnHeight ? fontHeight : font.height).u8(font.encoding);
    record.u8(leftMiddleRightToIndex(alignment));
    record.u8(scrollMode);
    record.colour(fontColor);
    record.u8(interval);
    record.colour(backgroundColor);
    record.le16(trailingSpace).u8(transparency ? 0 : 1);

    const QByteArray text = encodeDeviceText(defaultText, font.encoding, 2 * wordLength);
    // An empty text stores nothing at writeAddr.
    if (!text.isEmpty())
        record.storeText(writeAddr, text,
                         isTrueType ? ": write address is more than Max value" : ":  more than Max value");
    record.parameterBlock(": Textroll parameterAddr + datas are more than Max value");
}

} // namespace

const WidgetType &textrollType()
{
    // Built at the first call and kept until the program ends. WidgetType::writtenCorner() pairs
    // the values of a line with the fields by index, so the order of the rows is also the order in
    // the line.
    static const WidgetTypeOf<P> type(
        {.word = "textroll",
         .capacity = 32,
         .refusal = "Error Textroll index:",
         .full = "New Textroll id is over the maximum",
         .list = WidgetTraits::Display,
         .tools = {{"textroll", "  Ready to make a new TextRoll", "Scrolling text"}},
         .group = WidgetGroup::Text,
         .needs = Controller::RichWidgets},
        {{"writeAddr", at<&P::writeAddr>, form::variable, "变量地址"},
         fields::rectangle(),
         {"wordLength", at<&P::wordLength>, form::decimal, "数据长度(Word)"},
         {"fontWidth", at<&P::fontWidth>, form::decimal, "字体宽度"},
         {"fontHeight", at<&P::fontHeight>, form::decimal, "字体高度"},
         {"fontID", at<&P::fontID>, form::fontId, "字库ID", edit::font},
         {"encoding", at<&P::encoding>, form::encoding, "字库编码"},
         {"fontColor", at<&P::fontColor>, form::colour, "字体颜色", colour},
         {"backgroundColor", at<&P::backgroundColor>, form::colour, "背景色", colour},
         {"trailingSpace", at<&P::trailingSpace>, form::signedDecimal, "字符串首尾间隔"},
         {"interval", at<&P::interval>, form::byte, Caption("间隔(10ms)", "interval(10ms)")},
         {"alignment", at<&P::alignment>, form::text, "对齐方式", edit::leftMiddleRight},
         {"scrollMode", at<&P::scrollMode>, form::toggle, "滚动使能", edit::enableDisable},
         {"defaultText", at<&P::defaultText>, form::escapedText, "初始字符串", edit::languages},
         {"transparency", at<&P::transparency>, form::toggle, "背景透明使能", edit::enableDisable},
         fields::parameterAddr(),
         fields::name(),
         Field("multi-language", at<&P::multiLanguage>, form::flag, Caption("多国语言", "multiLanguage"),
               edit::enableDisable)
             .explained(languageSwitch),
         fields::lock()});
    return type;
}
