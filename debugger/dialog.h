#pragma once

#include "debugger/commandrow.h"
#include "debugger/cyclicsender.h"
#include "debugger/messagemodel.h"

#include <QDialog>
#include <QSettings>
#include <memory>

class CommandModel;
class TransportPanel;

namespace Ui {
class Dialog;
}

// The debugger's window: the command table, the message log and the line to the module.
class Dialog : public QDialog
{
    Q_OBJECT

public:
    explicit Dialog(QWidget *parent = nullptr);
    ~Dialog() override;

protected:
    void closeEvent(QCloseEvent *event) override;
    void showEvent(QShowEvent *) override {} // placed by the window manager, like any main window
    void reject() override {}                // Escape belongs to the cell that is being edited

private slots:
    void on_pushButton_LoadCommand_clicked();
    bool on_pushButton_SaveCommand_clicked(); // false when nothing was saved
    void on_pushButton_ClearCommand_clicked();
    void on_pushButton_SaveMessage_clicked();

    void on_pushButton_Start_Loop_clicked();

private:
    void prepareForm();
    void loadSettings();
    void saveSettings();
    void rememberFolders();

    bool keepCommands(); // asks whether to save what has changed; false when the user wants to stay
    void handleClosed();
    void updateControls();

    void sendOne(CommandRow command);
    void sendSelected();
    void sendBodies(const QVector<QByteArray> &bodies);
    void startOrStopCycle();
    void warnOfLongRows();
    void receive(const QByteArray &bytes);
    void logReceived(const QVector<FrameSplitter::Piece> &pieces);
    void logUnfinished();

    // False when nothing was saved.
    bool saveText(const QString &title, const QString &filter, const QString &text);

    std::unique_ptr<Ui::Dialog> ui;
    TransportPanel *line;
    CommandModel *commands;
    MessageModel messages;
    bool isFollowingLog = true;

    FrameSplitter splitter;
    FrameOptions replyOptions;
    QTimer silence;
    CyclicSender cyclicSender;

    QSettings settings;
    QString lastLoadPath, lastSavePath;
    bool noAppendHeader = false, noAppendLength = false;
};
