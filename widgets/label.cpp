// A text in one of the project's fonts: a variable that the host may write, or one of the constant texts.
#include "common/filecache.h"
#include "common/names.h"
#include "common/pictures.h"
#include "common/text.h"
#include "fonts/fonts.h"
#include "format/constanttexts.h"
#include "format/devicetext.h"
#include "widgets/texts.h"
#include "widgets/types.h"

#include <QPainter>

namespace {

// Draws a text label on the canvas, works out the height it needs and compiles it into a display
// record with its initial variable bytes. For a static text the wording, colour and font number
// come from the constant texts first; the font lookup then sets encoding and sizes, and only after
// that can the text be trimmed, measured or drawn. TextBlock runs these steps in that order on its
// own copy, so the const methods see current values without altering the label. refresh() runs the
// first two on the label itself, so that the stored fields follow the project.
struct LabelPara : WidgetPara
{
    quint16 writeAddr = noAddress;
    // Counts 16-bit words: 20 words hold 40 bytes. start() takes 20 addresses for a new label, so
    // the two numbers must change together.
    quint16 wordLength = 20;
    quint16 fontWidth = 32, fontHeight = 32;
    quint8 fontID = 0, encoding = 0, alignment = 0;
    // Only the low byte counts when the text is measured or drawn, so values belong in 0 to 255.
    quint16 Horizontal_spacing = 0, Vertical_spacing = 0;
    bool backgroundColor = false; // whether there is a background
    quint32 background_Color = 0xD3D3D3, fontColor = 0;
    bool multiLanguage = false;
    bool staticText = false;
    // 0 means that no constant text is chosen; a static text then keeps the wording, colour and
    // font of its own fields.
    quint16 Constant_Num = 0;
    QString defaultText;
    bool passwordMode = false;

    void start(const Creation &creation) override;
    void takeAddresses(FreeAddresses &free) override;
    void repair() override;
    void fitText(Extent page, const ProjectFacts &project) override;
    void refresh(const ProjectFacts &project) override;
    int heightWithText(const ProjectFacts &project) const override;
    int bytesAt(const Field &) const override { return 2 * wordLength; }
    bool hasRow(const Field &field) const override
    {
        return !field.is<&LabelPara::Constant_Num>() || staticText;
    }
    Editor editor(const Field &field) const override;
    // A constant text brings its own font, and is in no variable: a pasted one has an address all the same.
    bool uses(const Field &field) const override
    {
        return staticText ? field.editor.kind != Editor::Font && !field.is<&LabelPara::writeAddr>()
                          : field.editor.kind != Editor::ConstantText;
    }
    QString labelText() const override { return defaultText; }
    QImage preview(const ProjectFacts &project) const override;
    void compileRecord(RecordWriter &record) const override;
    void tellFaults(WidgetFaults &faults) const override;
    QString storedText(int encoding) const;
    bool hasPlaceholder() const;
    int shownHeight(const ProjectFacts &project) const;
    // Overwrites fontWidth, fontHeight and encoding with those of the font, so callers that must
    // not change the label work on a copy.
    QString takeFont(const ProjectFacts &project); // answers with its file
    std::optional<ConstantText> constantText(const ProjectFacts &project) const;
    void takeConstantText(const ProjectFacts &project);
};

using P = LabelPara;

// Keeps the order of the .tools entries in labelType(); start() compares creation.tool with these
// values.
enum Tool { LabelTool, StaticTextTool };
const QString staticPlaceholder = QStringLiteral("Statictext_"); // others begin with their object name

// The order matters: columnOf() casts the remainder of alignment straight to a Place.
enum Place { Near, Middle, Far };

// The nine alignments lie in three groups of three, and the remainder picks the column: 5 % 3 = 2
// gives Far. Values from 9 up fall back to Near.
Place columnOf(const P &p)
{
    return p.alignment < 9 ? Place(p.alignment % 3) : Near;
}

// The quotient picks the row, and the first group is the middle one: alignment 5 gives 5 / 3 = 1,
// hence Near, the top. Values from 9 up count as Middle.
Place rowOf(const P &p)
{
    static constexpr Place rows[]{Middle, Near, Far}; // "Left", "T-Left" and "B-Left" begin a row each
    return p.alignment < 9 ? rows[p.alignment / 3] : Middle;
}

// With 41 pixels of room, Middle gives 20 and Far 41. Negative room gives 0, so a text larger than
// its picture keeps its beginning and loses its end.
int offsetOf(Place place, int room)
{
    return place == Near || room < 0 ? 0 : place == Middle ? room / 2 : room;
}

// A smaller label would be lost on the canvas.
int shownSize(int size)
{
    return size < 10 ? 25 : size;
}

struct TextBlock
{
    // Font and constant text may have changed since the last edit.
    TextBlock(const P &label, const ProjectFacts &project)
        : p(label)
    {
        // Has to precede takeFont(), because the constant text may replace fontID and thereby the
        // font file.
        if (p.staticText)
            p.takeConstantText(project);
        file = p.takeFont(project);
        // Uses the encoding that takeFont() has just set; trimming by the old one could keep a
        // different part of the text.
        text = p.storedText(p.encoding);
        // Masked after trimming, so there are as many stars as characters that fit into the
        // variable.
        if (p.passwordMode)
            text.fill(u'*');
    }

