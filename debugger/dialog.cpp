#include "debugger/dialog.h"

#include "common/files.h"
#include "common/messages.h"
#include "common/text.h"
#include "debugger/commandfile.h"
#include "debugger/hidtransport.h"
#include "debugger/serialtransport.h"
#include "debugger/tablelook.h"
#include "ui_dialog.h"

#include <QCloseEvent>
#include <QFileDialog>
#include <QIntValidator>
#include <QScrollBar>
#include <QSerialPortInfo>

static void loadIcons() // the macro works in the global namespace only
{
    Q_INIT_RESOURCE(debugger);
}

namespace {

constexpr int maxInstructionLength = 0xFFFF;
constexpr int maxHidInstructionLength = 0xFF;
constexpr int mostStepsAtOnce = 128;
constexpr int refreshDelayMs = 500;

constexpr int uartTab = 0;
constexpr int hidTab = 1;

// Not a choice of the user: nothing is opened.
void setEntries(QComboBox &box, const QStringList &texts, const QString &chosen)
{
    const QSignalBlocker blocker(box);
    box.clear();
    box.addItems(texts);
    box.setCurrentIndex(qMax(0, box.findText(chosen)));
}

} // namespace

Dialog::Dialog(QWidget *parent)
    : QDialog(parent, Qt::Window)
    , ui(new Ui::Dialog)
    , settings(applicationFolder() + "debuggerConfig.ini", QSettings::IniFormat)
{
    loadIcons();
    ui->setupUi(this);
    setWindowTitle("Tobrel-III_V1.00");
    commands = ui->tableWidget_Register->commands();
    tabs = {{"Uart",
             tr("Open Com Port"),
             tr("Please open the Com Port!"),
             ui->pushButton_OpenCom,
             ui->lineEdit_SBytes,
             ui->checkBox_CRC_EN,
             {ui->comboBox_Comm, ui->comboBox_Baudrate, ui->comboBox_DataBit, ui->comboBox_StopBit,
              ui->comboBox_Parity}},
            {"HID",
             tr("Open HID Device"),
             tr("Please open the HID Device!"),
             ui->pushButton_ConnectHID,
             ui->lineEdit_SBytes_2,
             ui->checkBox_CRC_EN_2,
             {ui->comboBox_Hid_Device, ui->lineEdit_RpID}}};
    prepareForm();
    loadSettings();

    connect(ui->tableWidget_Register, &CommandTable::sendRequested, this, &Dialog::sendOne);
    connect(ui->pushButton_ClearMessage, &QPushButton::clicked, &messages, &MessageModel::clear);
    connect(&cyclicSender, &CyclicSender::send, this, &Dialog::sendBodies);

    connect(&deviceMonitor, &DeviceMonitor::arrived, this, &Dialog::handleArrival);
    connect(&deviceMonitor, &DeviceMonitor::removed, this, &Dialog::handleRemoval);
    if (!deviceMonitor.isWatching())
        logEvent(
            "HID",
            tr("The hardware monitoring registration failed, and the hardware could not be identified!"));
    refreshTimer.setSingleShot(true);
    connect(&refreshTimer, &QTimer::timeout, this, &Dialog::refreshDevices);
    refreshTimer.start(0);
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
    settings.setIniCodec("UTF-8");
    lastLoadPath = settings.value("set/LastLoadPath").toString();
    lastSavePath = settings.value("set/LastSavePath").toString();
    noAppendHeader = settings.value("set/noAppendHeader").toInt() != 0;
    noAppendLength = settings.value("set/noAppendLength").toInt() != 0;
    if (settings.value("set/isEditorFun").toInt() != 0)
        ui->tableWidget_Register->offerValueEditor();
    ui->tabWidget->setCurrentIndex(settings.value("set/debuggerMode").toInt() ? hidTab : uartTab);
}

void Dialog::saveSettings()
{
    settings.setValue("set/LastLoadPath", lastLoadPath);
    settings.setValue("set/LastSavePath", lastSavePath);
    settings.setValue("set/debuggerMode", ui->tabWidget->currentIndex());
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
    const bool isSaved = !commands->isModified() ||
                         !askYesNo(tr("Do you want to save your command?"), tr("Message"), this) ||
                         on_pushButton_SaveCommand_clicked();
    event->setAccepted(isSaved);
    if (!isSaved)
        return;
    closeTransport();
    saveSettings();
}

// --- The line to the module ---

const Dialog::TransportTab &Dialog::currentTab() const
{
    return tabs[ui->tabWidget->currentIndex()];
}

