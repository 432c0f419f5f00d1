// What a widget's texts are on the module, and what its user should know of them.
#pragma once

#include "widgets/faults.h"
#include "widgets/fields.h"

// Of the row that gives a text other languages.
constexpr Caption languageSwitch{"向 0x703F 写入 0 显示第一种语言，写入 1 显示第二种，依此类推",
                                 "Write 0 to 0x703F for the first language, 1 for the second and so on"};

// A text that stands in variables.
struct VariableText
{
    quint16 address;
    QString text;
    int fontId, encoding, wordLength;
    int endBytes;             // that it takes behind its characters
    QStringList translations; // that take its place when another language is chosen
};

// A character that its font lacks, and too few variables, of the other languages' texts, too; and a font that
// shows what a keyboard enters as something else.
void tellTextFaults(WidgetFaults &faults, const VariableText &shown);
void tellLackedCharacter(WidgetFaults &faults, const QString &text, int fontId);
