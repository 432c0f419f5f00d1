#include "debugger/cyclicsender.h"

namespace {

constexpr int longestWriteMs = 2000; // then the cycle goes on all the same

} // namespace

CyclicSender::CyclicSender(QObject *parent)
    : QObject(parent)
{
    timer.setSingleShot(true);
    timer.setTimerType(Qt::PreciseTimer);
    connect(&timer, &QTimer::timeout, this, &CyclicSender::runNext);
}

void CyclicSender::start(const QVector<SendStep> &steps, int cycleDelayMs)
{
    cycle = QVector<SendStep>{{{}, cycleDelayMs}} + steps;
    next = 0;
    runNext();
}

void CyclicSender::stop()
{
    timer.stop();
    cycle.clear();
    isWriting = false;
}

void CyclicSender::runNext()
{
    const SendStep step = cycle[next];
    next = (next + 1) % cycle.size();
    isWriting = !step.bodies.isEmpty();
    pauseMs = step.delayMs;
    timer.start(isWriting ? longestWriteMs : pauseMs);
    if (isWriting)
        emit send(step.bodies);
}

void CyclicSender::blockSent()
{
    if (!isWriting)
        return;
    isWriting = false;
    timer.start(pauseMs);
}
