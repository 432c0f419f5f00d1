/*
 * Starts the module from its image and gives widgets the ways to change variables, ask for pages
 * and send sounds, camera orders and reports. Changes go through write() or writeNumber(), which
 * store the value and then run applyRegister() for system registers; setting vars directly skips
 * that effect. Reports and media orders gather in output, and a page change waits as a request
 * until takeRequest() fetches it.
 */
#include "emulator/core/board.h"

#include "emulator/core/widget.h"

#include <QtEndian>

namespace {

constexpr quint16 repeats = 0x8000;

// The image holds samples from 0 to 0xFFFE around 0x7FFF.
QByteArray signedSamples(const QByteArray &stored)
{
    // An odd last byte is half a sample and is dropped.
    QByteArray samples = stored.left(stored.size() & ~1);
    for (int i = 0; i < samples.size(); i += 2) {
        char *sample = samples.data() + i;
        // 0x7FFF becomes 0, 0 becomes -32767 and 0xFFFE becomes 32767.
        qToLittleEndian(quint16(qFromLittleEndian<quint16>(sample) - 0x7FFF), sample);
    }
    return samples;
}

} // namespace

Board::Board(const QByteArray &file, const QDateTime &now)
    : image(file)
    , panel(image.panelSize())
    , clock(now.date(), now.time(), Qt::UTC) // a clock on the wall: no hour is ever skipped
{
    const UiConfig &config = image.config;
    if (config.options & UiConfig::InitVariables) {
        const int below = config.commOptions & UiConfig::ModbusMaster ? 0x6000 : VarMemory::firstRegister;
        vars.setBytes(0, image.reader.bytes(image.header.varInitAddr, 2 * below));
    }
    // The settings go in after the image's initial variables, so that these cannot overwrite them.
    // setWord() only stores; applyRegister() below makes them take effect.
    vars.setWord(Register::Brightness, config.brightness);
    vars.setWord(Register::DimmedLevel, config.sleepBrightness);
    vars.setWord(Register::HoldTime, config.holdTime);
    vars.setWord(Register::Dimming, config.options & UiConfig::AutoDimming ? 1 : 0);
    vars.setWord(Register::Volume, config.volume);
    for (int address : {Register::Brightness, Register::DimmedLevel, Register::HoldTime, Register::Dimming,
                        Register::Volume})
        applyRegister(address);
    showClock();
}

Board::~Board() = default;

void Board::write(int address, const QByteArray &values)
{
    // These addresses are commands to the curves: their data is not stored in the variables.
    if (CurveChannels::accessOf(address) == CurveChannels::Append)
        return curves.append(CurveChannels::channelsOf(address), values);
    if (CurveChannels::accessOf(address) == CurveChannels::Clear)
        return curves.clear(CurveChannels::channelsOf(address));
    vars.setBytes(address, values);
    const int end = address + (values.size() + 1) / 2;
    for (int word = qMax<int>(address, VarMemory::firstRegister); word < end && VarMemory::isRegister(word);
         ++word)
        applyRegister(word);
}

void Board::writeNumber(int address, int type, qint64 value)
{
    vars.setNumber(address, type, value);
    if (VarMemory::isRegister(address))
        applyRegister(address);
}

void Board::report(int address, const QByteArray &data)
{
    output.reports += char(0x41) + highByteFirst(address) + data;
}

void Board::reportKey(quint16 value)
{
    report(0xFFFF, highByteFirst(value));
}

void Board::ask(PageRequest wanted)
{
    // A number outside the image leaves an earlier request waiting; a valid one replaces it.
    if (wanted.page >= 0 && wanted.page < image.pageCount())
        request = std::make_unique<PageRequest>(std::move(wanted));
}

void Board::showPage(int number)
{
    ask({PageRequest::Switch, number});
}

void Board::openKeyboard(std::unique_ptr<Widget> opened, int page, QPoint at)
{
    ask({PageRequest::Keyboard, page, at, false, false, std::move(opened)});
}

std::unique_ptr<PageRequest> Board::takeRequest()
{
    return std::move(request);
}

void Board::playSound(quint16 code)
{
    // The top bit asks for repetition: 0x8003 is sound 3, repeated, or index 2 among music files.
    // 0x8000 has no sound number and does nothing, unlike 0, which stops.
    const int number = code & ~repeats;
    if (code == 0) {
        vars.setWord(Register::Sound, 0);
        output.media += Media::StopSound{};
    }
    if (number == 0)
        return;
    if (image.config.controller().has(Controller::MusicFiles)) {
        output.media += Media::PlaySound{{}, number - 1, bool(code & repeats)};
        return;
    }
    const QByteArray samples = signedSamples(image.sound(number));
    if (!samples.isEmpty())
        output.media += Media::PlaySound{samples, -1, bool(code & repeats)};
}

void Board::stopMedia()
{
    playSound(0);
    output.media += Media::CloseVideo{};
    setCamera(std::nullopt);
}

void Board::setCamera(const std::optional<Media::OpenCamera> &camera)
{
    // Opening is sent each time, closing only when a camera is on.
    if (camera)
        output.media += *camera;
    else if (isCameraOn)
        output.media += Media::CloseCamera{};
    isCameraOn = camera.has_value();
}
