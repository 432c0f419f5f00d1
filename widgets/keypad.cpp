// The number keypad that pops up over the page when its area is touched.
#include "common/names.h"
#include "common/text.h"
#include "fonts/fonts.h"
#include "widgets/host.h"
#include "widgets/numberentry.h"
#include "widgets/types.h"

namespace {

// Adds a number's type, digits and limits to what HostPara does for touch and trigger. The layout
// of the number is checked in tellFaults, and the popup is drawn by part.
struct KeypadPara : HostPara
{
    quint16 writeAddr = noAddress;
    quint16 byteLength = 8;
    quint16 kpad_X = 0, kpad_Y = 0;
    quint16 input_X = 20, input_Y = 10;
    qint32 input_Max = 0, input_Min = 0;
    quint8 integerDigit = NumberEntry::anyDigits, decimalDigit = 0;
    quint8 fontWidth = 16;
    quint32 fontColor = 0, cursorColor = 0;
    QString inputLimit = "false", inputMode = "New", alignment = "Left";
    bool cursorEnable = true;
    QString fontID, dataType = "short", pageID, reservedText, backgroundPage;

    // Does nothing on purpose of the override: a new keypad starts from the defaults of its fields
    // and copies none from the latest one.
    void start(const Creation &) override {}
    void takeAddresses(FreeAddresses &free) override;
    void repair() override { orderLimits(input_Min, input_Max); }
    void refresh(const ProjectFacts &project) override;
    void takeFontInfo(const ProjectFacts &project) override { refresh(project); }
    // Taken from the type and not from byteLength, so it is right even before refresh has brought
    // byteLength into line.
    int bytesAt(const Field &) const override { return byteLengthOfType(dataType); }
    QString labelText() const override { return name; }
    QString keyboardPage() const override { return pageID; }
    int highestDigitWritten() const override
    {
        // The limits narrow the digits only while they are switched on; otherwise any digit may be
        // typed, up to 9.
        return inputLimit == QLatin1String("true") ? highestDigit(input_Min, input_Max) : 9;
    }
    WidgetPart part(int part, const ProjectFacts &project) const override;
    // backgroundPage serves only the picture that part makes and never reaches the record, so it
    // does not count as a use of that page.
    bool uses(const Field &field) const override { return !field.is<&KeypadPara::backgroundPage>(); }
    void tellFaults(WidgetFaults &faults) const override;
    void compileRecord(RecordWriter &record) const override;
};

using P = KeypadPara;
const Editor colour = edit::colour("Select Clock Color");

// The table ties the position rows to these numbers, and part gets them back to choose what to
// draw.
enum Part { KeypadPart = 1, EntryPart = 2 };

void KeypadPara::takeAddresses(FreeAddresses &free)
{
    // Asks for byteLength bytes, which is 8 as long as refresh has not yet set it to the size of
    // the type.
    writeAddr = free.take(byteLength);
}

void KeypadPara::refresh(const ProjectFacts &project)
{
    // The keypad stores no height, so fontWidth is both the size asked of the font and the place
    // for the width that comes back.
    fontWidth = quint8(fontInfoOf(project.fontFolder(), fontIdOf(fontID), fontWidth).width);
    byteLength = byteLengthOfType(dataType);
}

WidgetPart KeypadPara::part(int part, const ProjectFacts &project) const
{
    // Any part other than KeypadPart is drawn as the entry's text, with fontWidth standing in for
    // the height.
    return part == KeypadPart ? popupPart(project, pageID, backgroundPage)
                              : popupTextPart(project, pageID, fontID, fontWidth);
}

void KeypadPara::tellFaults(WidgetFaults &faults) const
{
    HostPara::tellFaults(faults);
    // Needed even when the keypad reports to the host, whereas the text keyboards drop this demand
    // then.
    faults.needVariable(writeAddr);
    // The corner is stored unsigned but read as signed, so 0xFFF6 means 10 pixels left of or above
    // the origin.
    faults.checkKeyboard({qint16(kpad_X), qint16(kpad_Y)}, pageID);
    // A page without known keys gives an empty set: no key is complained about below, and the
    // number is taken to have no minus key.
    const QSet<int> keys = faults.others.keyCodes.value(firstNumberOf(pageID));
    int one = 0; // as keyboards with a Shift key need it
    // Finds a key with two characters whose low byte is the digit 1, such as 0x2131: it is above
    // 0xFF and its low byte is 0x31. The greatest one is kept, because a QSet has no fixed order
    // and the message should not change from run to run.
    for (int key : keys)
        if (key > 0xFF && (key & 0xFF) == '1')
            one = qMax(one, key);
    // A plain 0x0031 on the page settles it even if such a key is there too. With no 1 in either
    // form, one stays 0 and nothing is told.
    if (one && !keys.contains('1'))
        faults.add(faults.tr("keys like %1 type nothing here: give it a page with keyCodes like 0x0031")
                       .arg(intToHexText(one, 4)));
    // The limits are handed over even when they are off, with isLimited to tell so. Only a plain
    // 0x002D counts as the minus key.
    tellMisfit(faults, {.layout = {writeAddr, dataType, integerDigit, decimalDigit},
                        .frame = {X, Y, W, H},
                        .isLimited = inputLimit == QLatin1String("true"),
                        .least = input_Min,
                        .most = input_Max,
                        .hasMinus = keys.contains('-')});
}

void KeypadPara::compileRecord(RecordWriter &record) const
{
    // Has to come first: it writes the touch code and the area, and puts the trigger value into
    // that area when the host presses the keypad.
    compileHost(*this, 0x02, record);
    record.le16(writeAddr).u8(dataTypeToCode(dataType)).u8(integerDigit).u8(decimalDigit);

    record.popupCorner({kpad_X, kpad_Y}, pageID);
    record.popupPoint({input_X, input_Y}, pageID);
    record.u8(fontIdOf(fontID)).u8(fontWidth).u8(cursorEnable);
    record.page(pageID);
    // Only this flag says whether the limits hold. They are written either way, so the fields
    // after them stay at the same offsets.
    record.u8(inputLimit == QLatin1String("true"));
    // The maximum goes first, and a negative limit keeps its bits: -5 becomes 0xFFFFFFFB, stored
    // as FB FF FF FF.
    record.le32(quint32(input_Max)).le32(quint32(input_Min)).u8(leftMiddleRightToIndex(alignment));
    record.colour(fontColor);
    record.colour(cursorColor);
    // Any text other than New, even an empty one, is written as 1.
    record.u8(inputMode == QLatin1String("New") ? 0 : 1);
}

} // namespace

