// A picture that widgets lie on: the panel, or the strip of a sliding icon menu.
#pragma once

#include <QImage>
#include <QPainter>

struct Layer
{
    explicit Layer(QSize size = {})
        : picture(size, QImage::Format_RGB32)
    {
        picture.fill(Qt::black);
        background = picture;
    }

    // What lies below the widgets from now on; a transparent picture shows what was there.
    void lay(QPoint corner, const QImage &laid)
    {
        const QRect area = QRect(corner, laid.size()) & picture.rect();
        QPainter(&picture).drawImage(corner, laid);
        QPainter(&background).drawImage(area.topLeft(), picture, area);
        changed |= area;
    }

    void dim(QRgb shade)
    {
        QPainter(&picture).fillRect(picture.rect(), QColor::fromRgba(shade));
        changed = picture.rect();
    }

    QImage picture;    // as it is seen
    QImage background; // what lies below the widgets
    QRect changed;     // of the picture, since the last look
};
