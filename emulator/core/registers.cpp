// What writing a system register does.
#include "emulator/core/board.h"

namespace {

constexpr int loudest = 16;

} // namespace

void Board::second()
{
    clock = clock.addSecs(1);
    showClock();
}

// Fills six words in a row from Register::Year on. setWord() only stores, so the clock is not set
// again from its own display.
void Board::showClock()
{
    const QDate date = clock.date();
    const QTime time = clock.time();
    const int values[] = {date.year() % 100, date.month(),  date.day(),
                          time.hour(),       time.minute(), time.second()};
    for (int i = 0; i < 6; ++i)
        vars.setWord(Register::Year + i, quint16(values[i]));
}

// The reverse of showClock(), from the low byte of each word. Month and day are held at their
// limits while times wrap: month 13 becomes 12, hour 25 becomes 1.
void Board::setClock()
{
    const auto value = [this](int address) { return vars.word(address) & 0xFF; };
    // The first of the month comes before the full date because the day's limit depends on it: day
    // 31 of February 2023 becomes 28.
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
        // Writing the number that is already on top does nothing. While a keyboard is open, that
        // is the keyboard's page, so the number of the page below it does lead to showPage().
        if (value != (keyboard ? keyboardPage : page))
            showPage(value);
        break;
    case Register::Brightness:
        return backlight.setLevel(low);
    case Register::Sound:
        return playSound(value);
    case Register::Volume:
        // Volumes run from 0 to 96: a low byte of 10 gives 60, and one of 200 is held at 16 and
        // gives 96.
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
        // A language that the image does not have leaves the current one in place.
        if (low < image.config.languageCount)
            setLanguage(low);
        break;
    default:
        // A write to any address in this range sets the whole clock from all its words, not just
        // the part that was written.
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
    // The list is looked up once, before the first write, so a value that switches the page does
    // not change which list is worked through.
    for (const auto &[address, value] : image.variableControl(page, key))
        if (address != Register::VariableControl) // which would never end
            writeWord(address, value);
}
