/*
 * Builds the paths that depend on a page number or an editor.
 */
#include "widgets/projectfiles.h"

#include "common/text.h"

QString ProjectFiles::mediaFolder(const Editor &editor) const
{
    // The folder is the part of items before the first "|": "Gif|x" gives "Gif/" in the project.
    // Empty items mean the icon folder.
    return *editor.items ? projectPath + QString(editor.items).section(u'|', 0, 0) + u'/' : iconFolder();
}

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
