#pragma once

#include <QObject>
#include <QVector>

// A line to the module, a serial port or a USB device. Deleting it closes the line.
class Transport : public QObject
{
    Q_OBJECT

public:
    virtual QString name() const = 0;                         // "ttyUSB0"
    virtual QString open() = 0;                               // what went wrong; empty when the line is open
    virtual void send(const QVector<QByteArray> &frames) = 0; // returns at once
    virtual bool dropUnsent() = 0;                            // false when nothing waited

signals:
    void sent(); // all frames have left
    void received(const QByteArray &bytes);
    void lost(); // the device is gone
};
