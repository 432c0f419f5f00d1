// One picture of a numbered series, chosen by the value of a variable.
#include "common/pictures.h"
#include "common/text.h"
#include "widgets/numbers.h"
#include "widgets/types.h"

namespace {

// The series runs from firstIcon to lastIcon, the values from minDisplayID to maxDisplayID. The
// two ranges are stored apart, so enter keeps them equally long where it can and tellFaults
// reports values that run past the pictures.
struct IconPara : WidgetPara
{
    quint16 hiddenNumber = 2; // only carried along
    quint16 writeAddr = 0, byteLength = 2;
    quint16 minDisplayID = 0, maxDisplayID = 0; // the values that show the first and the last picture
    QString firstIcon, lastIcon, dataFormat, defaultDisplayID;
    bool Display_mode = false;

    void takeAddresses(FreeAddresses &free) override { writeAddr = free.take(); }
    void enter(const Cells &cells, const ProjectFacts &project) override;
    void repair() override;
    void refresh(const ProjectFacts &) override;
    QString cell(const Field &field, const QString &text) const override;
    QImage preview(const ProjectFacts &project) const override { return project.icon(firstIcon); }
    IconUse iconUse() const override;
    bool showsOthers(quint16 selectionAddr) const override
    {
        // Without the test for noAddress, an icon that has no variable would match a selection
        // that has none either.
        return Display_mode || (writeAddr == selectionAddr && writeAddr != noAddress);
    }
    void tellFaults(WidgetFaults &faults) const override;
    void compileRecord(RecordWriter &record) const override;
};

using P = IconPara;

// A picture's name stands for the value that shows it; one outside the series for a value that shows none.
int defaultValueOf(const P &p)
{
    // Text without a dot, or with one at its very start, is read as a number; toInt gives 0 where
    // it is none.
    if (p.defaultDisplayID.indexOf(u'.') < 1)
        return p.defaultDisplayID.toInt();
    // With pictures 10 to 14 and minDisplayID 5, a name numbered 12 gives 12 - 10 + 5 = 7. A name
    // numbered 20 lies outside, so with maxDisplayID 9 it gives 10, the first value past the
    // series.
    const int number = fileNumberOf(p.defaultDisplayID), first = fileNumberOf(p.firstIcon);
    return number >= first && number <= fileNumberOf(p.lastIcon) ? number - first + p.minDisplayID
                                                                 : p.maxDisplayID + 1;
}

int picturesBehindFirst(const P &p)
{
    // Pictures 10 to 14 give 4, one less than their count, so that adding it to minDisplayID
    // yields the last value. A first picture without a number, or a last one before the first,
    // gives 0.
    const int first = fileNumberOf(p.firstIcon);
    return first < 0 ? 0 : qMax(0, fileNumberOf(p.lastIcon) - first);
}

// A corrected series keeps one value for each picture, as a new one has it, until its values are set
// otherwise.
void IconPara::enter(const Cells &cells, const ProjectFacts &project)
{
    // Must be worked out before the base class enters the cells, as it compares the old values
    // with the old series. A maxDisplayID of 0 counts as not set yet.
    const bool isEven = maxDisplayID == 0 || maxDisplayID - minDisplayID == picturesBehindFirst(*this);
    WidgetPara::enter(cells, project);
    const bool isNew = cells.contains("firstIcon") || cells.contains("lastIcon");
    // With pictures 10 to 14 on the values 0 to 4, a new lastIcon numbered 16 moves maxDisplayID
    // to 6. A maxDisplayID entered along with the pictures wins, and the sum is capped to fit 16
    // bits.
    if (isNew && isEven && !cells.contains("maxDisplayID"))
        maxDisplayID = quint16(qMin(minDisplayID + picturesBehindFirst(*this), 0xFFFF));
}

void IconPara::repair()
{
    // Leaves room for a greater maxDisplayID: a least value of 0xFFFF becomes 0xFFFE before the
    // two are put in order.
    minDisplayID = qMin<quint16>(minDisplayID, 0xFFFE);
    orderLimits(minDisplayID, maxDisplayID);
}

// Lets the first value be typed as a number or as a picture's name. The name is kept as text here,
// since only the widget knows its series; refresh and cell turn it into a value.
const Form firstValue{form::text.read, form::text.write, nullptr,
                      [](const QString &cell, const QString &lineText, const ProjectFacts &project) {
                          // The empty fallback makes a cell that is no number come back empty,
                          // which tells it from a valid one. An empty cell stays empty and so
                          // clears the value; text that is neither a number nor a numbered picture
                          // gives way to the line's former text.
                          const QString number = form::decimal.apply(cell, {}, project);
                          const bool isPicture = cell.indexOf(u'.') > 0 && fileNumberOf(cell) >= 0;
                          return !number.isEmpty() || cell.isEmpty() ? number : isPicture ? cell : lineText;
                      }};

// The next edit may change the series.
void IconPara::refresh(const ProjectFacts &)
{
    // From here on the text is a plain number, so a later change of the pictures no longer shifts
    // it. Empty text is left alone, because it means that no first value is stored, which differs
    // from 0.
    if (!defaultDisplayID.isEmpty())
        defaultDisplayID = QString::number(defaultValueOf(*this));
}

QString IconPara::cell(const Field &field, const QString &text) const
{
    const bool isDefault = field.is<&P::defaultDisplayID>();
    // Shows the value even while the field still holds a picture's name. Empty text must not pass
    // through defaultValueOf, which would show it as 0.
    return isDefault && !text.isEmpty() ? QString::number(defaultValueOf(*this)) : text;
}

IconUse IconPara::iconUse() const
{
    IconUse use = WidgetPara::iconUse();
    use.kind = IconUse::Frames;
    // The last picture that the values can reach, whatever lastIcon says: with the first numbered
    // 10 and values 5 to 9 it is 10 + 9 - 5 = 14.
    use.shown = use.first + maxDisplayID - minDisplayID;
    return use;
}

// With a first value that has no picture it begins hidden: a lamp or a tab's mark.
void IconPara::tellFaults(WidgetFaults &faults) const
{
    faults.needPicture(firstIcon);
    // Pictures 10 to 14 from the value 5 on end at 9, so a maxDisplayID of 12 is told as a fault.
    // Fewer values than pictures are accepted.
    const int last = minDisplayID + picturesBehindFirst(*this);
    if (!firstIcon.isEmpty() && maxDisplayID > last)
        faults.add(
            faults.tr("its pictures end at the value %1: raise lastIcon or lower maxDisplayID").arg(last));
}

void IconPara::compileRecord(RecordWriter &record) const
{
    // The size is read from the first picture's file and not from the widget's own width and
    // height, so only X and Y of its rectangle reach the record.
    const QSize size = imageSizeOf(record.iconPath(firstIcon));

    record.display(3);
    record.le16(writeAddr);
    record.corner(record.turned({quint16(X), quint16(Y), quint16(size.width()), quint16(size.height())}));
    record.icon(firstIcon);
    record.icon(lastIcon);
    record.le16(minDisplayID).le16(maxDisplayID);
    record.u8(Display_mode);
    record.le16(overlay);

    // The first value is not part of the record: it goes into the build's image of the variables
    // at writeAddr. When storeWord refuses the address, the error is put on this record.
    if (!defaultDisplayID.isEmpty() &&
        !record.build.varImage.storeWord(writeAddr, quint16(defaultValueOf(*this))))
        record.error(": write address is more than Max value");
    record.parameterBlock(": Icon parameterAddr + datas are more than Max value");
}

} // namespace

