#include "debugger/serialtransport.h"

namespace {

// Bytes come in one by one; those of a short while belong together.
constexpr int gatherMs = 5;

} // namespace

SerialTransport::SerialTransport(const SerialSettings &settings)
{
    port.setPortName(settings.port);
    port.setBaudRate(settings.baudRate);
    port.setDataBits(settings.dataBits);
    port.setParity(settings.parity);
    port.setStopBits(settings.stopBits);
    port.setFlowControl(QSerialPort::NoFlowControl);
    gatherTimer.setSingleShot(true);
}

QString SerialTransport::open()
{
    if (!port.open(QIODevice::ReadWrite))
        return port.errorString();
    connect(&port, &QSerialPort::readyRead, this, [this] {
        if (!gatherTimer.isActive())
            gatherTimer.start(gatherMs);
    });
    connect(&gatherTimer, &QTimer::timeout, this, [this] { emit received(port.readAll()); });
    connect(&port, &QSerialPort::bytesWritten, this, [this] {
        if (port.bytesToWrite() == 0)
            emit sent();
    });
    connect(&port, &QSerialPort::errorOccurred, this, &SerialTransport::handleError);
    return {};
}

void SerialTransport::send(const QByteArray &block)
{
    port.write(block);
}

void SerialTransport::handleError(QSerialPort::SerialPortError error)
{
    if (error == QSerialPort::NoError || error == QSerialPort::TimeoutError)
        return;
    port.disconnect(this); // a dead port repeats its error
    if (gatherTimer.isActive())
        emit received(port.readAll());
    gatherTimer.stop();
    emit lost(port.errorString());
}
