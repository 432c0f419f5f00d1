/*
 * Switches the application between Chinese translations and the untranslated English texts.
 */
#include "designer/translations.h"

#include <QCoreApplication>
#include <QLibraryInfo>

void Translations::load(Language language)
{
    Q_INIT_RESOURCE(translations);
    // Both are removed first, so that loading again neither keeps the old language nor installs
    // one twice.
    for (QTranslator *translator : {&toolkit, &own})
        QCoreApplication::removeTranslator(translator);
    if (language == Language::English)
        return;
    if (toolkit.load("qtbase_zh_CN", QLibraryInfo::location(QLibraryInfo::TranslationsPath)))
        QCoreApplication::installTranslator(&toolkit);
    if (own.load(":/translations/Translate_CN.qm"))
        QCoreApplication::installTranslator(&own);
}
