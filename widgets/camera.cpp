// The rectangle in which the module shows the picture of its video input.
#include "widgets/types.h"

namespace {

struct CameraPara : WidgetPara
{
    quint16 writeAddr = 0; // the picture shows while this variable is not 0
    quint16 direction = 0;
    quint8 system = 0, channel = 0, contrast = 0, bright = 0, saturation = 0, hue = 0, blueMode = 0;
    QString defaultState = "ON";

    void takeAddresses(FreeAddresses &free) override { writeAddr = free.take(); }
    void repair() override;
    // Whatever else the record would cut to a byte.
    void refresh(const ProjectFacts &) override { direction = direction > 0xFF ? 270 : direction; }
    QString labelText() const override { return name; }
    int highestDigitWritten() const override { return 9; }
    // Of all that lies over its picture, the module draws only the time.
    bool shows(const WidgetPara &held) const override { return held.type->isTypeOf("RTC_"); }
    void compileRecord(RecordWriter &record) const override;
};

using P = CameraPara;

void CameraPara::repair()
{
    if (defaultState != QLatin1String("ON"))
        defaultState = "OFF";
}

void CameraPara::compileRecord(RecordWriter &record) const
{
    record.stayOnPage();
    record.display(32);
    const int parameters = record.size();
    record.le16(writeAddr);
    record.inclusiveArea(record.turnedArea());
    record.u8(direction == 270 ? 250 : direction); // one byte has no room for 270
    record.u8(system).u8(channel).u8(contrast).u8(bright).u8(saturation).u8(hue).u8(blueMode);
    record.le16(overlay);

    VariableImage &variables = record.build.varImage;
    if (!variables.storeWord(writeAddr, defaultState == QLatin1String("ON") ? 1 : 0))
        record.error(": write address is more than Max value");
    // The module expects 18 before the parameters, and a camera without a place for them is reported too.
    if (!variables.store(parameterAddr, char(18) + record.data().mid(parameters), 0))
        record.error(": camera parameterAddr + datas are more than Max value");
}

} // namespace

const WidgetType &cameraType()
{
    static const WidgetTypeOf<P> type(
        {.word = "camera",
         .capacity = 4,
         .refusal = "Error Camera index:",
         .full = "New camera id is over the maximum",
         .list = WidgetTraits::Display,
         .tools = {{"camera", "  Ready to make a new UI_Camera", "Camera"}},
         .needs = Controller::Camera,
         .container = 1},
        {fields::parameterAddr(),
         {"writeAddr", at<&P::writeAddr>, form::variable, "变量地址"},
         fields::rectangle(),
         {"direction", at<&P::direction>, form::decimal, "画面方向"},
         {"system", at<&P::system>, form::decimal, "系统"},
         {"channel", at<&P::channel>, form::decimal, "通道数"},
         {"contrast", at<&P::contrast>, form::decimal, "反差"},
         {"bright", at<&P::bright>, form::decimal, "明亮度"},
         {"saturation", at<&P::saturation>, form::decimal, "饱和度"},
         {"hue", at<&P::hue>, form::decimal, "色调"},
         {"blueMode", at<&P::blueMode>, form::decimal, "蓝色模式"},
         fields::name(),
         Field("defaultState", at<&P::defaultState>, form::text, "默认状态", edit::onOff).endingAt(";,"),
         fields::overlay(),
         fields::lock()});
    return type;
}
