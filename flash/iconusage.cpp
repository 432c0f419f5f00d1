/*
 * Works out which icons are packed and in which format, from the references of the pages. A Marker
 * goes through them in order and keeps one format per icon number; the first reference to an icon
 * decides, so the order of the references matters. Faults are logged and do not stop the run.
 */
#include "flash/iconusage.h"

#include "common/text.h"

namespace {

struct Messages
{
    const char *missing; // the first or last picture of a range
    const char *reversed;
    const char *beyond; // the last picture
    const char *conflict = ", the Icon's imageData is multiple modes";
};

// The tables are static, so Marker may keep a pointer to the one it gets. `digits` has to stand
// before `needle`, which borrows its text.
const Messages &messagesOf(IconUse::Kind kind)
{
    static const char *const either = ", the Icon's firstImage or lastImage is missing";
    static const char *const needleEither = ", the needle's firstImage or lastImage is missing";
    static const Messages digits{either, either, ", lastImage is over the max Icon's id"};
    static const Messages time{", the Icon's firstImage is missing", either,
                               ", eImage is over the max Icon's id"};
    static const Messages needle{needleEither, needleEither, digits.beyond,
                                 ", the needle's imageData is multiple modes"};
    switch (kind) {
    case IconUse::Time:
    case IconUse::Frames:
    case IconUse::States:
        return time;
    case IconUse::Needle:
        return needle;
    default:
        return digits;
    }
}

class Marker
{
public:
    Marker(int iconIdCount, BuildLog &log)
        : formats(iconIdCount, -1)
        , log(log)
    {
    }

    void mark(const IconReference &reference)
    {
        const IconUse &use = reference.use;
        where = reference.where;
        messages = &messagesOf(use.kind);
        format = use.format;
        // A BitStates widget whose first picture has no number is dropped as a whole: its other
        // pictures stay unmarked.
        if (use.kind == IconUse::BitStates && fileNumberOf(use.single.value(0)) < 0) {
            report(messages->missing);
            return;
        }
        for (const QString &picture : use.single)
            markIcon(fileNumberOf(picture));
        if (use.hasRange)
            markRange(use);
    }

    QVector<int> formats;

private:
    // Frames 5 to 3, or 5 without a last one, mark icon 5 and log the fault. States pass over a
    // missing or reversed range silently.
    void markRange(const IconUse &use)
    {
        const bool isStates = use.kind == IconUse::States;
        if (use.first < 0 || (use.last < 0 && use.kind != IconUse::Frames && !isStates)) {
            if (!isStates)
                report(messages->missing);
        } else if (use.last < use.first && use.kind == IconUse::Frames) {
            markIcon(use.first);
            report(", the Icon's eImage is missing");
        } else if (use.last < use.first) {
            if (!isStates)
                report(messages->reversed);
        } else if (use.last >= formats.size()) {
            // No part of such a range is marked: with 40 icons, 38 to 42 leaves 38 and 39 as they
            // were.
            report(messages->beyond);
        } else {
            for (int icon = use.first; icon <= use.last; ++icon)
                markIcon(icon);
        }
    }

    // If icon 12 is used with format 3 and later with 5, it stays at 3 and the conflict is logged.
    void markIcon(int icon)
    {
        if (icon < 0)
            return;
        if (icon >= formats.size())
            report(messages->beyond);
        else if (formats[icon] < 0)
            formats[icon] = format;
        else if (formats[icon] != format)
            report(messages->conflict);
    }

    void report(const char *message) { log.line(where + message); }

    BuildLog &log;
    // This and the next two belong to the reference in hand; mark sets them before anything can be
    // reported.
    QString where;
    const Messages *messages = nullptr;
    int format = 0;
};

} // namespace

QVector<int> markUsedIcons(const QVector<IconReference> &references, int iconIdCount, BuildLog &log)
{
    Marker marker(iconIdCount, log);
    for (const IconReference &reference : references)
        marker.mark(reference);
    return marker.formats;
}