const WidgetType &keypadType()
{
    // The rows for reporting and for the trigger value come from the shared functions in fields,
    // so they match those of other host widgets. reservedText has no row and is not compiled; it
    // is only kept with the widget.
    static const WidgetTypeOf<P> type(
        {.word = "keypad",
         .capacity = 128,
         .refusal = "Error keypad index:",
         .full = "New Keypad id is over the maximum",
         .list = WidgetTraits::Touch,
         .tools = {{"keypad", "  Ready to make a new Keypad", "Keypad"}},
         .group = WidgetGroup::Input,
         .opensPopup = true},
        {{"writeAddr", at<&P::writeAddr>, form::inputAddress, "变量地址"},
         {"byteLength", at<&P::byteLength>, form::decimal, "数据长度(byte)"},
         fields::rectangle(),
         {"kpad_X", at<&P::kpad_X>, form::decimal, "键盘弹出X坐标", edit::part(KeypadPart)},
         {"kpad_Y", at<&P::kpad_Y>, form::decimal, "键盘弹出Y坐标", edit::part(KeypadPart)},
         {"input_X", at<&P::input_X>, form::decimal, "数字输入框X坐标", edit::part(EntryPart)},
         {"input_Y", at<&P::input_Y>, form::decimal, "数字输入框Y坐标", edit::part(EntryPart)},
         {"input_Max", at<&P::input_Max>, form::signedDecimal, "输入最大值"},
         {"input_Min", at<&P::input_Min>, form::signedDecimal, "输入最小值"},
         {"integerDigit", at<&P::integerDigit>, form::decimal, "数字整数位数"},
         {"decimalDigit", at<&P::decimalDigit>, form::decimal, "数字小数位数"},
         {"fontWidth", at<&P::fontWidth>, form::decimal, "数字字体宽度"},
         {"inputLimit", at<&P::inputLimit>, form::text, "输入限制开关", edit::trueFalse},
         {"inputMode", at<&P::inputMode>, form::text, "输入模式", edit::newModify},
         {"alignment", at<&P::alignment>, form::text, "对齐方式", edit::leftMiddleRight},
         {"cursorColor", at<&P::cursorColor>, form::colour, "光标颜色", colour},
         {"cursorEnable", at<&P::cursorEnable>, form::toggle, "光标使能", edit::enableDisable},
         {"fontID", at<&P::fontID>, form::text, "字库ID", edit::font},
         {"dataType", at<&P::dataType>, form::dataType, "数据类型", edit::dataTypeLong},
         {"pageID", at<&P::pageID>, form::text, "键盘页ID", edit::page},
         {"reservedText", at<&P::reservedText>, form::text, noRow},
         {"fontColor", at<&P::fontColor>, form::colour, "字体颜色", colour},
         fields::name(),
         fields::reportToHost(),
         {"backgroundPage", at<&P::backgroundPage>, form::text, "背景页ID", edit::page},
         fields::hostControl(),
         fields::lock()});
    return type;
}
