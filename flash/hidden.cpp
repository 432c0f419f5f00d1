#include "flash/hidden.h"

#include "common/pictures.h"
#include "page/containers.h"
#include "page/drawing.h"
#include "widgets/type.h"

#include <QPainter>
#include <QRegion>
#include <optional>

namespace {

QRect frameOf(const WidgetPara &para)
{
    return {para.X, para.Y, para.W, para.H};
}

struct Upper
{
    const WidgetPara *para;
    std::optional<QRect> cover; // found when first asked for, as the widget must be drawn for it

    QRect coverOn(const ProjectFacts &project)
    {
        if (!cover)
            cover = para->cover(para->preview(project), project).translated(para->X, para->Y);
        return *cover;
    }
};

// The first of the widgets drawn above that covers most, if together they leave nothing.
const WidgetPara *hiderOf(const WidgetPara &para, std::vector<Upper> &above, const ProjectFacts &project)
{
    const QRect frame = frameOf(para);
    QRegion seen = frame, left = seen;
    for (const Upper &other : above)
        if (const QRect part = frameOf(*other.para) & frame; !part.isEmpty())
            left -= part; // drawing them takes longer
    if (seen.isEmpty() || !left.isEmpty() || para.preview(project).isNull())
        return nullptr;

    const WidgetPara *hider = nullptr;
    int most = 0;
    for (Upper &other : above) {
        const QRect part = other.coverOn(project) & frame;
        if (part.width() * part.height() > most) {
            most = part.width() * part.height();
            hider = other.para;
        }
        seen -= part;
    }
    return seen.isEmpty() ? hider : nullptr;
}

int pixelsDrawn(const QImage &picture, const QRect &part)
{
    const QImage pixels = picture.copy(part).convertToFormat(QImage::Format_Alpha8);
    int drawn = 0;
    for (int y = 0; y < pixels.height(); ++y)
        drawn += pixels.width() - int(std::count(pixels.scanLine(y), pixels.scanLine(y) + pixels.width(), 0));
    return drawn;
}

// What counts is where the text lies, and not its background.
QImage textOf(const WidgetPara &para, const ProjectFacts &project)
{
    const WidgetPtr text = para.type->copy(para);
    text->setValue("backgroundColor", "0");
    return text->preview(project);
}

// A text whose frame sticks out only a little.
bool liesOn(const WidgetPara &para, QImage picture, const QRect &card)
{
    if (isBlank(picture)) // until the host writes a text
        picture.fill(Qt::white);
    const QRect part = card.translated(-para.X, -para.Y) & picture.rect();
    return 4 * pixelsDrawn(picture, part) > 3 * pixelsDrawn(picture, picture.rect());
}

// The module draws a text on its icon when it lies wholly there, else before it: a few pixels of the frame
// are enough. What is left of the text then is no use.
const WidgetPara *cardOver(const WidgetPara &para, std::vector<Upper> &above, const ProjectFacts &project)
{
    const WidgetTraits &traits = para.type->traits;
    if (!traits.contained)
        return nullptr;
    QImage text;
    for (Upper &card : above) {
        if (card.para->type->traits.layer <= traits.layer || !card.para->holdsWidgets() ||
            !frameOf(*card.para).intersects(frameOf(para)))
            continue;
        if (text.isNull())
            text = textOf(para, project);
        if (liesOn(para, text, card.coverOn(project)))
            return card.para;
    }
    return nullptr;
}

// By much more than a picture cut from the page's own differs from it.
int pixelsChanged(const QImage &before, const QImage &after)
{
    int changed = 0;
    for (int y = 0; y < before.height(); ++y)
        for (int x = 0; x < before.width(); ++x) {
            const QRgb a = before.pixel(x, y), b = after.pixel(x, y);
            changed += qAbs(qRed(a) - qRed(b)) + qAbs(qGreen(a) - qGreen(b)) + qAbs(qBlue(a) - qBlue(b)) > 48;
        }
    return changed;
}

// A button is drawn before a text that sticks out of it. Around the text the module then puts the page back.
bool leavesGap(const WidgetPara &para, const QImage &text, const WidgetPara &button, const QImage &page,
               const ProjectFacts &project)
{
    const QImage picture = button.preview(project);
    const QRect cover = para.cover(text, project).translated(para.X, para.Y);
    const QRect part = cover & QRect(QPoint(button.X, button.Y), picture.size());
    if (part.isEmpty())
        return false;
    const QImage ground = page.copy(part).convertToFormat(QImage::Format_RGB32);
    QImage whole = ground, cut = ground;
    QPainter(&whole).drawImage(QPoint(button.X, button.Y) - part.topLeft(), picture);
    for (QImage *drawn : {&whole, &cut})
        QPainter(drawn).drawImage(QPoint(para.X, para.Y) - part.topLeft(), text);
    return 4 * pixelsChanged(whole, cut) > part.width() * part.height();
}

const WidgetPara *buttonUnder(const WidgetPara &para, const std::vector<const WidgetPara *> &widgets,
                              int page, const ProjectFacts &project)
{
    if (!para.type->traits.contained)
        return nullptr;
    QImage text;
    for (auto widget = widgets.rbegin(); widget != widgets.rend(); ++widget) {
        const WidgetPara &button = **widget;
        const WidgetTraits &traits = button.type->traits;
        if (traits.layer >= WidgetTraits::Sliders || !button.holdsWidgets() ||
            !project.controller().has(traits.needs) || !frameOf(button).intersects(frameOf(para)))
            continue;
        if (text.isNull())
            text = textOf(para, project);
        if (liesOn(para, text, frameOf(button)))
            return leavesGap(para, para.preview(project), button, project.pagePicture(page), project)
                       ? &button
                       : nullptr;
    }
    return nullptr;
}

} // namespace

