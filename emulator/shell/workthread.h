// Runs the emulated module in a thread of its own. The window posts what it wants and is told what comes of
// it; neither side ever waits for the other.
#pragma once

#include "emulator/core/device.h"

#include <QThread>
#include <QTimer>
#include <atomic>
#include <functional>

class WorkThread : public QThread
{
    Q_OBJECT

public:
    explicit WorkThread(QObject *parent = nullptr);
    ~WorkThread() override;

    void load(const QString &path); // answered by loaded() or loadFailed(), which leaves the module running

    // Done in the order of posting; without an image nothing happens.
    void post(const std::function<void(Device &)> &work);
    // Hands the variables to the reader's thread. The reader must outlive this object's thread.
    void readVariables(QObject *reader, const std::function<void(const VarMemory &)> &use);

signals:
    void loaded(const QString &path, const QByteArray &image, bool isDamaged);
    void loadFailed(const QString &path);
    // After cycles that brought something. The picture is that of the unturned panel.
    void cycleDone(const CycleOutput &output, const QImage &picture, int darkness);

protected:
    void run() override;

private:
    void start(const QByteArray &image);
    void runCycle();

    std::atomic<int> untaken = 0; // cycles that the window has not seen yet

    QTimer cycles; // this and all below belong to the thread
    std::unique_ptr<Device> device;
    CycleOutput untold;   // gathered while the window hangs, as on a display that does not answer
    qint64 ticksDone = 0; // of the computer's clock, which goes on while it sleeps
    int darkness = 0;
};
