// The one list of all kinds of widgets. Adding one means its file and a line here. Where touch widgets
// overlap, the first kind takes the touch.
#pragma once

#include "emulator/core/widget.h"

#define MELDRIN_WIDGET_KINDS(X)                                                                              \
    X(pageSwipe)                                                                                             \
    X(slidemenuPro)                                                                                          \
    X(pageSlide)                                                                                             \
    X(button)                                                                                                \
    X(varAdj)                                                                                                \
    X(comboButton)                                                                                           \
    X(popbox)                                                                                                \
    X(stateButton)                                                                                           \
    X(extendButton)                                                                                          \
    X(slider)                                                                                                \
    X(slmenu)                                                                                                \
    X(rtouch)                                                                                                \
    X(keypad)                                                                                                \
    X(enkeyB)                                                                                                \
    X(cnkeyB)                                                                                                \
    X(kbkey)                                                                                                 \
    X(label)                                                                                                 \
    X(number)                                                                                                \
    X(icon)                                                                                                  \
    X(pngNumber)                                                                                             \
    X(gif)                                                                                                   \
    X(rtc)                                                                                                   \
    X(qrcode)                                                                                                \
    X(clock)                                                                                                 \
    X(textroll)                                                                                              \
    X(wav)                                                                                                   \
    X(progress)                                                                                              \
    X(rProgress)                                                                                             \
    X(curve)                                                                                                 \
    X(encoder)                                                                                               \
    X(bitIcon)                                                                                               \
    X(uiTimer)                                                                                               \
    X(autoVar)                                                                                               \
    X(needle)                                                                                                \
    X(iEncoder)                                                                                              \
    X(iiEncoder)                                                                                             \
    X(camera)                                                                                                \
    X(video)

#define MELDRIN_DECLARE_KIND(name) extern const WidgetKind name##Kind;
MELDRIN_WIDGET_KINDS(MELDRIN_DECLARE_KIND)
#undef MELDRIN_DECLARE_KIND

const WidgetKinds &allWidgetKinds();