// The first part of a device script: a small project, written into a folder.
//
//   set rotationIndex 1                  a key of the project's settings file
//   font 00_Font24.bin 12x24            ASCII characters; "GBK" behind it adds those of GBK
//   font 02_Font24.bin 12x24 0123|       a string font of these characters
//   font 01_Font.ttf                     a TrueType font
//   picture 0003_up.png 60 40 #404040 OFF   for "Icon/": a plate with a caption
//   file Constant_text.csv "1,Hello,0xFFFFFF,0"   a line of another file of the project
//   page 320 240 #202830 Main            the next page, with such a picture behind it
//   plate 10 10 60 40 #404040 OFF        painted on the page's picture
//   button_0 10 10 60 40 pressedIcon=0004_down.png   a widget on it: place, size, fields
//   button_0:10,10,60,...;               or a whole line of a page file, the page's own one coming first
#pragma once

#include "project/project.h"
#include "widgets/freeaddresses.h"

#include <QMap>

void turnScreen(ProjectSettings &settings, int rotation); // of a project that was not turned

class ScriptProject
{
public:
    explicit ScriptProject(const QString &folder, int rotation = 0);

    QString add(const QStringList &words, const QString &line); // a fault in the line, or empty
    std::unique_ptr<Project> finish();

private:
    QString addFont(const QStringList &words);
    QString addWidget(const QStringList &words);
    QString pagePicture(int page) const;

    const QString folder;
    const int rotation;
    ProjectSettings settings;
    QVector<QStringList> pages;
    QMap<QString, QString> files;
    ProjectFacts facts;
    FreeAddresses addresses{0x1000};
};
