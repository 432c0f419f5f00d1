#include "emulator/shell/workthread.h"

#include "common/files.h"
#include "emulator/widgets/kinds.h"
#include "fonts/ttffont.h"

namespace {

constexpr int cycleMilliseconds = Device::tickMilliseconds * Device::ticksPerCycle;
constexpr qint64 mostTicks = 100; // made up for after the computer was busy or asleep

qint64 ticksNow()
{
    return QDateTime::currentMSecsSinceEpoch() / Device::tickMilliseconds;
}

} // namespace

WorkThread::WorkThread(QObject *parent)
    : QThread(parent)
{
    qRegisterMetaType<CycleOutput>();
    cycles.setInterval(cycleMilliseconds);
    cycles.moveToThread(this);
    connect(&cycles, &QTimer::timeout, &cycles, [this] { runCycle(); });
    QThread::start();
}

WorkThread::~WorkThread()
{
    quit();
    waitInMainThread([this] { wait(); });
}

void WorkThread::run()
{
    exec();
    cycles.stop();
    device.reset();
}

void WorkThread::load(const QString &path)
{
    QMetaObject::invokeMethod(&cycles, [this, path] {
        const auto image = readFile(path);
        if (!image) {
            emit loadFailed(path);
            return;
        }
        emit loaded(path, *image, !isWhole(*image));
        start(*image);
    });
}

void WorkThread::post(const std::function<void(Device &)> &work)
{
    QMetaObject::invokeMethod(&cycles, [this, work] {
        if (device)
            work(*device);
    });
}

void WorkThread::readVariables(QObject *reader, const std::function<void(const VarMemory &)> &use)
{
    post([reader, use](Device &device) {
        VarMemory variables;
        variables.setBytes(0, device.variables());
        QMetaObject::invokeMethod(reader, [use, variables] { use(variables); });
    });
}

void WorkThread::start(const QByteArray &image)
{
    device = std::make_unique<Device>(allWidgetKinds(), image, QDateTime::currentDateTime());
    darkness = -1; // of no picture yet
    ticksDone = ticksNow();
    cycles.start();
    runCycle();
}

void WorkThread::runCycle()
{
    const qint64 passed = ticksNow() - ticksDone, done = qBound<qint64>(0, passed, mostTicks);
    ticksDone += passed;
    if (passed != done)
        device->skip(passed - done);
    const CycleOutput output = device->step(int(done));
    const bool isNew = !output.changed.isEmpty() || !output.media.isEmpty() || !output.log.isEmpty();
    if (isNew || darkness != device->darkness()) {
        darkness = device->darkness();
        emit cycleDone(output, device->picture(), darkness);
    }
}
