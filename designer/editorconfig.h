// "editorConfig.ini": what the designer keeps between its runs. Some of it is changed only in the file.
#pragma once

#include "flash/settings.h"

#include <QSettings>

class EditorConfig : public QSettings
{
public:
    EditorConfig();

    int number(const char *key) const; // one of those in the file's "set" section

    QStringList recentProjects() const; // those that are still there, the last one first
    void addRecentProject(const QString &projectFile);
    QString folderOfProjects() const; // where the last project's folder lies

    BuildSettings buildSettings() const; // without those of the project
};
