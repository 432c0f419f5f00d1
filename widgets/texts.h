// What a widget's texts are on the module, and what its user should know of them.
#pragma once

#include "widgets/faults.h"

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
