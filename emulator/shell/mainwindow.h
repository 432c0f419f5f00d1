// The window around the emulated module.
#pragma once

#include "emulator/shell/workthread.h"

#include <QDateTime>
#include <QFileSystemWatcher>
#include <QMainWindow>
#include <memory>

namespace Ui {
class MainWindow;
}
class DialogReg;
class Dialogsettinginformation;
class InformationPage;
class MediaDesk;

class MainWindow : public QMainWindow
{
    Q_OBJECT

public:
    MainWindow();
    ~MainWindow() override;

    void loadFlashImage(const QString &path);
    void followDesigner(); // also when the user has chosen another image

private slots:
    void on_actionLoad_triggered();
    void on_actionInfo_triggered();
    void on_actionZoomIn_triggered();
    void on_actionZoomOut_triggered();
    void on_actionOriginal_triggered();

private:
    void connectPanel();
    void connectModule();
    void loadLastBuild();
    void showImage(const QString &path, const QByteArray &image, bool isDamaged);
    void showSettings(const FlashImage &flash);
    void showCycle(const CycleOutput &output, const QImage &picture, int darkness);
    void growForPanel(); // as far as the screen has room
    void giveRoomToPanel();

    std::unique_ptr<Ui::MainWindow> ui;
    std::unique_ptr<Dialogsettinginformation> dialogInfo;
    InformationPage *information;
    DialogReg *dialogReg;
    MediaDesk *media;
    QFileSystemWatcher buildWatcher;
    QDateTime lastBuild;
    QSize ownSize;                          // that it has given itself
    QString chosenImage;                    // by the user: from then on only its own builds replace it
    std::unique_ptr<WorkThread> workThread; // ends before what it reports to
};
