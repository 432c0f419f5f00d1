#pragma once

#include "format/commandframe.h"

#include <QObject>
#include <QSocketNotifier>
#include <QVector>

// A small display module behind a pseudo-terminal: it checks each frame and answers it.
class Module : public QObject
{
    Q_OBJECT

public:
    enum class Answers { WellFormed, InPieces, WithWrongLength };

    Module();
    ~Module() override { unplug(); }

    QString portName() const { return port; }
    void unplug();
    void read(bool isOn) { notifier->setEnabled(isOn); } // off: a line that takes nothing more
    void say(const QByteArray &bytes);

    Answers answers = Answers::WellFormed;
    QVector<QByteArray> bodies; // received in frames with a right CRC
    int wrongFrames = 0;

signals:
    void frameReceived();

private:
    void receive();
    void answer(const QByteArray &body);

    int master;
    QString port;
    QSocketNotifier *notifier;
    FrameSplitter splitter;
};
