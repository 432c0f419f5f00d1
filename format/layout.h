// A fixed layout is told once, by its struct's function layout(fields), which names the members in the order
// of their bytes. Members may be arrays, and structs with a layout of their own.
#pragma once

#include "format/bytes.h"

#include <array>

// A number of which only the lower 24 bits are stored.
struct low24
{
    quint32 &number;
    explicit low24(quint32 &number)
        : number(number)
    {
    }
};

namespace layout_detail {

template <typename Entry, typename Use> void eachNumberOf(Entry &entry, Use &&use)
{
    if constexpr (std::is_same_v<Entry, low24>)
        use(entry.number, 3);
    else if constexpr (std::is_arithmetic_v<Entry>)
        use(entry, int(sizeof(Entry)));
    else if constexpr (requires { entry.begin(); })
        for (auto &number : entry)
            eachNumberOf(number, use);
    else
        entry.layout([&](auto &&...members) { (eachNumberOf(members, use), ...); });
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
