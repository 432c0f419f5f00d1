/*
 * Repeats the strip over the whole menu, then empties the window and repeats the chosen look there
 * from the same offset. The preview runs the same drawing on a transparent picture.
 */
#include "common/slidemenu.h"

#include "common/pictures.h"

namespace {

// The strip begins again behind its end.
void drawStrip(QPainter &painter, const SlideMenuPicture &menu, const QImage &strip, const QRect &area)
{
    const int period = menu.isHorizontal ? strip.width() : strip.height();
    const int end = menu.isHorizontal ? area.right() : area.bottom();
    if (period == 0)
        return;
    // The start is below 0 for any scroll, so no gap opens in front: before 40, scroll 10 and
    // period 100 give -70, then 30, 130.
    for (int at = (menu.before - menu.scroll) % period - period; at <= end; at += period)
        painter.drawImage(menu.isHorizontal ? QPoint(at, 0) : QPoint(0, at), strip);
}

} // namespace

void drawSlideMenu(QPainter &painter, const SlideMenuPicture &menu)
{
    const QRect all({}, menu.size);
    const QRect window = menu.isHorizontal ? QRect(menu.before, 0, menu.pitch(), all.height())
                                           : QRect(0, menu.before, all.width(), menu.pitch());
    drawStrip(painter, menu, menu.values, all);
    if (menu.chosen.isNull() || window.isEmpty())
        return;
    // Copies of the strip begin outside the window, so they are clipped. The clip stays set on the
    // painter.
    painter.setClipRect(window);
    painter.setCompositionMode(QPainter::CompositionMode_Clear);
    // Without clearing, the values would show through transparent parts of the chosen strip.
    painter.fillRect(window, Qt::black);
    painter.setCompositionMode(QPainter::CompositionMode_SourceOver);
    drawStrip(painter, menu, menu.chosen, window);
}

QImage composeSlideMenuPreview(SlideMenuPicture menu)
{
    if (menu.isHorizontal)
        menu.size.setHeight(menu.values.height());
    else
        menu.size.setWidth(menu.values.width());
    QImage preview = menu.size.isEmpty() ? QImage() : transparentImage(menu.size.width(), menu.size.height());
    if (preview.isNull())
        return preview;
    QPainter painter(&preview);
    drawSlideMenu(painter, menu);
    return preview;
}
