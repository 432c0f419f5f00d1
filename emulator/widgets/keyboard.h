// What the keyboards share: the text that is typed, and its cursor. The keys are widgets of the keyboard's
// page.
#pragma once

#include "emulator/core/widget.h"
#include "format/keycodes.h"

struct TextEntry
{
    DeviceFont::Encoding encoding = DeviceFont::Ascii;
    QPoint at; // where the text begins, has its middle or ends; from the keyboard's corner
    int alignment = 0;
    int font = 0;
    quint32 fontColor = 0, cursorColor = 0;
    bool hasCursor = false;
    bool asStars = false;
};

class Keyboard : public Widget
{
public:
    using enum KeyCode::Key;
    static constexpr int mostCharacters = 300;

    Keyboard(Board &board, const TextEntry &entry);

    void tick(int ticks) override;
    bool type(quint16 key) final;

protected:
    virtual bool handle(quint16 key) = 0; // true while the key stays down
    virtual QRegion drawHints(const Canvas &) { return {}; }
    void close();

    QByteArray inputText;

private:
    void read(const ImageReader &) override {}
    QRegion draw(const Canvas &canvas) override;

    const TextEntry entry;
    bool showsCursor = false;
    int blinkTicks = 0;
};
