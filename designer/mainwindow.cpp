/*
 * Joins the designer's menus, tables and canvas to the session, the open page and the builder. The
 * constructor makes the connections, then loads the settings, whose effects partly run through
 * those connections, and ends by showing the start page. From then on a page replaced in the
 * session reaches the panes through showPage, and changes to it come back as the modified mark in
 * the title. A build runs between on_actionMake_bin_triggered and finishBuild; in that time
 * commands on the project's files are disabled and closing the window is put off.
 */
#include "designer/mainwindow.h"

#include "common/files.h"
#include "common/text.h"
#include "designer/builder.h"
#include "designer/emulatedimage.h"
#include "designer/programs.h"
#include "designer/projectdialogs.h"
#include "designer/session.h"
#include "designer/ui_mainwindow.h"
#include "dialogs/datadialog.h"
#include "dialogs/dialogabout.h"
#include "dialogs/paradialogs.h"
#include "flash/projectcheck.h"
#include "look/front.h"
#include "look/messages.h"
#include "look/theme.h"

#include <QActionGroup>
#include <QCloseEvent>
#include <QDir>
#include <QFileDialog>
#include <QFileInfo>
#include <QLabel>
#include <QThread>
#include <QTimer>
#include <QtEndian>
#include <utility>

namespace {

const QString projectFilter = QStringLiteral("*.uiprj");

// A project fills its folder, so it gets one of its own, unless the user made one for it: an empty one, or
// one with its pictures.
QString withOwnFolder(const QString &projectFile, const QDir &folderOfProjects)
{
    const QFileInfo file(projectFile);
    const QDir folder = file.dir();
    // With /work as the folder of projects, a new /work/Panel.uiprj becomes
    // /work/Panel/Panel.uiprj. In an empty /work/Mine, or one that holds a Picture folder, it
    // stays where it is. A file that exists already is never moved to another path.
    const bool isItsOwn =
        folder != folderOfProjects && (folder.isEmpty() || folder.exists(QStringLiteral("Picture")));
    return isItsOwn || file.exists() ? projectFile
                                     : folder.filePath(file.completeBaseName() + u'/' + file.fileName());
}

// Qt follows a damaged state to the end: to gigabytes of sizes, or to handles wider than the window. So the
// sizes are all that is taken from it.
void restoreSizes(QSplitter &splitter, const QByteArray &state)
{
    // QSplitter writes its state as big-endian 32-bit numbers, so the sizes start after three of
    // them. For three panes they lie at bytes 12, 16 and 20, and the state must have at least 24
    // bytes.
    constexpr int head = 12; // mark, version and number of sizes
    QList<int> sizes;
    for (int at = head; sizes.size() < splitter.count() && at + 4 <= state.size(); at += 4)
        sizes += qFromBigEndian<qint32>(state.constData() + at);
    const auto isPossible = [](int size) { return size >= 0 && size <= QWIDGETSIZE_MAX; };
    const bool isAnyOpen = sizes.count(0) < splitter.count();
    // An empty state, as at the first start, yields no sizes and fails the comparison of counts,
    // so the splitter keeps what it had. Sizes that are all 0 are refused too, as they would leave
    // no pane to be seen.
    if (sizes.size() == splitter.count() && std::all_of(sizes.begin(), sizes.end(), isPossible) && isAnyOpen)
        splitter.setSizes(sizes);
}

} // namespace

MainWindow::MainWindow()
    : ui(std::make_unique<Ui::MainWindow>())
    , session(new Session(this))
    , dialogs(new ProjectDialogs(session, this))
    , builder(new Builder(this))
    , statusLabel(new QLabel(this))
    , resolutionLabel(new QLabel(this))
    , zoomLabel(new QLabel(this))
{
    ui->setupUi(this);
    // The menu shares the page table's own action objects, so a command does the same from either
    // place and is enabled or disabled in both at once.
    ui->menuPage->addActions(ui->tableView_Page->actions());
    ui->statusbar->addWidget(statusLabel);
    ui->statusbar->addPermanentWidget(resolutionLabel);
    ui->statusbar->addPermanentWidget(zoomLabel);
    // The mask is a plain child outside the window's layout, so resizeEvent has to keep it at the
    // window's size, and event shows and hides it.
    backgroundMask = new QWidget(this);
    backgroundMask->setStyleSheet(QStringLiteral("background-color:rgba(0, 0, 0,35%);"));
    backgroundMask->hide();

    connectTyping();
    connectSession();
    connectCanvas();
    connectModes();
    connectDialogs();
    connectPrograms();
    // Loading follows the connections because it works through them: checking actionAutoSave, for
    // one, tells the session by the toggled signal.
    loadSettings();
    showPage(nullptr);
}

