#pragma once

#include <QByteArray>
#include <QStringList>
#include <optional>

struct WavFile
{
    qint64 fileSize = 0;
    int formatTag = 0;
    QString compression = {}; // its name; empty for plain samples
    int channels = 0;
    int bitsPerSample = 0;
    quint32 sampleRate = 0;
    quint32 byteRate = 0;
    QByteArray data = {}; // the samples, as many of the announced ones as the file holds
    QStringList problems; // in the words the user is shown

    bool isSupported() const { return compression.isEmpty() && hasSupportedChannels() && hasSupportedBits(); }
    bool hasSupportedChannels() const { return channels == 1 || channels == 2; }
    bool hasSupportedBits() const { return bitsPerSample == 8 || bitsPerSample == 16; }
};

std::optional<WavFile> readWavFile(const QString &path); // nothing when it cannot be read
