// Static texts show the project's constant texts and keep a copy of them in their lines.
#pragma once

#include <QString>
#include <vector>

class OpenPage;

struct ConstantTextUse
{
    int number;     // of the constant text
    QString widget; // "Page2: label_3"
};
std::vector<ConstantTextUse> constantTextUses(OpenPage &page); // on all pages, as they now are

void updateStaticTexts(OpenPage &page); // of all pages, after the constant texts were edited
