// The rotary encoder with a list of up to 16 functions; its variable holds the number of the active one.
#include "widgets/encoderitems.h"
#include "widgets/types.h"

#include <array>

namespace {

constexpr int itemCount = 16;

struct EncoderPara : WidgetPara
{
    EncoderPara() { items.fill("NULL"); }

    quint16 writeAddr = 0;
    std::array<QString, itemCount> items;

    void start(const Creation &creation) override { writeAddr = quint16(creation.nextWriteAddr++); }
    QString labelText() const override { return name; }
    void compileRecord(RecordWriter &record) const override;
};

using P = EncoderPara;

const Form itemText{[](const ValueRef &to, const QString &text) {
                        form::text.read(to, text.size() <= 4 ? QStringLiteral("NULL") : text);
                    },
                    [](const ValueRef &from) { return form::text.write(from); }};

template <int item> Field itemField()
{
    static const QByteArray english = "item" + QByteArray::number(item);
    static const QByteArray chinese = "项目" + QByteArray::number(item);
    return Field("item", at<&P::items, item>, itemText, 6 + item, {chinese.constData(), english.constData()},
                 {Editor::Items, "", "", item})
        .endingAt(";");
}

template <int... item> std::vector<Field> itemFields(std::integer_sequence<int, item...>)
{
    return {itemField<item>()...};
}

void EncoderPara::compileRecord(RecordWriter &record) const
{
    record.longDisplay(14);
    record.le16(writeAddr);
    for (const QString &text : items)
        if (const EncoderItemPtr item = encoder_ParseItem(text))
            item->compile(record);
}

} // namespace

const WidgetType &encoderType()
{
    static const WidgetTypeOf<P> type({.word = "encoder",
                                       .capacity = 8,
                                       .refusal = "Error Encoder index:",
                                       .full = "New Encoder id is over the maximum",
                                       .list = WidgetTraits::Display,
                                       .tools = {{"encoder", "  Ready to make a new Encoder", "Encoder"}},
                                       .group = WidgetGroup::Input},
                                      {{"writeAddr", at<&P::writeAddr>, form::hex4, 1, "变量地址"},
                                       fields::rectangle(2),
                                       fields::name().endingAt(",;"),
                                       itemFields(std::make_integer_sequence<int, itemCount>()),
                                       fields::lock()});
    return type;
}
