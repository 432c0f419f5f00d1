// A text in one of the project's fonts: a variable that the host may write, or one of the constant texts.
#include "common/filecache.h"
#include "common/names.h"
#include "common/pictures.h"
#include "common/text.h"
#include "fonts/fonts.h"
#include "format/constanttexts.h"
#include "format/devicetext.h"
#include "widgets/types.h"

#include <QPainter>

namespace {

struct LabelPara : WidgetPara
{
    quint16 parameterAddr = noAddress;
    quint16 writeAddr = noAddress;
    quint16 wordLength = 20;
    quint16 fontWidth = 32, fontHeight = 32;
    quint8 fontID = 0, encoding = 0, alignment = 0;
    quint16 Horizontal_spacing = 0, Vertical_spacing = 0;
    quint8 backgroundColor = 0; // whether there is a background
    quint32 background_Color = 0xD3D3D3, fontColor = 0;
    quint8 multiLanguage = 0;
    quint8 staticText = 0;
    quint16 Constant_Num = 0;
    QString defaultText, passwordMode = "Disable";
};

using P = LabelPara;

enum Tool { LabelTool, StaticTextTool };

enum Place { Near, Middle, Far };

Place columnOf(const P &p)
{
    return p.alignment < 9 ? Place(p.alignment % 3) : Near;
}

Place rowOf(const P &p)
{
    static constexpr Place rows[]{Middle, Near, Far}; // "Left", "T-Left" and "B-Left" begin a row each
    return p.alignment < 9 ? rows[p.alignment / 3] : Middle;
}

int offsetOf(Place place, int room)
{
    return place == Near || room < 0 ? 0 : place == Middle ? room / 2 : room;
}

// A smaller label would be lost on the canvas.
int shownSize(int size)
{
    return size < 10 ? 25 : size;
}

QImage drawText(const P &p, const QString &file, int width)
{
    const bool isPassword = p.passwordMode == QLatin1String("Enable");
    const QString text = isPassword ? QString(p.defaultText.size(), u'*') : p.defaultText;
    return p.encoding == FontEncoding::TrueType
               ? renderTtfTextBlock(width, p.fontHeight, columnOf(p), text, file, p.fontColor,
                                    p.Horizontal_spacing, p.Vertical_spacing)
               : label_RenderText(width, columnOf(p), text, file, p.fontColor, p.Horizontal_spacing,
                                  p.Vertical_spacing);
}

class LabelType : public WidgetTypeOf<P>
{
public:
    LabelType()
        : WidgetTypeOf(
              {.word = "label",
               .capacity = 512,
               .refusal = "Error label index:",
               .full = "New Label id is over the maximum",
               .list = WidgetTraits::Display,
               .tools = {{"label", "  Ready to make a new Label", "Text"},
                         {"Statictext", "  Ready to make a new Static text", "Static text"}},
               .group = WidgetGroup::Text,
               .contained = true},
              {{"writeAddr", at<&P::writeAddr>, form::hex4, 2, "变量地址"},
               {"wordLength", at<&P::wordLength>, form::decimal, 3, "数据长度(Word)"},
               fields::rectangle(4),
               {"fontWidth", at<&P::fontWidth>, form::decimal, 8, "字体宽度"},
               {"fontHeight", at<&P::fontHeight>, form::decimal, 9, "字体高度"},
               {"fontID", at<&P::fontID>, form::fontId, 10, "字库ID", edit::font},
               {"encoding", at<&P::encoding>, form::encoding, 11, "字库编码"},
               {"alignment", at<&P::alignment>, form::alignment, 12, "对齐方式", edit::alignment},
               {"Horizontal_spacing", at<&P::Horizontal_spacing>, form::decimal, 13,
                Caption("水平间距", "Horizontal")},
               {"Vertical_spacing", at<&P::Vertical_spacing>, form::decimal, 14,
                Caption("垂直间距", "Vertical")},
               {"backgroundColor", at<&P::backgroundColor>, form::flag, 15, "背景色使能",
                edit::enableDisable},
               {"background_Color", at<&P::background_Color>, form::colour, 16,
                Caption("    _颜色", "    _color"), edit::colour("Select Label Color")},
               {"fontColor", at<&P::fontColor>, form::colour, 17, "字体颜色",
                edit::colour("Select Label Color")},
               {"defaultText", at<&P::defaultText>, form::escapedText, 18, "初始字符串", edit::languages},
               {"parameterAddr", at<&P::parameterAddr>, form::address, 1, "参数地址"},
               fields::name(),
               {"passwordMode", at<&P::passwordMode>, form::toggle, 19, "密码模式", edit::enableDisable},
               {"multi-language", at<&P::multiLanguage>, form::flag, 20, Caption("多国语言", "multiLanguage"),
                edit::enableDisable},
               {"staticText", at<&P::staticText>, form::flag},
               {"Constant_Num", at<&P::Constant_Num>, form::decimal, 21, "固定变量编号", edit::constantText},
               fields::overlay(),
               fields::lock()})
    {
    }

