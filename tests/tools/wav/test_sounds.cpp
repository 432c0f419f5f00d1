/*
 * Checks the way from a WAV file to the sound data for the module: reading, converting, the
 * warnings about playback, the ramps around PWM sounds and the files written. The helpers at the
 * top build WAV files byte by byte, so a test can cut, damage or reorder chunks. readWavFile
 * collects problems instead of giving up, and canConvert decides from them. The tests share one
 * folder and reuse names such as a.wav, so each writes its WAV files anew.
 */
#include "common/files.h"
#include "format/bytes.h"
#include "tools/wav/playback.h"
#include "tools/wav/soundbin.h"

#include <QDir>
#include <QTemporaryDir>
#include <QtTest>

Q_DECLARE_METATYPE(SoundForm)

namespace {

using Samples = QVector<int>;

// Writes the low bits of each number, low byte first, so negative samples come out in two's
// complement: -0x8000 becomes 00 80.
QByteArray packed(const Samples &samples, int bits)
{
    ByteWriter bytes;
    for (int sample : samples)
        bytes.little(quint32(sample), bits / 8);
    return bytes.data();
}

// Adds no pad byte after an odd length, though RIFF asks for one. Rows that need it append '\0'
// themselves.
QByteArray chunk(const char *name, const QByteArray &content)
{
    return ByteWriter().bytes(name).le32(quint32(content.size())).bytes(content).data();
}

QByteArray wavBytes(int channels, int bits, const QByteArray &chunks, int formatTag = 1,
                    const QByteArray &moreFormat = {})
{
    ByteWriter format;
    format.le16(formatTag).le16(channels).le32(44100).le32(quint32(44100 * channels * bits / 8));
    format.le16(channels * bits / 8).le16(bits).bytes(moreFormat);
    // The length behind RIFF is 0, so reading has to do without it.
    return ByteWriter().bytes("RIFF").le32(0).bytes("WAVE").data() + chunk("fmt ", format.data()) + chunks;
}

} // namespace

class TestSounds : public QObject
{
    Q_OBJECT

private:
    QTemporaryDir folder;

    QString at(const QString &name) const { return folder.filePath(name); }

    QString written(const QString &name, const QByteArray &bytes) const
    {
        writeFile(at(name), bytes);
        return at(name);
    }

    QString wavFile(const QString &name, int channels, int bits, const Samples &samples) const
    {
        return written(name, wavBytes(channels, bits, chunk("data", packed(samples, bits))));
    }

private slots:
    void samples_data()
    {
        QTest::addColumn<int>("channels");
        QTest::addColumn<int>("bits");
        QTest::addColumn<Samples>("samples");
        QTest::addColumn<SoundForm>("form");
        QTest::addColumn<Samples>("converted"); // as unsigned numbers

        const SoundForm plain{.pwm = false};
        const Samples loud{0x1234, -0x8000, 0x7FFF, 0};
        QTest::newRow("as they are") << 1 << 16 << loud << plain << Samples{0x1234, 0x8000, 0x7FFF, 0};
        QTest::newRow("16 to 8 bits")
            << 1 << 16 << loud << SoundForm{.bits = 8, .pwm = false} << Samples{0x12, 0x80, 0x7F, 0};
        // PWM shifts the samples by 0x7FFF and stops at 0: 0x1234 + 0x7FFF = 0x9233, while -0x8000
        // would give -1.
        QTest::newRow("PWM") << 1 << 16 << loud << SoundForm{} << Samples{0x9233, 0, 0xFFFE, 0x7FFF};
        // The cut to 8 bits comes first: 0x12 + 0x7F = 0x91, whereas the top byte of 0x9233 would
        // be 0x92.
        QTest::newRow("PWM of 8 bits")
            << 1 << 16 << loud << SoundForm{.bits = 8} << Samples{0x91, 0, 0xFE, 0x7F};
        // The frames are (1, 2), (3, 4), (5, 6) and (7, 8). Speed 2 takes the first and the third,
        // and their right samples are 2 and 6.
        QTest::newRow("every second frame's right")
            << 2 << 16 << Samples{1, 2, 3, 4, 5, 6, 7, 8}
            << SoundForm{.channel = Channel::Right, .speed = 2, .pwm = false} << Samples{2, 6};
        // The 5 has no partner for the right channel, so this half frame is dropped.
        QTest::newRow("both") << 2 << 16 << Samples{1, 2, 3, 4, 5}
                              << SoundForm{.channel = Channel::Both, .pwm = false} << Samples{1, 2, 3, 4};
        // 40000 and -40000 don't fit into 16 bits and are limited to 32767 and -32767 instead of
        // wrapping round.
        QTest::newRow("twice as loud")
            << 1 << 16 << Samples{20000, -20000, 5} << SoundForm{.gain = gainOfIndex(15), .pwm = false}
            << Samples{32767, 0x10000 - 32767, 10};
        QTest::newRow("gain 0.7") << 1 << 16 << Samples{100, -100}
                                  << SoundForm{.gain = gainOfIndex(2), .pwm = false}
                                  << Samples{69, 0x10000 - 69};
        // WAV samples of 8 bits are unsigned with silence at 128. Gain works on the distance from
        // there: 128 + 127 x 0.5 = 191.5, stored as 191.
        const Samples bytes{0, 128, 255};
        QTest::newRow("8 bits stay") << 1 << 8 << bytes << SoundForm{.bits = 8, .pwm = false} << bytes;
        QTest::newRow("8 bits, half as loud")
            << 1 << 8 << bytes << SoundForm{.bits = 8, .gain = 0.5, .pwm = false} << Samples{64, 128, 191};
        QTest::newRow("8 bits to PWM") << 1 << 8 << bytes << SoundForm{.bits = 8} << Samples{0, 127, 254};
        // Less 128 and then times 256: 0 gives -0x8000, 128 gives 0 and 255 gives 0x7F00.
        QTest::newRow("8 to 16 bits") << 1 << 8 << bytes << plain << Samples{0x8000, 0, 0x7F00};
    }