MainWindow::~MainWindow()
{
    // The panes must still exist here, as their state is read from them; ui is released only after
    // this body. Removing the file below takes back the path that was given to the emulator.
    saveSettings();
    QFile::remove(applicationFolder() + emulatedImageFile);
}

// What is being typed counts as entered before a command acts on the page, so this is connected first.
// Commands that save do it themselves; the page table's are connected already and announce it.
void MainWindow::connectTyping()
{
    // Qt calls the slots of a signal in the order in which they were connected. A command
    // connected to one of these actions before this point would run on the page without the text
    // still being typed.
    for (const QMenu *menu : {ui->menuEdit, ui->menuArrange, ui->menuData})
        for (const QAction *command : menu->actions())
            connect(command, &QAction::triggered, this, &MainWindow::enterTyped);
    connect(ui->tableView_Page, &PageTable::aboutToAct, this, &MainWindow::enterTyped);
    connect(session, &Session::aboutToSave, this, &MainWindow::enterTyped);
}

void MainWindow::enterTyped()
{
    ui->tableView_Para->commitTyped();
    ui->tableView_Page->commitTyped();
}

void MainWindow::connectSession()
{
    connect(session, &Session::logged, this, &MainWindow::log);
    connect(builder, &Builder::logged, this, &MainWindow::log);
    connect(builder, &Builder::finished, this, &MainWindow::finishBuild);
    connect(session, &Session::pageReplaced, this, &MainWindow::showPage);
    // A change of settings may alter the title, the resolution or the controller, so the frame is
    // shown anew besides being marked as modified.
    connect(session, &Session::settingsChanged, this, &MainWindow::showProject);
    connect(session, &Session::settingsChanged, this, &MainWindow::markModified);
    connect(session, &Session::saved, this, [this] { setWindowModified(false); });

    connect(ui->actionSave_All, &QAction::triggered, session, &Session::saveAll);
    // Other parts of the project may still be unsaved after one page is written, so the mark is
    // asked from the session and not simply cleared.
    connect(ui->actionSave_current_pgae, &QAction::triggered, session, [this] {
        session->savePage();
        showModified();
    });
    connect(ui->actionClose_project, &QAction::triggered, session, &Session::close);
    connect(ui->actionProject_Setting, &QAction::triggered, session, &Session::editSettings);
    connect(ui->actionAutoSave, &QAction::toggled, session, &Session::setAutoSave);
    connect(ui->actionExit, &QAction::triggered, this, &MainWindow::close);

    connect(ui->startPage, &StartPage::newProjectChosen, ui->actionNew_project, &QAction::trigger);
    connect(ui->startPage, &StartPage::openProjectChosen, ui->actionInput_uiprj, &QAction::trigger);
    connect(ui->startPage, &StartPage::projectChosen, this, &MainWindow::openProject);

    const std::pair<QAction *, void (OpenPage::*)()> steps[]{
        {ui->actionLastPageDesign, &OpenPage::loadPreviousStep},
        {ui->actionLoad_next_cfb, &OpenPage::loadNextStep},
        {ui->actionLoad_default_cfg, &OpenPage::loadCommitted},
    };
    // The lambda copies the member pointer, because the table is gone when the action is
    // triggered. The page is fetched from the session only at that moment, so the step acts on the
    // page then open and not on one replaced since.
    for (const auto &[action, step] : steps)
        connect(action, &QAction::triggered, session, [=, this, step = step] {
            dialogs->saveVariableBatches(); // to the lists that the step leaves
            (session->page()->*step)();
            showModified(); // a step may lead to what was saved
        });
    connect(ui->tableView_Page, &PageTable::pageChosen, this, &MainWindow::switchToPage);
    connect(ui->tableView_Page, &PageTable::pagesChanged, this, &MainWindow::showModified);
    connect(ui->tableView_Page, &PageTable::clicked, ui->label_Show, qOverload<>(&Canvas::setFocus));
}

