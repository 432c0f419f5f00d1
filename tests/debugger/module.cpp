/*
 * Plays a display module at the far end of a pseudo-terminal. Incoming bytes wake the notifier,
 * receive() cuts them into frames and answers the good ones, and say() writes the reply back. A
 * body is recorded before frameReceived() is emitted, so a listener finds it in place.
 */
#include "module.h"

#include <QTimer>
#include <fcntl.h>
#include <stdlib.h>
#include <termios.h>
#include <unistd.h>

namespace {

const QByteArray start = QByteArrayLiteral("\x5A\xA5");

} // namespace

Module::Module()
    : master(posix_openpt(O_RDWR | O_NOCTTY))
{
    grantpt(master);
    unlockpt(master);
    port = ptsname(master);
    // Raw mode, so that the terminal neither echoes nor translates the binary bytes.
    termios raw{};
    cfmakeraw(&raw);
    tcsetattr(master, TCSANOW, &raw);
    notifier = new QSocketNotifier(master, QSocketNotifier::Read, this);
    connect(notifier, &QSocketNotifier::activated, this, &Module::receive);
}

void Module::unplug()
{
    // The watching stops before the descriptor is closed. The -1 lets the destructor call this a
    // second time.
    notifier->setEnabled(false);
    if (master >= 0)
        ::close(master);
    master = -1;
}

void Module::say(const QByteArray &bytes)
{
    if (master >= 0 && ::write(master, bytes.constData(), size_t(bytes.size())) != bytes.size())
        qFatal("The module cannot answer.");
}

void Module::receive()
{
    QByteArray bytes(4096, '\0');
    bytes.truncate(int(qMax(ssize_t(0), ::read(master, bytes.data(), size_t(bytes.size())))));
    for (const auto &piece : splitter.add(bytes, start)) {
        // Cuts off two start bytes, the length byte and two CRC bytes, 5 in all. Building the
        // frame anew from the body then checks length and CRC together.
        const QByteArray body = piece.bytes.mid(3, piece.bytes.size() - 5);
        if (piece.isFrame && buildFrame(body, {}) == piece.bytes) {
            bodies.append(body);
            answer(body);
            emit frameReceived();
        } else {
            ++wrongFrames;
        }
    }
}

// A write is acknowledged with "OK"; a read gets as many words as it asks for, each 1.
void Module::answer(const QByteArray &body)
{
    QByteArray reply("\x82OK");
    if (body[0] == 0x03) {
        reply = '\x83' + body.mid(1);
        for (int word = 0; word < quint8(body.back()); ++word)
            reply += QByteArray("\0\1", 2);
    }
    QByteArray frame = buildFrame(reply, {});
    // Changed after the CRC was made: the length now promises two bytes that do not come.
    if (answers == Answers::WithWrongLength)
        frame[2] = char(frame[2] + 2);
    if (answers == Answers::InPieces)
        for (int i = 0; i < frame.size(); ++i)
            QTimer::singleShot(i * 8, this, [this, byte = frame.mid(i, 1)] { say(byte); });
    else
        say(frame);
}
