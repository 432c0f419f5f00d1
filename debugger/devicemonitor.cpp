#include "debugger/devicemonitor.h"

#include <QSocketNotifier>
#include <libudev.h>

DeviceMonitor::DeviceMonitor(QObject *parent)
    : QObject(parent)
    , library(udev_new())
    , monitor(library ? udev_monitor_new_from_netlink(library, "udev") : nullptr)
{
    if (!monitor)
        return;
    for (const char *subsystem : {"tty", "hidraw"})
        udev_monitor_filter_add_match_subsystem_devtype(monitor, subsystem, nullptr);
    udev_monitor_enable_receiving(monitor);
    auto *notifier = new QSocketNotifier(udev_monitor_get_fd(monitor), QSocketNotifier::Read, this);
    connect(notifier, &QSocketNotifier::activated, this, &DeviceMonitor::handleEvent);
}

DeviceMonitor::~DeviceMonitor()
{
    udev_monitor_unref(monitor);
    udev_unref(library);
}

void DeviceMonitor::handleEvent()
{
    udev_device *device = udev_monitor_receive_device(monitor);
    if (!device)
        return;
    const bool isSerial = qstrcmp(udev_device_get_subsystem(device), "tty") == 0;
    const Kind kind = isSerial ? Kind::Serial : Kind::Hid;
    const QString name = isSerial ? udev_device_get_sysname(device) : udev_device_get_devnode(device);
    const QByteArray action = udev_device_get_action(device);
    udev_device_unref(device);
    if (action == "add")
        emit arrived(kind, name);
    else if (action == "remove")
        emit removed(kind, name);
}
