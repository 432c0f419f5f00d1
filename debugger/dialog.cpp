#include "debugger/dialog.h"

#include "common/files.h"
#include "common/inifile.h"
#include "common/text.h"
#include "debugger/commandfile.h"
#include "debugger/ui_dialog.h"
#include "look/messages.h"
#include "look/savedialog.h"
#include "look/tablelook.h"

#include <QCloseEvent>
#include <QFileDialog>
#include <QIntValidator>
#include <QScreen>
#include <QScrollBar>
#include <algorithm>
#include <functional>

namespace {

constexpr int maxHidInstructionLength = 0xFF;
constexpr int mostStepsAtOnce = 128;
constexpr int silenceMs = 200; // after which a reply does not go on

} // namespace

Dialog::Dialog(QWidget *parent)
    : QDialog(parent, Qt::Window)
    , ui(new Ui::Dialog)
    , settings(applicationFolder() + "debuggerConfig.ini", wholeIniFormat())
{
    ui->setupUi(this);
    setWindowTitle("Tobrel-III_V1.00");
    resize(size().boundedTo(screen()->availableSize()));
    commands = ui->tableWidget_Register->commands();
    line = ui->tabWidget;
    prepareForm();
    loadSettings();

    connect(ui->tableWidget_Register, &CommandTable::sendRequested, this, &Dialog::sendOne);
    connect(ui->pushButton_ClearMessage, &QPushButton::clicked, &messages, &MessageModel::clear);
    connect(&cyclicSender, &CyclicSender::send, this, &Dialog::sendBodies);

    connect(line, &TransportPanel::sendSelectedRequested, this, &Dialog::sendSelected);
    connect(line, &TransportPanel::sent, &cyclicSender, &CyclicSender::blockSent);
    connect(line, &TransportPanel::received, this, &Dialog::receive);
    silence.setSingleShot(true);
    connect(&silence, &QTimer::timeout, this, &Dialog::logUnfinished);
    connect(line, &TransportPanel::dropped, &messages, &MessageModel::markDropped);
    connect(line, &TransportPanel::closed, this, &Dialog::handleClosed);
    connect(line, &TransportPanel::eventHappened, &messages, &MessageModel::addEvent);
}

Dialog::~Dialog() = default;

void Dialog::prepareForm()
{
    ui->lineEdit_CycleTime->setUnitText("ms");
    ui->lineEdit_StepValue->setUnitText("ms");
    auto *milliseconds = new QIntValidator(0, 10000, this);
    ui->lineEdit_CycleTime->setValidator(milliseconds);
    ui->lineEdit_StepValue->setValidator(milliseconds);
    for (QPushButton *button : findChildren<QPushButton *>())
        button->setAutoDefault(false); // Enter ends the edit of a field and clicks nothing
    ui->splitter->setStretchFactor(0, 10);
    ui->splitter->setStretchFactor(1, 8);

    QTableView *log = ui->tableWidget_Message;
    log->setModel(&messages);
    setTableLook(*log, {72, 80, 72, 56, 72, 0, 72});
    copyWholeRows(*log);
    connect(&messages, &MessageModel::rowsAboutToBeInserted, this, [this, log] {
        isFollowingLog = log->verticalScrollBar()->value() == log->verticalScrollBar()->maximum();
    });
    connect(&messages, &MessageModel::rowsInserted, this, [this, log] {
        if (isFollowingLog)
            log->scrollToBottom();
    });
}

void Dialog::loadSettings()
{
    lastLoadPath = settings.value("set/LastLoadPath").toString();
    lastSavePath = settings.value("set/LastSavePath").toString();
    noAppendHeader = settings.value("set/noAppendHeader").toInt() != 0;
    noAppendLength = settings.value("set/noAppendLength").toInt() != 0;
    if (settings.value("set/isEditorFun").toInt() != 0)
        ui->tableWidget_Register->offerValueEditor();
    line->setCurrentIndex(settings.value("set/debuggerMode").toInt() ? 1 : 0);
}

void Dialog::saveSettings()
{
    settings.setValue("set/LastLoadPath", lastLoadPath);
    settings.setValue("set/LastSavePath", lastSavePath);
    settings.setValue("set/debuggerMode", line->currentIndex());
    // Switches without a control: a user who looks for them finds them in the file.
    for (const char *key : {"set/isEditorFun", "set/noAppendHeader", "set/noAppendLength"})
        settings.setValue(key, settings.value(key).toInt());
}

void Dialog::rememberFolders()
{
    writeText(applicationFolder() + "lastCommand_path.ini", lastLoadPath + u'\n' + lastSavePath,
              ByteOrderMark::Yes);
}

void Dialog::closeEvent(QCloseEvent *event)
{
    event->setAccepted(keepCommands());
    if (!event->isAccepted())
        return;
    line->closeTransport();
    saveSettings();
}

bool Dialog::keepCommands()
{
    if (!commands->isModified())
        return true;
    const auto answer = ask(tr("Do you want to save your command?"), tr("Message"),
                            QMessageBox::Yes | QMessageBox::No | QMessageBox::Cancel, QMessageBox::Yes, this);
    return answer == QMessageBox::No || (answer == QMessageBox::Yes && on_pushButton_SaveCommand_clicked());
}

void Dialog::handleClosed()
{
    logUnfinished();
    cyclicSender.stop();
    updateControls();
}

void Dialog::updateControls()
{
    const bool isCycling = cyclicSender.isRunning();
    ui->pushButton_Start_Loop->setChecked(isCycling);
    ui->pushButton_Start_Loop->setText(isCycling ? tr("Sending...") : tr("Auto Send"));
    for (QWidget *control : std::initializer_list<QWidget *>{
             ui->pushButton_LoadCommand, ui->pushButton_SaveCommand, ui->pushButton_ClearCommand,
             ui->pushButton_SaveMessage, ui->lineEdit_StepValue, ui->lineEdit_CycleTime, line})
        control->setEnabled(!isCycling);
}