void MainWindow::connectCanvas()
{
    const Canvas *canvas = ui->label_Show;
    const std::pair<QAction *, void (Canvas::*)()> commands[]{
        {ui->actionWidget_Copy, &Canvas::copyWidgets},
        {ui->actionWidget_Paste, &Canvas::pasteWidgets},
        {ui->actionWidget_Clone, &Canvas::cloneWidget},
        {ui->actionDelete, &Canvas::deleteWidgets},
        {ui->actionLock, &Canvas::lockWidgets},
        {ui->actionUnlock, &Canvas::unlockWidgets},
        {ui->actionZoomin, &Canvas::zoomIn},
        {ui->actionZoomout, &Canvas::zoomOut},
        {ui->actionOriginal, &Canvas::zoomOriginal},
    };
    for (const auto &[action, command] : commands)
        connect(action, &QAction::triggered, canvas, command);
    connect(canvas, &Canvas::statusChanged, statusLabel, &QLabel::setText);
    connect(canvas, &Canvas::zoomChanged, this, &MainWindow::showProject);
    connect(canvas, &Canvas::logged, this, &MainWindow::log);
    connect(ui->tableView_Para, &ParaTable::logged, this, &MainWindow::log);
    connect(
        ui->tableView_Para, &ParaTable::dialogRequested, this, [=, this](int position, const ParaRow &row) {
            // Only the editor for texts in several languages is held back during a build; the
            // other editors of the parameter table still open.
            if (row.editor.kind == Editor::Languages && builder->isRunning())
                return statusLabel->setText(tr("  The build reads these texts: edit them when it is done"));
            openParaDialog(*session->page(), position, row, canvas->zoom(), language, this);
            showModified(); // texts of other languages change without the page
        });
}

// Drawing, aligning and spacing stay chosen until the canvas ends them.
void MainWindow::connectModes()
{
    Canvas *canvas = ui->label_Show;
    // Both the click and the canvas change the check mark. Arming sends armedChanged, which
    // unchecks all the modes, so the mark of the new one is set after the call; set before it, it
    // would be lost. If armCanvas answers false, the mark that the click itself made is taken away
    // again.
    const auto arm = [canvas](QAction *action, auto armCanvas) {
        connect(action, &QAction::triggered, canvas, [=] {
            const bool isArmed = armCanvas(); // which unchecks the mode before
            action->setChecked(isArmed);
        });
        connect(canvas, &Canvas::armedChanged, action, [=] { action->setChecked(false); });
    };
    const std::pair<QAction *, Alignment> alignments[]{
        {ui->actionLeft_Align, Alignment::Left},   {ui->actionRight_Align, Alignment::Right},
        {ui->actionTop_Align, Alignment::Top},     {ui->actionBottom_Align, Alignment::Bottom},
        {ui->actionWidth_Align, Alignment::Width}, {ui->actionHeight_Align, Alignment::Height},
        {ui->actionShape_Align, Alignment::Shape},
    };
    for (const auto &[action, alignment] : alignments)
        arm(action, [=, alignment = alignment] { return canvas->armAlignment(alignment); });
    // Spacing has no refusal to report, unlike alignment, so its function answers true and the
    // action stays checked until the next armedChanged.
    for (Qt::Orientation direction : {Qt::Horizontal, Qt::Vertical})
        arm(direction == Qt::Horizontal ? ui->actionLevel_layout : ui->actionVertical_layout, [=] {
            canvas->armSpacing(direction);
            return true;
        });

    connect(ui->toolPalette, &ToolPalette::toolChosen, canvas, &Canvas::armTool);
    connect(canvas, &Canvas::armedChanged, ui->toolPalette, &ToolPalette::disarm);
}

