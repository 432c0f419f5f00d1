/*
 * Lists the controllers with their feature bits and looks them up by position or by code, which
 * differ: position 0 has code 3. Both lookups return a reference to a static object whatever the
 * number, so callers need no check for a missing entry.
 */
#include "common/controllers.h"

#include <algorithm>

using enum Controller::Feature;

// What several have in common.
constexpr int basic = DimmedPages | ByteSwap | ByteSwapAtFirst;
constexpr int full = DimmedPages | SliderBars | RichWidgets | TwoFlashes;
constexpr int fullRgb = full | RgbPanel;
constexpr int large = fullRgb | SlidingPages | PictureFolders;

const std::array<Controller, 10> controllers{{
    {"KQ510", 3, basic | ZippedPages},
    {"KQ520", 4, basic | Videos | MusicFiles},
    {"KQ530", 5, basic},
    {"KQ540A", 2, full | ByteSwap},
    {"KQ540B(MCU)", 6, full | ByteSwap},
    {"KQ540B(RGB)", 7, fullRgb},
    {"KQ540B(QSPI)", 8, fullRgb},
    {"KQ540B+PSRAM(RGB)", 9, large | ByteSwap},
    {"KQ9010", 10, large, Controller::Kq9010},
    {"KQ980", 11, large | Camera, Controller::Kq980},
}};

const Controller &controllerAt(int position)
{
    // A negative position turns into a huge size_t and so gives the last entry too.
    return controllers[std::min(size_t(position), controllers.size() - 1)];
}

const Controller &controllerWithCode(int code)
{
    static const Controller kq570{"KQ570", 0, 0}, kq560c{"KQ560C", 1, 0}; // no project can choose them
    static const Controller unknown{"", -1, full};                        // it may be newer
    for (const Controller &controller : controllers)
        if (controller.code == code)
            return controller;
    // Codes 0 and 1 have a name but no features; other unlisted codes get those of full.
    return code == 0 ? kq570 : code == 1 ? kq560c : unknown;
}
