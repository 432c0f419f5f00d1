/*
 * Checks media chosen outside the project's folder and copies it in. bringIntoProject turns the
 * choice into a list of names, returns on the first fault, sorts the rest into missing and
 * changed, asks once about all the changed ones and only then copies. A fault therefore leaves the
 * media folder untouched, while a failed copy leaves the names copied before it in place. Single
 * files go through copyFile; a folder of pictures is built in a temporary directory beside its
 * target and renamed into place.
 */
#include "paratable/incoming.h"

#include "common/files.h"
#include "common/text.h"
#include "look/messages.h"
#include "paratable/rowtable.h"
#include "project/pagefile.h"

#include <QDir>
#include <QMap>
#include <QRegularExpression>
#include <QSet>
#include <QTemporaryDir>
#include <algorithm>
#include <cstdio>
#include <fcntl.h>

namespace {

// Keeps the underscore: "0003_bell.png" gives "_bell.png". Without an underscore indexOf gives -1,
// and mid(-1) returns the whole name.
QString wordsOf(const QString &numberedName)
{
    return numberedName.mid(numberedName.indexOf(u'_'));
}

// Several series can lie in one folder: of pictures with one number, that which is called as the chosen one
// belongs to it.
QStringList seriesOf(const QString &folder, const QString &chosen, const QString &otherEnd)
{
    const int end = fileNumberOf(chosen), start = fileNumberOf(otherEnd);
    QMap<int, QString> series;
    for (const QString &name : listPictureFilesWithPng(folder)) {
        const int number = fileNumberOf(name);
        const bool isBetween = number > qMin(start, end) && number < qMax(start, end);
        // The first picture found holds the number until one with the chosen words comes. With
        // "0005_run.png" chosen, "0003_run.png" wins over "0003_fly.png" in whichever order they
        // are listed.
        if (isBetween && (!series.contains(number) || wordsOf(name) == wordsOf(chosen)))
            series[number] = name;
    }
    // The comparison above leaves both ends out, so another picture with the number of an end
    // cannot push out the one that the user named. The map is keyed by number, so the names come
    // back in rising order.
    series[start] = otherEnd;
    series[end] = chosen;
    return series.values();
}

QStringList namesToBring(const QString &path, const QString &otherEnd)
{
    // The other end is sought beside the chosen file. If it is not there, the choice counts as a
    // single file.
    const QString folder = folderOfPath(path), name = fileNameOfPath(path);
    const bool isSeries = !otherEnd.isEmpty() && QFile::exists(folder + otherEnd);
    return isSeries ? seriesOf(folder, name, otherEnd) : QStringList(name);
}

// A number belongs to one file of the project.
QString faultOfNumber(const QString &name, const QStringList &present)
{
    // A name that is already present passes, for it would replace that very file and claim no new
    // number.
    if (!present.contains(name))
        for (const QString &other : present)
            if (fileNumberOf(other) == fileNumberOf(name))
                return RowTable::tr("%1 is not in the project, where %2 has its number").arg(name, other);
    return {};
}

// The smallest free number from 1 up: with 1, 2 and 4 taken it is 3. Names without a number count
// as negative and block nothing.
int freeNumber(const QStringList &names)
{
    QSet<int> taken;
    for (const QString &name : names)
        taken += fileNumberOf(name);
    int number = 1;
    while (taken.contains(number))
        ++number;
    return number;
}

// "bell.bin" becomes "0003_Wav_bell.bin". A number that no other sound has stays.
QString soundNameFor(const QString &name, const QString &mediaFolder)
{
    // Strips an old number and an old "wav_" or "wav-" in any case, so that neither appears twice:
    // "0007_WAV-bell" leaves "bell".
    static const QRegularExpression beginning(QStringLiteral("^(\\d{4}_?)?(wav[_-])?"),
                                              QRegularExpression::CaseInsensitiveOption);
    const QStringList sounds = listWavBins(mediaFolder);
    const int own = fileNumberOf(name);
    const bool isTaken = std::any_of(sounds.begin(), sounds.end(),
                                     [own](const QString &sound) { return fileNumberOf(sound) == own; });
    // Only other sounds can take the own number away, but a new one must be free among all entries
    // of the folder.
    const int number = own < 0 || isTaken ? freeNumber(listFolderEntries(mediaFolder)) : own;
    return intToDecTextPadded(number, 4) + QStringLiteral("_Wav_") +
           QFileInfo(name).completeBaseName().remove(beginning) + QStringLiteral(".bin");
}

// A folder holds the pictures of an animation.
bool areSame(const QString &path, const QString &other)
{
    // The sizes are compared first, which spares reading files that cannot be equal.
    if (!QFileInfo(path).isDir())
        return fileSizeOf(path) == fileSizeOf(other) && readFile(path) == readFile(other);
    // Only listed pictures count, so any other file in either folder makes no difference.
    const QStringList names = listPictureFilesWithPng(path);
    return names == listPictureFilesWithPng(other) &&
           std::all_of(names.begin(), names.end(),
                       [&](const QString &name) { return areSame(path + u'/' + name, other + u'/' + name); });
}

// With no flags this is a plain rename, which cannot cross file systems. RENAME_EXCHANGE swaps two
// paths in one step and needs both to exist.
bool move(const QString &from, const QString &to, unsigned flags = 0)
{
    return ::renameat2(AT_FDCWD, QFile::encodeName(from).constData(), AT_FDCWD,
                       QFile::encodeName(to).constData(), flags) == 0;
}

// What was in place goes to `last`, or to where the new one was.
bool putInPlace(const QString &next, const QString &path, const QString &last)
{
    // The swap also fails when there is nothing at `path` yet, so a first copy takes the way
    // below.
    if (move(next, path, RENAME_EXCHANGE)) // nothing can come between; not every file system can
        return true;
    // The old one must step aside first, since a rename does not replace a folder that has
    // entries. Its failure is no error by itself: there may be nothing to move. If the new one
    // then cannot follow, the old one goes back.
    const bool isThere = move(path, last), isReplaced = move(next, path);
    if (isThere && !isReplaced)
        move(last, path);
    return isReplaced;
}

// A folder is replaced when all of the new one is there; a link to one only itself.
bool copyMedia(const QString &path, const QString &copy)
{
    if (!QFileInfo(path).isDir())
        return copyFile(path, copy);
    // The destructor deletes the directory with all that is left in it, which after a replacement
    // includes the old folder.
    const QTemporaryDir work(folderOfPath(copy) + ".XXXXXX"); // on the same disk
    const QString next = work.filePath("next");
    const QStringList names = listPictureFilesWithPng(path);
    const auto copyPicture = [&](const QString &name) {
        return copyFile(path + u'/' + name, next + u'/' + name);
    };
    // The order matters: the present folder is touched only after every picture has been copied,
    // so a full disk or an unreadable picture leaves it as it was.
    return QDir().mkdir(next) && std::all_of(names.begin(), names.end(), copyPicture) &&
           putInPlace(next, copy, work.filePath("last"));
}

bool askToReplace(const QStringList &names, QWidget *parent)
{
    return askYesNo(
        RowTable::tr("The project has a different version of\n%1\nReplace it with the chosen one?")
            .arg(shortList(names)),
        RowTable::tr("Message"), parent);
}

} // namespace