void Dialog::on_tabWidget_currentChanged()
{
    closeTransport();
}

void Dialog::on_comboBox_Baudrate_activated(int index)
{
    QComboBox *box = ui->comboBox_Baudrate;
    box->setEditable(index == 0); // "custom"
    if (QLineEdit *edit = box->lineEdit()) {
        edit->setValidator(new QIntValidator(0, 1382400, edit));
        edit->clear();
    }
}

void Dialog::on_comboBox_Comm_activated(int)
{
    openSerialPort();
}

void Dialog::on_pushButton_OpenCom_clicked()
{
    transport ? closeTransport() : openSerialPort();
}

void Dialog::on_pushButton_ConnectHID_clicked()
{
    transport ? closeTransport() : connectHidDevice();
}

void Dialog::openSerialPort()
{
    static constexpr QSerialPort::Parity parities[] = {QSerialPort::NoParity, QSerialPort::EvenParity,
                                                       QSerialPort::OddParity};
    static constexpr QSerialPort::StopBits stopBits[] = {QSerialPort::OneStop, QSerialPort::TwoStop,
                                                         QSerialPort::OneAndHalfStop};
    openPortName = ui->comboBox_Comm->currentText();
    SerialSettings line;
    line.port = openPortName;
    line.baudRate = ui->comboBox_Baudrate->currentText().toInt();
    line.dataBits = QSerialPort::DataBits(ui->comboBox_DataBit->currentText().toInt());
    line.parity = parities[ui->comboBox_Parity->currentIndex()];
    line.stopBits = stopBits[ui->comboBox_StopBit->currentIndex()];
    openTransport(std::make_unique<SerialTransport>(line));
}

void Dialog::connectHidDevice()
{
    const int index = ui->comboBox_Hid_Device->currentIndex();
    const HidDevice device = index < 0 ? HidDevice() : hidDevices[index];
    const int reportId = qBound(0, ui->lineEdit_RpID->text().toInt(nullptr, 16), 0xFF);
    openTransport(std::make_unique<HidTransport>(device, quint8(reportId)));
}

void Dialog::openTransport(std::unique_ptr<Transport> candidate)
{
    closeTransport();
    const QString error = candidate->open();
    if (error.isEmpty()) {
        transport = std::move(candidate);
        connect(transport.get(), &Transport::received, this, &Dialog::receive);
        connect(transport.get(), &Transport::sent, &cyclicSender, &CyclicSender::blockSent);
        // Queued, as it ends the transport that tells it.
        connect(transport.get(), &Transport::lost, this, &Dialog::handleLost, Qt::QueuedConnection);
    }
    updateControls();
    if (!error.isEmpty())
        showInfoBox(tr("Open fail") + u'\n' + error, currentTab().source == "HID" ? "HID" : "UART", this);
}

void Dialog::closeTransport()
{
    cyclicSender.stop();
    transport.reset();
    splitter.clear();
    updateControls();
}

void Dialog::updateControls()
{
    for (const TransportTab &tab : tabs) {
        const bool isOpen = transport && &tab == &currentTab();
        tab.openButton->setChecked(isOpen);
        tab.openButton->setText(isOpen ? tr("Linking...") : tab.closedText);
        for (QWidget *setting : tab.settings)
            setting->setEnabled(!isOpen);
    }

    const bool isCycling = cyclicSender.isRunning();
    ui->pushButton_Start_Loop->setChecked(isCycling);
    ui->pushButton_Start_Loop->setText(isCycling ? tr("Sending...") : tr("Auto Send"));
    for (QWidget *control : std::initializer_list<QWidget *>{
             ui->pushButton_LoadCommand, ui->pushButton_SaveCommand, ui->pushButton_ClearCommand,
             ui->pushButton_SaveMessage, ui->lineEdit_StepValue, ui->lineEdit_CycleTime, ui->tabWidget})
        control->setEnabled(!isCycling);
}

// --- Devices that come and go ---

void Dialog::refreshDevices()
{
    QStringList ports;
    for (const QSerialPortInfo &port : QSerialPortInfo::availablePorts())
        ports += port.portName();
    if (transport && !openPortName.isEmpty() && !ports.contains(openPortName))
        ports += openPortName;
    setEntries(*ui->comboBox_Comm, ports, openPortName);

    hidDevices = attachedHidDevices(loadDeviceIds(applicationFolder() + "hidDeviceID.ini"));
    QStringList paths;
    for (const HidDevice &device : hidDevices)
        paths += device.path;
    setEntries(*ui->comboBox_Hid_Device, paths, ui->comboBox_Hid_Device->currentText());
}

