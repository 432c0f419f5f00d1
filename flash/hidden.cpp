#include "flash/hidden.h"

#include "page/containers.h"
#include "widgets/type.h"

#include <QRect>

namespace {

bool hides(const WidgetPara &lower, const WidgetPara &upper, const ProjectFacts &project)
{
    const auto areaOf = [](const WidgetPara &para) { return QRect(para.X, para.Y, para.W, para.H); };
    return areaOf(lower).contains(areaOf(upper)) && lower.layer() > upper.layer() &&
           !upper.preview(project).isNull() && lower.isOpaque(project);
}

} // namespace

std::vector<const WidgetPara *> hidingWidgets(const std::vector<PageWidget> &widgets,
                                              const ProjectFacts &project)
{
    std::vector<const WidgetPara *> paras;
    for (const PageWidget &widget : widgets)
        paras.push_back(widget.para.get());
    const std::vector<ContainerLink> links = linkContainedWidgets(paras);

    std::vector<const WidgetPara *> hiding(paras.size());
    for (size_t i = 0; i < paras.size(); ++i)
        for (size_t other = 0; other < paras.size() && !hiding[i]; ++other) {
            const bool isHidden =
                links[i].isContained
                    ? links[other].number == links[i].number && !links[other].isContained &&
                          !paras[other]->shows(*paras[i])
                    : other < i && !links[other].isContained && hides(*paras[other], *paras[i], project);
            if (isHidden)
                hiding[i] = paras[other];
        }
    return hiding;
}
