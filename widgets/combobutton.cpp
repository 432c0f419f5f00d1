// A button with actions for a click, a double click and a long press.
#include "common/text.h"
#include "widgets/buttons.h"
#include "widgets/types.h"

namespace {

// What one gesture does. The button has three of these, and the click's differs only in that the
// constructor switches it on.
struct Action
{
    bool function = false;
    quint16 keyValue = 0; // what the host is told
    // By the captions of its fields this counts steps of 50 ms for a double click and of 10 ms for
    // a long press, so 10 means 500 ms and 100 ms. The click's own delay is neither shown nor
    // compiled.
    quint8 delay = 10;
    QString pageGoto;
    // With noAddress the action writes nothing, and canAct() does not count it.
    quint16 writeAddr = WidgetPara::noAddress, writeAddr_value = 0xFFFF;
};

struct ComboButtonPara : HostPara
{
    ComboButtonPara() { click.function = true; }

    QString unpressedIcon, pressedIcon;
    Action click, doubleClick, longPress;

    bool holdsWidgets() const override { return !unpressedIcon.isEmpty(); }
    QImage preview(const ProjectFacts &project) const override { return project.icon(unpressedIcon); }
    QString labelText() const override { return name; }
    bool canAct(const Action &action) const // when it is switched on
    {
        // A key value alone is not enough, since it has an effect only when the host is told.
        return reportToHost || !action.pageGoto.isEmpty() || action.writeAddr != noAddress;
    }
    bool doesNothing() const override;
    QString idleFault() const override
    {
        // For a button that does nothing, an action that could act must be switched off. So if the
        // click could act, its switch is the reason; otherwise the base class names the fault.
        return canAct(click) ? WidgetFaults::tr("it does nothing: its click is switched off")
                             : HostPara::idleFault();
    }
    bool reports(const Field &field) const override;
    std::optional<quint16> triggerValue() const override
    {
        // The click is the one action that the host can trigger, so without it there is no value
        // to send.
        return click.function ? HostPara::triggerValue() : std::nullopt;
    }
    void tellFaults(WidgetFaults &faults) const override;
    void compileRecord(RecordWriter &record) const override;
};

using P = ComboButtonPara;

// Reaches a member of one of the three actions, which takes two steps: first the Action within the
// button, then the member within it. The cast requires that para is a ComboButtonPara. Each pair
// of arguments makes a function of its own, so comparing a field's accessor with one of them tells
// which field it is.
template <auto action, auto member> ValueRef of(Para &para)
{
    return &(static_cast<P &>(para).*action.*member);
}

bool ComboButtonPara::doesNothing() const
{
    // An action counts only if it is both switched on and has something to do. One such action is
    // enough for the button to be useful.
    const auto acts = [this](const Action &action) { return action.function && canAct(action); };
    return !acts(click) && !acts(doubleClick) && !acts(longPress);
}

// The host can only click it. While it is told nothing, only a value that somebody has chosen has a name.
bool ComboButtonPara::reports(const Field &field) const
{
    const bool canHappen = !hostControl || field.at == of<&P::click, &Action::keyValue>;
    // A field whose value is 0 passes only while the host is told; a value such as 0012 passes
    // without that too.
    return HostPara::reports(field) && canHappen && (reportToHost || hexTextToInt(valueOf(field)));
}

void ComboButtonPara::tellFaults(WidgetFaults &faults) const
{
    HostPara::tellFaults(faults);
    // Under host control the double click and the long press cannot happen, so they do not help
    // even when they are switched on.
    if (hostControl && !click.function)
        faults.add(faults.tr("it does nothing: the host can only click it, and its click is switched off"));
}

const Caption valueCaption("    _赋值", "    _value");

// Writes the 11 bytes of a double click or a long press. The click does not use this: its values
// lie apart in the record, with the pressed icon between them, and have neither the filler word
// nor the delay.
void compileAction(const Action &action, RecordWriter &record)
{
    record.le16(action.keyValue).le16(0xFFFF).u8(action.delay);
    record.page(action.pageGoto);
    record.le16(action.writeAddr).le16(action.writeAddr_value);
}

void ComboButtonPara::compileRecord(RecordWriter &record) const
{
    compileHost(*this, 0x0B, record);
    record.icon(unpressedIcon);
    // Click is bit 0, double click bit 1 and long press bit 2: click and long press together give
    // 5. The values of all three are written even when switched off, so this byte alone tells
    // which ones count.
    record.u8(enabledBits({click.function, doubleClick.function, longPress.function}));
    record.le16(click.keyValue);
    record.icon(pressedIcon);
    record.page(click.pageGoto);
    record.le16(click.writeAddr).le16(click.writeAddr_value);
    // Double click goes before long press, in the order of the bits above.
    compileAction(doubleClick, record);
    compileAction(longPress, record);
    record.le16(overlay);
}

} // namespace

