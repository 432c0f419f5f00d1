/*
 * Keeps the log of messages and shows it as a table, a row for each message and a column for each
 * part of a frame. add() puts a message behind the others and starts a timer; only when that runs
 * out does showPending() tell the view of the new rows, and there the oldest ones are trimmed too.
 * So messages holds first the rows that the view knows, shownCount of them, and then those that
 * wait. data() and fileText() both take their texts from cellText(), which splits a frame anew at
 * each call.
 */
#include "debugger/messagemodel.h"

#include "common/hexlists.h"

#include <QColor>

namespace {

constexpr int mostMessages = 100000;
// Rows go in blocks, so that a full log is trimmed once in about 10000 messages and not at each
// showing.
constexpr int droppedAtOnce = 10000;
constexpr int longestTip = 3000;
constexpr int longestRaw = 1024; // in one row: a longer one holds up the window
constexpr int showIntervalMs = 40;

// Events and raw bytes use the No and Data columns only. A frame is split by the options stored
// with it, so later settings do not change old rows.
QString cellText(const Message &message, int column)
{
    if (column == MessageModel::No)
        return message.kind == Message::Kind::Event     ? message.source
               : message.kind == Message::Kind::Dropped ? QStringLiteral("dropped")
                                                        : QString::number(message.number);
    if (message.kind == Message::Kind::Event || message.kind == Message::Kind::Raw) {
        if (column != MessageModel::Data)
            return {};
        return message.kind == Message::Kind::Event ? message.event : bytesToHexText(message.bytes);
    }
    const FrameFields fields = splitFrame(message.bytes, message.options);
    switch (column) {
    case MessageModel::Header:
        return bytesToHexText(fields.header);
    case MessageModel::Length:
        return bytesToHexText(fields.length);
    case MessageModel::Cmd:
        return bytesToHexText(fields.function);
    case MessageModel::Addr:
        return withoutBlanks(bytesToHexText(fields.address));
    case MessageModel::Data:
        return bytesToHexText(fields.data);
    default:
        return bytesToHexText(fields.crc);
    }
}

// Every cell follows a blank. The bytes of a frame have one more between them, and one behind the last.
QString fileLine(const Message &message)
{
    const bool isEvent = message.kind == Message::Kind::Event;
    const bool isFrame = !isEvent && message.kind != Message::Kind::Raw;
    QString line = cellText(message, MessageModel::No) + QStringLiteral(", ");
    for (int column = MessageModel::Header; column <= MessageModel::Crc; ++column) {
        const QString cell = cellText(message, column);
        const bool hasBlank =
            isFrame && !cell.isEmpty() && column != MessageModel::Header && column != MessageModel::Addr;
        line += (hasBlank ? QStringLiteral("  ") : QStringLiteral(" ")) + cell;
    }
    return line + (isEvent ? QStringLiteral("\n") : QStringLiteral(" \n"));
}

} // namespace

MessageModel::MessageModel(QObject *parent)
    : QAbstractTableModel(parent)
{
    showTimer.setSingleShot(true);
    connect(&showTimer, &QTimer::timeout, this, &MessageModel::showPending);
}

void MessageModel::add(Message message)
{
    if (message.kind != Message::Kind::Event)
        message.number = nextNumber++;
    messages.push_back(std::move(message));
    // A running timer is left alone: starting it again with each message would put the showing off
    // for as long as they come fast.
    if (!showTimer.isActive())
        showTimer.start(showIntervalMs);
}

// They come in one by one, or many at once.
void MessageModel::addRaw(const QByteArray &bytes)
{
    int at = 0;
    // Only a row that the view does not know yet may grow, as no dataChanged() is sent for it.
    // With 1000 bytes in that row and 100 new ones, 24 fill it up to 1024 and the loop puts 76
    // into a new row. With 10 new ones, at lies past their end and the loop adds nothing.
    if (shownCount < int(messages.size()) && messages.back().kind == Message::Kind::Raw) {
        at = longestRaw - messages.back().bytes.size();
        messages.back().bytes += bytes.left(at);
    }
    for (; at < bytes.size(); at += longestRaw)
        add({Message::Kind::Raw, bytes.mid(at, longestRaw), {}, {}, {}});
}

