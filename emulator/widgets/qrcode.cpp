// A text of the variables as a QR code.
#include "common/qrcode.h"
#include "emulator/widgets/kinds.h"

namespace {

// Reads a text from the variables, decodes it and draws it as a QR code at the record's position.
// The size comes in steps of 50 and at most 50 of them: 3 gives 150, and 60 gives 2500.
constexpr int sizeUnit = 50, mostUnits = 50;

struct Fields
{
    quint16 writeAddr = 0, byteLength = 0, x = 0, y = 0;
    quint8 size = 0;

    void layout(auto &&fields) { fields(writeAddr, byteLength, x, y, size); }
};

QString textOf(const QByteArray &bytes) // UTF-8, else one character a byte
{
    const QString text = QString::fromUtf8(bytes);
    // Invalid UTF-8 decodes to replacement characters, so finding one selects Latin-1.
    return text.contains(QChar::ReplacementCharacter) ? QString::fromLatin1(bytes) : text;
}

class Qrcode : public WidgetOf<Fields>
{
public:
    using WidgetOf::WidgetOf;

private:
    bool showsChange() const override { return board.vars.changed(f.writeAddr, f.byteLength); }

    QRegion draw(const Canvas &canvas) override
    {
        const QByteArray text = board.vars.bytes(f.writeAddr, 2 * VarMemory::wordCount);
        // Passing constData() ends the text at its first zero byte; byteLength serves
        // showsChange() alone.
        const QImage code = drawQrCode(textOf(text.constData()), sizeUnit * qMin<int>(f.size, mostUnits));
        canvas.draw({f.x, f.y}, code);
        return QRect({f.x, f.y}, code.size());
    }
};

} // namespace

const WidgetKind qrcodeKind{WidgetKind::Display, 7, makeWidget<Qrcode>};
