// An open project: its settings, its pages and where its files lie. The designer, the build and the tests all
// work on one of these.
//
// Functions that write answer with an error text for the user, empty when all went well.
#pragma once

#include "project/asidefiles.h"
#include "project/languagetexts.h"
#include "project/materialareas.h"
#include "project/pageinfo.h"
#include "project/pagestore.h"
#include "project/settings.h"
#include "widgets/projectfacts.h"

#include <QCoreApplication>
#include <memory>
#include <optional>

class Project : public ProjectFiles
{
    Q_DECLARE_TR_FUNCTIONS(Project)

public:
    struct Opened
    {
        std::unique_ptr<Project> project;
        QString error;
    };

    static constexpr int mostPages = 10000; // four digits

    static Opened open(const QString &projectFile); // "Name.uiprj"
    // A new project in the file's folder: a page for each picture that lies in its "Picture/", else a black
    // one. Of one that fails nothing stays.
    static Opened create(const QString &projectFile, const ProjectSettings &settings);
    static QString whyNotCreate(const QString &projectFile); // empty when the folder is free

    const QString &projectFile() const { return file; }

    const ProjectSettings &settings() const { return values; }
    [[nodiscard]] QString setSettings(const ProjectSettings &settings);
    // Whether builds use the variables' initial values. It goes to disk with them, before the other settings.
    [[nodiscard]] QString useVariableInits(bool areUsed);

    // Pages are numbered from 0 without gaps; new ones come last and only the last can go.
    int pageCount() const { return pageInfoList.size(); }
    PageInfo pageInfo(int page) const { return parsePageInfoEntry(pageInfoList.value(page)); }
    [[nodiscard]] QString setPageInfo(const PageInfo &info);
    QStringList pageNameList() const;

    [[nodiscard]] QString newPage();
    [[nodiscard]] QString clonePage(int source, const QStringList &lines);
    [[nodiscard]] QString cleanPage(int page);
    [[nodiscard]] QString deleteLastPage();

    const MaterialAreas &materialAreas() const { return areas; }
    [[nodiscard]] QString setMaterialAreas(const MaterialAreas &changed);
    // What an image was built with, at once as last saved.
    [[nodiscard]] QString keepBuild(const MaterialAreas &placed, const QDateTime &buildTimestamp);

    // What a page's widgets say in every language. It belongs to the page's next step.
    [[nodiscard]] QString writeTexts(int page, const LanguageRows &rows);
    [[nodiscard]] QString copyTexts(const QString &source, int page, const LanguageCopies &copies);

    const PageStore &history() const { return store; }
    ProjectText loadPage(int page) { return store.load(page); } // as it is now
    ProjectText loadPageToChange(int page) { return store.loadToChange(page); }

    // The page as it is now, as its next working copy; nothing when it has not changed.
    [[nodiscard]] QString saveStep(int page, const QStringList &lines);
    QString keepUnkept(); // what could not be written of steps that are there

    // Steps through the page's history. What the list says of the page goes with them, its texts in every
    // language and, over a cleaning, its variable lists. Where those cannot, there is no step; `error` tells
    // what else could not be written.
    ProjectText loadPreviousStep(int page, QString &error);
    ProjectText loadNextStep(int page, QString &error);
    ProjectText loadCommitted(int page, QString &error); // as last saved

    // Page files and the list that saving everything, or one page, would replace although another program
    // changed them.
    QStringList changedElsewhere() const;
    QStringList changedElsewhere(int page) const;
    // Commits everything, each page as its last step left it. Until all of it is written, the working copies
    // stay to be restored from.
    [[nodiscard]] QString saveAllPages();
    [[nodiscard]] QString savePage(int page); // alone
    bool isSaved() const;

    // What an abnormal exit left unsaved.
    bool hasLastState() const;
    // What the program could not read or write this time stays as it was left: then this project must not be
    // used, and the next opening can restore it. What is damaged for good is named in `lost`.
    [[nodiscard]] QString restoreLastState(QStringList &lost);
    // Working copies stay, but nobody asks for them any more.
    [[nodiscard]] QString forgetLastState();
    [[nodiscard]] QString close(); // in order: what is not saved is given up

    int lastPage() const; // the page that was open last
    void writeLastPage(int page) const;

    // What widgets need to know: sizes, page pictures, the listing of "Icon/". Listings are kept until
    // refresh().
    const ProjectFacts &facts() const;
    const QStringList &fontFileList() const;
    void refresh();

private:
    Project(const QString &projectFile, const ProjectSettings &settings, const QStringList &pageInfoList);

    QString readState();
    QString openPages();
    QString workingCopyOf(const QString &path) const; // of the page list and the settings file
    QString keepWorkingCopy(const QString &path);
    bool write(const QString &path, const QString &target) const;
    bool areSettingsSaved() const;
    bool writeSettings(const ProjectSettings &changed) const; // in place
    int firstSavedWith(int page) const;
    QStringList listWith(int page) const; // as saving that page alone leaves it
    QStringList changedElsewhere(int firstPage, int lastPage, const QStringList &list) const;
    QString appendPage(PageInfo info, const QStringList &lines, int source = -1);
    QString forgetPage(int page);
    QString writeNewPages();
    PageBelongings belongingsOf(int page) const;
    ProjectText loadWhole(int page, ProjectText (PageStore::*load)(int), QString (Project::*follow)(int),
                          QString &error);
    QString follow(int page, const PageBelongings &belongings);
    QString followStep(int page);
    QString followUnlisted(int page);
    QString setPageEntry(int page, const QString &entry);
    QStringList dataFiles(int page) const; // that belong to the page's steps
    QString followSaved(int page);
    QString bringBack(const QVector<FileVersion> &files);
    QString bringBackSaved(const QStringList &paths);
    QString commitData(const QStringList &paths);
    QString beginAsSaved();
    void removeListCopies();

    PageStore store;
    QString file;
    ProjectSettings values, savedValues;
    QStringList pageInfoList;
    QStringList savedPageInfoList;
    MaterialAreas areas;

    AsideFiles asideFiles;
    const WorkingFiles listCopies;
    QStringList unkeptCopies; // which the next step or auto-save tries again

    mutable ProjectFacts knownFacts; // updated in place: references to them stay good
    mutable bool areFactsKnown = false;
    mutable std::optional<QStringList> fonts;
};

extern const QStringList projectFolders; // "Picture", "Icon" ...: the folders that every project has
QString settingsFileOf(const QString &projectFile);
// An entry for each page. Page numbers are positions everywhere, so a list with a gap cannot be used.
ProjectText readPageList(const QString &projectFile, quint32 supplierId);
