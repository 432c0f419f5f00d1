#include "debugger/hiddevices.h"

#include "common/files.h"

#include <QFileInfo>
#include <QRegularExpression>
#include <algorithm>
#include <hidapi.h>

namespace {

const QString knownDevices = QStringLiteral("VID_EEEF,PID_2929,512\nVID_EEEF,PID_1616,64");

quint16 idBehind(const QString &mark, const QString &line)
{
    const QRegularExpression pattern(mark + "([0-9A-F]{4})", QRegularExpression::CaseInsensitiveOption);
    return quint16(pattern.match(line).captured(1).toUInt(nullptr, 16)); // 0 matches no device
}

} // namespace

QVector<HidDeviceId> loadDeviceIds(const QString &path)
{
    if (!QFileInfo::exists(path))
        writeText(path, knownDevices, ByteOrderMark::No);
    QVector<HidDeviceId> ids;
    for (const QString &line : readTextLines(path).emptyIfUnread()) {
        const HidDeviceId read{idBehind("VID_", line), idBehind("PID_", line)};
        if (!read.vendorId || !read.productId)
            continue;
        auto known = std::find_if(ids.begin(), ids.end(), [&](const HidDeviceId &id) {
            return id.vendorId == read.vendorId && id.productId == read.productId;
        });
        if (known == ids.end())
            known = ids.insert(ids.end(), read);
        const int size = line.section(u',', -1).trimmed().toInt();
        if (size >= 1 && size <= 1024)
            known->packetSize = size;
    }
    return ids;
}

QVector<HidDevice> attachedHidDevices(const QVector<HidDeviceId> &ids)
{
    QVector<HidDevice> devices;
    for (const HidDeviceId &id : ids) {
        hid_device_info *list = hid_enumerate(id.vendorId, id.productId);
        for (const hid_device_info *device = list; device; device = device->next)
            devices.append({QString::fromLocal8Bit(device->path), id});
        hid_free_enumeration(list);
    }
    return devices;
}
