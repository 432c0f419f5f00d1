/*
 * Keeps the latest pattern and draws it centred at each paint.
 */
#include "tools/fontgen/patternview.h"

#include <QPainter>

void PatternView::setPattern(const QImage &image)
{
    pattern = image;
    update();
}

void PatternView::paintEvent(QPaintEvent *)
{
    if (pattern.isNull())
        return;
    // This is 0 once either side is too short for the pattern, which then shrinks smoothly in its
    // own proportions.
    const int times = qMin(width() / pattern.width(), height() / pattern.height());
    QRect place(QPoint(),
                times ? pattern.size() * times : pattern.size().scaled(size(), Qt::KeepAspectRatio));
    place.moveCenter(rect().center());
    QPainter painter(this);
    painter.setRenderHint(QPainter::SmoothPixmapTransform, !times);
    painter.drawImage(place, pattern);
}