// The type is built at the first call and shared from then on. The rows for key values and pages
// depend on the switch of their action through onlyWith(), while those for addresses, written
// values and delays do not.
const WidgetType &comboButtonType()
{
    static const WidgetTypeOf<P> type(
        {.word = "comboButton",
         .capacity = 128,
         .refusal = "Error button index:",
         .full = "New comboButton id is over the maximum",
         .list = WidgetTraits::Touch,
         .layer = WidgetTraits::ComboButtons,
         .tools = {{"comboButton", "  Ready to make a new Combo Button", "Combo button"}},
         .group = WidgetGroup::Button,
         .pictureFit = WidgetTraits::SameSize,
         .container = 4,
         .sizeFromPreview = true},
        {fields::rectangle(),
         fields::icons(at<&P::unpressedIcon>, at<&P::pressedIcon>),
         {"Click_Function", of<&P::click, &Action::function>, form::toggle, Caption("单击功能", "click"),
          edit::enableDisable},
         {"DoubleClick_Function", of<&P::doubleClick, &Action::function>, form::toggle,
          Caption("双击功能", "double click"), edit::enableDisable},
         {"LongPress_Function", of<&P::longPress, &Action::function>, form::toggle,
          Caption("长按功能", "long press"), edit::enableDisable},
         Field("Click_keyValue", of<&P::click, &Action::keyValue>, form::reported, "单击键值")
             .onlyWith(of<&P::click, &Action::function>),
         Field("Click_PageGoto", of<&P::click, &Action::pageGoto>, form::text, "单击跳转页面", edit::page)
             .onlyWith(of<&P::click, &Action::function>),
         {"clickwriteAddr", of<&P::click, &Action::writeAddr>, form::ownAddress,
          Caption("单击变量地址", "writeAddr")},
         {"writeAddr_value", of<&P::click, &Action::writeAddr_value>, form::word, valueCaption},
         Field("DoubleClick_keyValue", of<&P::doubleClick, &Action::keyValue>, form::reported, "双击键值")
             .onlyWith(of<&P::doubleClick, &Action::function>),
         {"DoubleClick_delay", of<&P::doubleClick, &Action::delay>, form::upTo<0xFF>,
          Caption("双击间隔有效时间(50ms)", "DoubleClick_delay(50ms)")},
         Field("DoubleClick_PageGoto", of<&P::doubleClick, &Action::pageGoto>, form::text, "双击跳转页面",
               edit::page)
             .onlyWith(of<&P::doubleClick, &Action::function>),
         {"doubleclickwriteAddr", of<&P::doubleClick, &Action::writeAddr>, form::ownAddress,
          Caption("双击变量地址", "writeAddr")},
         {"doubleclickwriteAddr_value", of<&P::doubleClick, &Action::writeAddr_value>, form::word,
          valueCaption},
         Field("LongPress_keyValue", of<&P::longPress, &Action::keyValue>, form::reported, "长按键值")
             .onlyWith(of<&P::longPress, &Action::function>),
         {"LongPress_delay", of<&P::longPress, &Action::delay>, form::upTo<0xFF>,
          Caption("长按最短时间(10ms)", "LongPress_delay(10ms)")},
         Field("LongPress_PageGoto", of<&P::longPress, &Action::pageGoto>, form::text, "长按跳转页面",
               edit::page)
             .onlyWith(of<&P::longPress, &Action::function>),
         {"longpresswriteAddr", of<&P::longPress, &Action::writeAddr>, form::ownAddress,
          Caption("长按变量地址", "writeAddr")},
         {"longpresswriteAddr_value", of<&P::longPress, &Action::writeAddr_value>, form::word, valueCaption},
         fields::name(),
         fields::reportToHost(),
         fields::hostControl(),
         fields::overlay(),
         fields::lock()});
    return type;
}
