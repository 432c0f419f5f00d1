// The items of an encoder's list: one text each, "NULL" for an empty place.
#pragma once

#include "widgets/para.h"

#include <memory>

class ByteWriter;

// What a press or a turn of the rotary encoder does.
enum class EncoderKind { Empty, Click, Rotation, Combo, PageGoto };

EncoderKind encoder_ItemKind(const QString &item);

struct EncoderItem : Para
{
    quint16 controlMode = 0; // the kind

    QString text() const { return values().chopped(1); }
    virtual void compile(ByteWriter &record) const = 0; // its part of the encoder's record
    virtual void complete() {}                          // corrections once all values are entered
};

using EncoderItemPtr = std::unique_ptr<EncoderItem>;

// Null for an empty place and for a kind that the encoder no longer knows.
EncoderItemPtr encoder_NewItem(EncoderKind kind);
EncoderItemPtr encoder_ParseItem(const QString &text);

// Click and rotation items change a variable within a range.
struct EncoderVariableItem : EncoderItem
{
    quint16 writeAddr = 0xFFFF;
    QString dataType = "short";
    qint32 minValue = 0, maxValue = 100;
    bool loop = true, reportToHost = false;

    int bytesAt(const Field &) const override;
};

struct EncoderClickItem : EncoderVariableItem
{
    EncoderClickItem() { controlMode = 1; }

    qint32 adjStep = 1; // the module takes 16 bits of a step
    QString gradation = "+";

    const Fields &fields() const override;
    void compile(ByteWriter &record) const override;
};

struct EncoderRotationItem : EncoderVariableItem
{
    EncoderRotationItem() { controlMode = 2; }

    qint32 adjStep1 = 1, adjStep2 = 10, adjStep3 = 100; // slow, medium and fast turning

    const Fields &fields() const override;
    void complete() override; // keeps a range that the type can hold
    void compile(ByteWriter &record) const override;
};

struct EncoderComboItem : EncoderItem
{
    EncoderComboItem() { controlMode = 3; }

    bool Click_Function = false, DoubleClick_Function = false, LongPress_Function = false;
    QString singleClickPageGoto;
    bool singleClickReport = false;
    quint16 singleClick_Addr = 0xFFFF, singleClick_Addr_value = 0xFFFF;
    QString doubleClickPageGoto;
    bool doubleClickReport = false;
    quint8 doubleClickTimeGap = 2; // in 50 ms
    quint16 doubleClick_Addr = 0xFFFF, doubleClick_Addr_value = 0xFFFF;
    QString longPressPageGoto;
    bool longPressReport = false;
    quint8 longPressDuration = 20; // in 50 ms
    quint16 longPress_Addr = 0xFFFF, longPress_Addr_value = 0xFFFF;

    const Fields &fields() const override;
    bool reports(const Field &field) const override
    {
        return (singleClickReport && field.is<&EncoderComboItem::singleClick_Addr_value>()) ||
               (doubleClickReport && field.is<&EncoderComboItem::doubleClick_Addr_value>()) ||
               (longPressReport && field.is<&EncoderComboItem::longPress_Addr_value>());
    }
    void compile(ByteWriter &record) const override;
};