    bool isTrueType() const { return p.encoding == FontEncoding::TrueType; }

    // Without a font file the height is 0, and shownHeight() then falls back to H.
    int height() const
    {
        return file.isEmpty() ? 0
               : isTrueType() ? ttfTextBlockHeight(width(), p.fontHeight, text, file, hSpacing(), vSpacing())
                              : label_TextHeight(width(), text, file, hSpacing(), vSpacing());
    }

    QImage draw() const
    {
        return file.isEmpty() ? QImage()
               : isTrueType()
                   ? renderTtfTextBlock(width(), p.fontHeight, columnOf(p), text, file, p.fontColor,
                                        hSpacing(), vSpacing())
                   : label_RenderText(width(), columnOf(p), text, file, p.fontColor, hSpacing(), vSpacing());
    }

private:
    // The enlarged width is the one preview() uses for its picture, so lines break alike in
    // measuring and drawing.
    int width() const { return shownSize(p.W); }
    quint8 hSpacing() const { return quint8(p.Horizontal_spacing); }
    quint8 vSpacing() const { return quint8(p.Vertical_spacing); }

    // A copy on purpose: the constructor overwrites text, colour and font fields, which must not
    // reach the label it was made from.
    P p;
    QString file, text;
};

// As much of the text as the module gets: that of a static text lies in no variables.
QString LabelPara::storedText(int encoding) const
{
    // A TrueType text leaves one byte for the zero that compileRecord() appends: of the 40 bytes
    // in 20 words, 39 are left for the text.
    const int end = encoding == FontEncoding::TrueType;
    return staticText ? defaultText : fittingDeviceText(defaultText, encoding, 2 * wordLength - end);
}

void LabelPara::start(const Creation &creation)
{
    const QString slot = QString::number(index());
    staticText = creation.tool == StaticTextTool;
    // A static text leaves here without a variable. At index 3 it is named "sText_3" and reads
    // "Statictext_3", a beginning that hasPlaceholder() recognises later.
    if (staticText) {
        name = "sText_" + slot;
        defaultText = staticPlaceholder + slot;
        return;
    }
    defaultText = objectName;
    writeAddr = creation.addresses.take(20);
}

void LabelPara::takeAddresses(FreeAddresses &free)
{
    // A parameter block gets a new address only where the label had one, whereas the variable is
    // given wordLength words in either case.
    if (parameterAddr != noAddress)
        parameterAddr = free.take(parameterWords());
    writeAddr = free.take(wordLength);
}

void LabelPara::repair()
{
    if (encoding > FontEncoding::TrueType)
        encoding = FontEncoding::None;
    // compileRecord() writes Constant_Num for ordinary labels too, so a leftover number would end
    // up in their records.
    if (!staticText)
        Constant_Num = 0;
}

// Any other label keeps its rectangle, by which its container is found.
void LabelPara::fitText(Extent page, const ProjectFacts &project)
{
    // A label that ends exactly on the page edge still fits: X 400 and W 80 on a page 480 wide.
    if (X + W <= page.width && Y + H <= page.height)
        return;
    P fitted = *this; // fonts and constant texts stay those of the line
    fitted.takePreviewSize(page, project);
    // Position and height are copied back, but W is not: the label keeps its width even if the
    // copy was given another.
    X = fitted.X;
    Y = fitted.Y;
    H = fitted.H;
}

void LabelPara::refresh(const ProjectFacts &project)
{
    if (staticText)
        takeConstantText(project);
    takeFont(project);
}

// What the constant text says is changed there.
Editor LabelPara::editor(const Field &field) const
{
    const bool isConstant =
        field.is<&P::defaultText>() || field.is<&P::fontColor>() || field.is<&P::fontID>();
    // refresh() would overwrite an edit of these three fields with the constant text's values.
    // With Constant_Num at 0 nothing overwrites them, so they stay editable.
    if (isConstant && staticText && Constant_Num)
        return edit::fixed;
    const bool hasLanguages = multiLanguage && !staticText;
    // defaultText is registered with the languages editor. It falls back to the plain editor
    // unless the label is multilingual and not static, as only such labels have translations
    // looked up in tellFaults().
    return field.editor.kind == Editor::Languages && !hasLanguages ? Editor() : field.editor;
}

bool LabelPara::hasPlaceholder() const
{
    // The static placeholder is matched by its beginning alone, so "Statictext_" followed by any
    // other ending counts as well.
    return type->isTypeOf(defaultText) || defaultText.startsWith(staticPlaceholder);
}

// What will be typed over takes one line, however narrow the label is.
int LabelPara::heightWithText(const ProjectFacts &project) const
{
    P typed = *this;
    if (hasPlaceholder())
        typed.defaultText = QStringLiteral("0");
    return typed.shownHeight(project);
}

int LabelPara::shownHeight(const ProjectFacts &project) const
{
    return qMax<int>(H, TextBlock(*this, project).height());
}

QImage LabelPara::preview(const ProjectFacts &project) const
{
    const QImage text = TextBlock(*this, project).draw();
    // The picture grows downwards with the text but not sideways: H 30 with a text 48 high gives
    // 48 rows, while the width stays that of the label.
    QImage picture = transparentImage(shownSize(W), shownSize(qMax<int>(H, text.height())));
    if (text.isNull())
        return picture;
    // The colour holds only red, green and blue, so full opacity is put into the top byte:
    // 0xD3D3D3 becomes 0xFFD3D3D3. Otherwise the fill would be transparent.
    if (backgroundColor)
        picture.fill(background_Color | 0xFF000000);
    QPainter(&picture).drawImage(offsetOf(columnOf(*this), picture.width() - text.width()),
                                 offsetOf(rowOf(*this), picture.height() - text.height()), text);
    return picture;
}

void LabelPara::compileRecord(RecordWriter &record) const
{
    // Taken from the record's font entry and not from the member it hides; the stored text and the
    // terminating zero below follow this value.
    const int encoding = record.font(fontID).encoding;
    const bool isTrueType = encoding == FontEncoding::TrueType;
    // The calls from here on append to the record one after another, so their order is its layout.
    record.display(1);
    record.le16(writeAddr);
    // A static text counts as filled even if defaultText is empty here, because TextBlock fetches
    // the constant wording before measuring.
    const bool isEmpty = defaultText.isEmpty() && !staticText;
    const int needed = isEmpty ? H : shownHeight(record.build.project); // else the module cuts off lines
    // Grows as far as the page has room, but never below H: with H 30 and 90 needed, 60 pixels of
    // room give 60, and 20 give 30.
    const int height = qMax<int>(H, qMin(needed, record.roomBelow(Y)));
    record.inclusiveArea(record.turned({quint16(X), quint16(Y), quint16(W), quint16(height)}));
    record.colour(fontColor);
    record.u8(0);
    record.colour(background_Color);
    record.u8(0).u8(fontID).u8(isTrueType ? fontHeight : 0).le16(wordLength);
    record.u8(Horizontal_spacing).u8(Vertical_spacing).u8(alignment);
    // Two flags share the byte: background is bit 0 and password bit 1, so both together give 3.
    record.u8(backgroundColor | (passwordMode ? 2 : 0));
    record.u8(staticText).le16(Constant_Num).le16(overlay);
    // The wording of a static text is found through Constant_Num, so neither text bytes nor a
    // parameter block follow.
    if (staticText)
        return;

    QByteArray text = encodeDeviceText(storedText(encoding), encoding);
    // The zero fits because storedText() kept its byte free. With a wordLength of 0 there is no
    // room for it. An empty TrueType text still stores this zero, which marks the variable as
    // empty.
    if (isTrueType && wordLength > 0)
        text += '\0';
    if (!text.isEmpty())
        record.storeText(writeAddr, text, ": write address is more than Max value");
    const bool isContained = overlay != noAddress;
    record.parameterBlock(": label parameterAddr + datas are more than Max value", isContained ? 5 : 0);
}

// The label is as high as its own text needs. A longer one in another language takes more lines, and the
// module cuts off what lies below.
void tellCutOff(WidgetFaults &faults, const P &label, const ConstantText::Version &other)
{
    if (other.text == label.defaultText)
        return;
    P shown = label;
    // With the flag left on, TextBlock would put the first language's wording back in place of the
    // one to be checked.
    shown.staticText = false;
    // The largest length allows 131070 bytes, so the wording is measured whole instead of being
    // trimmed to the label's variable.
    shown.wordLength = 0xFFFF;
    shown.defaultText = other.text;
    shown.fontID = quint8(other.fontId.toInt());
    const TextBlock text(shown, faults.project);
    const int needed = text.height();
    // The label's own text is measured only when H is too low. With H 40, an own text of 50 and a
    // translation of 60, the last 10 rows are examined.
    const int height = needed <= label.H ? label.H : label.shownHeight(faults.project);
    if (needed <= height)
        return;
    const QImage lines = text.draw(), below = lines.copy(0, height, lines.width(), needed - height);
    // Rows without a painted pixel don't count as lost, so trailing blank lines raise no fault.
    // Both images need the same size to compare equal.
    if (below != transparentImage(below.width(), below.height()))
        faults.add(faults.tr("\"%1\" is cut off: make the label wider or higher").arg(other.text));
}

void LabelPara::tellFaults(WidgetFaults &faults) const
{
    if (!staticText) {
        const QStringList translations =
            multiLanguage ? faults.translations.value(objectName) : QStringList();
        // Translations use the label's own font; the colour stays empty because it has no bearing
        // on the height.
        for (const QString &translation : translations)
            tellCutOff(faults, *this, {translation, {}, QString::number(fontID)});
        return tellTextFaults(faults, {writeAddr, defaultText, fontID, encoding, wordLength,
                                       encoding == FontEncoding::TrueType, translations});
    }
    if (parameterAddr != noAddress) // where nothing puts them
        faults.add(faults.tr("a static text with a parameterAddr is never shown"));
    const auto constant = constantText(faults.project);
    // An unknown constant text ends the loop at once. Otherwise each language is checked in its
    // own font, which may lack characters that another has.
    for (int language = 0; constant && language < faults.project.languageCount; ++language) {
        const ConstantText::Version version = constant->inLanguage(language);
        tellLackedCharacter(faults, version.text, version.fontId.toInt());
        tellCutOff(faults, *this, version);
    }
}

QString LabelPara::takeFont(const ProjectFacts &project)
{
    // The present fontHeight goes into the lookup and is then replaced by the answer, so the call
    // has to come before the assignments.
    const FontInfo font = fontInfoOf(project.fontFolder(), fontID, fontHeight);
    fontWidth = font.width;
    fontHeight = font.height;
    encoding = font.encoding;
    // May be empty, which TextBlock takes as having no font: it then measures 0 and draws nothing.
    return fontFileOf(project.fontFolder(), fontID);
}

std::optional<ConstantText> LabelPara::constantText(const ProjectFacts &project) const
{
    if (Constant_Num == 0) // none
        return {};
    // Shared by the labels and kept between calls, since each TextBlock of a static text asks
    // again. The lambda's figure grows with the file: 3 texts give 601, and a failed read gives 0.
    static FileCache<std::optional<ConstantTexts>> cache(4);
    const auto texts = cache.get(project.constantTextFile(), readConstantTexts,
                                 [](auto &texts) { return texts ? 1 + texts->size() * 200 : 0; });
    const ConstantText *found = texts ? findConstantText(*texts, QString::number(Constant_Num)) : nullptr;
    // Hands out a copy, so the result doesn't depend on how long the cache keeps its entry.
    return found ? std::optional(*found) : std::nullopt;
}

void LabelPara::takeConstantText(const ProjectFacts &project)
{
    const auto found = constantText(project);
    // An unknown number, or none, leaves the label with the wording, colour and font it had.
    if (!found)
        return;
    // Language 0 is the one the canvas shows; tellFaults() looks at the others.
    const ConstantText::Version first = found->inLanguage(0);
    Constant_Num = quint16(found->number.toInt());
    defaultText = first.text;
    fontColor = quint32(hexTextToInt(first.colour));
    fontID = quint8(first.fontId.toInt());
}

} // namespace

