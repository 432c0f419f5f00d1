// The record every widget has; each type adds its own fields.
#pragma once

#include <QString>
#include <memory>

class WidgetType;

struct WidgetPara
{
    virtual ~WidgetPara() = default;

    const WidgetType *type = nullptr;
    QString objectName;                // the type's word, "_" and the slot
    QString name;                      // the user's
    qint16 X = 0, Y = 0, W = 0, H = 0; // design pixels
    quint16 overlay = noAddress;       // link to the widget it lies in, set by the build
    qint16 lock = 1;

    bool isLocked() const { return lock == 2; }
    int index() const; // the slot; -1 when the object name has none

    static constexpr quint16 noAddress = 0xFFFF;
};

using WidgetPtr = std::unique_ptr<WidgetPara>;
