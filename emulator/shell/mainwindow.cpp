/*
 * Ties the panel view, the tabs and the media desk to the work thread that runs the module.
 * Touches and keys are posted to the thread as small functions on the device; each cycle comes
 * back through showCycle as a picture, media commands and log lines. Images arrive from the
 * designer's last build or from the file dialog, and both go through loadFlashImage to showImage
 * or the failure message. chosenImage and lastBuild decide between the two sources, and ownSize
 * tells whether the user has resized the window.
 */
#include "emulator/shell/mainwindow.h"

#include "common/files.h"
#include "common/text.h"
#include "emulator/shell/dialogreg.h"
#include "emulator/shell/dialogsettinginformation.h"
#include "emulator/shell/informationpage.h"
#include "emulator/shell/mediadesk.h"
#include "emulator/shell/ui_mainwindow.h"
#include "look/messages.h"

#include <QFileDialog>
#include <QScreen>

MainWindow::MainWindow()
    : ui(new Ui::MainWindow)
    , dialogInfo(new Dialogsettinginformation)
    , workThread(new WorkThread)
{
    ui->setupUi(this);
    // Holds the last size that the code gave the window; showImage compares with it before
    // growing.
    ownSize = size();
    setWindowTitle("Meldrin-III_V2.00");
    // A window that does not fit the screen in width or height starts maximized.
    if (size() != size().boundedTo(screen()->availableSize()))
        setWindowState(Qt::WindowMaximized);
    information = new InformationPage;
    dialogReg = new DialogReg(*workThread);
    for (QWidget *page : std::initializer_list<QWidget *>{information, dialogReg})
        ui->tabWidget->addTab(page, page->windowTitle());
    ui->tabWidget->setFixedPage(0);
    ui->splitter->setStretchFactor(1, 1); // the tabs take what the panel leaves
    ui->tabWidget->setMinimumWidth(400);  // which can be less than they would like
    media = new MediaDesk(*ui->label_Show);

    // The signals are connected before the first load, so that its result finds its receivers.
    connectPanel();
    connectModule();
    giveRoomToPanel();
    loadLastBuild();
    // The folder is watched, so other changes in it arrive too; loadLastBuild sorts them out by
    // the time of the path file.
    buildWatcher.addPath(applicationFolder());
    connect(&buildWatcher, &QFileSystemWatcher::directoryChanged, this, &MainWindow::loadLastBuild);
}

MainWindow::~MainWindow() = default;

void MainWindow::connectModule()
{
    connect(media, &MediaDesk::problem, information, &InformationPage::log);
    connect(media, &MediaDesk::videoEnded, this, [this] { workThread->post(writeVideoEnd); });
    // Queued, so that the box opens after the media desk has returned from the code that sent the
    // signal.
    connect(
        media, &MediaDesk::cameraMissing, this,
        [this] { showInfoBox("No camera is detected.", "Warning", this); }, Qt::QueuedConnection);
    connect(workThread.get(), &WorkThread::loaded, this, &MainWindow::showImage);
    connect(workThread.get(), &WorkThread::cycleDone, this, &MainWindow::showCycle);
    connect(workThread.get(), &WorkThread::loadFailed, this, [this] {
        const QString failure = "Read fail,please check the path!";
        information->log(failure);
        showMessage(failure, this);
    });
}

void MainWindow::connectPanel()
{
    const PanelView *panel = ui->label_Show;
    // Point and key are captured as copies, because the posted function outlives this call.
    connect(panel, &PanelView::touched, this,
            [this](QPoint point) { workThread->post([point](Device &device) { device.touch(point); }); });
    connect(panel, &PanelView::released, this, [this] { workThread->post(&Device::release); });
    connect(panel, &PanelView::encoderKeyPressed, this,
            [this](EncoderKey key) { workThread->post([key](Device &device) { device.press(key); }); });
    connect(panel, &PanelView::otherKeyPressed, this, [this] { workThread->post(&Device::wake); });
}

// The designer leaves the path of what it built, anew after each build.
void MainWindow::loadLastBuild()
{
    const QDateTime build = QFileInfo(applicationFolder() + emulatedImageFile).lastModified();
    // Stores the new time and compares it with the old in one step. An unchanged time means that
    // something else in the folder has changed.
    if (std::exchange(lastBuild, build) == build)
        return;
    const QString path = rememberedPath(emulatedImageFile);
    // An image chosen by hand is not replaced by a build of another file, but a new build of that
    // same file is loaded again.
    const bool isWanted = chosenImage.isEmpty() || QFileInfo(path) == QFileInfo(chosenImage);
    if (isWanted && QFile::exists(path))
        loadFlashImage(path);
}

// Gives up the image chosen by hand and returns to the designer's. If none was chosen, or it is
// the same file, there is nothing to load.
void MainWindow::followDesigner()
{
    const QString chosen = std::exchange(chosenImage, QString());
    if (chosen.isEmpty() || QFileInfo(chosen) == QFileInfo(rememberedPath(emulatedImageFile)))
        return;
    // Without this reset loadLastBuild would find the time unchanged and return.
    lastBuild = {};
    loadLastBuild();
}

// Only starts the load; the outcome comes later as the loaded or loadFailed signal.
void MainWindow::loadFlashImage(const QString &path)
{
    information->showLoading();
    workThread->load(path);
}