void MainWindow::connectDialogs()
{
    const std::pair<QAction *, void (ProjectDialogs::*)()> commands[]{
        {ui->actionConstant_Label, &ProjectDialogs::editConstantTexts},
        {ui->actionVariable_Control, &ProjectDialogs::editVariableBatches},
        {ui->actionVariable_Init, &ProjectDialogs::editVariableInits},
        {ui->actionWriteAddr, &ProjectDialogs::editWriteAddresses},
        {ui->actionModbus, &ProjectDialogs::editCommands},
        {ui->actionAddr_Setting, &ProjectDialogs::editMaterialAreas},
        {ui->actionFile_Timestamp, &ProjectDialogs::editTimestamp},
    };
    for (const auto &[action, command] : commands)
        connect(action, &QAction::triggered, dialogs, command);
    // The page table announces that it is about to use the files, and the batches are written to
    // them before it does.
    connect(ui->tableView_Page, &PageTable::aboutToUseFiles, dialogs, &ProjectDialogs::saveVariableBatches);
    connect(dialogs, &ProjectDialogs::settingsChanged, this, &MainWindow::showModified);
    // This is read once, while the window is built: a changed value in the ini file shows or hides
    // the command at the next start.
    ui->actionVariable_Init->setVisible(settings.number("Varibale_Init") == 1);
}

void MainWindow::connectPrograms()
{
    const std::pair<QAction *, const char *> programs[]{{ui->actionMeldrin, "Meldrin"},
                                                        {ui->actionTobrel, "Tobrel"},
                                                        {ui->actionGlimra, "Glimra"},
                                                        {ui->actionPexilo, "Pexilo"},
                                                        {ui->actionWundra, "Wundra"}};
    for (const auto &[action, program] : programs)
        connect(action, &QAction::triggered, this, [this, program = program] { startOther(program); });
}

bool MainWindow::giveImageToEmulator()
{
    if (!session->keepChanges())
        return false;
    // A problem is shown but does not decide the answer. An image older than the project brings a
    // message and still returns true, since it exists and its path is the remembered one; a
    // missing image, or a path that could not be written, returns false.
    const QString problem = offerImage(*session->project(), session->areWindowsSaved());
    if (!problem.isEmpty())
        showMessage(problem, this);
    const QString image = session->project()->flashImageFile();
    return QFile::exists(image) && rememberedPath(emulatedImageFile) == image;
}

void MainWindow::startOther(const QString &program)
{
    // Without an open project this program starts as the others do, with no image offered. With
    // one, it is neither started nor brought to the front if the user keeps no changes or there is
    // no image to run.
    if (program == QLatin1String("Meldrin") && session->project() && !giveImageToEmulator())
        return;
    session->showToTools(); // another window may have done so since
    if (isProgramRunning(program))
        callToFront(program);
    else if (const QString error = startProgram(program); !error.isEmpty())
        showInfoBox(error, tr("Warning"), this);
}

void MainWindow::on_actionNew_project_triggered()
{
    const QString folder = settings.folderOfProjects();
    QString file = QFileDialog::getSaveFileName(this, tr("New project"), folder, projectFilter);
    if (file.isEmpty())
        return;
    // The ending is added before the folder is chosen, as that step takes the base name from the
    // file: /work/Panel.v2 becomes /work/Panel.v2.uiprj and then /work/Panel.v2/Panel.v2.uiprj.
    if (QFileInfo(file).suffix() != QLatin1String("uiprj"))
        file += QStringLiteral(".uiprj");
    session->create(withOwnFolder(file, folder));
}

void MainWindow::on_actionInput_uiprj_triggered()
{
    const QString file =
        QFileDialog::getOpenFileName(this, tr("Open project"), settings.folderOfProjects(), projectFilter);
    if (!file.isEmpty())
        openProject(file);
}

void MainWindow::openProject(const QString &projectFile)
{
    session->open(projectFile);
}

// The build reads files that saving writes, so the commands that write them wait for its end.
void MainWindow::on_actionMake_bin_triggered()
{
    if (!session->saveAll())
        return;
    // finishBuild undoes this lock, so it has to be in place before the builder starts. A failed
    // or cancelled save returns above it and leaves the commands enabled.
    enableProjectFiles(false);
    ui->textEdit->clear();
    statusLabel->setText(tr("  Building..."));
    builder->start(*session->project(), settings.buildSettings());
}