std::vector<Hider> hidingWidgets(const std::vector<PageWidget> &widgets, int page,
                                 const ProjectFacts &project)
{
    std::vector<const WidgetPara *> paras;
    for (const PageWidget &widget : widgets)
        paras.push_back(widget.para.get());
    const std::vector<int> holders = holdersOf(paras);

    std::vector<Hider> hiding(paras.size());
    std::vector<Upper> above;
    const std::vector<DrawnWidget> order = drawingOrder(paras);
    for (auto drawn = order.rbegin(); drawn != order.rend(); ++drawn) {
        const WidgetPara &para = *paras[size_t(drawn->position)];
        const WidgetPara &holder = *paras[size_t(holders[size_t(drawn->position)])];
        Hider &hider = hiding[size_t(drawn->position)];
        if (&holder != &para && !holder.shows(para))
            hider = {&holder};
        else if (!drawn->isGround)
            hider = {hiderOf(para, above, project)};
        if (!hider.para && &holder == &para)
            hider = {cardOver(para, above, project), Hider::CoversWhatSticksOut};
        if (!hider.para && &holder == &para && !drawn->showsOthers)
            hider = {buttonUnder(para, paras, page, project), Hider::LosesItsPicture};
        if (!drawn->showsOthers && project.controller().has(para.type->traits.needs))
            above.push_back({&para, {}});
    }
    for (size_t i = 0; i < hiding.size(); ++i)
        if (const size_t holder = size_t(holders[i]); holder != i && hiding[holder].para)
            hiding[i] = {}; // it is told of the container
    return hiding;
}

// Touches go to the kinds of widgets in the order in which these are drawn: a button takes those of whatever
// is drawn over it.
const WidgetPara *untouchedBy(const WidgetPara &taker, const std::vector<PageWidget> &widgets)
{
    for (const PageWidget &widget : widgets) {
        const WidgetTraits &traits = widget.para->type->traits;
        if (traits.list == WidgetTraits::Touch && traits.layer > taker.type->traits.layer &&
            !traits.slidesPage && widget.para->takesTouches() &&
            widget.para->isMostlyTouchedIn(frameOf(taker)))
            return widget.para.get();
    }
    return nullptr;
}
