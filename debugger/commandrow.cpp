/*
 * Turns rows of the command table into what is sent. body() makes the bytes of one row,
 * sendSteps() gathers the rows between two delays into one step, and spreadSteps() takes such
 * steps apart again, with a wait for each body.
 */
#include "debugger/commandrow.h"

#include "common/codepages.h"
#include "common/hexlists.h"
#include "common/text.h"
#include "format/commandframe.h"

#include <QRegularExpression>

namespace {

// Between quoted texts and remarks each of them would be sent as a zero. Only "0x41" means that: the word
// 0041.
bool hasOtherSigns(QString data)
{
    static const QRegularExpression texts("\"[^\"]*\"?|/.*|\\b0[xX]"), signs("[G-Zg-z!#-/:-@[-`{-~]");
    return data.remove(texts).contains(signs);
}

} // namespace

int CommandRow::delayMs() const
{
    return qMax(0, digitsToInt(data));
}

QByteArray CommandRow::body() const
{
    if (isDelay() || hasOtherSigns(data))
        return {};
    // Blanks mean nothing between digits but belong to a quoted text.
    const QString typed = data.contains(u'"') ? u' ' + data : withoutBlanks(data);
    // Command and address go in front of the data without blanks: "10" and "0084" give "100084".
    return typedDataToBytes(withoutBlanks(cmd + addr) + typed, toGbk);
}

CommandRow newCommandRow()
{
    CommandRow row;
    row.dataType = QStringLiteral("short");
    return row;
}

CommandRow newDelayRow()
{
    return {QStringLiteral("Daley(ms)"), false, delayMarker, {}, QStringLiteral("1000"), {}};
}

QVector<SendStep> sendSteps(const QVector<CommandRow> &rows)
{
    QVector<SendStep> steps;
    for (const CommandRow &row : rows) {
        const QByteArray body = row.body();
        // A delay is a step without bodies. The next row sees that and begins a new step, so
        // nothing is joined across a delay.
        if (row.isDelay())
            steps.append({{}, row.delayMs()});
        else if (body.isEmpty())
            continue;
        else if (steps.isEmpty() || steps.last().bodies.isEmpty())
            steps.append({{body}, 0});
        else if (!appendWrite(steps.last().bodies.last(), body))
            steps.last().bodies.append(body);
    }
    return steps;
}

// At 50 ms, a step with two bodies becomes two steps of 50 ms each, while a delay of 1000 ms stays
// as it is.
QVector<SendStep> spreadSteps(const QVector<SendStep> &steps, int intervalMs)
{
    QVector<SendStep> spread;
    for (const SendStep &step : steps) {
        for (const QByteArray &body : step.bodies)
            spread.append({{body}, intervalMs});
        if (step.bodies.isEmpty())
            spread.append(step);
    }
    return spread;
}