    void samples()
    {
        QFETCH(int, channels);
        QFETCH(int, bits);
        QFETCH(Samples, samples);
        QFETCH(SoundForm, form);
        QFETCH(Samples, converted);
        const auto wav = readWavFile(wavFile("a.wav", channels, bits, samples));
        const QByteArray expected = packed(converted, form.bits);
        QCOMPARE(convertSamples(*wav, form).toHex(' '), expected.toHex(' '));
        QCOMPARE(convertedSize(*wav, form), qint64(expected.size()));
    }

    void playback()
    {
        const auto faultOf = [](quint32 rate, const SoundForm &form) {
            return playbackFault({.channels = 2, .bitsPerSample = 16, .sampleRate = rate, .problems = {}},
                                 form);
        };
        // 22050 samples a second of one channel are what the module can keep up with. Full speed
        // at 44100, or both channels at 22050, needs twice that, hence the 50 %.
        QCOMPARE(faultOf(22050, {}), QString());
        QCOMPARE(faultOf(44100, {.speed = 2}), QString());
        const QString slow = "The module will play it at 50 % of its speed, and lower.\n";
        QCOMPARE(faultOf(44100, {}), slow + "Choose speed 1:2.");
        QCOMPARE(faultOf(22050, {.channel = Channel::Both}), slow + "Choose one channel.");
        QCOMPARE(faultOf(44100, {.bits = 8}),
                 QString("The module will play noise.\nChoose 16bits, speed 1:2."));
        // 48000 / 2 = 24000, and 22050 / 24000 is 92 %. A rate of 0 must bring a message too, not
        // a division by zero.
        QVERIFY(faultOf(48000, {.speed = 2}).contains("at 92 %") && faultOf(0, {}).contains("higher"));
    }

