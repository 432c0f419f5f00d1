/*
 * Tells what is wrong with the pictures, icons, animations, sounds and fonts that widgets name; an
 * empty text means no fault. The constructor lists the folders once, by file number, and the
 * questions are answered from these lists. Opening a picture or font to see whether it is whole
 * takes time, so remember keeps those answers by path and lets several threads ask at once.
 */
#include "flash/mediafaults.h"

#include "common/files.h"
#include "common/names.h"
#include "common/pictures.h"
#include "common/wholepictures.h"
#include "flash/icons.h"
#include "flash/log.h"
#include "fonts/fonts.h"

#include <QDir>

namespace {

QString missing(const QString &path)
{
    return Build::tr("%1 is missing").arg(fileNameOfPath(path));
}

QString damaged(const QString &path)
{
    return Build::tr("%1 is damaged").arg(fileNameOfPath(path));
}

QString replaced(const QString &name, const QString &file)
{
    // Both names go into one call of arg, so that a "%1" within a file name is not taken for a
    // place to fill.
    return Build::tr("the module takes %1 instead of %2, as it has the same number").arg(file, name);
}

// Of a file that is chosen by its name while the module knows its number only.
QString faultOfTwins(const QString &folder, const QString &name, const QString &first)
{
    // Names that differ in case alone are the same file. If no file has the chosen name, there is
    // no second file to tell of.
    const bool isOther = name.compare(first, Qt::CaseInsensitive) != 0;
    return isOther && QFileInfo(findFile(folder + name)).isFile() ? replaced(name, first) : QString();
}

// Of a file that the image leaves out.
QString faultOfName(const QString &folder, const QString &name)
{
    return QFileInfo(findFile(folder + name)).isFile()
               ? Build::tr("%1 is left out of the image because of its name").arg(name)
               : missing(name);
}

// "0003, 0007-0009"
QString spelled(const QVector<int> &numbers)
{
    const auto padded = [](int number) { return intToDecTextPadded(number, 4); };
    QStringList ranges;
    // `first` is the index where the current run begins. For 3, 7, 8, 9 the 3 ends a run at once,
    // 7 and 8 are passed over, and 9 closes "0007-0009". The numbers must ascend.
    for (int i = 0, first = 0; i < numbers.size(); ++i) {
        if (i + 1 < numbers.size() && numbers[i + 1] == numbers[i] + 1)
            continue;
        ranges += padded(numbers[first]) + (first < i ? '-' + padded(numbers[i]) : QString());
        first = i + 1;
    }
    return ranges.join(", ");
}

} // namespace

MediaFaults::MediaFaults(const ProjectFacts &project)
    : project(project)
    , icons(filesByNumber(project.iconFileList))
    , animations(filesByNumber(listFolderEntries(project.animationFolder())))
    , sounds(filesByNumber(listWavBins(project.soundFolder())))
    , fonts(filesByNumber(listFontFiles(project.fontFolder()), fontIdOf))
    , constantTexts(readConstantTexts(project.constantTextFile()).value_or(ConstantTexts()))
{
    // `icons` keeps one name per number; a different name with that number is remembered as the
    // one left out.
    for (const QString &name : project.iconFileList)
        if (icons.value(fileNumberOf(name), name) != name)
            repeatedIcons[fileNumberOf(name)] = name;
    for (int language = 1; language < project.languageCount; ++language) {
        const QString folder = languageFolder(project.iconFolder(), language) + '/';
        // Filed under the icon's number with the folder in front, so that faultOfIcon can check
        // the translations of all languages together.
        for (const QString &name : listPictureFilesWithPng(project.iconFolder() + folder))
            translatedIcons[fileNumberOf(name)] += folder + name;
    }
}

QString MediaFaults::faultOfPagePicture(const QString &name)
{
    return faultOfPicture(project.picturePath(name));
}

QString MediaFaults::faultOfIcon(const QString &name)
{
    QString fault = faultOfNumbered(icons, project.iconFolder(), name);
    // The first fault found is kept; the remaining translations are then not opened.
    for (const QString &translated : translatedIcons.value(fileNumberOf(name)))
        if (fault.isEmpty())
            fault = faultOfPicture(project.iconPath(translated));
    return fault;
}

// True when the name's number is the first or last of the series and no icon has it. Numbers in
// between are not judged here.
bool MediaFaults::isMissingIn(const IconUse &series, const QString &name) const
{
    const int icon = fileNumberOf(name);
    const bool isEnd = series.first <= series.last && (icon == series.first || icon == series.last);
    return series.hasRange && icon >= 0 && isEnd && !icons.contains(icon);
}

