// Variables that the module itself reads and writes.
#pragma once

namespace Register {
enum Address {
    Page = 0x7000, // below lie the widgets' variables
    Brightness,
    Year, // of the century
    Month,
    Day,
    Hour,
    Minute,
    Second,
    SetClock,
    Sound = 0x700A,
    Volume,
    Trigger = 0x700D,
    Dimming,
    DimmedLevel,
    HoldTime,
    Video = 0x7012,           // its number; then its area, mode, and what to write at its end
    VariableControl = 0x7014, // shares its word with a video's area
    Language = 0x703F,
};
} // namespace Register