    void damagedFiles_data()
    {
        QTest::addColumn<QByteArray>("file");
        QTest::addColumn<QStringList>("problems");
        QTest::addColumn<int>("dataSize");

        const QByteArray data = chunk("data", "abcd");
        const QStringList none;
        QTest::newRow("list behind") << wavBytes(1, 16, data + chunk("LIST", "x")) << none << 4;
        // The list has 1 byte and no pad byte, so the data chunk follows at an odd distance. The
        // next row has the pad byte, and the data must be found either way.
        QTest::newRow("odd list before") << wavBytes(1, 16, chunk("LIST", "x") + data) << none << 4;
        QTest::newRow("odd list and a pad byte")
            << wavBytes(1, 16, chunk("LIST", "x") + '\0' + data) << none << 4;
        QTest::newRow("pad byte at the end") << wavBytes(1, 8, chunk("data", "abc") + '\0') << none << 3;
        QTest::newRow("cut off") << wavBytes(1, 16, data).chopped(2)
                                 << QStringList{"Only 2 of 4 bytes of wave data found"} << 2;
        // The length 0xFFFFFFFF stands for unknown, so the data runs to the end of the file. The
        // literal is split because a and b would count as further hex digits of \xFF.
        QTest::newRow("of unknown length") << wavBytes(1, 16,
                                                       QByteArray("data\xFF\xFF\xFF\xFF"
                                                                  "ab"))
                                           << none << 2;
        QTest::newRow("other chunks before")
            << wavBytes(1, 16,
                        chunk("JUNK", "ab") + chunk("fact", "1234") + chunk("bext", "abc") + '\0' + data)
            << none << 4;
        QTest::newRow("a chunk before the format")
            << "RIFF1234WAVE" + chunk("JUNK", "ab") + wavBytes(1, 16, data).mid(12) << none << 4;
        // The four bytes are no chunk name, and reading stops there, before it gets to the data.
        QTest::newRow("no chunk") << wavBytes(1, 16, "\1\2\3\4" + data)
                                  << QStringList{"Error Chunk!", "No wave data found"} << 0;
        QTest::newRow("24 bits") << wavBytes(3, 24, data)
                                 << QStringList{"Can't support 3 channels wav files",
                                                "Can't support 24 BitsPerSample wav files"}
                                 << 4;
        // The rest of an extensible format: 22 more bytes, with the real format tag in the first 2
        // of the 16 that make up the GUID.
        const auto extended = [](int formatTag) {
            return ByteWriter().le16(22).le16(8).le32(4).le16(formatTag).fill(0, 14).data();
        };
        QTest::newRow("samples in an extended format")
            << wavBytes(1, 16, data, 0xFFFE, extended(1)) << none << 4;
        QTest::newRow("compressed") << wavBytes(1, 8, data, 7) << QStringList{"Can't support µ-law wav files"}
                                    << 4;
        QTest::newRow("compressed in an extended format")
            << wavBytes(1, 8, data, 0xFFFE, extended(6)) << QStringList{"Can't support A-law wav files"} << 4;
        QTest::newRow("compressed in an unknown way")
            << wavBytes(1, 4, data, 0x270) << QStringList{"Can't support format 624 wav files"} << 4;
        QTest::newRow("a text") << QByteArray("This is no sound.") << QStringList{"No wave data found"} << 0;
        QTest::newRow("empty") << QByteArray() << QStringList{"No wave data found"} << 0;
    }

    void damagedFiles()
    {
        QFETCH(QByteArray, file);
        QFETCH(QStringList, problems);
        QFETCH(int, dataSize);
        const auto wav = readWavFile(written("a.wav", file));
        QCOMPARE(wav->problems, problems);
        // Data that was cut off can still be converted as far as it goes; the other problems rule
        // that out.
        QCOMPARE(canConvert(*wav, {}), problems.isEmpty() || problems.first().startsWith("Only"));
        QCOMPARE(wav->data.size(), dataSize);
    }

    void framing()
    {
        const QByteArray bytes = framedSound(QByteArray(500, 'x'), {.bits = 8});
        QCOMPARE(bytes.size(), 756);
        QVERIFY(bytes.startsWith(QByteArray("\0\1\2", 3)) && bytes.endsWith(QByteArray("\2\1\0", 3)));

        const ImageReader words(framedSound(packed(Samples(1000, 0x7FFF + 300), 16), {}));
        // 1000 samples and 51 words of ramp behind them make 1051 words, or 2102 bytes.
        QCOMPARE(words.size(), 2102);
        // Over the last 100 samples the distance from the middle shrinks from 300 to 3. Then the
        // ramp loses 655 a word: 32767 - 655 = 32112, after 50 words 17 is left, and a 0 ends it.
        const QList<QPair<int, int>> cases{{899, 0x7FFF + 300}, {900, 0x7FFF - 300}, {999, 0x7FFF - 3},
                                           {1000, 32112},       {1049, 17},          {1050, 0}};
        for (const auto &c : cases)
            QCOMPARE(int(words.le16(c.first * 2)), c.second);

        QCOMPARE(framedSound("ab", {}).size(), 104); // shorter than the part that fades
        QCOMPARE(framedSound("abcd", {.pwm = false}), QByteArray("abcd"));
    }

