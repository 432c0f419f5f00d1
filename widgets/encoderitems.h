// The items of an encoder's list: one text each, "NULL" for an empty place.
#pragma once

#include <QString>

class ByteWriter;

// What a press or a turn of the rotary encoder does.
enum class EncoderKind { Empty, Click, Rotation, Combo, PageGoto };

EncoderKind encoder_ItemKind(const QString &item);

struct EncoderClickItem
{
    quint16 controlMode = 1;
    quint16 writeAddr = 0xFFFF;
    QString dataType = "short";
    qint32 minValue = 0, maxValue = 100;
    quint16 adjStep = 1;
    QString gradation = "+", loop = "Enable", reportToHost = "Disable";
};

struct EncoderRotationItem
{
    quint16 controlMode = 2;
    quint16 writeAddr = 0xFFFF;
    QString dataType = "short";
    qint32 minValue = 0, maxValue = 100;
    quint16 adjStep1 = 1, adjStep2 = 10, adjStep3 = 100; // slow, medium and fast turning
    QString loop = "Enable", reportToHost = "Disable";
};

struct EncoderComboItem
{
    quint16 controlMode = 3;
    QString Click_Function = "Disable", DoubleClick_Function = "Disable", LongPress_Function = "Disable";
    QString singleClickPageGoto, singleClickReport = "Disable";
    quint16 singleClick_Addr = 0xFFFF, singleClick_Addr_value = 0xFFFF;
    QString doubleClickPageGoto, doubleClickReport = "Disable";
    quint8 doubleClickTimeGap = 2; // in 50 ms
    quint16 doubleClick_Addr = 0xFFFF, doubleClick_Addr_value = 0xFFFF;
    QString longPressPageGoto, longPressReport = "Disable";
    quint8 longPressDuration = 20; // in 50 ms
    quint16 longPress_Addr = 0xFFFF, longPress_Addr_value = 0xFFFF;
};

// Each for a text of its own kind; missing and malformed values read as 0 or empty.
EncoderClickItem encoder_ParseClickItem(const QString &item);
EncoderRotationItem encoder_ParseRotationItem(const QString &item);
EncoderComboItem encoder_ParseComboItem(const QString &item);

// The item's part of the compiled record; nothing for an empty item.
void encoder_CompileItem(const QString &item, ByteWriter &record);
