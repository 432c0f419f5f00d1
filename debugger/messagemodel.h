#pragma once

#include "format/commandframe.h"

#include <QAbstractTableModel>
#include <QTimer>
#include <deque>

struct Message
{
    enum class Kind { Sent, Dropped, Received, Raw, Event };

    Kind kind;
    QByteArray bytes;
    FrameOptions options;
    QString source, event; // "Uart", "Remove ttyUSB0"
    int number = 0;        // given by the log
};

// The message log. New rows reach the view together, a few times a second, so that a fast cycle leaves the
// window free.
class MessageModel : public QAbstractTableModel
{
    Q_OBJECT

public:
    enum Column { No, Header, Length, Cmd, Addr, Data, Crc, ColumnCount };

    explicit MessageModel(QObject *parent = nullptr);

    void add(Message message);
    void addRaw(const QByteArray &bytes); // received outside any frame
    void addEvent(const QString &source, const QString &event);
    void markDropped(int frames); // the last ones that were sent never left
    void clear();
    QString fileText() const; // a line for each message; arrivals and removals of serial ports are left out

    int rowCount(const QModelIndex &parent = {}) const override;
    int columnCount(const QModelIndex &parent = {}) const override;
    QVariant headerData(int section, Qt::Orientation orientation, int role) const override;
    QVariant data(const QModelIndex &index, int role) const override;

private:
    void showPending();

    std::deque<Message> messages; // the last ones are not in the view yet
    int shownCount = 0;
    int nextNumber = 1;
    QTimer showTimer;
};