void MainWindow::on_actionLoad_triggered()
{
    const QString last = rememberedPath("lastbin_path.ini");
    const QString path = QFileDialog::getOpenFileName(
        this, "Select Flash Code", last.isEmpty() ? applicationFolder() : last, "file(*.bin)");
    if (path.isEmpty())
        return;
    // Set before the load, so that a build finished from now on is measured against this choice.
    chosenImage = path;
    loadFlashImage(path);
}

void MainWindow::showImage(const QString &path, const QByteArray &image, bool isDamaged)
{
    const FlashImage flash(image);
    const QString folder = folderOfPath(path);
    // Comes before the other messages, because it clears the log they are written to.
    information->showFile(path, image.size());
    if (isDamaged) {
        information->log("The file is damaged: parts of it may be missing. Build it again.");
        ui->tabWidget->setCurrentWidget(information);
    }
    showSettings(flash);
    dialogReg->AddrInit(folder, flash.config, flash.isGenuine());
    media->begin(folder);
    rememberPath("lastbin_path.ini", folder);

    // The zoom goes back to 1 before the size is noted, so that the comparison below sees a change
    // of panel and not of zoom.
    ui->label_Show->setZoom(1);
    const QSize before = ui->label_Show->size();
    ui->label_Show->setPanel(flash.panelSize(), flash.rotation());
    ui->label_Show->setFocus();
    // A panel of the same size leaves the window and the splitter as the user has set them.
    if (ui->label_Show->size() == before)
        return;
    if (size() == ownSize && !isMaximized()) // the user has not changed it
        growForPanel();
    giveRoomToPanel();
}

// An upright panel is higher than the window was made for.
void MainWindow::growForPanel()
{
    constexpr int titleBar = 36; // about: the frame may not be there yet
    const int border = 2 * ui->scrollArea->frameWidth();
    const int beside = ui->splitter->handleWidth() + ui->tabWidget->minimumWidth();
    // What panel, frame and narrowest tabs need beyond the present splitter. A 480x800 panel with
    // border 2, handle 5 and tabs of 400 needs 887x802; in a splitter of 1000x600 that gives
    // -113x202, and the negative width counts as 0 below, so just the height grows.
    const QSize missing = ui->label_Show->size() + QSize(border + beside, border) - ui->splitter->size();
    const QSize room = screen()->availableSize() - QSize(0, titleBar);
    resize((size() + missing.expandedTo({0, 0})).boundedTo(room));
    // Taken before ownSize is renewed. Renewing it lets the next image grow the window again.
    const QSize grown = size() - ownSize;
    ownSize = size();
    const QPoint beyond = frameGeometry().bottomRight() - screen()->availableGeometry().bottomRight();
    // Moves the window back onto the screen, but by no more than it has grown: grown by 202, it
    // goes up 150 when 150 are hidden, and 202 when 300 are.
    move(pos() - QPoint(qBound(0, beyond.x(), grown.width()), qBound(0, beyond.y(), grown.height())));
}

// The two views follow different tests: the tab shows the settings if the file reaches beyond
// firstFreeAddress, the dialog just for a genuine image. A long file that is not genuine thus
// fills the tab and clears the dialog.
void MainWindow::showSettings(const FlashImage &flash)
{
    if (flash.reader.size() > firstFreeAddress)
        information->showInformation(flash.config);
    else
        information->clearInformation();
    if (flash.isGenuine()) {
        dialogInfo->DialogInfo_Show_Setting(flash.config);
    } else {
        information->log("Illegal UI file");
        dialogInfo->DialogInfo_Clear_Setting();
    }
}

void MainWindow::giveRoomToPanel()
{
    const int panel = ui->label_Show->width() + 2 * ui->scrollArea->frameWidth();
    const int rest = ui->splitter->width() - ui->splitter->handleWidth() - panel;
    // The tabs get at least 1, as a size of 0 would hide them. With a width of 1000, a handle of 5
    // and a panel of 482 they get 513.
    ui->splitter->setSizes({panel, qMax(1, rest)});
}

// Handles the output of one cycle; media commands are passed on in the order in which they were
// listed.
void MainWindow::showCycle(const CycleOutput &output, const QImage &picture, int darkness)
{
    ui->label_Show->showPicture(picture, output.changed, darkness);
    for (const Media::Command &command : output.media)
        media->handle(command);
    for (const QString &line : output.log)
        information->log(line);
}

void MainWindow::on_actionInfo_triggered()
{
    // show() alone would leave a minimized window minimized; raise and activate bring forward one
    // that is already open.
    dialogInfo->setWindowState(dialogInfo->windowState() & ~Qt::WindowMinimized);
    dialogInfo->show();
    dialogInfo->raise();
    dialogInfo->activateWindow();
}

void MainWindow::on_actionZoomIn_triggered()
{
    // Steps are added, not multiplied: from 1 to 1.2, then 1.4.
    ui->label_Show->setZoom(ui->label_Show->zoom() + 0.2);
}

void MainWindow::on_actionZoomOut_triggered()
{
    ui->label_Show->setZoom(ui->label_Show->zoom() - 0.2);
}

void MainWindow::on_actionOriginal_triggered()
{
    ui->label_Show->setZoom(1);
}
