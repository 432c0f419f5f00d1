#include "widgets/keyboard.h"

#include "common/text.h"
#include "fonts/fonts.h"

#include <algorithm>

void keyboard_FitFont(const ProjectFacts &project, const QString &font, quint8 &width, quint8 &height)
{
    const FontInfo info = fontInfoOf(project.fontFolder(), fontIdOf(font), height);
    width = quint8(info.width);
    height = quint8(info.height);
}

// Keyboards made one after the other enter their text in the same colour.
void KeyboardPara::start(const Creation &creation)
{
    if (creation.latest)
        fontColor = static_cast<const KeyboardPara *>(creation.latest)->fontColor;
}

void KeyboardPara::refresh(const ProjectFacts &project)
{
    keyboard_FitFont(project, fontID, fontWidth, fontHeight);
}

// A missing font may come back, and only the widget knows the height of a TrueType font.
void KeyboardPara::takeFontInfo(const ProjectFacts &project)
{
    const auto isMissing = [&](const Field &field) {
        return field.editor.kind == Editor::Font && fontFileOf(project.fontFolder(), fontOf(field)).isEmpty();
    };
    if (std::none_of(fields().begin(), fields().end(), isMissing))
        refresh(project);
}

WidgetPart KeyboardPara::part(int part, const ProjectFacts &project) const
{
    return part == KeyboardPart ? popupPart(project, pageID, backgroundPage)
                                : popupTextPart(project, pageID, fontID, fontHeight);
}

void keyboard_CompileHead(const KeyboardPara &p, int code, RecordWriter &record)
{
    compileHost(p, code, record);
    record.le16(p.writeAddr).le16(p.wordLength);
    record.u8(p.inputMode == QLatin1String("New") ? 0 : 1);
    record.u8(fontIdOf(p.fontID)).u8(p.fontWidth).u8(p.fontHeight);
}
