// The designer's window: commands and panes around the page being edited. It wires them; what a command does
// to the project lies with the session, what it does to the page with the page.
#pragma once

#include "designer/editorconfig.h"
#include "designer/translations.h"

#include <QMainWindow>
#include <memory>

class Builder;
class OpenPage;
class ProjectDialogs;
class QLabel;
class Session;

namespace Ui {
class MainWindow;
}

class MainWindow : public QMainWindow
{
    Q_OBJECT

public:
    MainWindow();
    ~MainWindow() override;

    void openProject(const QString &projectFile);

protected:
    void closeEvent(QCloseEvent *event) override;
    void changeEvent(QEvent *event) override;
    void resizeEvent(QResizeEvent *event) override;
    bool event(QEvent *event) override;

private slots:
    void on_actionNew_project_triggered();
    void on_actionInput_uiprj_triggered();
    void on_actionMake_bin_triggered();
    void on_actionCheckProject_triggered();
    void on_actionClearPrj_triggered();
    void on_actionAbout_triggered();
    void on_menuRecent_aboutToShow();

private:
    void connectTyping();
    void enterTyped();
    void connectSession();
    void connectCanvas();
    void connectDialogs();
    void connectPrograms();
    void connectModes();
    void showPage(OpenPage *page);
    void switchToPage(int page);
    QList<QAction *> projectCommands() const;
    void enableCommands(bool enable);
    void enableProjectFiles(bool enable);
    void showProject();
    void markModified();
    void showModified();
    void log(const QString &line);
    void logProblems(QStringList lines);

    void loadSettings();
    void saveSettings();
    void setLanguage(Language language);
    void setCaptionsShown(bool shown);

    void finishBuild(const QString &failure, const QStringList &problems);
    void closeWhenFree();
    void startOther(const QString &program);
    bool giveImageToEmulator(); // false: there is none to run

    std::unique_ptr<Ui::MainWindow> ui;
    bool closesAfterBuild = false;
    Session *session;
    ProjectDialogs *dialogs;
    Builder *builder;
    Translations translations;
    EditorConfig settings;
    Language language = Language::English;
    QLabel *statusLabel, *resolutionLabel, *zoomLabel;
    QWidget *backgroundMask; // over the window while a dialog blocks it
};
