/*
 * Runs the device in a worker thread, driven by a timer that lives there. The timer is also the
 * target of all posted calls, so they and the cycles run one after another and the device needs no
 * lock. load() leads to start(), which makes the device and runs the first cycle. Each cycle adds
 * its output to untold, which goes out with cycleDone() when the window keeps up.
 */
#include "emulator/shell/workthread.h"

#include "common/files.h"
#include "emulator/widgets/kinds.h"
#include "fonts/ttffont.h"

#include <algorithm>

namespace {

constexpr int cycleMilliseconds = Device::tickMilliseconds * Device::ticksPerCycle;
constexpr qint64 mostTicks = 100; // made up for after the computer was busy or asleep
constexpr int mostUntaken = 10;   // cycles that the window may be behind: each holds a picture

qint64 ticksNow()
{
    return QDateTime::currentMSecsSinceEpoch() / Device::tickMilliseconds;
}

// Sounds and pictures over the camera take room, and each replaces the one before.
bool isReplaced(const Media::Command &older, const QVector<Media::Command> &newer)
{
    const bool isLarge = std::holds_alternative<Media::PlaySound>(older) ||
                         std::holds_alternative<Media::CameraOverlay>(older);
    // The same kind of command is enough; its contents are not compared.
    return isLarge && std::any_of(newer.begin(), newer.end(),
                                  [&](const auto &command) { return command.index() == older.index(); });
}

void add(CycleOutput &untold, const CycleOutput &output)
{
    QVector<Media::Command> &media = untold.media;
    const auto isOld = [&](const Media::Command &command) { return isReplaced(command, output.media); };
    media.erase(std::remove_if(media.begin(), media.end(), isOld), media.end());
    media += output.media;
    untold.changed |= output.changed;
    untold.reports += output.reports;
    untold.log += output.log;
}

} // namespace

WorkThread::WorkThread(QObject *parent)
    : QThread(parent)
{
    qRegisterMetaType<CycleOutput>();
    cycles.setInterval(cycleMilliseconds);
    cycles.moveToThread(this);
    // With the timer as context the call runs in the worker; this object itself belongs to the
    // thread that created it.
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
    // A timer must be stopped in its own thread, so this happens here, after quit() has ended the
    // event loop.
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
        // Sent before start(), so that the window hears of the new image before its first cycle.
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
    untold = {};
    darkness = -1; // of no picture yet
    ticksDone = ticksNow();
    cycles.start();
    runCycle();
}

void WorkThread::runCycle()
{
    const qint64 passed = ticksNow() - ticksDone, done = qBound<qint64>(0, passed, mostTicks);
    // The whole time is booked, even what is not stepped: of 250 ticks 100 are stepped and 150
    // skipped. A clock set back gives a negative span, which steps nothing and is passed to
    // skip().
    ticksDone += passed;
    if (passed != done)
        device->skip(passed - done);
    add(untold, device->step(int(done)));
    const bool isNew = !untold.changed.isEmpty() || !untold.media.isEmpty() || !untold.log.isEmpty();
    // When the window is ten cycles behind, the device still runs but its output stays in untold
    // for a later cycle.
    if (untaken < mostUntaken && (isNew || darkness != device->darkness())) {
        darkness = device->darkness();
        ++untaken;
        emit cycleDone(std::exchange(untold, {}), device->picture(), darkness);
        QMetaObject::invokeMethod(this, [this] { --untaken; }); // in the window's thread, behind the signal
    }
}
