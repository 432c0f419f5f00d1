// The text of a variable as a QR code.
#include "common/qrcode.h"
#include "common/pictures.h"
#include "common/text.h"
#include "fonts/fontbin.h"
#include "format/devicetext.h"
#include "widgets/types.h"

namespace {

// The code is a square whose side follows from size alone, so refresh() overwrites W and H. The
// text lives in the variable's memory, and the record only says where it is and how long it may
// be.
struct QrcodePara : WidgetPara
{
    // Has an entry in the field table without a row, and is not written by compileRecord().
    quint16 reserved = 2;
    quint16 writeAddr = 0, byteLength = 200;
    quint8 size = 2; // in 50 pixels
    QString content = "https://www.example.com";

    int side() const { return 50 * size; }

    void start(const Creation &creation) override;
    void takeAddresses(FreeAddresses &free) override;
    void refresh(const ProjectFacts &) override;
    int bytesAt(const Field &) const override { return byteLength; }
    QImage preview(const ProjectFacts &) const override;
    void compileRecord(RecordWriter &record) const override;
};

using P = QrcodePara;

// Codes for a wireless network are full of ";": only texts that would break the line are escaped.
QString lineTextOf(const QString &content)
{
    // Two things make a text unfit to stand as it is: a separator in it, or a sequence that
    // unescaping would change. The second test keeps a text that merely looks escaped from coming
    // back different.
    const bool isPlain = withoutSeparators(content) == content && unescapeHexText(content) == content;
    return isPlain ? content : escapeHexText(content);
}

// The last two functions convert between the saved line and the table cell, so the user sees the
// plain text while the line holds the escaped one.
const Form content{
    [](const ValueRef &to, const QString &text) { form::escapedText.read(to, text); },
    [](const ValueRef &from) { return lineTextOf(form::text.write(from)); },
    [](const QString &lineText, const ProjectFacts &) { return unescapeHexText(lineText); },
    [](const QString &cell, const QString &, const ProjectFacts &) { return lineTextOf(cell); }};

void QrcodePara::start(const Creation &creation)
{
    writeAddr = creation.addresses.take(byteLength / 2);
    W = H = qint16(side());
}

void QrcodePara::takeAddresses(FreeAddresses &free)
{
    writeAddr = free.take(byteLength);
}

void QrcodePara::refresh(const ProjectFacts &)
{
    // A size of 0 would give a code without any area, so it becomes 1, a side of 50.
    size = qMax<quint8>(size, 1);
    // Even 255, the largest quint8, gives 12750, which fits in a qint16.
    W = H = qint16(side());
}

// The module does not turn it with the screen.
QImage QrcodePara::preview(const ProjectFacts &project) const
{
    // Turned back by as many quarters as the screen is turned: one quarter for a rotationIndex of
    // 1.
    return content.isEmpty() ? QImage() : turned(drawQrCode(content, side()), -project.rotationIndex);
}

void QrcodePara::compileRecord(RecordWriter &record) const
{
    record.display(7);
    record.le16(writeAddr).le16(byteLength);
    record.corner(record.turnedArea());
    record.u8(size);

    // One byte is kept for the closing zero, so a byteLength of 200 leaves 199 for text; qMax()
    // keeps a length of 0 from giving -1.
    const int room = qMax(0, byteLength - 1);
    const QByteArray text = encodeDeviceText(content, FontEncoding::TrueType, room);
    // Fewer bytes than the whole text has in UTF-8 mean that it was cut. The error is noted and
    // the shortened text is still stored.
    if (text.size() < content.toUtf8().size())
        record.error(": content is longer than byteLength");
    if (!record.build.varImage.store(writeAddr, text + '\0'))
        record.error(":  more than Max value");
    record.parameterBlock(": PRCode parameterAddr + datas are more than Max value");
}

} // namespace

const WidgetType &qrcodeType()
{
    static const WidgetTypeOf<P> type(
        {.word = "qrcode",
         .capacity = 16,
         .refusal = "Error edit index:",
         .full = "New QRCode id is over the maximum",
         .list = WidgetTraits::Display,
         .tools = {{"qrcode", "  Ready to make a new QRCode", "QR code"}},
         .group = WidgetGroup::Text,
         .sizeFromPreview = true},
        {fields::parameterAddr(),
         {"reserved", at<&P::reserved>, form::decimal, noRow},
         {"writeAddr", at<&P::writeAddr>, form::variable, "变量地址"},
         {"byteLength", at<&P::byteLength>, form::decimal, "数据长度(byte)"},
         fields::rectangle(),
         {"size", at<&P::size>, form::upTo<50>, Caption("尺寸x50px", "size(50pixels)")},
         {"content", at<&P::content>, content, "初始值"},
         fields::name(),
         fields::lock()});
    return type;
}
