/*
 * Keeps a scaled copy of the background and of each widget, and paints the page from these copies.
 * loadBackground and loadWidgets make them from the page's records at the present zoom; loadWidget
 * and moveWidget change one and return the area to repaint; widgetAt and draw only read. A
 * position is an index both into the page and into the copies, so loadWidgets has to run again
 * when widgets are added, removed or reordered, and both loads after a change of zoom.
 */
#include "canvas/shownpage.h"

#include "common/colours.h"
#include "common/pictures.h"
#include "page/containers.h"
#include "page/drawing.h"
#include "page/openpage.h"

#include <QPainter>
#include <tuple>

namespace {

constexpr QColor selectedColour{255, 180, 0, 128}, unselectedColour{255, 255, 160, 96},
    lockedColour{0, 180, 0};

std::vector<const WidgetPara *> widgetsOf(const OpenPage &page)
{
    std::vector<const WidgetPara *> widgets;
    for (int i = 0; i < page.count(); ++i)
        widgets.push_back(&page.widget(i));
    return widgets;
}

} // namespace

void ShownPage::loadWidgets(const OpenPage &page)
{
    widgets.clear();
    widgets.reserve(size_t(page.count()));
    for (int i = 0; i < page.count(); ++i)
        widgets.push_back(shown(page, page.widget(i)));
}

void ShownPage::loadBackground(const OpenPage &page)
{
    const PagePara &para = page.pagePara();
    background.size = zoom.toCanvas(QSize(para.W, para.H));
    background.colour = para.pageImage.isEmpty() ? rgbColorTextToColor(para.pageColor) : QColor(Qt::black);
    const QImage source =
        para.pageImage.isEmpty() ? QImage() : readImageFile(page.facts().picturePath(para.pageImage));
    // Scaling is skipped while source and size stay the same. The size is compared too because a
    // new zoom leaves the source's key as it was. A null image has the key 0, so a page that loses
    // its picture also loses the scaled one.
    if (background.source != source.cacheKey() || background.picture.size() != background.size)
        background.picture = zoomed(source);
    background.source = source.cacheKey();
}

QImage ShownPage::zoomed(const QImage &picture) const
{
    const QImage scaled = zoom.toCanvas(picture);
    // QPainter blends the premultiplied form fastest, so the conversion is paid once here and not
    // at each repaint.
    return scaled.hasAlphaChannel() ? scaled.convertToFormat(QImage::Format_ARGB32_Premultiplied) : scaled;
}

ShownPage::Widget ShownPage::shown(const OpenPage &page, const WidgetPara &widget) const
{
    Widget shown;
    QImage preview = widget.preview(page.facts());
    if (isStandIn(preview)) // the widget is as large as the missing picture
        preview = {};
    // A null picture stays null through the scaling, and draw knows by it which widgets need a
    // frame.
    shown.picture = zoomed(preview);
    shown.designSize = preview.isNull() ? QSize(widget.W, widget.H) : preview.size();
    shown.place = zoom.toCanvas(QRect(QPoint(widget.X, widget.Y), shown.designSize));
    shown.cover = zoom.toCanvas(widget.cover(preview, page.facts()));
    if (isBlank(shown.picture)) // as a text is whose font the project does not have
        shown.text = widget.labelText();

    const SidePicture side = widget.sidePicture(page.facts());
    shown.sidePicture = zoomed(side.image);
    // The side picture is already scaled, so the place takes its size. Without one the rectangle
    // is null and area() is the widget's place alone.
    shown.sidePlace = {QPoint(zoom.toCanvas(side.place.x()), zoom.toCanvas(side.place.y())),
                       shown.sidePicture.size()};
    shown.sideRoom = {side.room.width, side.room.height};
    return shown;
}

QRect ShownPage::loadWidget(const OpenPage &page, int position, const WidgetPara &widget)
{
    Widget &old = widgets[size_t(position)];
    const QRect area = old.area();
    old = shown(page, widget);
    return area | old.area();
}

