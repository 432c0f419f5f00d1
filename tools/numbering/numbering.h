// Numbers in front of picture names, by which a project finds its pictures.
#pragma once

#include <QStringList>
#include <functional>

struct Numbering
{
    bool number = true;        // "0007_" in front, unless the name begins with that very number
    bool replaceCommas = true; // with "_": project files separate their values by commas
    int start = 0;             // the number of the first picture
};

struct NumberingResult
{
    QStringList log; // a line for each picture
    int renamed = 0;
    int refused = 0; // the picture is gone, another file has the new name, or the folder cannot be written
};

// Renames the pictures of the folder in their order.
NumberingResult numberPictures(const QString &folder, const QStringList &pictures, const Numbering &numbering,
                               const std::function<void(int done)> &progress);

// How many a project would no longer find: it knows icons by the number that they have, and the pictures of
// its pages by their whole names.
int countRenumbered(const QStringList &pictures, const Numbering &numbering);
int countRenamedOnPages(const QStringList &pictures, const Numbering &numbering,
                        const QString &projectFolder);

QStringList listPicturesIn(const QString &folder); // folders with a picture's name among them
