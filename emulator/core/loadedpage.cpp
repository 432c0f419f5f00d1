#include "emulator/core/loadedpage.h"

#include <algorithm>

namespace {

class PageLoader
{
public:
    PageLoader(Board &board, const WidgetKinds &kinds, int page)
        : board(board)
        , kinds(kinds)
        , page(page)
        , contained(board.image.containedRecords(page))
    {
    }

    std::unique_ptr<Widget> make(WidgetKind::List list, const Record &record) const
    {
        const WidgetKind *kind = kindOf(list, record.code);
        if (!kind)
            return nullptr;
        std::unique_ptr<Widget> widget = kind->make(board, record);
        if (kind->isContainer)
            widget->hold(widgetsIn(linkOf(record)));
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
        board.output.log += QStringLiteral("Page %1: %2 widgets of the kind 0x%3 are not known")
                                .arg(page)
                                .arg(QLatin1String(list == WidgetKind::Display ? "display" : "touch"))
                                .arg(code, 2, 16, QLatin1Char('0'));
        return nullptr;
    }

    std::vector<std::unique_ptr<Widget>> widgetsIn(quint16 link) const
    {
        std::vector<std::unique_ptr<Widget>> widgets;
        for (const Record &record : contained)
            if (record.container == link && link != Record::none)
                if (auto widget = make(WidgetKind::Display, record))
                    widgets.push_back(std::move(widget));
        return widgets;
    }

    Board &board;
    const WidgetKinds &kinds;
    const int page;
    const QVector<Record> contained;
};

} // namespace

LoadedPage::LoadedPage(Board &board, const WidgetKinds &kinds, int number, QPoint corner, Contents contents)
    : number(number)
    , corner(corner)
{
    const PageLoader loader(board, kinds, number);
    for (const Record &record : board.image.touchRecords(number))
        if (auto widget = loader.make(WidgetKind::Touch, record))
            touches.push_back(std::move(widget));
    std::stable_sort(touches.begin(), touches.end(), [&](const auto &a, const auto &b) {
        return loader.rankOf(a->record) < loader.rankOf(b->record);
    });
    if (contents == All)
        for (const Record &record : board.image.displayRecords(number))
            if (auto widget = loader.make(WidgetKind::Display, record))
                displays.push_back(std::move(widget));
}

void LoadedPage::paintAll(const Canvas &canvas)
{
    for (const auto &widget : touches)
        widget->paint(canvas);
    for (bool last : {false, true})
        for (const auto &widget : displays)
            if (widget->isDrawnLast() == last)
                widget->paint(canvas);
}

void LoadedPage::paintChanged(const Canvas &canvas)
{
    for (const auto *list : {&touches, &displays})
        for (const auto &widget : *list)
            if (widget->update())
                widget->paint(canvas);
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
