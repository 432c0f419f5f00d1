// The project being worked on: making, opening, saving and closing it, with the questions that belong to
// that.
#pragma once

#include "page/openpage.h"

#include <QLockFile>
#include <QTimer>
#include <memory>

class DataDialog;

class Session : public QObject
{
    Q_OBJECT

public:
    explicit Session(QWidget *window);
    ~Session() override;

    OpenPage *page() const { return openPage.get(); } // null while no project is open
    Project *project() const { return openProject.get(); }

    void create(const QString &projectFile);
    void open(const QString &projectFile);
    bool areWindowsSaved() const;
    bool isSaved();     // but for the windows beside the designer's
    bool keepChanges(); // what the open page holds becomes its working copy
    bool saveAll();
    bool savePage(); // the open one alone
    bool close();    // false: the user wants to go on with this project
    void editSettings();
    void keepBuild(const MaterialAreas &placed, const QDateTime &buildTimestamp);

    void showToTools() const; // they offer the folders of the project that was shown last

    void setAutoSave(bool enabled);

signals:
    void aboutToSave();                // whoever holds a half typed value hands it in
    void pageReplaced(OpenPage *page); // null after closing; the page before lives until this returns
    void saved();
    void settingsChanged();
    void logged(const QString &line);

private:
    using FolderLock = std::shared_ptr<QLockFile>;
    FolderLock lockFolder(const QString &projectFile);
    void begin(std::unique_ptr<Project> project, const FolderLock &lock);
    void replace(std::unique_ptr<Project> project);
    bool offerLastState();
    QList<DataDialog *> dataWindows() const;   // open beside the designer's; what they hold is saved as well
    bool mayReplace(const QStringList &files); // which version control or a colleague changed
    bool save();
    void autoSave();
    void showError(const QString &error);

    QWidget *window;
    std::unique_ptr<Project> openProject;
    std::unique_ptr<OpenPage> openPage; // works on the project
    QTimer autoSaveTimer;
    FolderLock folderLock;        // nobody else opens the project meanwhile
    ProjectSettings lastSettings; // a new project begins with those of the last
};
