// What the English and the pinyin keyboard share: a page of keys that pops up when the widget is touched, and
// a text that is entered there.
#pragma once

#include "widgets/host.h"

struct KeyboardPara : HostPara
{
    quint16 writeAddr = noAddress, wordLength = 16;
    quint8 fontWidth = 16, fontHeight = 16;
    quint32 cursorColor = 0, fontColor = 0;
    quint16 entryBox_X = 0, entryBox_Y = 0;
    quint16 keyboard_X = 0, keyboard_Y = 0;
    QString inputMode = "New", fontID, pageID, backgroundPage;
    bool cursorEnable = true;

    void start(const Creation &creation) override;
    void refresh(const ProjectFacts &project) override;
    void takeFontInfo(const ProjectFacts &project) override;
    int bytesAt(const Field &) const override { return 2 * wordLength; }
    QString labelText() const override { return name; }
    QString keyboardPage() const override { return pageID; }
    bool uses(const Field &field) const override { return !field.is<&KeyboardPara::backgroundPage>(); }
    void tellFaults(WidgetFaults &faults) const override
    {
        HostPara::tellFaults(faults);
        if (!reportToHost) // else the host gets the text
            faults.needVariable(writeAddr);
        faults.checkKeyboard({qint16(keyboard_X), qint16(keyboard_Y)}, pageID);
    }
    WidgetPart part(int part, const ProjectFacts &project) const override;
};

enum KeyboardParts { KeyboardPart = 1, EntryPart = 2 };

void keyboard_FitFont(const ProjectFacts &project, const QString &font, quint8 &width, quint8 &height);
// The record up to the size of the text's font.
void keyboard_CompileHead(const KeyboardPara &p, int code, RecordWriter &record);
