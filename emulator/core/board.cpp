#include "emulator/core/board.h"

#include "emulator/core/widget.h"

#include <QtEndian>

namespace {

constexpr int loudest = 16;
constexpr int playsMusicFiles = 4; // the controller that does
constexpr quint16 repeats = 0x8000;

// The image holds samples from 0 to 0xFFFE around 0x7FFF.
QByteArray signedSamples(const QByteArray &stored)
{
    QByteArray samples = stored.left(stored.size() & ~1);
    for (int i = 0; i < samples.size(); i += 2) {
        char *sample = samples.data() + i;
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
    constexpr int appends = 0xC000, clears = 0xE000, channels = 0x0FFF;
    if ((address & ~channels) == appends)
        return curves.append(address & channels, values);
    if ((address & ~channels) == clears)
        return curves.clear(address & channels);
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
    output.reports += QByteArray(1, 0x41) + char(address >> 8) + char(address) + data;
}

void Board::reportKey(quint16 value)
{
    report(0xFFFF, QByteArray(1, char(value >> 8)) + char(value));
}

void Board::ask(PageRequest wanted)
{
    if (wanted.page >= 0 && wanted.page < image.pageCount())
        request = std::make_unique<PageRequest>(std::move(wanted));
}

void Board::showPage(int number)
{
    ask({PageRequest::Switch, number});
}

std::unique_ptr<PageRequest> Board::takeRequest()
{
    return std::move(request);
}

void Board::playSound(quint16 code)
{
    const int number = code & ~repeats;
    if (code == 0) {
        vars.setWord(Register::Sound, 0);
        output.media += Media::StopSound{};
    }
    if (number == 0)
        return;
    if (image.config.icType == playsMusicFiles) {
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
    if (camera)
        output.media += *camera;
    else if (isCameraOn)
        output.media += Media::CloseCamera{};
    isCameraOn = camera.has_value();
}

void Board::second()
{
    clock = clock.addSecs(1);
    showClock();
}

void Board::showClock()
{
    const QDate date = clock.date();
    const QTime time = clock.time();
    const int values[] = {date.year() % 100, date.month(),  date.day(),
                          time.hour(),       time.minute(), time.second()};
    for (int i = 0; i < 6; ++i)
        vars.setWord(Register::Year + i, quint16(values[i]));
}

void Board::setClock()
{
    const auto value = [this](int address) { return vars.word(address) & 0xFF; };
    const QDate month(2000 + value(Register::Year), qBound(1, value(Register::Month), 12), 1);
    const QDate date(month.year(), month.month(), qBound(1, value(Register::Day), month.daysInMonth()));
    const QTime time(value(Register::Hour) % 24, value(Register::Minute) % 60, value(Register::Second) % 60);
    clock = QDateTime(date, time, Qt::UTC);
}

void Board::applyRegister(int address)
{
    const quint16 value = vars.word(address);
    const int low = value & 0xFF;
    switch (address) {
    case Register::Page:
        if (value != page)
            showPage(value);
        break;
    case Register::Brightness:
        return backlight.setLevel(low);
    case Register::Sound:
        return playSound(value);
    case Register::Volume:
        output.media += Media::SetVolume{6 * qMin(low, loudest)};
        break;
    case Register::Trigger:
        trigger = value;
        break;
    case Register::Dimming:
        return backlight.setDimming(low == 1);
    case Register::DimmedLevel:
        return backlight.setDimmedLevel(low);
    case Register::HoldTime:
        return backlight.setHoldTime(value);
    case Register::VariableControl:
        return controlVariables(value);
    case Register::Language:
        if (low < image.config.languageCount)
            setLanguage(low);
        break;
    default:
        if (address >= Register::Year && address <= Register::SetClock)
            setClock();
    }
}

void Board::setLanguage(int language)
{
    textLanguage = language;
    for (const auto &[address, text] : image.languageTexts(language))
        vars.setBytes(address, text);
    drawsAnew = true; // icons and constant texts are others now
}

// Writes the values that the page's list holds for the key.
void Board::controlVariables(quint16 key)
{
    for (const auto &[address, value] : image.variableControl(page, key))
        if (address != Register::VariableControl) // which would never end
            writeWord(address, value);
}
