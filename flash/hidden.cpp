#include "flash/hidden.h"

#include "page/containers.h"
#include "widgets/type.h"

#include <QRect>

namespace {

bool isIcon(const IconUse &use)
{
    return use.kind == IconUse::Frames;
}

// Whatever the page's order is, the module draws buttons first, then what a finger drags, then what only
// shows something, and icons above all but the window of a sliding page.
int heightOf(const WidgetPara &para)
{
    const WidgetTraits &traits = para.type->traits;
    if (traits.slidesPage)
        return 4;
    if (isIcon(para.iconUse()))
        return 3;
    const bool isButton = !para.valueOf("hostControl").isNull(); // which the host can press, too
    return traits.list == WidgetTraits::Display ? 2 : !isButton;
}

// A picture hides all that lies below it, transparent or not, unless it is told to lie over it, and so does
// the room of a text. Digits take less room than their widget.
bool isOpaque(const WidgetPara &para, const ProjectFacts &project)
{
    const IconUse use = para.iconUse();
    const WidgetTraits &traits = para.type->traits;
    const bool isDigits = use.hasRange && use.single.isEmpty() && !isIcon(use);
    const bool isPicture =
        traits.sizeFromPreview && !isDigits && para.valueOf("Display_mode") != QLatin1String("Enable");
    const bool isText = !para.valueOf("defaultText").isEmpty();
    if (traits.slidesPage)
        return !para.valueOf("pageGoto").isEmpty();
    return (isPicture || isText) && !para.preview(project).isNull();
}

bool hides(const WidgetPara &lower, const WidgetPara &upper, const ProjectFacts &project)
{
    const auto areaOf = [](const WidgetPara &para) { return QRect(para.X, para.Y, para.W, para.H); };
    return areaOf(lower).contains(areaOf(upper)) && heightOf(lower) > heightOf(upper) &&
           !upper.preview(project).isNull() && isOpaque(lower, project);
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
