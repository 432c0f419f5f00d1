// The Chinese keyboard's dictionary: 421 records of 16 bytes (the syllable's letters; from byte 7 the place
// of its characters in units of 2 bytes from the table's start, and their number, both high byte first), then
// from byte 0x2000 the characters in GBK, the commonest first. The last record, "bd", holds punctuation. Made
// when the suite is built: cmake/makepinyintable.cpp.
#pragma once

#include "format/flashheader.h"

#include <array>

extern const std::array<unsigned char, pinyinTableLength> pinyinTable;
