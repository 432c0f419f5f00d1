#pragma once

#include "debugger/hiddevices.h"
#include "debugger/transport.h"

#include <QMutex>
#include <QThread>
#include <atomic>
#include <deque>
#include <memory>

struct hid_device_;

// A thread of its own writes and reads the device, which it alone uses while it runs.
class HidTransport : public Transport
{
    Q_OBJECT

public:
    HidTransport(const HidDevice &device, quint8 reportId);
    ~HidTransport() override;

    QString name() const override { return device.path; }
    QString open() override;
    void send(const QVector<QByteArray> &frames) override;
    int dropUnsent(Drop drop) override;

private:
    void run();
    bool writeNext();
    QByteArray nextReport();
    bool read();

    const HidDevice device;
    const quint8 reportId;
    hid_device_ *handle = nullptr;
    std::unique_ptr<QThread> thread;
    std::atomic<bool> isRunning = false;

    QMutex queueMutex;
    struct Frame
    {
        QByteArray bytes;
        bool isLast; // of those sent together
    };
    std::deque<Frame> waiting;
    Frame begun{{}, true}; // the bytes that are left of it
};
