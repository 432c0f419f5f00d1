#include "debugger/hidtransport.h"

#include <hidapi.h>

namespace {

constexpr int readMs = 10; // also the pace of the packets for a device that does not answer

} // namespace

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
    const QMutexLocker lock(&queueMutex);
    for (const QByteArray &frame : frames)
        waiting.push_back({frame, false});
    if (!frames.isEmpty())
        waiting.back().isLast = true;
}

int HidTransport::dropUnsent(Drop drop)
{
    const QMutexLocker lock(&queueMutex);
    const int count = int(std::exchange(waiting, {}).size());
    begun.isLast = true;
    return drop == Drop::All && !std::exchange(begun.bytes, {}).isEmpty() ? count + 1 : count;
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

// One report at a time, so that answers are read between them.
bool HidTransport::writeNext()
{
    QMutexLocker lock(&queueMutex);
    if (begun.bytes.isEmpty() && waiting.empty())
        return true;
    const QByteArray report = nextReport();
    const bool isLast = begun.bytes.isEmpty() && waiting.empty();
    lock.unlock();

    const auto *bytes = reinterpret_cast<const uchar *>(report.constData());
    if (hid_write(handle, bytes, size_t(report.size())) < 0)
        return false;
    if (isLast)
        emit sent();
    return true;
}

// The report id and as many bytes as the device takes. Frames that are sent together follow one another;
// zeros fill up their last report.
QByteArray HidTransport::nextReport()
{
    const int size = device.id.packetSize;
    while (begun.bytes.size() < size && !waiting.empty() && (begun.bytes.isEmpty() || !begun.isLast)) {
        begun = {begun.bytes + waiting.front().bytes, waiting.front().isLast};
        waiting.pop_front();
    }
    const QByteArray report = char(reportId) + begun.bytes.left(size).leftJustified(size, '\0');
    begun.bytes.remove(0, size);
    return report;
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
