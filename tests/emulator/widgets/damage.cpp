/*
 * Turns any bytes into an image the emulator accepts and then uses it like a restless person:
 * touches, keys, writes and time passing. All choices are drawn from a hash of the input and the
 * clock starts at a fixed time, so an input that fails does so again.
 */
#include "damage.h"

#include "emulator/core/device.h"
#include "emulator/widgets/kinds.h"

namespace {

constexpr int variableBytes = 0x10000;
constexpr int largestSide = 480; // larger panels only take longer

QByteArray withVariables(const QByteArray &smallImage)
{
    // Short input is filled up first, so that the configuration can be read and the variables have
    // their place. The size is limited before sealing, since the check value has to fit the
    // changed fields.
    QByteArray image = smallImage.leftJustified(firstFreeAddress, '\0');
    UiConfig config = readEntry<UiConfig>(ImageReader(image), uiConfigAddress);
    config.xSize = qMin<quint16>(config.xSize, largestSide);
    config.ySize = qMin<quint16>(config.ySize, largestSide);
    ByteWriter writer;
    writeEntry(writer, sealed(config));
    image.replace(uiConfigAddress, writer.size(), writer.data());
    return image.insert(firstFreeAddress, QByteArray(variableBytes, '\0'));
}

// Numbers that follow from the image, for touches and values.
class Choices
{
public:
    explicit Choices(const QByteArray &image)
        : state(qHash(image, 1))
    {
    }
    // Gives 0 to limit - 1, so the limit must be above 0. The lowest 8 bits are dropped because
    // they repeat after few steps in such a generator.
    int below(int limit)
    {
        state = state * 1664525 + 1013904223;
        return int((state >> 8) % quint32(limit));
    }

private:
    quint32 state;
};

} // namespace

// Undoes the insertion in withVariables(), apart from the padding and the changed configuration.
QByteArray withoutVariables(const QByteArray &image)
{
    QByteArray rest = image;
    return rest.remove(firstFreeAddress, variableBytes);
}

void useAnyImage(const QByteArray &smallImage)
{
    const QByteArray image = withVariables(smallImage);
    Choices choices(smallImage);
    Device device(allWidgetKinds(), image, QDateTime(QDate(2024, 5, 6), QTime(7, 8, 9)));
    const QSize panel = device.picture().size();
    for (int round = 0; round < 12; ++round) {
        // One to three touches, as the count runs from 0, 1 or 2 down to 0.
        for (int move = choices.below(3); move >= 0; --move) {
            device.touch({choices.below(panel.width()), choices.below(panel.height())});
            device.step(choices.below(60));
        }
        device.release();
        device.step();
        device.press(EncoderKey(choices.below(5)));
        // Three of four writes go to low variables, the others to the registers from the page on.
        const int address = choices.below(4) ? choices.below(0x400) : Register::Page + choices.below(0x40);
        device.write(address, QByteArray(2 + choices.below(8), char(choices.below(6))));
        device.step(choices.below(120));
    }
}
