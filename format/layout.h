// A fixed layout is told once, by its struct's function layout(field), which names the members in the order
// of their bytes; a member that takes fewer bytes than its type has gets its width as second argument.
#pragma once

#include "format/bytes.h"

#include <array>

namespace layout_detail {

template <typename Number, typename Use> void eachNumber(Number &number, int width, Use &&use)
{
    use(number, width);
}

template <typename Number, size_t Count, typename Use>
void eachNumber(std::array<Number, Count> &numbers, int, Use &&use)
{
    for (Number &number : numbers)
        use(number, int(sizeof(Number)));
}

template <typename Entry, typename Use> void eachNumberOf(Entry &entry, Use &&use)
{
    entry.layout([&](auto &member, int width = sizeof(member)) { eachNumber(member, width, use); });
}

} // namespace layout_detail

template <typename Entry> void writeEntry(ByteWriter &writer, Entry entry)
{
    layout_detail::eachNumberOf(entry,
                                [&](auto number, int width) { writer.little(quint32(number), width); });
}

template <typename Entry> Entry readEntry(const ImageReader &image, qint64 address)
{
    Entry entry;
    layout_detail::eachNumberOf(entry, [&](auto &number, int width) {
        number = std::decay_t<decltype(number)>(image.little(address, width));
        address += width;
    });
    return entry;
}

template <typename Entry> int entrySize()
{
    Entry entry;
    int size = 0;
    layout_detail::eachNumberOf(entry, [&](auto, int width) { size += width; });
    return size;
}
