/*
 * Keeps the order of a page's steps and hands out the numbers of their working copies, without
 * touching the files. Numbers run from 1 to 50 and then start again, which pushes out the oldest
 * step. The text form holds the steps and the committed copy, but not the current position or the
 * checksums.
 */
#include "project/pagehistory.h"

int PageHistory::find(int copy) const
{
    for (int step = 0; step < steps.size(); ++step)
        if (steps[step].copy == copy)
            return step;
    return -1;
}

// Counts down, to keep clear of the numbers that `add` takes next: with 1 to 3 in use it answers
// 50, while `add` goes on to 4.
int PageHistory::freeCopy() const
{
    int copy = mostCopies;
    while (copy > 0 && find(copy) >= 0)
        --copy;
    return copy;
}

void PageHistory::add(const PageBelongings &belongings)
{
    const quint32 begunWith = at < 0 ? PageStep::unknownFile : current().begunWith;
    if (++at == steps.size()) {
        // After 50 comes 1 again. The step that had the number goes, and `at` moves back with the
        // others.
        const int copy = steps.isEmpty() ? 1 : steps.last().copy % mostCopies + 1;
        if (const int oldest = find(copy); oldest >= 0) {
            steps.remove(oldest);
            --at;
        }
        steps += PageStep{copy, {}};
    }
    // With five steps and the second one current, the new step replaces the third, and the two
    // behind it are abandoned.
    abandoned = steps.size() - 1 - at;
    steps[at].belongings = belongings;
    steps[at].begunWith = begunWith;
    // The copy is about to be overwritten, so it no longer holds what the committed file was made
    // from.
    if (current().copy == committedCopy)
        committedCopy = 0;
}

QStringList PageHistory::toLines() const
{
    QStringList lines{QString::number(committedCopy)};
    for (const PageStep &step : steps)
        lines += QStringLiteral("%1,%2,%3,%4")
                     .arg(step.copy)
                     .arg(step.belongings.texts)
                     .arg(step.belongings.variableLists)
                     .arg(step.belongings.info);
    return lines;
}

PageHistory PageHistory::fromLines(const QStringList &lines)
{
    PageHistory history;
    history.steps.clear();
    history.committedCopy = lines.value(0).toInt();
    for (const QString &line : lines.mid(1)) {
        const auto number = [&](int field) { return line.section(u',', field, field).toInt(); };
        const int copy = number(0);
        // Copy 0 is accepted only as the first step. Repeated numbers and those above 50 are
        // dropped. The belongings' text comes last in a line because it may contain commas, as in
        // "RGBColor(0,0,0)".
        if (copy >= (history.steps.isEmpty() ? 0 : 1) && copy <= mostCopies && history.find(copy) < 0)
            history.steps += PageStep{copy, {line.section(u',', 3), number(1), number(2)}};
    }
    return history;
}