QString faultOfMedia(const QString &path, const QString &mediaFolder)
{
    const QString name = fileNameOfPath(path);
    const bool isSound = mediaFolder.endsWith(QLatin1String("/WavBin/"));
    // Tests run from the general to the special, and the first that fails gives the text. Whether
    // sound rules apply is told by the end of the media folder's path alone.
    if (name != withoutSeparators(name))
        return RowTable::tr("%1 cannot be used: its name holds a comma or a semicolon").arg(name);
    if (isSound && (!name.endsWith(QLatin1String(".bin"), Qt::CaseInsensitive) || isWavFile(path)))
        return RowTable::tr(
                   "%1 cannot be used: the sound converter Pexilo turns WAV files into the module's sounds")
            .arg(name);
    if (isSound && (fileNumberOf(name) < 0 || !isWavBin(name)))
        return RowTable::tr("%1 cannot be used: a sound needs a name like %2")
            .arg(name, soundNameFor(name, mediaFolder));
    if (fileNumberOf(name) < 0) // by which alone the module knows it
        return RowTable::tr("%1 cannot be used: its name must begin with four digits, as in %2")
            .arg(name, intToDecTextPadded(freeNumber(listFolderEntries(mediaFolder)), 4) + u'_' + name);
    return {};
}

// With picture 5 and a count of 3 the numbers 6 to 8 qualify; if only 6 and 7 exist, the answer is
// 7. Empty when none follows.
QString lastPictureBehind(const QString &path, int count)
{
    const int first = fileNumberOf(fileNameOfPath(path));
    QString last;
    for (const QString &name : listPictureFilesWithPng(folderOfPath(path)))
        if (fileNumberOf(name) > first && fileNumberOf(name) <= first + count)
            last = name; // they are sorted
    return last;
}

QString bringIntoProject(const QString &path, const QString &otherEnd, const QString &mediaFolder,
                         QWidget *parent)
{
    const QString source = folderOfPath(path);
    // What lies in the project's own folder needs no copy, and it is not checked here either.
    if (QFileInfo(source) == QFileInfo(mediaFolder))
        return {};
    const QStringList present = listFolderEntries(mediaFolder);
    QStringList missing, changed;
    for (const QString &name : namesToBring(path, otherEnd)) {
        // Both faults are worked out for each name, and that of the file itself is told before
        // that of its number.
        for (const QString &fault : {faultOfMedia(source + name, mediaFolder), faultOfNumber(name, present)})
            if (!fault.isEmpty())
                return fault;
        if (!present.contains(name))
            missing += name;
        else if (!areSame(source + name, mediaFolder + name))
            changed += name;
    }
    // A refusal keeps the project's versions, and the missing files are still copied.
    if (!changed.isEmpty() && askToReplace(changed, parent))
        missing += changed;
    for (const QString &name : qAsConst(missing))
        if (!QDir().mkpath(mediaFolder) || !copyMedia(source + name, mediaFolder + name))
            return saveError(mediaFolder + name);
    return {};
}