const WidgetType &iconType()
{
    // Built on the first call and shared by later ones, so the reference stays good while the
    // program runs.
    static const WidgetTypeOf<P> type(
        {.word = "icon",
         .capacity = 128,
         .refusal = "Error edit index:",
         .full = "New Icon id is over the maximum",
         .list = WidgetTraits::Display,
         .layer = WidgetTraits::Icons,
         .tools = {{"icon", "  Ready to make a new Icon", "Icon"}},
         .group = WidgetGroup::Picture,
         .pictureFit = WidgetTraits::SameSize,
         .container = 10,
         .contained = true,
         .sizeFromPreview = true},
        {fields::parameterAddr(),
         {"hiddenNumber", at<&P::hiddenNumber>, form::decimal, noRow},
         {"writeAddr", at<&P::writeAddr>, form::variable, "变量地址"},
         {"byteLength", at<&P::byteLength>, form::decimal, "数据长度(byte)"},
         fields::rectangle(),
         {"firstIcon", at<&P::firstIcon>, form::text, "首张图片", edit::firstPicture},
         {"lastIcon", at<&P::lastIcon>, form::text, "末张图片", edit::lastPicture},
         {"dataFormat", at<&P::dataFormat>, form::text, "图片取模格式", edit::pictureFormat},
         {"defaultDisplayID", at<&P::defaultDisplayID>, firstValue, "变量初始值"},
         {"minDisplayID", at<&P::minDisplayID>, form::decimal, "首张图片映射值"},
         {"maxDisplayID", at<&P::maxDisplayID>, form::decimal, "末张图片映射值"},
         fields::name(),
         {"Display_mode", at<&P::Display_mode>, form::toggle, Caption("显示方式", "displayMode"),
          edit::enableDisable},
         fields::overlay(),
         fields::lock()});
    return type;
}