void MainWindow::finishBuild(const QString &failure, const QStringList &problems)
{
    enableProjectFiles(true);
    QString notGiven;
    // An empty failure means that an image was made, even if problems lists faults in it. Only
    // then is its path handed to the emulator and the builder's areas and timestamp kept; after a
    // failure both stay as they were.
    if (failure.isEmpty()) {
        notGiven = giveToEmulator(session->project()->flashImageFile());
        session->keepBuild(builder->materialAreas(), builder->timestamp());
    }
    const QString end = !failure.isEmpty()   ? tr("The flash image was not made")
                        : problems.isEmpty() ? tr("The flash image is ready")
                                             : tr("The flash image is made, but has faults");
    statusLabel->setText(QStringLiteral("  ") + end);
    // Splitting an empty failure gives one empty string, which logProblems drops, so a build
    // without faults adds no red line.
    logProblems(failure.split(u'\n') + problems);
    if (!failure.isEmpty() || !problems.isEmpty())
        showInfoBox(end + QStringLiteral(":\n") + closingList(failure, problems), tr("Warning"), this);
    if (!notGiven.isEmpty())
        showInfoBox(notGiven, tr("Warning"), this);
    // The flag is cleared as it is read, so one put-off closing leads to one attempt, and a later
    // build does not close the window.
    if (std::exchange(closesAfterBuild, false))
        closeWhenFree();
}

// Not below a dialog or menu that still works on the project.
void MainWindow::closeWhenFree()
{
    // The application's own event loop is level 1, and a dialog or menu that runs its own raises
    // it to 2 or more. Closing at that point would destroy objects which the code waiting below
    // still uses, so it is tried again every 100 milliseconds. close then goes through closeEvent,
    // where the session can still refuse.
    if (QApplication::activeModalWidget() || QThread::currentThread()->loopLevel() > 1)
        QTimer::singleShot(100, this, &MainWindow::closeWhenFree);
    else
        close();
}

void MainWindow::on_actionCheckProject_triggered()
{
    if (!session->keepChanges())
        return;
    // An empty report means no faults; its split gives a single empty string that is not logged.
    const QString report = checkProject(*session->project());
    ui->textEdit->clear();
    logProblems(report.split(u'\n'));
    if (!session->areWindowsSaved())
        log(tr("What is unsaved in the data windows is not checked: save it and check again"));
    statusLabel->setText(report.isEmpty() ? tr("  The project has no faults")
                                          : tr("  The project has faults: see the log"));
    const QString file = session->project()->projectPath + QStringLiteral("Project-error-information.txt");
    // The report is written without asking whether it has faults, so that the file tells of this
    // check and not of an earlier one.
    if (!writeText(file, report, ByteOrderMark::No))
        showInfoBox(saveError(file), tr("Warning"), this);
}

void MainWindow::on_actionClearPrj_triggered()
{
    clearProject(*session->project());
    showMessage(tr("Clean project - Done"), this);
}

// Those that read or write the open project's files.
QList<QAction *> MainWindow::projectCommands() const
{
    // The list serves two switches: enableCommands, for whether a project is open, and
    // enableProjectFiles, for whether a build runs. on_actionClearPrj_triggered uses the session's
    // project without a test for null and relies on its action being disabled while there is none.
    return {ui->actionSave_All,        ui->actionSave_current_pgae, ui->actionClose_project,
            ui->actionProject_Setting, ui->actionMake_bin,          ui->actionCheckProject,
            ui->actionClearPrj};
}

// Besides the open project's commands, this stops those that would replace the project, the page
// table and the data dialogs already open. Enabling turns all of them on regardless of their state
// before, so it presumes that a project is open, as it is at the end of a build.
void MainWindow::enableProjectFiles(bool enable)
{
    for (QAction *action :
         projectCommands() + QList<QAction *>{ui->actionNew_project, ui->actionInput_uiprj,
                                              ui->menuRecent->menuAction(), ui->menuData->menuAction()})
        action->setEnabled(enable);
    ui->tableView_Page->setLocked(!enable);
    for (DataDialog *dialog : findChildren<DataDialog *>())
        dialog->setEnabled(enable);
}

void MainWindow::on_actionAbout_triggered()
{
    DialogAbout(this).exec();
}

