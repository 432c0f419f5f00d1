#pragma once

#include <QObject>

// A line to the module, a serial port or a USB device. Deleting it closes the line.
class Transport : public QObject
{
    Q_OBJECT

public:
    virtual QString name() const = 0;               // "ttyUSB0"
    virtual QString open() = 0;                     // what went wrong; empty when the line is open
    virtual void send(const QByteArray &block) = 0; // returns at once

signals:
    void sent(); // all blocks have left
    void received(const QByteArray &bytes);
    void lost(); // the device is gone
};
