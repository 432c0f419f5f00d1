/*
 * Writes frames to a serial port a few at a time, so that those still in queue can be dropped
 * whole. send() queues them and starts a timer; that timer and bytesWritten() both call
 * writeNext(), which tops up the port and emits sent() once the port and the driver are empty.
 * Until then begun keeps the lengths of the frames handed over, for dropUnsent() to count by.
 */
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
    // QSerialPort does not signal that the driver has emptied its buffer, so it is asked each
    // millisecond.
    writeTimer.start(1);
    writeNext();
}

int SerialTransport::dropUnsent(Drop drop)
{
    int count = int(std::exchange(queue, {}).size());
    // Without bytes there no frame is begun, or it is a pseudo terminal, which does not tell what it holds.
    if (drop == Drop::All || bytesInDriver() == 0) {
        qint64 unsent = port.bytesToWrite() + bytesInDriver();
        // From the last frame back: with three of 10 bytes and 15 bytes unsent, the last one
        // counts and the one before it too, as 5 of its bytes are left.
        for (auto frame = begun.rbegin(); unsent > 0 && frame != begun.rend(); unsent -= *frame++)
            ++count;
        port.clear(QSerialPort::Output);
    }
    return count;
}

void SerialTransport::writeNext()
{
    // At about ten bits for a byte, 115200 baud send 115 bytes in this time.
    const int tenMilliseconds = port.baudRate() / 1000;
    while (!queue.empty() && port.bytesToWrite() + bytesInDriver() <= tenMilliseconds) {
        port.write(queue.front());
        begun.push_back(queue.front().size());
        queue.pop_front();
    }
    if (port.bytesToWrite() + bytesInDriver() == 0 && writeTimer.isActive()) {
        writeTimer.stop();
        begun.clear();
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