void MainWindow::showPage(OpenPage *page)
{
    // The project joins the recent ones before the start page is given the list further down, so
    // the list already has it. A null page means that no project is open.
    if (page)
        settings.addRecentProject(page->project().projectFile());
    else
        ui->textEdit->clear(); // it told of the project that is closed
    ui->label_Show->setPage(page);
    ui->tableView_Page->setPage(page);
    ui->tableView_Wdg->setPage(page);
    ui->tableView_Para->setPage(page);
    ui->startPage->setRecentProjects(settings.recentProjects());
    ui->stackedWidget->setCurrentWidget(page ? static_cast<QWidget *>(ui->scrollArea) : ui->startPage);
    if (page) {
        // These connections belong to the page object and end with it, so each new page needs its
        // own.
        connect(page, &OpenPage::pageParaChanged, this, &MainWindow::markModified);
        connect(page, &OpenPage::widgetsChanged, this, &MainWindow::markModified);
        connect(page, &OpenPage::widgetChanged, this, &MainWindow::markModified);
    }
    setWindowModified(page && !page->project().isSaved()); // as after an abnormal exit
    enableCommands(page);
    showProject();
}

// Most need an open project.
void MainWindow::enableCommands(bool enable)
{
    const QList<QAction *> zoom{ui->actionZoomin, ui->actionZoomout, ui->actionOriginal};
    // Zooming is named apart because it is to be disabled without a project like the commands of
    // the menus. Callers may pass a page pointer, which counts as true unless it is null.
    for (QAction *action : projectCommands() + ui->menuEdit->actions() + ui->menuArrange->actions() +
                               ui->menuData->actions() + zoom)
        action->setEnabled(enable);
    ui->toolPalette->setEnabled(enable);
}

void MainWindow::switchToPage(int page)
{
    ui->textEdit->clear();
    // The line is written before the switch, while currentPage still names the page being left:
    // going from 2 to 5 logs "Page_View_ID: 2, row: 5".
    log(QStringLiteral("Page_View_ID: %1, row: %2").arg(session->page()->currentPage()).arg(page));
    session->page()->switchToPage(page);
}

// What the window's frame says of the project.
void MainWindow::showProject()
{
    const Project *project = session->project();
    // Qt puts its sign for unsaved changes where [*] stands, and setWindowModified needs that mark
    // in the title, so both forms carry it.
    setWindowTitle(project
                       ? QFileInfo(project->projectFile()).completeBaseName() + QStringLiteral("[*] - Vaskor")
                       : QStringLiteral("Vaskor[*]"));
    // Without a project, default settings stand in, so that the palette still gets a controller;
    // the two labels are filled but hidden.
    const ProjectSettings values = project ? project->settings() : ProjectSettings();
    resolutionLabel->setText(tr("Resolution: %1*%2      ").arg(values.lcdWidth).arg(values.lcdHeight));
    zoomLabel->setText(tr("UI Page: %1%  ").arg(ui->label_Show->zoomPercent()));
    resolutionLabel->setVisible(project);
    zoomLabel->setVisible(project);
    ui->toolPalette->setController(values.icType);
}

void MainWindow::log(const QString &line)
{
    ui->textEdit->log(line);
}

void MainWindow::logProblems(QStringList lines)
{
    // The list is taken by value since empty lines are removed from it. If nothing is left, the
    // view is not touched, as it would otherwise gain a blank line.
    lines.removeAll(QString());
    if (!lines.isEmpty())
        ui->textEdit->logProblems(lines.join(u'\n'));
}

void MainWindow::on_menuRecent_aboutToShow()
{
    // The menu is built anew each time it opens, so a project file deleted in the meantime is no
    // longer offered.
    ui->menuRecent->clear();
    for (const QString &file : settings.recentProjects())
        ui->menuRecent->addAction(file, this, [this, file] { openProject(file); });
}

void MainWindow::markModified()
{
    // Meant for signals that are themselves a change. Where an action may also lead back to the
    // saved state, showModified asks the session instead.
    setWindowModified(true);
}

void MainWindow::showModified()
{
    setWindowModified(!session->isSaved());
}