void Dialog::handleArrival(DeviceMonitor::Kind kind, const QString &name)
{
    logEvent(tabs[int(kind)].source, tr("Insert %1").arg(name));
    refreshTimer.start(refreshDelayMs);
}

void Dialog::handleRemoval(DeviceMonitor::Kind kind, const QString &name)
{
    if (transport && transport->name() == name)
        closeTransport();
    logEvent(tabs[int(kind)].source, tr("Remove %1").arg(name));
    refreshTimer.start(refreshDelayMs);
}

void Dialog::handleLost()
{
    if (!transport)
        return;
    logEvent(currentTab().source, tr("The connection to %1 was lost.").arg(transport->name()));
    closeTransport();
    refreshTimer.start(refreshDelayMs);
}

void Dialog::logEvent(const QString &source, const QString &text)
{
    messages.add({Message::Kind::Event, {}, {}, source, text});
}

// --- Sending and receiving ---

QByteArray Dialog::startBytes() const
{
    return startBytesOf(currentTab().header->text()).value_or("\xA5\x5A");
}

FrameOptions Dialog::frameOptions() const
{
    return {noAppendHeader ? QByteArray() : startBytes(), !noAppendLength, currentTab().crc->isChecked()};
}

bool Dialog::isReadyToSend()
{
    if (!transport)
        showMessage(currentTab().closedMessage, this);
    else if (!startBytesOf(currentTab().header->text()))
        showMessage(tr("Startbytes Length error"), this);
    return transport != nullptr;
}

void Dialog::sendOne(const CommandRow &command)
{
    if (!isReadyToSend())
        return;
    const QByteArray body = command.body();
    const int length = body.size() + (frameOptions().hasCrc ? 2 : 0);
    if (length > (ui->tabWidget->currentIndex() == hidTab ? maxHidInstructionLength : maxInstructionLength))
        showMessage(
            tr("Instruction length %1 is out of the maximum range,\n sending errors may occur!").arg(length),
            this);
    if (body.isEmpty())
        showMessage(tr("No thing to send!"), this);
    else
        sendBodies({body});
}

void Dialog::on_pushButton_SendAll_clicked()
{
    if (!isReadyToSend())
        return;
    warnOfLongRows();
    QVector<QByteArray> bodies;
    for (const SendStep &step : sendSteps(commands->selectedRows()))
        bodies += step.bodies;
    if (bodies.isEmpty())
        showMessage(tr("Not thing to send!"), this);
    else
        sendBodies(bodies);
}

void Dialog::on_pushButton_Start_Loop_clicked()
{
    startOrStopCycle();
    updateControls();
}

void Dialog::startOrStopCycle()
{
    if (cyclicSender.isRunning())
        return cyclicSender.stop();
    if (!isReadyToSend())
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
    if (!transport) // lost while a message was open
        return;
    const FrameOptions options = frameOptions();
    QByteArray block;
    for (const QByteArray &body : bodies) {
        const QByteArray frame = buildFrame(body, options);
        messages.add({Message::Kind::Sent, frame, options, {}, {}});
        block += frame;
    }
    transport->send(block);
}

void Dialog::receive(const QByteArray &bytes)
{
    const FrameOptions options{startBytes(), true, currentTab().crc->isChecked()};
    const bool isPadded = ui->tabWidget->currentIndex() == hidTab; // reports are filled up with zeros
    for (const FrameSplitter::Piece &piece : splitter.add(bytes, options.start)) {
        if (piece.isFrame)
            messages.add({Message::Kind::Received, piece.bytes, options, {}, {}});
        else if (!isPadded || piece.bytes.count('\0') < piece.bytes.size())
            messages.add({Message::Kind::Raw, piece.bytes, options, {}, {}});
    }
}

// --- Files ---

void Dialog::on_pushButton_LoadCommand_clicked()
{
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
    commands->setRows({});
}

void Dialog::on_pushButton_SaveMessage_clicked()
{
    saveText(tr("Save command txt files"), "file(*.txt)", messages.fileText());
}

bool Dialog::saveText(const QString &title, const QString &filter, const QString &text)
{
    const QString folder = lastSavePath.isEmpty() ? applicationFolder() : lastSavePath;
    const QString path = QFileDialog::getSaveFileName(this, title, folder, filter);
    if (path.isEmpty())
        return false;
    if (!writeText(path, text, ByteOrderMark::No)) {
        showMessage(tr("Save the file failed"), this);
        return false;
    }
    lastSavePath = folderOfPath(path);
    return true;
}
