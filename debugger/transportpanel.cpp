/*
 * Lets the user set up, open and close a serial or HID line, and passes frames and signals between
 * that one Transport and the rest of the window. The open buttons build a candidate, which
 * openTransport() keeps only if it opens; closeTransport() drops what is unsent, deletes the
 * transport and frees the settings. A change of the tab closes the line too, so an open line
 * belongs to the current tab. Arrivals, removals and losses become log events and start a timer
 * that fills the device lists anew.
 */
#include "debugger/transportpanel.h"

#include "common/files.h"
#include "common/text.h"
#include "debugger/hidtransport.h"
#include "debugger/serialtransport.h"
#include "debugger/ui_transportpanel.h"
#include "format/commandframe.h"
#include "look/messages.h"

#include <QIntValidator>
#include <QSerialPortInfo>

namespace {

constexpr int refreshDelayMs = 500;

// Not a choice of the user: nothing is opened.
void setEntries(QComboBox &box, const QStringList &texts, const QString &chosen)
{
    const QSignalBlocker blocker(box);
    box.clear();
    box.addItems(texts);
    // A text that is gone gives -1, and the first entry is taken instead.
    box.setCurrentIndex(qMax(0, box.findText(chosen)));
}

} // namespace

TransportPanel::TransportPanel(QWidget *parent)
    : QTabWidget(parent)
    , ui(new Ui::TransportPanel)
{
    ui->setupUi(this);
    tabs = {{"Uart",
             tr("Open Com Port"),
             tr("Please open the Com Port!"),
             ui->pushButton_OpenCom,
             ui->pushButton_SendAll,
             ui->lineEdit_SBytes,
             ui->checkBox_CRC_EN,
             {ui->comboBox_Comm, ui->comboBox_Baudrate, ui->comboBox_DataBit, ui->comboBox_StopBit,
              ui->comboBox_Parity}},
            {"HID",
             tr("Open HID Device"),
             tr("Please open the HID Device!"),
             ui->pushButton_ConnectHID,
             ui->pushButton_SendAll_2,
             ui->lineEdit_SBytes_2,
             ui->checkBox_CRC_EN_2,
             {ui->comboBox_Hid_Device, ui->lineEdit_RpID}}};
    for (const Tab &tab : tabs)
        connect(tab.sendButton, &QPushButton::clicked, this, &TransportPanel::sendSelectedRequested);
    connect(this, &QTabWidget::currentChanged, this, &TransportPanel::closeTransport);

    connect(&deviceMonitor, &DeviceMonitor::arrived, this, &TransportPanel::handleArrival);
    connect(&deviceMonitor, &DeviceMonitor::removed, this, &TransportPanel::handleRemoval);
    // Told from the event loop, so that the creator of the panel can connect eventHappened()
    // first.
    if (!deviceMonitor.isWatching())
        QTimer::singleShot(0, this, &TransportPanel::reportNoMonitor);
    refreshTimer.setSingleShot(true);
    connect(&refreshTimer, &QTimer::timeout, this, &TransportPanel::refreshDevices);
    refreshTimer.start(0);
}

TransportPanel::~TransportPanel() = default;

bool TransportPanel::isHid() const
{
    return currentIndex() == int(DeviceMonitor::Kind::Hid);
}

bool TransportPanel::hasCrc() const
{
    return currentTab().crc->isChecked();
}

QByteArray TransportPanel::startBytes() const
{
    return startBytesOf(currentTab().header->text()).value_or("\xA5\x5A");
}

// Only a closed line gives false. Start bytes that cannot be read are reported, yet the result
// stays true, and startBytes() then gives A5 5A.
bool TransportPanel::isReadyToSend()
{
    if (!transport)
        showMessage(currentTab().closedMessage, this);
    else if (!startBytesOf(currentTab().header->text()))
        showMessage(tr("Startbytes Length error"), this);
    return transport != nullptr;
}

bool TransportPanel::send(const QVector<QByteArray> &frames)
{
    if (transport)
        transport->send(frames);
    return transport != nullptr;
}

void TransportPanel::drop(Transport::Drop drop)
{
    if (const int frames = transport ? transport->dropUnsent(drop) : 0)
        emit dropped(frames);
}

void TransportPanel::on_comboBox_Baudrate_activated(int index)
{
    QComboBox *box = ui->comboBox_Baudrate;
    box->setEditable(index == 0); // "custom"
    // A box has a line edit only while it is editable, so this is reached for the custom rate
    // alone.
    if (QLineEdit *edit = box->lineEdit()) {
        edit->setValidator(new QIntValidator(0, 1382400, edit));
        edit->clear();
    }
}

void TransportPanel::on_comboBox_Comm_activated(int)
{
    openSerialPort();
}

void TransportPanel::on_pushButton_OpenCom_clicked()
{
    transport ? closeTransport() : openSerialPort();
}

void TransportPanel::on_pushButton_ConnectHID_clicked()
{
    transport ? closeTransport() : connectHidDevice();
}

