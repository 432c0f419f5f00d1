// The rotary encoder with a list of up to 16 functions; its variable holds the number of the active one.
#include "widgets/encoderitems.h"
#include "widgets/types.h"

#include <array>

namespace {

constexpr int itemCount = 16;

// The items are kept as texts and parsed anew whenever their variables, reported values or record
// are asked for. No parsed item is stored, so a changed text takes effect at the next call and
// there is no second copy to keep in step.
struct EncoderPara : WidgetPara
{
    EncoderPara() { items.fill("NULL"); }

    quint16 writeAddr = 0;
    std::array<QString, itemCount> items;

    void start(const Creation &creation) override { writeAddr = creation.addresses.take(); }
    QVector<ParaVariable> variables() const override
    {
        return WidgetPara::variables() + ofItems(&Para::variables);
    }
    QVector<ReportedValue> reportedValues() const override { return ofItems(&Para::reportedValues); }
    quint16 selectionAddr() const override { return writeAddr; }
    int highestDigitWritten() const override { return 9; }
    QString labelText() const override { return name; }
    void compileRecord(RecordWriter &record) const override;

private:
    // Runs one of Para's list methods on each item that can be parsed and joins the results. The
    // call through the member pointer is still virtual, so an item's own overrides apply. Empty
    // places and unknown kinds parse to null and are passed over.
    template <class Named> QVector<Named> ofItems(QVector<Named> (Para::*list)() const) const
    {
        QVector<Named> all;
        for (int i = 0; i < itemCount; ++i)
            if (const EncoderItemPtr item = encoder_ParseItem(items[size_t(i)]))
                for (Named &named : ((*item).*list)()) {
                    // Several items can use the same key, so the item's number is put in front:
                    // writeAddr of item 3 becomes item3_writeAddr.
                    named.key.prepend(QStringLiteral("item%1_").arg(i));
                    all += named;
                }
        return all;
    }
};

using P = EncoderPara;

// Texts of up to four characters are read as "NULL", which also covers an empty place. A longer
// text is stored even if its kind is unknown, whereas an entered cell must be empty, "NULL" or
// parsable, or lineText is returned instead.
const Form itemText{[](const ValueRef &to, const QString &text) {
                        form::text.read(to, text.size() <= 4 ? QStringLiteral("NULL") : text);
                    },
                    form::text.write, nullptr,
                    [](const QString &cell, const QString &lineText, const ProjectFacts &) {
                        const bool isItem = cell.isEmpty() || cell == "NULL" || encoder_ParseItem(cell);
                        return isItem ? cell : lineText;
                    }};

template <int item> Field itemField()
{
    // Field receives bare character pointers, so the arrays are static to keep them valid. Being a
    // template, the function has its own pair for each item number.
    static const QByteArray key = "item" + QByteArray::number(item);
    static const QByteArray chinese = "项目" + QByteArray::number(item);
    return Field(key.constData(), at<&P::items, item>, itemText, chinese.constData(),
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
    // An empty place writes nothing, so later items move up: with item 0 empty and item 1 filled,
    // item 1 comes first in the record.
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
                                      {{"writeAddr", at<&P::writeAddr>, form::variable, "变量地址"},
                                       fields::rectangle(),
                                       fields::name().endingAt(",;"),
                                       itemFields(std::make_integer_sequence<int, itemCount>()),
                                       fields::lock()});
    return type;
}
