/*
 * Works out new names for pictures, renames the files accordingly and counts the names that a
 * project would miss. The renaming and both counts go through newNamesOf(), so a count made
 * beforehand agrees with the run for the same list and settings. No state is kept between calls;
 * the order of the list and the start alone decide the numbers.
 */
#include "tools/numbering/numbering.h"

#include "common/files.h"
#include "common/text.h"

#include <QDir>
#include <QRegularExpression>

namespace {

// As a project reads it: "00012.png" has none.
bool beginsWithNumber(const QString &name, int number, int digits)
{
    static const QRegularExpression digitsInFront("^[0-9]*");
    const QString inFront = digitsInFront.match(name).captured();
    // Beyond 9999 pictures "0012_a.png" still counts as number 12, so it does not get "00012_" as
    // well.
    return inFront == intToDecTextPadded(number, 4) || inFront == intToDecTextPadded(number, digits);
}

QStringList newNamesOf(const QStringList &pictures, const Numbering &numbering)
{
    const int digits = pictures.size() > 9999 ? 5 : 4;
    QStringList newNames = pictures;
    for (int i = 0; i < pictures.size(); ++i) {
        const int number = numbering.start + i;
        if (numbering.replaceCommas)
            newNames[i].replace(u',', u'_').replace(u'，', u'_');
        // A different number in front is kept as part of the name: "0003_a.png" at number 7
        // becomes "0007_0003_a.png".
        if (numbering.number && !beginsWithNumber(pictures[i], number, digits))
            newNames[i].prepend(intToDecTextPadded(number, digits) + u'_');
    }
    return newNames;
}

} // namespace

// A refused picture does not stop the run, and what was renamed before it stays renamed.
NumberingResult numberPictures(const QString &folder, const QStringList &pictures, const Numbering &numbering,
                               const std::function<void(int done)> &progress)
{
    NumberingResult result;
    const QStringList newNames = newNamesOf(pictures, numbering);
    for (int i = 0; i < pictures.size(); ++i) {
        const QString &picture = pictures[i], &newName = newNames[i];
        if (!QFileInfo::exists(folder + picture)) {
            result.log += picture + " is nonexistent";
            ++result.refused;
        } else if (newName == picture) {
            result.log += picture + "...";
        } else if (QFile::rename(folder + picture, folder + newName)) {
            result.log += picture + " -> " + newName;
            ++result.renamed;
        } else {
            // QFile::rename() never overwrites: with "a,b.png" and "a_b.png" in the folder, the
            // first can't take the name of the second.
            result.log += picture + " can't be renamed to " + newName;
            ++result.refused;
        }
        progress(i + 1);
    }
    return result;
}

int countRenumbered(const QStringList &pictures, const Numbering &numbering)
{
    const QStringList newNames = newNamesOf(pictures, numbering);
    int count = 0;
    // A picture without a number can't be missed by its number, so it is not counted.
    for (int i = 0; i < pictures.size(); ++i)
        if (const int number = fileNumberOf(pictures[i]); number >= 0)
            count += fileNumberOf(newNames[i]) != number;
    return count;
}

int countRenamedOnPages(const QStringList &pictures, const Numbering &numbering, const QString &projectFolder)
{
    QString pages;
    for (const QString &project : QDir(projectFolder).entryList({"*.uiprj"}, QDir::Files))
        pages += readTextLines(projectFolder + project).emptyIfUnread().join(u'\n');
    // Empty text, as where there is no project file, fails this test too, and then each changed
    // name counts.
    const bool isProtected = !pages.startsWith("Page"); // then it may name any of them
    const QStringList newNames = newNamesOf(pictures, numbering);
    int count = 0;
    // The colon and the semicolon keep "a.png" from matching within "aa.png".
    for (int i = 0; i < pictures.size(); ++i)
        count += newNames[i] != pictures[i] &&
                 (isProtected || pages.contains(u':' + pictures[i] + u';', Qt::CaseInsensitive));
    return count;
}

QStringList listPicturesIn(const QString &folder)
{
    QStringList names = QDir(folder).entryList({"*.jpeg", "*.jpg", "*.png", "*.bmp"},
                                               QDir::AllEntries | QDir::NoDotAndDotDot | QDir::NoSymLinks);
    // The numbers follow this order unless the user moves rows.
    sortNaturally(names);
    return names;
}