    void start(P &p, const Creation &creation) const override
    {
        const QString slot = QString::number(p.index());
        p.staticText = creation.tool == StaticTextTool;
        if (p.staticText) {
            p.name = "sText_" + slot;
            p.defaultText = "Statictext_" + slot;
            return;
        }
        p.defaultText = p.objectName;
        p.writeAddr = quint16(creation.nextWriteAddr);
        creation.nextWriteAddr += 20;
    }

    void readdress(P &p, int &next) const override
    {
        if (p.parameterAddr != P::noAddress) {
            p.parameterAddr = quint16(next);
            next += 16; // holds the 31 bytes of the parameter block
        }
        p.writeAddr = quint16(next);
        next += p.wordLength;
    }

    void repair(P &p) const override
    {
        if (p.encoding > FontEncoding::UnicodeWidths && p.encoding != FontEncoding::Custom)
            p.encoding = FontEncoding::None;
        if (!p.staticText)
            p.Constant_Num = 0;
    }

    void refresh(P &p, const ProjectFacts &project) const override
    {
        if (p.staticText)
            takeConstantText(p, project);
        takeFont(p, project);
    }

    bool hasRow(const P &p, const Field &field) const override { return field.row < 21 || p.staticText; }

    Editor editor(const P &p, const Field &field) const override
    {
        const bool hasLanguages = p.multiLanguage && !p.staticText;
        return field.editor.kind == Editor::Languages && !hasLanguages ? Editor() : field.editor;
    }

    QString text(const P &p) const override { return p.defaultText; }

    QImage draw(P &p, const ProjectFacts &project) const override
    {
        if (p.staticText && p.Constant_Num)
            takeConstantText(p, project);
        const QString file = fontFileOf(project.fontFolder(), p.fontID);
        if (file.isEmpty())
            return transparentImage(shownSize(p.W), shownSize(p.H));

        takeFont(p, project);
        const QImage text = drawText(p, file, shownSize(p.W));
        p.H = qint16(qMax<int>(p.H, text.height()));
        QImage picture = transparentImage(shownSize(p.W), shownSize(p.H));
        if (p.backgroundColor)
            picture.fill(p.background_Color | 0xFF000000);
        QPainter(&picture).drawImage(offsetOf(columnOf(p), picture.width() - text.width()),
                                     offsetOf(rowOf(p), picture.height() - text.height()), text);
        return picture;
    }

    void compileRecord(const P &p, RecordWriter &record) const override
    {
        const int encoding = record.font(p.fontID).encoding;
        const bool isTrueType = encoding == FontEncoding::TrueType;
        record.display(1, p.parameterAddr);
        record.le16(p.writeAddr);
        record.inclusiveArea(record.turnedArea());
        record.colour(p.fontColor);
        record.u8(0);
        record.colour(p.background_Color);
        record.u8(0).u8(p.fontID).u8(isTrueType ? p.fontHeight : 0).le16(p.wordLength);
        record.u8(p.Horizontal_spacing).u8(p.Vertical_spacing).u8(p.alignment);
        record.u8(p.backgroundColor | (p.passwordMode == QLatin1String("Enable") ? 2 : 0));
        record.u8(p.staticText).le16(p.Constant_Num).le16(p.overlay);
        if (p.staticText)
            return;

        const int room = 2 * p.wordLength;
        QByteArray text = encodeDeviceText(p.defaultText, encoding, isTrueType ? room - 1 : room);
        if (isTrueType && room > 0)
            text += '\0';
        if (!text.isEmpty())
            record.storeText(p.writeAddr, text, ": write address is more than Max value");
        const bool isContained = p.overlay != P::noAddress;
        record.parameterBlock(p.parameterAddr, isContained ? 26 : 31,
                              ": label parameterAddr + datas are more than Max value");
    }

private:
    static void takeFont(P &p, const ProjectFacts &project)
    {
        const FontInfo font = fontInfoOf(project.fontFolder(), p.fontID, p.fontHeight);
        p.fontWidth = font.width;
        p.fontHeight = font.height;
        p.encoding = font.encoding;
    }

    static void takeConstantText(P &p, const ProjectFacts &project)
    {
        static FileCache<std::optional<ConstantTexts>> cache(4);
        const auto texts = cache.get(project.constantTextFile(), readConstantTexts,
                                     [](auto &texts) { return texts ? texts->size() * 200 : 0; });
        const ConstantText *found =
            texts ? findConstantText(*texts, QString::number(p.Constant_Num)) : nullptr;
        if (!found)
            return;
        const ConstantText::Version first = found->inLanguage(0);
        p.Constant_Num = quint16(found->number.toInt());
        p.defaultText = first.text;
        p.fontColor = quint32(hexTextToInt(first.colour));
        p.fontID = quint8(first.fontId.toInt());
    }
};

} // namespace

const WidgetType &labelType()
{
    static const LabelType type;
    return type;
}