void TransportPanel::openSerialPort()
{
    // The index of a box picks the value, so the order here has to be that of its entries.
    static constexpr QSerialPort::Parity parities[] = {QSerialPort::NoParity, QSerialPort::EvenParity,
                                                       QSerialPort::OddParity};
    static constexpr QSerialPort::StopBits stopBits[] = {QSerialPort::OneStop, QSerialPort::TwoStop,
                                                         QSerialPort::OneAndHalfStop};
    // Noted before the attempt, so that a refresh chooses this port again even if it did not open.
    openPortName = ui->comboBox_Comm->currentText();
    SerialSettings line;
    line.port = openPortName;
    line.baudRate = ui->comboBox_Baudrate->currentText().toInt();
    line.dataBits = QSerialPort::DataBits(ui->comboBox_DataBit->currentText().toInt());
    line.parity = parities[ui->comboBox_Parity->currentIndex()];
    line.stopBits = stopBits[ui->comboBox_StopBit->currentIndex()];
    openTransport(std::make_unique<SerialTransport>(line));
}

void TransportPanel::connectHidDevice()
{
    const int index = ui->comboBox_Hid_Device->currentIndex();
    // Without a choice the path is empty, and with it the name, so openTransport() reports that
    // there is no device and opens nothing.
    const HidDevice device = index < 0 ? HidDevice() : hidDevices[index];
    // Read as hex: "1FF" is 511 and becomes 255. Text that is no number becomes 0, which
    // HidTransport takes for a device without numbered reports.
    const int reportId = qBound(0, ui->lineEdit_RpID->text().toInt(nullptr, 16), 0xFF);
    openTransport(std::make_unique<HidTransport>(device, quint8(reportId)));
}

void TransportPanel::openTransport(std::unique_ptr<Transport> candidate)
{
    // The old line goes first, as it may hold the very port that is to be opened. It stays closed
    // if the new one fails.
    closeTransport();
    const QString error = candidate->name().isEmpty() ? tr("There is no device.") : candidate->open();
    if (error.isEmpty()) {
        transport = std::move(candidate);
        connect(transport.get(), &Transport::received, this, &TransportPanel::received);
        connect(transport.get(), &Transport::sent, this, &TransportPanel::sent);
        // Queued, as it ends the transport that tells it.
        connect(transport.get(), &Transport::lost, this, &TransportPanel::handleLost, Qt::QueuedConnection);
    }
    updateControls();
    if (!error.isEmpty())
        showInfoBox(tr("Open fail") + u'\n' + error, isHid() ? "HID" : "UART", this);
}

void TransportPanel::closeTransport()
{
    // The transport has to count its dropped frames before it is deleted. closed() is emitted
    // below even if no line was open.
    drop(Transport::Drop::All);
    transport.reset();
    updateControls();
    emit closed();
}

void TransportPanel::updateControls()
{
    for (const Tab &tab : tabs) {
        // currentTab() refers into tabs as well, so comparing addresses tells whether it is this
        // one.
        const bool isOpen = transport && &tab == &currentTab();
        tab.openButton->setChecked(isOpen);
        tab.openButton->setText(isOpen ? tr("Linking...") : tab.closedText);
        for (QWidget *setting : tab.settings)
            setting->setEnabled(!isOpen);
    }
}

void TransportPanel::refreshDevices()
{
    refreshSerialPorts();
    refreshHidDevices();
}

void TransportPanel::refreshSerialPorts()
{
    QStringList ports;
    for (const QSerialPortInfo &port : QSerialPortInfo::availablePorts())
        ports += port.portName();
    // While a line is open, the noted port stays in the list even if the system does not name it,
    // or the box would show another.
    if (transport && !openPortName.isEmpty() && !ports.contains(openPortName))
        ports += openPortName;
    setEntries(*ui->comboBox_Comm, ports, openPortName);
}

void TransportPanel::refreshHidDevices()
{
    hidDevices = attachedHidDevices(loadDeviceIds(applicationFolder() + "hidDeviceID.ini"));
    QStringList devices;
    for (const HidDevice &device : hidDevices)
        devices += QStringLiteral("%1 (%2:%3)")
                       .arg(fileNameOfPath(device.path), intToHexDigits(device.id.vendorId, 4),
                            intToHexDigits(device.id.productId, 4));
    // The box is filled together with hidDevices and in its order, as connectHidDevice() looks the
    // device up by the index of the box.
    setEntries(*ui->comboBox_Hid_Device, devices, ui->comboBox_Hid_Device->currentText());
}

void TransportPanel::reportNoMonitor()
{
    emit eventHappened("HID", tr("The hardware monitoring registration failed, and the hardware could not be "
                                 "identified!"));
}

void TransportPanel::handleArrival(DeviceMonitor::Kind kind, const QString &name)
{
    emit eventHappened(tabs[int(kind)].source, tr("Insert %1").arg(name));
    // Starting the timer again puts it off, so devices that come in quick succession cost one
    // refresh.
    refreshTimer.start(refreshDelayMs);
}

void TransportPanel::handleRemoval(DeviceMonitor::Kind kind, const QString &name)
{
    if (transport && transport->name() == name)
        closeTransport();
    emit eventHappened(tabs[int(kind)].source, tr("Remove %1").arg(name));
    refreshTimer.start(refreshDelayMs);
}

void TransportPanel::handleLost()
{
    // The signal was queued, and the line may have been closed since, as by handleRemoval().
    if (!transport)
        return;
    // Kept in a copy, as closing deletes the transport.
    const QString name = transport->name();
    closeTransport();
    emit eventHappened(currentTab().source, tr("The connection to %1 was lost.").arg(name));
    refreshTimer.start(refreshDelayMs);
}
