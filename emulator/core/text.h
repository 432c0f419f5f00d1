// Texts in the fonts that the image holds.
#pragma once

#include "emulator/core/canvas.h"
#include "fonts/fonts.h"

#include <functional>

struct TextStyle
{
    QRgb colour = 0;
    int alignment = 0; // 0 to 8: left, middle, right; then the same at the top and at the bottom of the box
    int hSpacing = 0, vSpacing = 0;
    int height = 0; // pixels of a TrueType font; bitmap fonts have their own
    bool asStars = false;
};

class DeviceFont
{
public:
    enum Encoding { Own, Ascii, Gbk }; // what is typed, and numbers, are the same in any font

    DeviceFont() = default;
    explicit DeviceFont(const QByteArray &file);

    bool isNull() const { return bitmaps.isNull() && outlines.isNull(); }
    int height(int wanted = 0) const; // of a line

    // All null when there is nothing to see. A TrueType font is made smaller to fit into a line's height, but
    // keeps its size on a strip.
    QImage renderLine(const QByteArray &text, const TextStyle &style, Encoding encoding = Own) const;
    QImage renderStrip(const QByteArray &text, int thickness, const TextStyle &style) const;
    // Wrapped at `width` and at line feeds.
    QImage renderBlock(const QByteArray &text, int width, const TextStyle &style) const;

private:
    QVector<quint16> codesOf(const QByteArray &text, const TextStyle &style, Encoding encoding) const;

    FontBin bitmaps;
    TtfFont outlines = TtfFont::fromBytes({});
};

// All of this turns with the screen (rotation 0 to 3), so that what is drawn reads upright.

// Places the picture in the box by an alignment as in TextStyle.
void drawTurned(const Canvas &canvas, QRect box, const QImage &picture, int alignment, int rotation);

// Lets `paint` draw what lies in the box, as it is seen there, from its corner on.
void paintTurned(const Canvas &canvas, QRect box, int rotation, const std::function<void(QPainter &)> &paint);

// The box of a line that begins, has its middle or ends at the anchor: alignment 0, 1, 2. Anchors are turned
// as corners are: they lie between pixels.
QRect lineBox(QPoint anchor, QSize line, int alignment, int rotation);
// The box of the same height right behind it.
QRect boxBehind(QRect line, int width, int rotation);
