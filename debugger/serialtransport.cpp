#include "debugger/serialtransport.h"

#include <sys/ioctl.h>

SerialTransport::SerialTransport(const SerialSettings &settings)
{
    port.setPortName(settings.port);
    port.setBaudRate(settings.baudRate);
    port.setDataBits(settings.dataBits);
    port.setParity(settings.parity);
    port.setStopBits(settings.stopBits);
    port.setFlowControl(QSerialPort::NoFlowControl);
    connect(&writeTimer, &QTimer::timeout, this, &SerialTransport::writeNext);
}

SerialTransport::~SerialTransport()
{
    port.disconnect(this);
    if (port.isOpen())
        port.clear(); // else closing waits for the line
}

QString SerialTransport::open()
{
    if (!port.open(QIODevice::ReadWrite))
        return port.errorString();
    connect(&port, &QSerialPort::readyRead, this, [this] { emit received(port.readAll()); });
    connect(&port, &QSerialPort::bytesWritten, this, &SerialTransport::writeNext);
    connect(&port, &QSerialPort::errorOccurred, this, &SerialTransport::handleError);
    return {};
}

void SerialTransport::send(const QVector<QByteArray> &frames)
{
    queue.insert(queue.end(), frames.begin(), frames.end());
    writeTimer.start(1);
    writeNext();
}

bool SerialTransport::dropUnsent()
{
    bool hasDropped = !std::exchange(queue, {}).empty();
    if (bytesInDriver() == 0) { // a frame not begun, or a pseudo terminal, which does not tell what it holds
        hasDropped |= port.bytesToWrite() > 0;
        port.clear(QSerialPort::Output);
    }
    return hasDropped;
}

void SerialTransport::writeNext()
{
    const int tenMilliseconds = port.baudRate() / 1000;
    while (!queue.empty() && port.bytesToWrite() + bytesInDriver() <= tenMilliseconds) {
        port.write(queue.front());
        queue.pop_front();
    }
    if (port.bytesToWrite() + bytesInDriver() == 0 && writeTimer.isActive()) {
        writeTimer.stop();
        emit sent();
    }
}

int SerialTransport::bytesInDriver() const
{
    int count = 0;
    ::ioctl(port.handle(), TIOCOUTQ, &count);
    return count;
}

void SerialTransport::handleError(QSerialPort::SerialPortError error)
{
    if (error == QSerialPort::NoError || error == QSerialPort::TimeoutError)
        return;
    port.disconnect(this); // a dead port repeats its error
    emit lost();
}
