#include "debugger/cyclicsender.h"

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
    if (isWriting)
        emit send(step.bodies);
    else
        timer.start(pauseMs);
}

void CyclicSender::blockSent()
{
    if (!isWriting)
        return;
    isWriting = false;
    timer.start(pauseMs);
}
