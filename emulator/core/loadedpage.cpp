/*
 * Turns the records of one page into widgets, and later paints them, visits them and lets them go.
 * The loader finds the kind of each record, makes the widget, fills it if it is a container and
 * then loads it; the page sorts the touch widgets and lets display widgets join earlier ones. The
 * page owns the widgets, while its two scenes, for the panel and the strip, get plain pointers to
 * them, so arrange() must run after a widget is added.
 */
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

    // Gives null for a kind that is not known, for what a preview leaves out and for a second
    // encoder; callers skip those records.
    std::unique_ptr<Widget> make(WidgetKind::List list, const Record &record) const
    {
        const WidgetKind *kind = kindOf(list, record.code);
        if (!kind || (isPreview && (kind->traits & WidgetKind::IsLive || record.onStrip())))
            return nullptr;
        // The exchange runs for encoders only and gives the old value, so the first one passes and
        // sets the mark. Touch and display widgets share it, as one loader makes both.
        if (kind->traits & WidgetKind::IsEncoder && std::exchange(hasEncoder, true)) {
            board.output.log += QStringLiteral("Page %1: only the first encoder works").arg(page);
            return nullptr;
        }
        std::unique_ptr<Widget> widget = kind->make(board, record);
        // A container gets its widgets before it is loaded, so load() can already count on them.
        if (kind->traits & WidgetKind::IsContainer)
            holdWidgets(*widget, linkOf(record));
        widget->load();
        return widget;
    }

    int rankOf(const Record &record) const // in the order of the kinds
    {
        // Valid only for a code that make() found among the touch kinds; for others the null
        // pointer would make the difference meaningless.
        return int(kindOf(WidgetKind::Touch, record.code) - kinds.data());
    }

private:
    static quint16 linkOf(const Record &record)
    {
        // The link is in the last two bytes of the payload. Contained records end in 0xFFFF there,
        // so a container inside a container holds nothing and the calls between make() and
        // holdWidgets() come to an end.
        return ImageReader(record.payload).le16(record.payload.size() - 2);
    }

    const WidgetKind *kindOf(WidgetKind::List list, quint8 code) const
    {
        const auto kind = std::find_if(kinds.begin(), kinds.end(),
                                       [&](const WidgetKind &k) { return k.list == list && k.code == code; });
        if (kind != kinds.end())
            return &*kind;
        // List and code together make the id, so a code missing from both lists is logged once for
        // each.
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
    // Device::handleTouch() goes through this list from the front, so the order of the kinds
    // decides which of two overlapping widgets gets the touch. A stable sort keeps the order of
    // the records within one kind.
    std::stable_sort(touches.begin(), touches.end(), [&](const auto &a, const auto &b) {
        return loader.rankOf(a->record) < loader.rankOf(b->record);
    });
    if (contents != OnlyTouches)
        for (const Record &record : board.image.displayRecords(number))
            if (auto widget = loader.make(WidgetKind::Display, record))
                addDisplay(std::move(widget));
    arrange();
}

void LoadedPage::add(std::unique_ptr<Widget> widget)
{
    // Put in front without sorting again, so it is asked before the page's own widgets whatever
    // its kind.
    touches.insert(touches.begin(), std::move(widget));
    arrange();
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

void LoadedPage::arrange()
{
    // Without a strip on the board, widgets meant for it go to the panel's scene. The constructor
    // calls this after loading, when a menu among the widgets has had its chance to set one up.
    std::vector<Widget *> panel, strip;
    for (const auto *list : {&touches, &displays})
        for (const auto &widget : *list)
            (widget->record.onStrip() && board.strip ? strip : panel).push_back(widget.get());
    onPanel = Scene(std::move(panel));
    onStrip = Scene(std::move(strip));
}

// What lies on the strip comes first: its menu then shows it.
void LoadedPage::paint(Layer &panel, Scene::Extent extent, const QRegion &hidden)
{
    // The strip has coordinates of its own, hence no corner; only the panel's scene is moved to
    // where the page lies.
    if (board.strip)
        onStrip.paint(board.strip->layer, {}, extent);
    onPanel.paint(panel, corner, extent, hidden);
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
    // Only display widgets are asked whether they last. Those that do move to the caller and leave
    // null pointers in the list, which is therefore cleared at once.
    for (auto &widget : displays)
        if (widget->leave())
            lasting.push_back(std::move(widget));
    // From here on the scenes still have their old pointers, so the page must not be painted
    // again.
    displays.clear();
    touches.clear();
    return lasting;
}
