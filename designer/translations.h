// The texts of all windows in the user's language, which can change while the program runs.
#pragma once

#include "widgets/type.h"

#include <QTranslator>

class Translations
{
public:
    void load(Language language); // windows hear of it through QEvent::LanguageChange

private:
    QTranslator own, toolkit; // our texts, and those of Qt's dialogs
};
