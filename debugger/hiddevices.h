// The USB devices that count as display modules, as hidDeviceID.ini lists them: "VID_EEEF,PID_1616,64".
#pragma once

#include <QString>
#include <QVector>

struct HidDeviceId
{
    quint16 vendorId = 0;
    quint16 productId = 0;
    int packetSize = 64; // bytes of a report behind its id
};

// Creates the file with the known devices when it is missing.
QVector<HidDeviceId> loadDeviceIds(const QString &path);

struct HidDevice
{
    QString path;
    HidDeviceId id;
};

QVector<HidDevice> attachedHidDevices(const QVector<HidDeviceId> &ids);
