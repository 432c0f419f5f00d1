// The module as its widgets see it: the image, the variables with the effects of their system registers, the
// clock, the panel and the ways out.
#pragma once

#include "emulator/core/backlight.h"
#include "emulator/core/curves.h"
#include "emulator/core/flashimage.h"
#include "emulator/core/layer.h"
#include "emulator/core/output.h"
#include "emulator/core/strip.h"
#include "emulator/core/touchpanel.h"
#include "emulator/core/varmemory.h"
#include "format/registers.h"

#include <QDateTime>
#include <functional>
#include <memory>
#include <optional>

class Widget;
struct PageRequest;

enum class EncoderKey { Right, Left, Click, DoubleClick, LongPress };

class Board
{
public:
    Board(const QByteArray &file, const QDateTime &now);
    ~Board();

    const FlashImage image;
    VarMemory vars; // reading is free; write() gives system registers their effects
    Layer panel;
    Backlight backlight;
    QDateTime clock;
    CurveChannels curves;
    CycleOutput output;

    // Data bytes as they lie in the variables. A report tells the host of the serial line.
    void write(int address, const QByteArray &values);
    void writeNumber(int address, int type, qint64 value);
    void writeWord(int address, quint16 value) { writeNumber(address, DataType::Word, value); }
    void report(int address, const QByteArray &data);
    void reportVariable(int address, int words) { report(address, vars.bytes(address, 2 * words)); }
    void reportKey(quint16 value);

    int page = -1;         // the one shown; with a keyboard open, the one below it
    int keyboardPage = -1; // while one is open
    int language() const { return textLanguage; }
    bool drawsAnew = false; // all widgets, in the next cycle
    QImage icon(int number) const { return image.icon(number, textLanguage); }

    // Nothing happens when there is no such page.
    void ask(PageRequest request);
    void showPage(int number);
    void openKeyboard(std::unique_ptr<Widget> opened, int page, QPoint at);
    bool isAsked() const { return bool(request); }
    std::unique_ptr<PageRequest> takeRequest();

    std::function<QImage(int page)> previewPage; // as it would look

    void playSound(quint16 code);
    void stopMedia(); // of the page that is left
    void setCamera(const std::optional<Media::OpenCamera> &camera);
    std::optional<bool> cameraWasOn; // on the page before
    std::optional<quint16> trigger;  // sent by the host, until a widget takes it
    Widget *keyboard = nullptr;      // while one is open
    std::unique_ptr<Strip> strip;    // of the page's sliding icon menu
    int encoderAddress = -1;         // of the variable that tells which of an encoder's items is selected

    void second(); // one has passed

private:
    void applyRegister(int address);
    void showClock();
    void setClock();
    void setLanguage(int language);
    void controlVariables(quint16 key);

    std::unique_ptr<PageRequest> request;
    int textLanguage = 0;
    bool isCameraOn = false;
};
