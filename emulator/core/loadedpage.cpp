#include "emulator/core/loadedpage.h"

#include <QSet>
#include <algorithm>

namespace {

class PageLoader
{
public:
    PageLoader(Board &board, const WidgetKinds &kinds, int page, bool isPreview)
        : board(board)
        , kinds(kinds)
        , page(page)
        , isPreview(isPreview)
        , contained(board.image.containedRecords(page))
    {
    }

    std::unique_ptr<Widget> make(WidgetKind::List list, const Record &record) const
    {
        const WidgetKind *kind = kindOf(list, record.code);
        if (!kind || (isPreview && (kind->traits & WidgetKind::IsLive || record.onStrip())))
            return nullptr;
        if (kind->traits & WidgetKind::IsEncoder && std::exchange(hasEncoder, true)) {
            board.output.log += QStringLiteral("Page %1: only the first encoder works").arg(page);
            return nullptr;
        }
        std::unique_ptr<Widget> widget = kind->make(board, record);
        if (kind->traits & WidgetKind::IsContainer)
            holdWidgets(*widget, linkOf(record));
        widget->load();
        return widget;
    }

    int rankOf(const Record &record) const // in the order of the kinds
    {
        return int(kindOf(WidgetKind::Touch, record.code) - kinds.data());
    }

private:
    static quint16 linkOf(const Record &record)
    {
        return ImageReader(record.payload).le16(record.payload.size() - 2);
    }

    const WidgetKind *kindOf(WidgetKind::List list, quint8 code) const
    {
        const auto kind = std::find_if(kinds.begin(), kinds.end(),
                                       [&](const WidgetKind &k) { return k.list == list && k.code == code; });
        if (kind != kinds.end())
            return &*kind;
        const int id = list << 8 | code;
        if (told.contains(id))
            return nullptr;
        told += id;
        board.output.log += QStringLiteral("Page %1: %2 widgets of the kind 0x%3 are not known")
                                .arg(page)
                                .arg(QLatin1String(list == WidgetKind::Display ? "display" : "touch"))
                                .arg(code, 2, 16, QLatin1Char('0'));
        return nullptr;
    }

    void holdWidgets(Widget &container, quint16 link) const
    {
        for (const Record &record : contained)
            if (record.container == link && link != Record::none)
                if (auto widget = make(WidgetKind::Display, record))
                    container.hold(std::move(widget));
    }

    Board &board;
    const WidgetKinds &kinds;
    const int page;
    const bool isPreview;
    const QVector<Record> contained;
    mutable QSet<int> told; // kinds that are not known
    mutable bool hasEncoder = false;
};

} // namespace

LoadedPage::LoadedPage(Board &board, const WidgetKinds &kinds, int number, QPoint corner, Contents contents)
    : number(number)
    , corner(corner)
    , board(board)
{
    const PageLoader loader(board, kinds, number, contents == Preview);
    for (const Record &record : board.image.touchRecords(number))
        if (auto widget = loader.make(WidgetKind::Touch, record))
            touches.push_back(std::move(widget));
    std::stable_sort(touches.begin(), touches.end(), [&](const auto &a, const auto &b) {
        return loader.rankOf(a->record) < loader.rankOf(b->record);
    });
    if (contents != OnlyTouches)
        for (const Record &record : board.image.displayRecords(number))
            if (auto widget = loader.make(WidgetKind::Display, record))
                addDisplay(std::move(widget));
}

void LoadedPage::addDisplay(std::unique_ptr<Widget> widget)
{
    const auto earlier = std::find_if(displays.begin(), displays.end(),
                                      [&](const auto &other) { return widget->joins(*other); });
    if (earlier != displays.end())
        (*earlier)->hold(std::move(widget));
    else
        displays.push_back(std::move(widget));
}

void LoadedPage::paintAll(const Canvas &canvas)
{
    for (bool last : {false, true})
        paintIf(canvas, [last](const Widget &widget) { return widget.isDrawnLast() == last; });
}

void LoadedPage::paintChanged(const Canvas &canvas)
{
    paintIf(canvas, [](Widget &widget) { return widget.update(); });
}

// What lies on the strip comes first: its menu then shows it.
void LoadedPage::paintIf(const Canvas &canvas, const std::function<bool(Widget &)> &isWanted)
{
    for (bool onStrip : {true, false}) {
        const Canvas place = onStrip && board.strip ? Canvas(board.strip->layer) : canvas;
        for (const auto *list : {&touches, &displays})
            for (const auto &widget : *list)
                if (widget->record.onStrip() == onStrip && isWanted(*widget))
                    widget->paint(place);
    }
}

void LoadedPage::each(const std::function<void(Widget &)> &use) const
{
    for (const auto *list : {&touches, &displays})
        for (const auto &widget : *list)
            widget->each(use);
}

std::vector<std::unique_ptr<Widget>> LoadedPage::leave()
{
    std::vector<std::unique_ptr<Widget>> lasting;
    for (auto &widget : displays)
        if (widget->leave())
            lasting.push_back(std::move(widget));
    displays.clear();
    touches.clear();
    return lasting;
}
