#pragma once

#include <QByteArray>
#include <QString>
#include <QVector>

const QString delayMarker = QStringLiteral("++"); // in place of a function code

// One row of the command table: a command for the module, or a pause between commands.
struct CommandRow
{
    QString description;
    bool isSelected = false;
    QString cmd, addr, data; // as typed; a delay has milliseconds as data and no address
    QString dataType;        // last chosen in the value editor

    bool isDelay() const { return cmd == delayMarker; }
    bool isEmpty() const
    {
        return description.isEmpty() && cmd.isEmpty() && addr.isEmpty() && data.isEmpty();
    }
    int delayMs() const;
    QByteArray body() const; // empty when the row cannot be sent
};

CommandRow newCommandRow();
CommandRow newDelayRow();

// What goes out in one block, then the pause behind it.
struct SendStep
{
    QVector<QByteArray> bodies;
    int delayMs = 0;
};

// Writes to neighbouring addresses become one, commands between two delays one step; rows without a body are
// left out.
QVector<SendStep> sendSteps(const QVector<CommandRow> &rows);

// Every command by itself, with a pause behind it.
QVector<SendStep> spreadSteps(const QVector<SendStep> &steps, int intervalMs);