void MainWindow::loadSettings()
{
    // The group lets one language be checked at a time. The stored choice is applied by triggering
    // its action, which reaches setLanguage only because the connection is made first. An index of
    // 1 chooses Chinese, and any other number English.
    auto *languages = new QActionGroup(this);
    for (QAction *action : {ui->actionEnglish, ui->actionChinese}) {
        languages->addAction(action);
        connect(action, &QAction::triggered, this, [this, action] {
            setLanguage(action == ui->actionChinese ? Language::Chinese : Language::English);
        });
    }
    (settings.number("LanguageIndex") == 1 ? ui->actionChinese : ui->actionEnglish)->trigger();

    // toggled is sent only when the state changes, so the connection has to exist before the
    // stored value is set.
    connect(ui->actionToolBarText, &QAction::toggled, this, &MainWindow::setCaptionsShown);
    ui->actionToolBarText->setChecked(settings.number("ToolBarTextIndex") == 1);
    ui->actionAutoSave->setChecked(settings.number("Auto_Save_index") == 1);

    // At the first start there is no geometry, restoreGeometry answers false and the window opens
    // maximized.
    if (!restoreGeometry(settings.value("WindowGeometry").toByteArray()))
        setWindowState(Qt::WindowMaximized);
    ui->splitter->setStretchFactor(1, 1);
    // setSizes shares out the width that the splitter has, so it is given one first that suits the
    // sizes below.
    ui->splitter->resize(1280, 700);
    ui->splitter->setSizes({scaled(208), 804, scaled(260)}); // a page of 800 pixels fits
    ui->splitter_Left->setSizes({180, 480});
    ui->splitter_Middle->setSizes({560, 100});
    ui->splitter_Right->setSizes({200, 460});
    // The saved sizes come after the built-in ones, which therefore remain for a splitter whose
    // state restoreSizes refuses. The object names are the keys here and in saveSettings: renaming
    // a splitter loses its saved sizes.
    for (QSplitter *splitter : findChildren<QSplitter *>())
        restoreSizes(*splitter, settings.value(splitter->objectName()).toByteArray());
}

void MainWindow::saveSettings()
{
    // loadSettings compares this number with 1 to find Chinese, so the numeric value of that
    // Language entry must agree with it.
    settings.setValue("LanguageIndex", int(language));
    settings.setValue("ToolBarTextIndex", int(ui->actionToolBarText->isChecked()));
    settings.setValue("Auto_Save_index", int(ui->actionAutoSave->isChecked()));
    settings.setValue("WindowGeometry", saveGeometry());
    for (const QSplitter *splitter : findChildren<QSplitter *>())
        settings.setValue(splitter->objectName(), splitter->saveState());
}

void MainWindow::setLanguage(Language chosen)
{
    language = chosen;
    // The translations are loaded before the canvas resets its mode, so that the status line it
    // then sends is already in the new language.
    translations.load(language);
    ui->label_Show->resetEditMode(); // its status line is told anew
    ui->tableView_Para->setLanguage(language);
}

void MainWindow::setCaptionsShown(bool shown)
{
    ui->toolBar->setToolButtonStyle(shown ? Qt::ToolButtonTextUnderIcon : Qt::ToolButtonIconOnly);
    ui->toolPalette->setCaptionsShown(shown);
}

void MainWindow::closeEvent(QCloseEvent *event)
{
    closesAfterBuild = builder->isRunning(); // its end still belongs to the project
    if (closesAfterBuild)
        statusLabel->setText(tr("  Building, then closing..."));
    // The session is asked to close only when no build runs. If it answers false, the event is not
    // accepted and the window stays open with its project.
    event->setAccepted(!closesAfterBuild && session->close());
}

void MainWindow::changeEvent(QEvent *event)
{
    QMainWindow::changeEvent(event);
    if (event->type() == QEvent::LanguageChange) {
        // retranslateUi knows only the widgets of the form. The labels for resolution and zoom are
        // made in the constructor, so showProject has to word them again.
        ui->retranslateUi(this);
        showProject();
    }
}

void MainWindow::resizeEvent(QResizeEvent *event)
{
    QMainWindow::resizeEvent(event);
    backgroundMask->resize(size());
}

bool MainWindow::event(QEvent *event)
{
    // Data dialogs show on the page what is typed.
    const bool showsPage = qobject_cast<DataDialog *>(QApplication::activeModalWidget());
    // Qt sends WindowBlocked when a modal dialog shuts this window off. The mask is raised above
    // the panes before it is shown, except under a DataDialog, where the page has to stay clearly
    // visible. The event still goes on to QMainWindow in every case.
    if (event->type() == QEvent::WindowBlocked && !showsPage) {
        backgroundMask->raise();
        backgroundMask->show();
    } else if (event->type() == QEvent::WindowUnblocked) {
        backgroundMask->hide();
    }
    return QMainWindow::event(event);
}
