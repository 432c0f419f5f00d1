#pragma once

#include <QObject>
#include <QString>

struct udev;
struct udev_monitor;

// Tells of serial ports and USB HID devices that come and go.
class DeviceMonitor : public QObject
{
    Q_OBJECT

public:
    enum class Kind { Serial, Hid };

    explicit DeviceMonitor(QObject *parent = nullptr);
    ~DeviceMonitor() override;

    bool isWatching() const { return monitor; }

signals:
    void arrived(DeviceMonitor::Kind kind, const QString &name); // "ttyUSB0", "/dev/hidraw0"
    void removed(DeviceMonitor::Kind kind, const QString &name);

private:
    void handleEvent();

    udev *library;
    udev_monitor *monitor;
};
