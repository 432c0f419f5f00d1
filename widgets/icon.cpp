// One picture of a numbered series, chosen by the value of a variable.
#include "common/names.h"
#include "common/pictures.h"
#include "common/text.h"
#include "widgets/numbers.h"
#include "widgets/types.h"

namespace {

struct IconPara : WidgetPara
{
    quint16 parameterAddr = noAddress;
    quint16 hiddenNumber = 2; // only carried along
    quint16 writeAddr = 0, byteLength = 2;
    quint16 minDisplayID = 0, maxDisplayID = 0; // the values that show the first and the last picture
    QString firstIcon, lastIcon, dataFormat, defaultDisplayID, Display_mode = "Disable";
};

using P = IconPara;

// A picture's name stands for the value that shows it; one outside the series for a value that shows none.
int defaultValueOf(const P &p)
{
    if (p.defaultDisplayID.indexOf(u'.') < 1)
        return p.defaultDisplayID.toInt();
    const int number = fileNumberOf(p.defaultDisplayID), first = fileNumberOf(p.firstIcon);
    return number >= first && number <= fileNumberOf(p.lastIcon) ? number - first + p.minDisplayID
                                                                 : p.maxDisplayID + 1;
}

class IconType : public WidgetTypeOf<P>
{
public:
    IconType()
        : WidgetTypeOf(
              {.word = "icon",
               .capacity = 128,
               .refusal = "Error edit index:",
               .full = "New Icon id is over the maximum",
               .list = WidgetTraits::Display,
               .tools = {{"icon", "  Ready to make a new Icon", "Icon"}},
               .group = WidgetGroup::Picture,
               .pictureFit = WidgetTraits::SameSize,
               .container = 10,
               .contained = true,
               .sizeFromPreview = true},
              {{"parameterAddr", at<&P::parameterAddr>, form::address, 1, "参数地址"},
               {"hiddenNumber", at<&P::hiddenNumber>, form::decimal},
               {"writeAddr", at<&P::writeAddr>, form::hex4, 2, "变量地址"},
               {"byteLength", at<&P::byteLength>, form::decimal, 3, "数据长度(byte)"},
               fields::rectangle(4),
               {"firstIcon", at<&P::firstIcon>, form::text, 8, "首张图片", edit::firstPicture},
               {"lastIcon", at<&P::lastIcon>, form::text, 9, "末张图片", edit::lastPicture},
               {"dataFormat", at<&P::dataFormat>, form::text, 10, "图片取模格式", edit::pictureFormat},
               {"defaultDisplayID", at<&P::defaultDisplayID>, form::text, 11, "变量初始值"},
               {"minDisplayID", at<&P::minDisplayID>, form::decimal, 12, "首张图片映射值"},
               {"maxDisplayID", at<&P::maxDisplayID>, form::decimal, 13, "末张图片映射值"},
               fields::name(),
               {"Display_mode", at<&P::Display_mode>, form::toggle, 14, Caption("显示方式", "displayMode"),
                edit::enableDisable},
               fields::overlay(),
               fields::lock()})
    {
    }

    void readdress(P &p, int &next) const override { p.writeAddr = quint16(next++); }

    void repair(P &p) const override
    {
        p.minDisplayID = qMin<quint16>(p.minDisplayID, 0xFFFE);
        orderLimits(p.minDisplayID, p.maxDisplayID);
    }

    QString cell(const P &p, const Field &field, const QString &text) const override
    {
        const bool isDefault = field.key == QLatin1String("defaultDisplayID");
        return isDefault && !text.isEmpty() ? QString::number(defaultValueOf(p)) : text;
    }

    QImage draw(P &p, const ProjectFacts &project) const override { return project.icon(p.firstIcon); }

    IconUse icons(const P &p) const override
    {
        IconUse use = iconUseOfFields(p);
        use.kind = IconUse::Frames;
        use.format = pictureFormatToCode(p.dataFormat);
        return use;
    }

    void compileRecord(const P &p, RecordWriter &record) const override
    {
        const QSize size = imageSizeOf(record.build.project.iconPath(p.firstIcon));

        record.display(3, p.parameterAddr);
        record.le16(p.writeAddr);
        record.corner(
            record.turned({quint16(p.X), quint16(p.Y), quint16(size.width()), quint16(size.height())}));
        record.icon(p.firstIcon);
        record.icon(p.lastIcon);
        record.le16(p.minDisplayID).le16(p.maxDisplayID);
        record.flag(p.Display_mode);
        record.le16(p.overlay);

        if (!p.defaultDisplayID.isEmpty() &&
            !record.build.varImage.storeWord(p.writeAddr, quint16(defaultValueOf(p))))
            record.error(": write address is more than Max value");
        record.parameterBlock(p.parameterAddr, 17, ": Icon parameterAddr + datas are more than Max value");
    }
};

} // namespace

const WidgetType &iconType()
{
    static const IconType type;
    return type;
}
