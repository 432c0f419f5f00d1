// A flash image as the module reads it. What is damaged or lies outside the file reads as missing.
#pragma once

#include "emulator/core/text.h"
#include "format/bytes.h"
#include "format/flashheader.h"
#include "format/layout.h"
#include "format/pixels.h"
#include "format/tables.h"
#include "format/uiconfig.h"

#include <QCache>
#include <QVector>
#include <map>
#include <optional>

// One compiled widget.
struct Record
{
    static constexpr quint16 none = 0xFFFF;

    quint8 code = 0;
    quint8 flags = 0;
    quint16 parameterAddr = none; // where the variables hold a copy of the payload
    quint16 container = none;     // the link to the widget that holds this one
    QByteArray payload;

    bool onStrip() const { return flags & 0x0F; }  // of a sliding icon menu
    bool reports() const { return flags == 0xC0; } // what lies on a strip never does
};

struct StoredText
{
    quint32 colour = 0; // as records hold it
    int font = 0;
    QByteArray text;
};

struct NeedlePicture
{
    QPoint offset; // in the square that the needle turns in
    QImage picture;
};

class FlashImage
{
public:
    explicit FlashImage(const QByteArray &file = {});

    const ImageReader reader;
    const UiConfig config;
    const FlashHeader header;

    bool isGenuine() const;
    QSize panelSize() const; // as the pixels lie in memory, whatever the rotation
    int rotation() const { return config.rotate & 3; }
    int pageCount() const { return int(qMin<quint32>(header.pageListCount, 0xFFFF)); }

    QVector<Record> displayRecords(int page) const;
    QVector<Record> touchRecords(int page) const;
    QVector<Record> containedRecords(int page) const;

    // Decoded when first asked for. Null when there is none.
    QImage pagePicture(int page) const;
    QImage icon(int number, int language) const;
    QImage picture(const ImageTableEntry &entry) const;
    ImageTableEntry iconEntry(int number, int language) const;

    NeedlePicture needleFrame(int icon, int language) const;

    int frameCount(int animation) const;
    QImage frame(int animation, int frame) const;

    const DeviceFont &font(int id) const;
    // Constant texts are numbered from 1. Nothing when the language has no such text.
    std::optional<StoredText> constantText(int number, int language) const;

    // The characters whose pinyin begins so, two GBK bytes each.
    QByteArray pinyinCandidates(const QByteArray &letters) const;

    QByteArray sound(int number) const; // samples as stored; sounds are numbered from 1
    QVector<QPair<int, QByteArray>> languageTexts(int language) const;         // address and bytes
    QVector<QPair<int, quint16>> variableControl(int page, quint16 key) const; // address and value
    QRgb colour(quint32 stored) const;                                         // of a record

private:
    template <class Entry> Entry entryAt(quint32 table, qint64 index) const
    {
        return readEntry<Entry>(reader, table + index * entrySize<Entry>());
    }

    mutable QCache<quint64, QImage> pictures;
    mutable std::map<int, DeviceFont> fonts;
};
