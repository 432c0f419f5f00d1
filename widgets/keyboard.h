// What the English and the pinyin keyboard share: a page of keys that pops up when the widget is touched, and
// a text that is entered there.
#pragma once

#include "widgets/host.h"
#include "widgets/type.h"

struct KeyboardPara : HostPara
{
    quint16 writeAddr = noAddress, wordLength = 16;
    quint8 fontWidth = 16, fontHeight = 16;
    quint32 cursorColor = 0, fontColor = 0;
    quint16 entryBox_X = 0, entryBox_Y = 0;
    quint16 keyboard_X = 0, keyboard_Y = 0;
    QString inputMode = "New", fontID, cursorEnable = "Enable", pageID, backgroundPage;
};

enum KeyboardParts { KeyboardPart = 1, EntryPart = 2 };

void keyboard_FitFont(const ProjectFacts &project, const QString &font, quint8 &width, quint8 &height);
// The record up to the size of the text's font.
void keyboard_CompileHead(const KeyboardPara &p, int code, RecordWriter &record);

template <class Para> class KeyboardType : public WidgetTypeOf<Para>
{
protected:
    using WidgetTypeOf<Para>::WidgetTypeOf;

    // Keyboards made one after the other enter their text in the same colour.
    void start(Para &p, const Creation &creation) const override
    {
        if (creation.latest)
            p.fontColor = static_cast<const Para *>(creation.latest)->fontColor;
    }

    void refresh(Para &p, const ProjectFacts &project) const override
    {
        keyboard_FitFont(project, p.fontID, p.fontWidth, p.fontHeight);
    }

    QString text(const Para &p) const override { return p.name; }

    WidgetPart drawPart(const Para &p, int part, const ProjectFacts &project) const override
    {
        return part == KeyboardPart ? popupPart(project, p.pageID, p.backgroundPage)
                                    : popupTextPart(project, p.pageID, p.fontID, p.fontHeight);
    }
};
