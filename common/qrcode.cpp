/*
 * Encodes a text as a picture with one pixel per module, then enlarges it onto a white square with
 * a margin all around.
 */
#include "common/qrcode.h"

#include <QPainter>
#include <qrcodegen.hpp>

namespace {

constexpr int maskPattern = 2; // always the same one, so that a text always gives the same picture

QImage modulesOf(const qrcodegen::QrCode &code)
{
    QImage modules(code.getSize(), code.getSize(), QImage::Format_RGB888);
    for (int y = 0; y < modules.height(); ++y)
        for (int x = 0; x < modules.width(); ++x)
            modules.setPixelColor(x, y, code.getModule(x, y) ? Qt::black : Qt::white);
    return modules;
}

} // namespace

QImage drawQrCode(const QString &text, int side)
{
    using namespace qrcodegen;
    // Both margins together: a side of 50 leaves 44 pixels for the code, which begins at 3.
    const int margins = side == 50 ? 6 : side == 100 ? 10 : 20;
    if (side <= margins)
        return {};
    try {
        const QrCode code = QrCode::encodeSegments(QrSegment::makeSegments(text.toUtf8().constData()),
                                                   QrCode::Ecc::HIGH, 1, 40, maskPattern, false);
        QImage picture(side, side, QImage::Format_RGB888);
        picture.fill(Qt::white);
        const int size = side - margins;
        // scaled() takes the nearest pixel, so modules stay pure black or white, though some come
        // out a pixel wider than others.
        QPainter(&picture).drawImage(margins / 2, margins / 2, modulesOf(code).scaled(size, size));
        return picture;
    } catch (const data_too_long &) {
        return {};
    }
}
