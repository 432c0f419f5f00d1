// What keeps a project's media from being seen or heard, in words for the user.
#pragma once

#include "common/numbered.h"
#include "format/constanttexts.h"
#include "widgets/widgetpara.h"

#include <QCoreApplication>
#include <map>
#include <mutex>

// Each answer is empty when all is well. Any thread may ask.
class MediaFaults
{
    Q_DECLARE_TR_FUNCTIONS(Build)

public:
    explicit MediaFaults(const ProjectFacts &project);

    QString faultOfPagePicture(const QString &name);
    QString faultOfIcon(const QString &name); // in every language
    // All that are missing in one line.
    QStringList faultsOfSeries(const IconUse &use);
    bool isMissingIn(const IconUse &series, const QString &name) const;
    QString faultOfAnimation(const QString &name);
    QString faultOfSound(const QString &name) const;
    QString faultOfFont(int font, const QString &name);
    QString faultOfConstantText(int number);

private:
    QString faultOfNumbered(const FilesByNumber &files, const QString &folder, const QString &name);
    QString faultOfPicture(const QString &path);
    template <class Find> QString remember(const QString &path, Find find);

    struct Answer
    {
        std::once_flag isFound;
        QString fault;
    };

    const ProjectFacts &project;
    const FilesByNumber icons, animations, sounds, fonts;
    const ConstantTexts constantTexts;
    FilesByNumber repeatedIcons;             // that another icon's number hides
    QHash<int, QStringList> translatedIcons; // by number, below the folder of icons
    std::mutex mutex;
    std::map<QString, Answer> answers; // by file: many widgets share one
};
