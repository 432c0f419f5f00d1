#include "tools/numbering/numbering.h"

#include "common/files.h"
#include "common/text.h"

#include <QDir>

namespace {

bool beginsWithNumber(const QString &name, int number)
{
    QString digits;
    for (QChar c : name.left(5).section(u'_', 0, 0))
        if (c >= u'0' && c <= u'9')
            digits += c;
    return digits.size() >= 4 && digits.toInt() == number;
}

QString newNameOf(const QString &name, const Numbering &numbering, int number, int digits)
{
    QString newName = name;
    if (numbering.replaceCommas)
        newName.replace(u',', u'_').replace(u'，', u'_');
    if (numbering.number && !beginsWithNumber(name, number))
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
