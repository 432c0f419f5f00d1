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
    return inFront == intToDecTextPadded(number, 4) || inFront == intToDecTextPadded(number, digits);
}

QString newNameOf(const QString &name, const Numbering &numbering, int number, int digits)
{
    QString newName = name;
    if (numbering.replaceCommas)
        newName.replace(u',', u'_').replace(u'，', u'_');
    if (numbering.number && !beginsWithNumber(name, number, digits))
        newName.prepend(intToDecTextPadded(number, digits) + u'_');
    return newName;
}

} // namespace

NumberingResult numberPictures(const QString &folder, const QStringList &pictures, const Numbering &numbering,
                               const std::function<void(int done)> &progress)
{
    NumberingResult result;
    const int digits = pictures.size() > 9999 ? 5 : 4;
    for (int i = 0; i < pictures.size(); ++i) {
        const QString &picture = pictures[i];
        const QString newName = newNameOf(picture, numbering, numbering.start + i, digits);
        if (!QFileInfo::exists(folder + picture)) {
            result.log += picture + " is nonexistent";
            ++result.refused;
        } else if (newName == picture) {
            result.log += picture + "...";
        } else if (QFile::rename(folder + picture, folder + newName)) {
            result.log += picture + " -> " + newName;
            ++result.renamed;
        } else {
            result.log += picture + " can't be renamed to " + newName;
            ++result.refused;
        }
        progress(i + 1);
    }
    return result;
}

QStringList listPicturesIn(const QString &folder)
{
    QStringList names = QDir(folder).entryList({"*.jpeg", "*.jpg", "*.png", "*.bmp"},
                                               QDir::AllEntries | QDir::NoDotAndDotDot | QDir::NoSymLinks);
    sortNaturally(names);
    return names;
}
