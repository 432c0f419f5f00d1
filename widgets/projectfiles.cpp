#include "widgets/projectfiles.h"

#include "common/text.h"

QString ProjectFiles::pageFile(int page) const
{
    return pageFolder() + pageName(page) + QStringLiteral(".cfg");
}

QString ProjectFiles::languageFile(int page) const
{
    return languageTextFolder() + pageName(page) + QStringLiteral(".csv");
}

QString ProjectFiles::variableControlFile(int page) const
{
    return variableControlFolder() + pageName(page) + QStringLiteral(".txt");
}

QString pageName(int page)
{
    return QStringLiteral("Page") + intToDecTextPadded(page, 4);
}
