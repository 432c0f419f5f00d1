/*
 * Reads and writes the rows of the command table as text. parseCommandFile() decodes line by line,
 * parseLine() separates the description and the select word from the command, and parseCommand()
 * cuts the command into its cells by position. For that reason commandFileText() fills empty cells
 * with "%" marks, which the reader turns back into empty ones. A line of the wrong shape is
 * skipped and only leaves a flag.
 */
#include "debugger/commandfile.h"

#include "common/codepages.h"
#include "common/hexlists.h"

#include <QStringList>
#include <algorithm>
#include <optional>

namespace {

const QString emptyCmd = QStringLiteral("%%");
const QString emptyAddr = QStringLiteral("%%%%");
const QString commentMark = QStringLiteral("//");

QString cellOf(const QString &field, const QString &empty)
{
    return field == empty ? QString() : field;
}

bool isRemarkStart(QChar c)
{
    return c == u'(' || c.unicode() > 0x7F;
}

// Only digits, letters, "+" and "%" count, up to a remark.
QString cleanCommandText(const QString &text)
{
    QString clean;
    for (auto c = text.begin(); c != text.end() && !isRemarkStart(*c); ++c)
        if (c->isLetterOrNumber() || *c == u'+' || *c == u'%')
            clean += *c;
    return clean;
}

// Data with a quoted text, or with a remark behind "/", means what it says as it was typed.
bool isTypedData(const QString &field)
{
    // The first quote, slash or remark decides, and a remark in front rules typed data out. The
    // blanks must stand at 2 and 7, as in 10 0084 "AB", since the data is then taken from 8 on
    // without cleaning.
    const auto mark = std::find_if(field.begin(), field.end(),
                                   [](QChar c) { return c == u'"' || c == u'/' || isRemarkStart(c); });
    return mark != field.end() && !isRemarkStart(*mark) && field.indexOf(u' ') == 2 &&
           field.indexOf(u' ', 3) == 7;
}

void parseCommand(const QString &field, CommandRow &row)
{
    const QString command = cleanCommandText(field);
    row.cmd = cellOf(command.left(2), emptyCmd);
    // All that follows the first two signs is the waiting time; a delay has no address to cut off.
    if (row.isDelay()) {
        row.data = command.mid(2);
        return;
    }
    row.addr = cellOf(command.mid(2, 4), emptyAddr);
    row.data = isTypedData(field) ? field.mid(8) : spacedHexBytes(command.mid(6));
}

std::optional<CommandRow> parseLine(const QString &line)
{
    // The last select word counts: "a,select,b,select,10 0084" has the description "a,select,b".
    const QStringList parts = line.split(u',');
    // A description may hold commas, too.
    int word = qMax(parts.lastIndexOf("select"), parts.lastIndexOf("unselect"));
    // Three parts without a select word are read as if the middle one were it, and the row is not
    // selected.
    if (word < 1 && parts.size() == 3)
        word = 1;
    // Two parts are a description and a command with no word between them.
    if (word < 1 && parts.size() != 2)
        return std::nullopt;

    CommandRow row;
    row.description = parts.mid(0, qMax(1, word)).join(u',');
    // Takes back the blank that commandFileText() puts in front so that the line is not read as a
    // comment.
    if (row.description.startsWith(u' ' + commentMark))
        row.description.remove(0, 1);
    row.isSelected = word > 0 && parts[word] == QLatin1String("select");
    parseCommand(parts.mid(qMax(0, word) + 1).join(u','), row);
    return row;
}

QString commandField(const CommandRow &row)
{
    if (row.isDelay())
        return row.cmd + QStringLiteral("  ") + withoutBlanks(row.data);
    // Fields are read by position: a short one in front of others would take their digits.
    const int addrDigits = row.data.isEmpty() ? 0 : 4;
    const QString cmd = row.cmd.isEmpty() ? emptyCmd : row.cmd.rightJustified(2, u'0');
    // With data behind it, "5A" is written as "005A". Without data nothing can slip into its
    // place, and it stays as typed.
    const QString addr = row.addr.isEmpty() ? emptyAddr : row.addr.rightJustified(addrDigits, u'0');
    return cmd + u' ' + addr + u' ' + row.data;
}

} // namespace

CommandFile parseCommandFile(const QByteArray &bytes)
{
    CommandFile file;
    for (const QByteArray &encoded : bytes.split('\n')) {
        const QString line = decodeText(encoded).remove(u'\r');
        if (line.isEmpty() || line.startsWith(commentMark))
            continue;
        if (const auto row = parseLine(line))
            file.rows.append(*row);
        else
            file.hasBadLines = true;
    }
    return file;
}

QString commandFileText(const QVector<CommandRow> &rows)
{
    QString text;
    for (const CommandRow &row : rows) {
        if (row.isEmpty())
            continue;
        const QString before = row.description.startsWith(commentMark) ? QStringLiteral(" ") : QString();
        const QString word = row.isSelected ? QStringLiteral("select") : QStringLiteral("unselect");
        text += before + row.description + u',' + word + u',' + commandField(row) + u'\n';
    }
    return text;
}
