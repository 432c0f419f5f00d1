// What the keys of a keyboard's page do besides typing.
#pragma once

#include <QtGlobal>

namespace KeyCode {
enum Key : quint16 {
    Cancel = 0xF0,
    Enter,
    Backspace,
    CapsLock,
    ChineseEnglish,
    Clear,
    PreviousPage = 0xF7,
    NextPage,
};
} // namespace KeyCode