QStringList MediaFaults::faultsOfSeries(const IconUse &use)
{
    constexpr int digits = 10; // behind them stand marks that few formats show
    // For a series from 20 to 32 with `shown` below 0, the icons up to 29 are needed. If 25, 30
    // and 32 lack a file, 25 and 32 are told, the latter as the end of the range, but 30 is not.
    const int needed = use.shown < 0 ? use.first + digits - 1 : use.shown;
    QStringList faults;
    QVector<int> missing;
    for (int icon = use.first; use.hasRange && icon >= 0 && icon <= use.last; ++icon)
        if (repeatedIcons.contains(icon) && icon > use.first)
            faults += replaced(repeatedIcons[icon], icons[icon]);
        else if (icons.contains(icon))
            faults += faultOfIcon(icons[icon]);
        else if (icon <= needed || icon == use.last)
            missing += icon;
    // faultOfIcon gives an empty text for a good icon; those are taken out here.
    faults.removeAll({});
    if (missing.size() == 1)
        faults += tr("the picture %1 is missing").arg(spelled(missing));
    else if (!missing.isEmpty())
        faults += tr("the pictures %1 are missing").arg(spelled(missing));
    return faults;
}

QString MediaFaults::faultOfAnimation(const QString &name)
{
    return faultOfNumbered(animations, project.animationFolder(), name);
}

QString MediaFaults::faultOfSound(const QString &name) const
{
    const QString sound = sounds.value(fileNumberOf(name)), folder = project.soundFolder();
    // The file that owns the number is examined, or the named one if the number has no file. The
    // WAV test comes first, as such a file would otherwise pass or be blamed on its name.
    const QString file = sound.isEmpty() ? name : sound;
    if (!name.isEmpty() && isWavFile(findFile(folder + file)))
        return tr("the module cannot play %1: the sound converter Pexilo turns WAV files into its sounds")
            .arg(file);
    return name.isEmpty()    ? QString()
           : sound.isEmpty() ? faultOfName(folder, name)
                             : faultOfTwins(folder, name, sound);
}

QString MediaFaults::faultOfFont(int font, const QString &name)
{
    const QString path = project.fontFolder() + fonts.value(font);
    if (!fonts.contains(font))
        return name.isEmpty() ? tr("no font is chosen")
               : font < 0     ? faultOfName(project.fontFolder(), name)
                              : tr("the font %1 is missing").arg(font, 2, 10, QLatin1Char('0'));
    // The kept answer is about the file alone. The comparison with `name` stays outside, because
    // widgets may reach the same font by different names.
    const QString fault = remember(path, [&] { return isWholeFont(path) ? QString() : damaged(path); });
    const bool isByName = name.contains(u'.'); // and not by its number alone
    return fault.isEmpty() && isByName ? faultOfTwins(project.fontFolder(), name, fonts[font]) : fault;
}

QString MediaFaults::faultOfConstantText(int number)
{
    if (number == 0)
        return tr("it shows nothing: no Constant_Num is chosen");
    const ConstantText *text = findConstantText(constantTexts, QString::number(number));
    // An entry that was found counts only if its number is the one asked for.
    if (!text || text->number.toInt() != number)
        return tr("the constant text %1 is missing").arg(number);
    // Versions beyond the project's languages are not looked at; mid copes with a list that is
    // shorter.
    for (const ConstantText::Version &version : text->versions.mid(0, project.languageCount))
        if (!version.fontId.isNull()) // else it is the first one's
            if (const QString fault = faultOfFont(version.fontId.toInt(), version.fontId); !fault.isEmpty())
                return fault;
    return {};
}

// The image holds one file for each number, whatever follows it in the name.
QString MediaFaults::faultOfNumbered(const FilesByNumber &files, const QString &folder, const QString &name)
{
    if (name.isEmpty())
        return {};
    const QString file = files.value(fileNumberOf(name));
    // A file with the same number but another name is told as replaced, without a look at whether
    // it is whole.
    return file.isEmpty()                                 ? faultOfName(folder, name)
           : file.compare(name, Qt::CaseInsensitive) != 0 ? replaced(name, file)
                                                          : faultOfPicture(folder + file);
}

QString MediaFaults::faultOfPicture(const QString &path)
{
    return remember(path, [&] {
        const QFileInfo file(findFile(path));
        if (!file.exists())
            return missing(path);
        return file.isDir() || isWholePicture(file.filePath()) ? QString() : damaged(path);
    });
}

// The lock covers just the search in `answers`; `find` runs outside it, so different paths are
// checked side by side while callers with the same path wait in call_once. This needs a container
// whose elements stay in place when others are added. `find` must not ask for its own path again,
// or it would wait for itself. An answer lasts as long as this object, even if the file changes.
template <class Find> QString MediaFaults::remember(const QString &path, Find find)
{
    std::unique_lock lock(mutex);
    Answer &answer = answers[path];
    lock.unlock();
    std::call_once(answer.isFound, [&] { answer.fault = find(); });
    return answer.fault;
}