void Dialog::sendOne(CommandRow command)
{
    if (!line->isReadyToSend())
        return;
    const QByteArray body = command.body();
    const int length = body.size() + (line->hasCrc() ? 2 : 0);
    if (length > (line->isHid() ? maxHidInstructionLength : maxInstructionLength))
        showMessage(
            tr("Instruction length %1 is out of the maximum range,\n sending errors may occur!").arg(length),
            this);
    if (body.isEmpty())
        showMessage(tr("No thing to send!"), this);
    else
        sendBodies({body});
}

void Dialog::sendSelected()
{
    if (!line->isReadyToSend())
        return;
    warnOfLongRows();
    QVector<CommandRow> rows = commands->selectedRows();
    rows.erase(std::remove_if(rows.begin(), rows.end(), std::mem_fn(&CommandRow::isDelay)), rows.end());
    const QVector<SendStep> steps = sendSteps(rows); // one, without delays
    if (steps.isEmpty())
        showMessage(tr("Not thing to send!"), this);
    else
        sendBodies(steps.first().bodies);
}

void Dialog::on_pushButton_Start_Loop_clicked()
{
    startOrStopCycle();
    updateControls();
}

void Dialog::startOrStopCycle()
{
    if (cyclicSender.isRunning()) {
        cyclicSender.stop();
        return line->dropUnsent();
    }
    if (!line->isReadyToSend())
        return;
    warnOfLongRows();
    QVector<SendStep> steps = sendSteps(commands->selectedRows());
    const int interval = ui->lineEdit_StepValue->text().toInt();
    if (interval > 0)
        steps = spreadSteps(steps, interval);
    else if (steps.size() > mostStepsAtOnce)
        return showMessage(tr("Too many order!"), this);
    if (steps.isEmpty())
        return showMessage(tr("Not a Command was selected to send!"), this);
    cyclicSender.start(steps, ui->lineEdit_CycleTime->text().toInt());
}

void Dialog::warnOfLongRows()
{
    QString numbers;
    for (int row = 0; row < commands->rowCount(); ++row) {
        const CommandRow &command = commands->allRows()[row];
        if (command.isSelected && command.body().size() + 2 > maxInstructionLength)
            numbers += u' ' + QString::number(row + 1);
    }
    if (!numbers.isEmpty())
        showMessage(tr("row:%1 instruction length is out of the maximum range, sending errors may occur!")
                        .arg(numbers),
                    this);
}

void Dialog::sendBodies(const QVector<QByteArray> &bodies)
{
    const FrameOptions options{noAppendHeader ? QByteArray() : line->startBytes(), !noAppendLength,
                               line->hasCrc()};
    QVector<QByteArray> frames;
    for (const QByteArray &body : bodies)
        frames.append(buildFrame(body, options));
    if (!line->send(frames))
        return; // lost while a message was open
    for (const QByteArray &frame : frames)
        messages.add({Message::Kind::Sent, frame, options, {}, {}});
}

void Dialog::receive(const QByteArray &bytes)
{
    replyOptions = {line->startBytes(), true, line->hasCrc()};
    logReceived(splitter.add(bytes, replyOptions.start));
    silence.start(silenceMs);
}

void Dialog::logReceived(const QVector<FrameSplitter::Piece> &pieces)
{
    for (const FrameSplitter::Piece &piece : pieces) {
        if (piece.isFrame)
            messages.add({Message::Kind::Received, piece.bytes, replyOptions, {}, {}});
        else if (!line->isHid() || piece.bytes.count('\0') < piece.bytes.size()) // zeros fill up reports
            messages.addRaw(piece.bytes);
    }
}

void Dialog::logUnfinished()
{
    replyOptions.hasCrc = false; // it would be at the end that did not come
    logReceived(splitter.finish(replyOptions.start));
}

void Dialog::on_pushButton_LoadCommand_clicked()
{
    if (!keepCommands())
        return;
    const QString folder = lastLoadPath.isEmpty() ? applicationFolder() : lastLoadPath;
    const QString path = QFileDialog::getOpenFileName(this, tr("Select command txt files"), folder, "*.txt");
    if (path.isEmpty())
        return;
    const auto bytes = readFile(path);
    if (!bytes)
        return showMessage(tr("Read fail,please check the path!"), this);
    const CommandFile file = parseCommandFile(*bytes);
    commands->setRows(file.rows);
    if (file.hasBadLines)
        showMessage(tr("Input Register:Invalid format!"), this);
    lastLoadPath = folderOfPath(path);
    rememberFolders();
}

bool Dialog::on_pushButton_SaveCommand_clicked()
{
    if (!saveText(tr("Select command txt files"), "*.txt", commandFileText(commands->allRows())))
        return false;
    commands->setSaved();
    rememberFolders();
    return true;
}

void Dialog::on_pushButton_ClearCommand_clicked()
{
    if (keepCommands())
        commands->setRows({});
}

void Dialog::on_pushButton_SaveMessage_clicked()
{
    saveText(tr("Save command txt files"), "file(*.txt)", messages.fileText());
}

bool Dialog::saveText(const QString &title, const QString &filter, const QString &text)
{
    const QString folder = lastSavePath.isEmpty() ? applicationFolder() : lastSavePath;
    const QString path = askSavePath(title, folder, filter, "txt", this);
    if (path.isEmpty())
        return false;
    if (!writeText(path, text, ByteOrderMark::No)) {
        showMessage(tr("Save the file failed"), this);
        return false;
    }
    lastSavePath = folderOfPath(path);
    return true;
}