QRect ShownPage::moveWidget(int position, QPoint way)
{
    Widget &widget = widgets[size_t(position)];
    const QRect area = widget.area();
    // Both go by canvas pixels without a look at the record. The cover needs no shift, as it is
    // counted from the widget's corner.
    widget.sidePlace.translate(way);
    widget.place.translate(way);
    return area | widget.area();
}

// Whatever the module draws above the others, the page's order says what a click finds, and what a container
// holds is found before it.
int ShownPage::widgetAt(const OpenPage &page, QPoint point) const
{
    const std::vector<int> holders = holdersOf(widgetsOf(page));
    // Compared from left to right: the holder's position, then held before holder, then the own
    // position. If 2 holds 0 while 1 and 2 are their own holders, 0 has (2, true, 0), 1 has (1,
    // false, 1) and 2 has (2, false, 2), so a click finds 0 first, then 2, then 1.
    const auto height = [&](int position) {
        const int holder = holders[size_t(position)];
        return std::tuple(holder, holder != position, position);
    };
    int topmost = -1;
    for (int i = 0; i < page.count(); ++i)
        if (place(i).contains(point) && (topmost < 0 || height(i) > height(topmost)))
            topmost = i;
    return topmost;
}

// Frames lie on top: what has no picture can be found wherever it is.
void ShownPage::draw(QPainter &painter, const OpenPage &page, const QRect &area) const
{
    Ground ground(background.colour, background.picture);
    ground.restore(painter, area & QRect(QPoint(), size()));
    QFont names = painter.font(); // they give way to a small page, as far as they can be read
    names.setPointSizeF(names.pointSizeF() * qBound(0.6, zoom.percent() / 100.0, 1.0));
    painter.setFont(names);
    std::vector<DrawnWidget> order = drawingOrder(widgetsOf(page), page.selection());
    std::erase_if(order, [&](const DrawnWidget &drawn) {
        return !widgets[size_t(drawn.position)].area().intersects(area);
    });
    for (const auto &[position, showsOthers, isGround] : order) {
        const Widget &shown = widgets[size_t(position)];
        if (!showsOthers)
            ground.restore(painter, shown.cover.translated(shown.place.topLeft()));
        drawWidget(painter, page, position);
        // Added only after the widget is painted, so that it is ground for those later in the
        // order and not for itself.
        if (isGround)
            ground.add(shown.place.topLeft(), shown.picture);
    }
    for (const DrawnWidget &drawn : order)
        if (widgets[size_t(drawn.position)].picture.isNull())
            drawFrame(painter, page, drawn.position);
}

QColor ShownPage::textColourAt(QPoint point) const
{
    const QImage &picture = background.picture;
    const QColor colour = picture.valid(point) ? picture.pixelColor(point) : background.colour;
    return qGray(colour.rgb()) < 128 ? Qt::white : Qt::black;
}

void ShownPage::drawWidget(QPainter &painter, const OpenPage &page, int position) const
{
    const Widget &shown = widgets[size_t(position)];
    const bool isSelected = page.isSelected(position);
    painter.fillRect(shown.place, isSelected ? selectedColour : unselectedColour);
    painter.drawImage(shown.place.topLeft(), isSelected
                                                 ? previewWithFrame(shown.picture, page.widget(position).lock)
                                                 : shown.picture);
    const QRect line = shown.place.adjusted(6, 0, -6, 0);
    painter.setPen(textColourAt({shown.place.left() + 2, shown.place.center().y()}));
    painter.drawText(line, Qt::AlignLeft | Qt::AlignVCenter,
                     painter.fontMetrics().elidedText(shown.text, Qt::ElideMiddle, line.width()));
    painter.drawImage(shown.sidePlace.topLeft(), shown.sidePicture);
}

void ShownPage::drawFrame(QPainter &painter, const OpenPage &page, int position) const
{
    const bool isLocked = page.isSelected(position) && page.widget(position).isLocked();
    painter.setPen(QPen(isLocked ? lockedColour : unselectedColour, 2));
    // A pen 2 wide paints one pixel to each side of its line. On a place 20 wide the line runs at
    // 1 and 19 and covers 0 to 20, so the frame stays inside the place.
    painter.drawRect(widgets[size_t(position)].place.adjusted(1, 1, -1, -1));
}
