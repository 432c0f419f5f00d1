#include "flash/hidden.h"

#include "page/containers.h"
#include "page/drawing.h"
#include "widgets/type.h"

#include <QRegion>

namespace {

QRect frameOf(const WidgetPara &para)
{
    return {para.X, para.Y, para.W, para.H};
}

// The first of the widgets drawn above that covers most, if together they leave nothing.
const WidgetPara *hiderOf(const WidgetPara &para, const std::vector<const WidgetPara *> &above,
                          const ProjectFacts &project)
{
    QRegion seen = frameOf(para), left = seen;
    for (const WidgetPara *other : above)
        left -= frameOf(*other); // drawing them takes longer
    if (seen.isEmpty() || !left.isEmpty() || para.preview(project).isNull())
        return nullptr;

    const WidgetPara *hider = nullptr;
    int most = 0;
    for (const WidgetPara *other : above) {
        const QRect cover = other->cover(other->preview(project), project).translated(other->X, other->Y);
        const QRect part = cover & frameOf(para);
        if (part.width() * part.height() > most) {
            most = part.width() * part.height();
            hider = other;
        }
        seen -= cover;
    }
    return seen.isEmpty() ? hider : nullptr;
}

} // namespace

std::vector<const WidgetPara *> hidingWidgets(const std::vector<PageWidget> &widgets,
                                              const ProjectFacts &project)
{
    std::vector<const WidgetPara *> paras;
    for (const PageWidget &widget : widgets)
        paras.push_back(widget.para.get());
    const std::vector<int> holders = holdersOf(paras);

    std::vector<const WidgetPara *> hiding(paras.size()), above;
    const std::vector<DrawnWidget> order = drawingOrder(paras);
    for (auto drawn = order.rbegin(); drawn != order.rend(); ++drawn) {
        const WidgetPara &para = *paras[size_t(drawn->position)];
        const WidgetPara &holder = *paras[size_t(holders[size_t(drawn->position)])];
        const WidgetPara *&hider = hiding[size_t(drawn->position)];
        if (&holder != &para && !holder.shows(para))
            hider = &holder;
        else if (!drawn->isGround)
            hider = hiderOf(para, above, project);
        if (!drawn->showsOthers && project.icType >= para.type->traits.firstController)
            above.push_back(&para);
    }
    for (size_t i = 0; i < hiding.size(); ++i)
        if (const size_t holder = size_t(holders[i]); holder != i && hiding[holder])
            hiding[i] = nullptr; // it is told of the container
    return hiding;
}