void MessageModel::addEvent(const QString &source, const QString &event)
{
    add({Message::Kind::Event, {}, {}, source, event});
}

void MessageModel::markDropped(int frames)
{
    addEvent({}, tr("Commands that still waited for the line were dropped: %1").arg(frames));
    // Backwards, as the dropped frames are the last ones sent. Answers and events between them do
    // not count.
    for (auto message = messages.rbegin(); message != messages.rend() && frames > 0; ++message)
        if (message->kind == Message::Kind::Sent) {
            message->kind = Message::Kind::Dropped;
            --frames;
        }
    if (shownCount > 0)
        emit dataChanged(index(0, 0), index(shownCount - 1, ColumnCount - 1));
}

void MessageModel::clear()
{
    beginResetModel();
    messages.clear();
    shownCount = 0;
    nextNumber = 1;
    endResetModel();
}

QString MessageModel::fileText() const
{
    QString text;
    for (const Message &message : messages)
        if (message.source != QLatin1String("Uart"))
            text += fileLine(message);
    return text;
}

void MessageModel::showPending()
{
    const int count = int(messages.size());
    if (count > shownCount) {
        beginInsertRows({}, shownCount, count - 1);
        // Changed between begin and end, as Qt expects of the count that rowCount() gives.
        shownCount = count;
        endInsertRows();
    }
    // Trimmed after the insertion, when the view knows every row that goes. 100500 messages lose
    // 10500 and leave 90000.
    if (count > mostMessages) {
        const int dropped = count - mostMessages + droppedAtOnce;
        beginRemoveRows({}, 0, dropped - 1);
        messages.erase(messages.begin(), messages.begin() + dropped);
        shownCount -= dropped;
        endRemoveRows();
    }
}

int MessageModel::rowCount(const QModelIndex &parent) const
{
    return parent.isValid() ? 0 : shownCount;
}

int MessageModel::columnCount(const QModelIndex &parent) const
{
    return parent.isValid() ? 0 : ColumnCount;
}

QVariant MessageModel::headerData(int section, Qt::Orientation orientation, int role) const
{
    static const char *const titles[] = {QT_TR_NOOP("No."), QT_TR_NOOP("Header"), QT_TR_NOOP("Length"),
                                         QT_TR_NOOP("CMD"), QT_TR_NOOP("Addr"),   QT_TR_NOOP("Data"),
                                         QT_TR_NOOP("CRC")};
    if (orientation == Qt::Horizontal && role == Qt::DisplayRole)
        return tr(titles[section]);
    if (role == Qt::TextAlignmentRole)
        return int(Qt::AlignVCenter | (section == Data ? Qt::AlignLeft : Qt::AlignHCenter));
    return {};
}

QVariant MessageModel::data(const QModelIndex &index, int role) const
{
    if (!index.isValid())
        return {};
    // The rows that wait stand behind the shown ones, so a row number is also the place in
    // messages.
    const Message &message = messages[size_t(index.row())];
    switch (role) {
    case Qt::DisplayRole:
        return cellText(message, index.column());
    case Qt::ToolTipRole: // a long frame, in lines
        // The paragraph tag makes it rich text, which Qt breaks into lines. Cutting comes before
        // escaping, so that no entity is cut in two.
        return index.column() == Data ? "<p>" + cellText(message, Data).left(longestTip).toHtmlEscaped()
                                      : QVariant();
    case Qt::TextAlignmentRole:
        return headerData(index.column(), Qt::Horizontal, role);
    case Qt::ForegroundRole:
        if (message.kind == Message::Kind::Received || message.kind == Message::Kind::Raw)
            return QColor(0, 130, 255);
        if (message.kind == Message::Kind::Dropped)
            return QColor(0x9AA3AF);
        return {};
    default:
        return {};
    }
}
