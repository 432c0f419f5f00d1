#include "flash/hidden.h"

#include "common/pictures.h"
#include "page/containers.h"
#include "page/drawing.h"
#include "widgets/type.h"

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

// The module draws a text on its icon when it lies wholly there, else before it: a few pixels of the frame
// are enough. What is left of the text then is no use.
const WidgetPara *cardOver(const WidgetPara &para, std::vector<Upper> &above, const ProjectFacts &project)
{
    const WidgetTraits &traits = para.type->traits;
    if (!traits.contained)
        return nullptr;
    QImage picture;
    for (Upper &card : above) {
        if (card.para->type->traits.layer <= traits.layer || !card.para->holdsWidgets() ||
            !frameOf(*card.para).intersects(frameOf(para)))
            continue;
        if (picture.isNull())
            picture = para.preview(project);
        if (isBlank(picture)) // until the host writes a text
            picture.fill(Qt::white);
        const QRect hidden = card.coverOn(project).translated(-para.X, -para.Y) & picture.rect();
        if (4 * pixelsDrawn(picture, hidden) > 3 * pixelsDrawn(picture, picture.rect()))
            return card.para;
    }
    return nullptr;
}

} // namespace

std::vector<Hider> hidingWidgets(const std::vector<PageWidget> &widgets, const ProjectFacts &project)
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
            hider = {cardOver(para, above, project), true};
        if (!drawn->showsOthers && project.icType >= para.type->traits.firstController)
            above.push_back({&para, {}});
    }
    for (size_t i = 0; i < hiding.size(); ++i)
        if (const size_t holder = size_t(holders[i]); holder != i && hiding[holder].para)
            hiding[i] = {}; // it is told of the container
    return hiding;
}
