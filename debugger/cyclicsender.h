#pragma once

#include "debugger/commandrow.h"

#include <QObject>
#include <QTimer>

// Sends the steps of a cycle again and again, each after the pause of the one before.
class CyclicSender : public QObject
{
    Q_OBJECT

public:
    explicit CyclicSender(QObject *parent = nullptr);

    void start(const QVector<SendStep> &steps,
               int cycleDelayMs); // the first pass, too, waits for the cycle delay
    void stop();
    bool isRunning() const { return !cycle.isEmpty(); }
    void blockSent(); // the last step has left: its pause begins

signals:
    void send(const QVector<QByteArray> &bodies);

private:
    void runNext();

    QVector<SendStep> cycle;
    int next = 0;
    int pauseMs = 0;
    bool isWriting = false;
    QTimer timer;
};
