#include "widgets/keyboard.h"

#include "fonts/fonts.h"
#include "common/text.h"

void keyboard_FitFont(const ProjectFacts &project, const QString &font, quint8 &width, quint8 &height)
{
    const FontInfo info = fontInfoOf(project.fontFolder(), fontIdOf(font), height);
    width = quint8(info.width);
    height = quint8(info.height);
}

void keyboard_CompileHead(const KeyboardPara &p, int code, RecordWriter &record)
{
    compileHost(p, code, record);
    record.le16(p.writeAddr).le16(p.wordLength);
    record.u8(p.inputMode == QLatin1String("New") ? 0 : 1);
    record.u8(fontIdOf(p.fontID)).u8(p.fontWidth).u8(p.fontHeight);
}
