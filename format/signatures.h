// Values that mark this suite's files. Writers and readers only have to agree on them.
#pragma once

#include <QtGlobal>
#include <array>

constexpr quint32 fileSignature =
    0x54565258; // protected project files; also a new project's supplier and user
constexpr quint32 uiConfigCheckConstant = 0x5A3C96F1;
constexpr std::array<char, 16> imageEndMarker{'T', 'a', 'v', 'r', 'i', 'x', ' ', 'f',
                                              'l', 'a', 's', 'h', ' ', 'e', 'n', 'd'};
