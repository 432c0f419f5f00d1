// The texts that do not stand in the pages' records.
#pragma once

#include "flash/build.h"

// "Constant_text.csv", a table for each language.
void packConstantTexts(FlashBuild &build);

// A label or scrolling text that follows the chosen language.
struct LanguageWidget
{
    QString objectName;
    quint16 writeAddr = 0xFFFF, wordLength = 0;
    int encoding = 0;
};

using LanguagePage = QVector<LanguageWidget>;

// What the module copies into its variables when a language is chosen.
void packLanguageTexts(FlashBuild &build, const QVector<LanguagePage> &pages);
