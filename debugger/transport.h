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

    // How many frames will never leave as a whole. One that the line has begun goes on, unless it closes.
    enum class Drop { Waiting, All };
    virtual int dropUnsent(Drop drop) = 0;

signals:
    void sent(); // all frames have left
    void received(const QByteArray &bytes);
    void lost(); // the device is gone
};
