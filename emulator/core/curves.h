// The samples that the host sends for trend curves: of each channel the newest ones.
#pragma once

#include <QByteArray>
#include <array>

class CurveChannels
{
public:
    static constexpr int channelCount = 12, sampleCount = 1024;

    // Where the host writes; the rest of such an address has a bit for each channel.
    enum Access { Append = 0xC000, Clear = 0xE000 };
    static constexpr int channelsOf(int address) { return address & 0x0FFF; }
    static constexpr int accessOf(int address) { return address - channelsOf(address); }
    static constexpr bool holds(int address)
    {
        return accessOf(address) == Append || accessOf(address) == Clear;
    }

    // Deals the 16-bit values to the channels whose bits are set, the lowest first.
    void append(int channels, const QByteArray &values);
    void clear(int channels);

    quint16 sample(int channel, int age) const; // 0 is the newest
    int changes(int channel) const { return rings[size_t(channel)].changes; }

private:
    struct Ring
    {
        std::array<quint16, sampleCount> samples{};
        int next = 0;
        int changes = 0;

        void add(quint16 value);
    };

    std::array<Ring, channelCount> rings;
};