const WidgetType &labelType()
{
    // Built at the first call and kept until the program ends, so the returned reference stays
    // valid. Each entry ties a word to a member and a form, and the members named here are those
    // that editor(), uses() and hasRow() test for; staticText has no row, and hasRow() hides that
    // of Constant_Num in ordinary labels.
    static const WidgetTypeOf<P> type(
        {.word = "label",
         .capacity = 512,
         .refusal = "Error label index:",
         .full = "New Label id is over the maximum",
         .list = WidgetTraits::Display,
         .tools = {{"label", "  Ready to make a new Label", "Text"},
                   {"Statictext", "  Ready to make a new Static text", "Static text"}},
         .group = WidgetGroup::Text,
         .contained = true},
        {{"writeAddr", at<&P::writeAddr>, form::variable, "变量地址"},
         {"wordLength", at<&P::wordLength>, form::decimal, "数据长度(Word)"},
         fields::rectangle(),
         {"fontWidth", at<&P::fontWidth>, form::decimal, "字体宽度"},
         {"fontHeight", at<&P::fontHeight>, form::decimal, "字体高度"},
         {"fontID", at<&P::fontID>, form::fontId, "字库ID", edit::font},
         {"encoding", at<&P::encoding>, form::encoding, "字库编码"},
         {"alignment", at<&P::alignment>, form::alignment, "对齐方式", edit::alignment},
         {"Horizontal_spacing", at<&P::Horizontal_spacing>, form::byte, Caption("水平间距", "Horizontal")},
         {"Vertical_spacing", at<&P::Vertical_spacing>, form::byte, Caption("垂直间距", "Vertical")},
         {"backgroundColor", at<&P::backgroundColor>, form::flag, "背景色使能", edit::enableDisable},
         {"background_Color", at<&P::background_Color>, form::colour, Caption("    _颜色", "    _color"),
          edit::colour("Select Label Color")},
         {"fontColor", at<&P::fontColor>, form::colour, "字体颜色", edit::colour("Select Label Color")},
         {"defaultText", at<&P::defaultText>, form::escapedText, "初始字符串", edit::languages},
         fields::parameterAddr(),
         fields::name(),
         {"passwordMode", at<&P::passwordMode>, form::toggle, "密码模式", edit::enableDisable},
         Field("multi-language", at<&P::multiLanguage>, form::flag, Caption("多国语言", "multiLanguage"),
               edit::enableDisable)
             .explained(languageSwitch),
         {"staticText", at<&P::staticText>, form::flag, noRow},
         {"Constant_Num", at<&P::Constant_Num>, form::decimal, "固定变量编号", edit::constantText},
         fields::overlay(),
         fields::lock()});
    return type;
}
