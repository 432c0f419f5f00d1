// Where the files of a project lie.
#pragma once

#include "widgets/editors.h"

#include <QString>

// Paths are put together from projectPath on each call and nothing is cached, so changing
// projectPath moves them all. No method here checks that a file exists or creates a folder.
struct ProjectFiles
{
    QString projectPath; // ends in "/"

    QString pageFolder() const { return in("Plugin/"); }
    QString iconFolder() const { return in("Icon/"); }
    QString pictureFolder() const { return in("Picture/"); } // of pages
    QString needleFolder() const { return in("Needle/"); }   // made by builds
    QString fontFolder() const { return in("FontBin/"); }
    QString soundFolder() const { return in("WavBin/"); }
    QString animationFolder() const { return in("Gif/"); }
    QString videoFolder() const { return in("Video/"); }
    QString languageTextFolder() const { return in("MultiLanguage/"); }
    QString variableControlFolder() const { return in("Variablecontrol/"); }

    QString mediaFolder(const Editor &editor) const; // whose files the editor chooses from

    QString pageFile(int page) const;
    // An empty name gives the folder itself, so callers such as ProjectFacts::icon() test the name
    // first.
    QString iconPath(const QString &name) const { return iconFolder() + name; }
    QString picturePath(const QString &name) const { return pictureFolder() + name; }
    QString languageFile(int page) const;
    QString languageNamesFile() const { return languageTextFolder() + "TableHeader.txt"; }
    QString variableControlFile(int page) const;

    QString constantTextFile() const { return in("Constant_text.csv"); }
    QString variableInitFile() const { return in("VariableInit.txt"); }
    QString commandListFile() const { return in("command.list"); }
    QString materialAreasFile() const { return in("Addr_Info.txt"); }
    // Lies in the same folder as the page files, so whoever lists that folder meets it among them.
    QString lastPageFile() const { return in("Plugin/LastPage.txt"); }
    QString backupFile() const { return in("backup.txt"); } // what an abnormal exit leaves
    QString lockFile() const { return in(".vaskor.lock"); } // while a window has the project open
    QString flashImageFile() const { return in("Tavrix-V3_Flash.bin"); }
    QString firstChipFile() const { return in("Tavrix-V3_Flash_1.bin"); } // of an image for two chips
    QString secondChipFile() const { return in("Tavrix-V3_Flash_2.bin"); }

private:
    // Plain joining without a separator, hence the "/" that projectPath must end in. The name is
    // taken as Latin-1, so only projectPath may hold other characters.
    QString in(const char *name) const { return projectPath + QLatin1String(name); }
};

// Four digits keep the names in page order when they are sorted as text.
QString pageName(int page); // "Page0003"
