// The modules' controllers and what each of them has. A project names its controller by the position in the
// list, a flash image by the code.
#pragma once

#include <array>

struct Controller
{
    enum Feature {
        SliderBars = 0x0001,  // else a slider shows its button only
        RichWidgets = 0x0002, // curves, needles, rolling texts, icon menus and keyboards for text
        SlidingPages = 0x0004,
        Camera = 0x0008,
        Videos = 0x0010,
        MusicFiles = 0x0020,
        PictureFolders = 0x0040, // as animations
        ZippedPages = 0x0080,
        DimmedPages = 0x0100, // behind pop-ups
        ByteSwap = 0x0200,    // is the user's choice
        ByteSwapAtFirst = 0x0400,
        TwoFlashes = 0x0800,
        RgbPanel = 0x1000
    };
    enum Family { Default, Kq9010, Kq980 }; // they differ in what they decode

    const char *name; // empty for an unknown one
    int code;
    int features;
    Family family = Default;

    bool has(Feature feature) const { return (features & feature) == feature; }
};

extern const std::array<Controller, 10> controllers; // a new one comes last, as in the settings form

const Controller &controllerAt(int position); // beyond the list the last one
const Controller &controllerWithCode(int code);
