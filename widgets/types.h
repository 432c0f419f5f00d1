// The one list of all widget types. Adding a type means its file and a line here.
#pragma once

#include "widgets/type.h"

// The caller passes a macro as X, which is applied to each name. In types.cpp X(textroll) becomes
// the declaration of textrollType() and then the entry &textrollType() of the table, so each name
// here needs a function of that form outside any unnamed namespace, or the program does not link.
// Lines are matched by the word in the type's traits, not by the name here, so the two have to be
// kept in step by hand. Every line but the last needs its backslash, since the macro ends at the
// first line without one.
#define VASKOR_WIDGET_TYPES(X)                                                                               \
    X(number)                                                                                                \
    X(keypad)                                                                                                \
    X(slider)                                                                                                \
    X(encoder)                                                                                               \
    X(rtouch)                                                                                                \
    X(button)                                                                                                \
    X(extendButton)                                                                                          \
    X(comboButton)                                                                                           \
    X(stateButton)                                                                                           \
    X(varAdj)                                                                                                \
    X(kbkey)                                                                                                 \
    X(rProgress)                                                                                             \
    X(cnkeyB)                                                                                                \
    X(enkeyB)                                                                                                \
    X(slmenu)                                                                                                \
    X(popbox)                                                                                                \
    X(slidemenuPro)                                                                                          \
    X(iEncoder)                                                                                              \
    X(iiEncoder)                                                                                             \
    X(autoVar)                                                                                               \
    X(camera)                                                                                                \
    X(qrcode)                                                                                                \
    X(video)                                                                                                 \
    X(wav)                                                                                                   \
    X(label)                                                                                                 \
    X(pngNumber)                                                                                             \
    X(rtc)                                                                                                   \
    X(textroll)                                                                                              \
    X(icon)                                                                                                  \
    X(bitIcon)                                                                                               \
    X(gif)                                                                                                   \
    X(progress)                                                                                              \
    X(clock)                                                                                                 \
    X(curve)                                                                                                 \
    X(uitimer)                                                                                               \
    X(needle)

// All types in the order of the list above. The first call builds every type that is not yet
// built, and later calls return the same vector. The pointers lead to static objects that belong
// to the functions of the types: they stay valid while the program runs, must not be deleted, and
// can be compared to tell whether two widgets have the same type. A function that builds a type
// must not call this while it does so, as the table would then be entered again during its own
// initialisation, which C++ leaves undefined.
const QVector<const WidgetType *> &allWidgetTypes();

// The type of a page line or an object name; null for the page's own line and anything unknown.
const WidgetType *typeOf(const QString &lineOrName);
