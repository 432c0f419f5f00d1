/*
 * Keeps the addresses in use as sorted ranges and finds room between them. use must have marked
 * the variables before startInLargestGap or take can avoid them. take moves next along but leaves
 * the ranges alone.
 */
#include "widgets/freeaddresses.h"

void FreeAddresses::use(int address, int words)
{
    int first = address, behind = qMin(address + words, end);
    auto range = used.upper_bound(behind);
    // Ranges that overlap or touch are merged: with 10-12 and 14-16 in use, adding two words at 12
    // leaves 10-16.
    while (range != used.begin() && std::prev(range)->second >= first) {
        --range;
        first = qMin(first, range->first);
        behind = qMax(behind, range->second);
        range = used.erase(range);
    }
    if (first < behind)
        used.emplace(first, behind);
}

void FreeAddresses::startInLargestGap()
{
    int room = 0, behind = 0;
    const auto compare = [&](int first) {
        // Of equal gaps the lowest wins.
        if (first - behind > room) {
            room = first - behind;
            next = behind;
        }
    };
    next = 0;
    for (const auto &range : used) {
        compare(range.first);
        behind = range.second;
    }
    compare(end);
}

int FreeAddresses::firstFreeFrom(int address, int words) const
{
    // One pass is enough, because the ranges are sorted and address only grows.
    for (const auto &[first, behind] : used)
        if (first < address + words && behind > address)
            address = behind;
    return address;
}

// Where nothing is free, variables are shared after all.
quint16 FreeAddresses::take(int words)
{
    int address = firstFreeFrom(next, words);
    if (address + words > end)
        address = firstFreeFrom(0, words);
    if (address + words > end)
        address = next + words > end ? 0 : next;
    next = address + words;
    return quint16(address);
}
