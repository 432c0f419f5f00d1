/*
 * Keeps the newest 1024 samples of twelve channels in rings: append() deals out incoming
 * big-endian words, and sample() counts back from the newest, reading zero where nothing was added
 * since the start or clear().
 */
#include "emulator/core/curves.h"

#include <QVector>
#include <QtEndian>

void CurveChannels::Ring::add(quint16 value)
{
    samples[size_t(next)] = value;
    next = (next + 1) % sampleCount;
    ++changes;
}

void CurveChannels::append(int channels, const QByteArray &values)
{
    QVector<Ring *> selected;
    for (int channel = 0; channel < channelCount; ++channel)
        if (channels >> channel & 1)
            selected += &rings[size_t(channel)];
    const int count = values.size() / 2;
    if (selected.isEmpty() || count == 0)
        return;
    // With channels 0b101 and three values, channel 0 gets the first and third and channel 2 the
    // second, which the loop below repeats for it.
    for (int i = 0; i < count; ++i)
        selected[i % selected.size()]->add(qFromBigEndian<quint16>(values.constData() + 2 * i));
    // All advance equally: those that got one value less repeat their newest.
    for (int i = count; i % selected.size(); ++i) {
        Ring *ring = selected[i % selected.size()];
        ring->add(ring->samples[size_t((ring->next + sampleCount - 1) % sampleCount)]);
    }
}

void CurveChannels::clear(int channels)
{
    for (int channel = 0; channel < channelCount; ++channel)
        if (Ring &ring = rings[size_t(channel)]; channels >> channel & 1) {
            ring.samples.fill(0);
            ring.next = 0;
            ++ring.changes;
        }
}

quint16 CurveChannels::sample(int channel, int age) const
{
    const Ring &ring = rings[size_t(channel)];
    // The added 2 * sampleCount keeps the sum positive: with next at 5, age 5 gives (5 + 2048 - 1
    // - 5) % 1024 = 1023.
    return ring.samples[size_t((ring.next + 2 * sampleCount - 1 - age % sampleCount) % sampleCount)];
}
