#include "debugger/hidtransport.h"

#include <hidapi.h>
#include <numeric>

namespace {

constexpr int readMs = 10; // also the pace of the packets for a device that does not answer

} // namespace

QVector<QByteArray> hidPackets(const QByteArray &block, quint8 reportId, int packetSize)
{
    QVector<QByteArray> packets;
    for (int at = 0; at < block.size(); at += packetSize)
        packets.append(char(reportId) + block.mid(at, packetSize).leftJustified(packetSize, '\0'));
    return packets;
}

HidTransport::HidTransport(const HidDevice &device, quint8 reportId)
    : device(device)
    , reportId(reportId)
{
}

HidTransport::~HidTransport()
{
    isRunning = false;
    if (thread)
        thread->wait();
    if (handle)
        hid_close(handle);
}

QString HidTransport::open()
{
    handle = hid_open_path(device.path.toLocal8Bit().constData());
    if (!handle)
        return QString::fromWCharArray(hid_error(nullptr));
    isRunning = true;
    thread.reset(QThread::create([this] { run(); }));
    thread->start();
    return {};
}

void HidTransport::send(const QVector<QByteArray> &frames)
{
    const QByteArray block = std::accumulate(frames.begin(), frames.end(), QByteArray());
    const QMutexLocker lock(&queueMutex);
    for (const QByteArray &packet : hidPackets(block, reportId, device.id.packetSize))
        sendQueue.push_back(packet);
}

bool HidTransport::dropUnsent()
{
    const QMutexLocker lock(&queueMutex);
    return !std::exchange(sendQueue, {}).empty();
}

void HidTransport::run()
{
    while (isRunning) {
        if (!writeNext() || !read()) {
            emit lost();
            return;
        }
    }
}

// One packet at a time, so that answers are read between them.
bool HidTransport::writeNext()
{
    QMutexLocker lock(&queueMutex);
    if (sendQueue.empty())
        return true;
    const QByteArray packet = sendQueue.front();
    sendQueue.pop_front();
    const bool isLast = sendQueue.empty();
    lock.unlock();

    const auto *bytes = reinterpret_cast<const uchar *>(packet.constData());
    if (hid_write(handle, bytes, size_t(packet.size())) < 0)
        return false;
    if (isLast)
        emit sent();
    return true;
}

bool HidTransport::read()
{
    QByteArray report(device.id.packetSize + 1, '\0');
    auto *bytes = reinterpret_cast<uchar *>(report.data());
    const int count = hid_read_timeout(handle, bytes, size_t(report.size()), readMs);
    const int idSize = reportId ? 1 : 0; // a device with numbered reports puts the number in front
    if (count > idSize)
        emit received(report.mid(idSize, count - idSize));
    return count >= 0;
}