    void oneBin()
    {
        const QStringList wavs{wavFile("a.wav", 1, 16, {1, 2}), wavFile("b.wav", 1, 16, {3})};
        const SoundForm form{.pwm = false};
        QVERIFY(convertToOneBin(wavs, form, at("bell.bin")).done);
        // The sounds lie one behind the other without a gap; the sizes in the text file, 4 and 2
        // bytes, tell where each ends.
        QCOMPARE(*readFile(at("bell.bin")), packed({1, 2, 3}, 16));
        const QString block =
            "{    //%1\r\n1,   //Sound channel number\r\n16,  //16bits every sample\r\n"
            "44100,//Samples number per-second\r\n%2//The bytes of Bin_File_Data_Size \r\n};\r\n";
        QCOMPARE(QString::fromUtf8(*readFile(at("bell-Addr.txt"))),
                 block.arg(wavs[0], "4") + block.arg(wavs[1], "2"));

        const QString refused = written("c.wav", wavBytes(1, 24, chunk("data", "abc")));
        // One refused source stops the whole conversion here, unlike in convertToBins.
        const Conversion failed = convertToOneBin({wavs[0], refused}, form, at("bell.bin"));
        QVERIFY(failed.refused && !failed.done);
        QCOMPARE(readFile(at("bell.bin"))->size(), 6); // still the old one
    }

    void pathsOfSeveralBins()
    {
        const auto namesFrom = [&](const QString &first) {
            QStringList names;
            for (const QString &path : binPathsFrom(at("WavBin/" + first), 3))
                names += path.mid(at("WavBin/").size());
            return names;
        };
        QDir(folder.path()).mkdir("WavBin");
        QCOMPARE(namesFrom("bell.bin"), QStringList({"bell.bin", "bell-1.bin", "bell-2.bin"}));
        QCOMPARE(namesFrom("0009_Wav_.bin"),
                 QStringList({"0009_Wav_.bin", "0010_Wav_.bin", "0011_Wav_.bin"}));
        written("WavBin/0010_Wav_.bin", "made before");
        written("WavBin/0011_Wav_bell.bin", "another sound");
        // 0010_Wav_.bin is the very name that is due, so it is used again. 0011 belongs to a file
        // with another name, so the count moves on to 0012.
        QCOMPARE(namesFrom("0009_Wav_.bin"),
                 QStringList({"0009_Wav_.bin", "0010_Wav_.bin", "0012_Wav_.bin"}));
    }

    void aBinForEach()
    {
        const QStringList wavs{wavFile("a.wav", 1, 16, {1}), wavFile("b.wav", 1, 16, {2}), at("none.wav")};
        const Conversion conversion = convertToBins(wavs, {}, at("x.bin.d.bin"));
        QVERIFY(conversion.refused && !conversion.done);
        QCOMPARE(conversion.notes, QStringList("Open fail: " + at("none.wav")));
        // The number goes in front of the last .bin alone. PWM turns the sample 2 into 2 + 0x7FFF
        // = 0x8001, and no ramp is added here.
        QCOMPARE(*readFile(at("x.bin.d-1.bin")), packed({0x8001}, 16));
        QVERIFY(readFile(at("x.bin.d-1-Addr.txt"))->endsWith("per-second\r\n"));
        QVERIFY(!QFile::exists(at("x.bin.d-2.bin")));

        const Conversion unwritten = convertToBins(wavs.mid(0, 1), {}, at("no/such.bin"));
        // refused is about the sources; a target that can't be written leaves it false and shows
        // in the notes.
        QVERIFY(!unwritten.done && !unwritten.refused);
        QCOMPARE(unwritten.notes, QStringList("Open error:" + at("no/such.bin")));
    }
};

QTEST_GUILESS_MAIN(TestSounds)
#include "test_sounds.moc"
