// A line of text that scrolls through its rectangle.
#include "fonts/fonts.h"
#include "common/names.h"
#include "common/pictures.h"
#include "format/devicetext.h"
#include "widgets/types.h"

#include <QPainter>

namespace {

struct TextrollPara : WidgetPara
{
    quint16 parameterAddr = noAddress;
    quint16 writeAddr = 0;
    quint16 wordLength = 32;
    quint8 fontWidth = 24, fontHeight = 24;
    quint8 fontID = 0, encoding = 0;
    quint32 fontColor = 0, backgroundColor = 0x0000FF;
    quint16 trailingSpace = 64; // between the text's end and its next beginning
    quint16 interval = 50;      // of a step by one pixel, in 10 ms
    quint8 multiLanguage = 0;
    QString alignment = "Left", scrollMode = "Enable", transparency = "Disable", defaultText;
};

using P = TextrollPara;
const Editor colour = edit::colour("Select TextRoll Color");

class TextrollType : public WidgetTypeOf<P>
{
public:
    TextrollType()
        : WidgetTypeOf(
              {.word = "textroll",
               .capacity = 32,
               .refusal = "Error Textroll index:",
               .full = "New Textroll id is over the maximum",
               .list = WidgetTraits::Display,
               .tools = {{"textroll", "  Ready to make a new TextRoll", "Scrolling text"}},
               .group = WidgetGroup::Text,
               .firstController = 3},
              {{"writeAddr", at<&P::writeAddr>, form::hex4, 2, "变量地址"},
               fields::rectangle(3),
               {"wordLength", at<&P::wordLength>, form::decimal, 7, "数据长度(Word)"},
               {"fontWidth", at<&P::fontWidth>, form::decimal, 8, "字体宽度"},
               {"fontHeight", at<&P::fontHeight>, form::decimal, 9, "字体高度"},
               {"fontID", at<&P::fontID>, form::fontId, 10, "字库ID", edit::font},
               {"encoding", at<&P::encoding>, form::encoding, 11, "字库编码"},
               {"fontColor", at<&P::fontColor>, form::colour, 12, "字体颜色", colour},
               {"backgroundColor", at<&P::backgroundColor>, form::colour, 13, "背景色", colour},
               {"trailingSpace", at<&P::trailingSpace>, form::signedDecimal, 14, "字符串首尾间隔"},
               {"interval", at<&P::interval>, form::decimal, 15, Caption("间隔(10ms)", "interval(10ms)")},
               {"alignment", at<&P::alignment>, form::text, 16, "对齐方式", edit::leftMiddleRight},
               {"scrollMode", at<&P::scrollMode>, form::text, 17, "滚动使能", edit::enableDisable},
               {"defaultText", at<&P::defaultText>, form::escapedText, 18, "初始字符串", edit::languages},
               {"transparency", at<&P::transparency>, form::text, 19, "背景透明使能", edit::enableDisable},
               {"parameterAddr", at<&P::parameterAddr>, form::address, 1, "参数地址"},
               fields::name(),
               {"multi-language", at<&P::multiLanguage>, form::flag, 20, Caption("多国语言", "multiLanguage"),
                edit::enableDisable},
               fields::lock()})
    {
    }

    void start(P &p, const Creation &creation) const override
    {
        p.defaultText = p.objectName;
        readdress(p, creation.nextWriteAddr);
    }

    void readdress(P &p, int &next) const override
    {
        p.writeAddr = quint16(next);
        next += p.wordLength;
    }

    void repair(P &p) const override { p.trailingSpace = quint16(qMin<int>(p.trailingSpace, p.W)); }

    void refresh(P &p, const ProjectFacts &project) const override
    {
        const FontInfo font = fontInfoOf(project.fontFolder(), p.fontID, p.fontHeight);
        p.fontWidth = quint8(font.width);
        p.fontHeight = quint8(font.height);
        p.encoding = font.encoding;
    }

    Editor editor(const P &p, const Field &field) const override
    {
        return field.editor.kind == Editor::Languages && !p.multiLanguage ? Editor() : field.editor;
    }

    QString text(const P &p) const override { return p.defaultText; }

    QImage draw(P &p, const ProjectFacts &project) const override
    {
        QImage picture = transparentImage(p.W, p.H);
        const QString file = fontFileOf(project.fontFolder(), p.fontID);
        if (picture.isNull() || file.isEmpty())
            return picture;
        if (p.transparency == QLatin1String("Disable"))
            picture.fill(p.backgroundColor | 0xFF000000);

        const int side = leftMiddleRightToIndex(p.alignment);
        const QImage text = isTtfFile(file) ? renderTtfTextLine(p.W, p.H, 0, p.fontHeight, side,
                                                                p.defaultText, file, p.fontColor)
                                            : label_RenderText(p.W, side, p.defaultText, file, p.fontColor);
        const bool scrolls = p.scrollMode == QLatin1String("Enable");
        const int room = scrolls ? 0 : (p.W - text.width()) * side;
        QPainter(&picture).drawImage(room / 2, qMax(0, (p.H - text.height()) / 2), text);
        return picture;
    }

    void compileRecord(const P &p, RecordWriter &record) const override
    {
        const FontInfo font = record.font(p.fontID);
        const bool isTrueType = font.encoding == FontEncoding::TrueType;
        const bool hasOwnHeight =
            font.encoding != FontEncoding::None && (isTrueType || p.encoding == FontEncoding::TrueType);

        record.display(9, p.parameterAddr);
        record.le16(p.writeAddr);
        record.inclusiveArea(record.turnedArea());
        record.le16(p.wordLength).u8(p.fontID);
        record.u8(hasOwnHeight ? 0 : font.width)
            .u8(hasOwnHeight ? p.fontHeight : font.height)
            .u8(font.encoding);
        record.u8(leftMiddleRightToIndex(p.alignment));
        record.flag(p.scrollMode);
        record.colour(p.fontColor);
        record.u8(p.interval);
        record.colour(p.backgroundColor);
        record.le16(p.trailingSpace).u8(p.transparency == QLatin1String("Enable") ? 0 : 1);

        const QByteArray text = encodeDeviceText(p.defaultText, font.encoding, 2 * p.wordLength);
        if (!text.isEmpty())
            record.storeText(p.writeAddr, text,
                             isTrueType ? ": write address is more than Max value"
                                        : ":  more than Max value");
        record.parameterBlock(p.parameterAddr, 28,
                              ": Textroll parameterAddr + datas are more than Max value");
    }
};

} // namespace

const WidgetType &textrollType()
{
    static const TextrollType type;
    return type;
}
