// Reads the Unicode database's character readings and writes the source of format/pinyintable.h's table.
#include "common/codepages.h"
#include "format/pinyintable.h"

#include <QMap>
#include <QTextStream>
#include <QVector>
#include <algorithm>
#include <tuple>

namespace {

// Below 0x2000 there is room for 512 records; 420 syllables and the punctuation take 421.
constexpr int recordLength = 16, firstCharacter = 0x2000;
constexpr int syllables = 420, punctuationMarks = 298;

struct Reading
{
    int frequency = 0;     // in a large body of texts
    bool isModern = false; // not only in dictionaries of the old language
};
using Candidates = QMap<quint16, Reading>; // by GBK code

// "lǜ" -> "lv"
QString withoutTone(const QString &reading)
{
    // Decomposed, ǜ is a u, a diaeresis and a grave accent: the u is taken, the diaeresis makes it
    // v, and the accent is dropped, as is whatever else is not a to z.
    QString letters;
    for (QChar letter : reading.normalized(QString::NormalizationForm_D)) {
        if (letter == QChar(0x0308) && letters.endsWith('u'))
            letters.back() = 'v';
        else if (letter >= 'a' && letter <= 'z')
            letters += letter;
    }
    return letters;
}

quint16 gbkCode(uint character)
{
    // 0 stands for a character without a two-byte code. One above 0xFFFF does not fit into a
    // QChar.
    const QByteArray bytes = character > 0xFFFF ? QByteArray() : toGbk(QString(QChar(character)));
    return bytes.size() == 2 ? quint16(quint8(bytes[0]) << 8 | quint8(bytes[1])) : 0;
}

// "U+554A kHanyuPinlu a(1102) ā(404)"; dictionaries put the page before their readings: "10634.180:è,ā,á".
void addReadings(const QString &line, QMap<QString, Candidates> &table)
{
    static const QStringList sources{"kHanyuPinlu", "kMandarin", "kXHC1983", "kTGHZ2013", "kHanyuPinyin"};
    const QStringList fields = line.split('\t');
    const int source = sources.indexOf(fields.value(1));
    const quint16 code = source < 0 ? 0 : gbkCode(fields[0].mid(2).toUInt(nullptr, 16));
    if (code == 0)
        return;
    for (const QString &entry : fields.value(2).split(' ')) {
        // Without a colon this section is the whole entry, so one loop reads both forms.
        for (const QString &reading : entry.section(':', -1).split(',')) {
            Reading &known = table[withoutTone(reading.section('(', 0, 0))][code];
            // Tones of one syllable are added up: a(1102) and ā(404) give 1506 for a. A reading
            // without brackets adds 0.
            known.frequency += reading.section('(', 1).chopped(reading.contains('(') ? 1 : 0).toInt();
            known.isModern |= source < 4;
        }
    }
}

// GB2312 has the common characters in its first rows and the rest of its own before 0xF800.
int commonness(quint16 code)
{
    const bool isGb2312 = code >= 0xB0A1 && (code & 0xFF) >= 0xA1;
    return !isGb2312 ? 2 : code >= 0xD8A1 ? 1 : 0;
}

QVector<quint16> commonestFirst(const Candidates &candidates)
{
    const auto rank = [&](quint16 code) {
        const Reading reading = candidates[code];
        // The smaller tuple comes first, hence the minus and the negation. The code at the end
        // settles ties, so the order is the same in each run.
        return std::tuple(-reading.frequency, !reading.isModern, commonness(code), code);
    };
    QVector<quint16> codes = candidates.keys().toVector();
    std::sort(codes.begin(), codes.end(), [&](quint16 a, quint16 b) { return rank(a) < rank(b); });
    return codes;
}

QVector<quint16> punctuation()
{
    const auto isMark = [](const QString &text) {
        return text.size() == 1 && (text[0].isPunct() || text[0].isSymbol() || text[0].isNumber());
    };
    QVector<quint16> codes;
    for (int row : {0xA1, 0xA3, 0xA2, 0xA6, 0xA8, 0xA9})
        for (int cell = 0x40; cell <= 0xFE; ++cell)
            if (isMark(fromGbk(QByteArray(1, char(row)) + char(cell))))
                codes += quint16(row << 8 | cell);
    return codes.mid(0, punctuationMarks);
}

// Two parts grow in one array: records of 16 bytes from the start, each with a name, where its
// codes begin and how many there are, and the codes themselves from 0x2000. Nothing here checks
// the bounds; main does so before the first add.
class Table
{
public:
    void add(const QString &name, const QVector<quint16> &codes)
    {
        const QByteArray letters = name.toLatin1();
        std::copy(letters.begin(), letters.end(), bytes.begin() + record);
        // Codes begin at even places, so halving loses nothing and lets two bytes reach beyond
        // 0xFFFF: 0x2000 is stored as 0x1000.
        put(record + 7, end / 2);
        put(record + 9, codes.size());
        record += recordLength;
        for (quint16 code : codes) {
            put(end, code);
            end += 2;
        }
    }

    QByteArray bytes = QByteArray(pinyinTableLength, '\0');

private:
    void put(int at, int value)
    {
        bytes[at] = char(value >> 8);
        bytes[at + 1] = char(value);
    }

    int record = 0, end = firstCharacter;
};

} // namespace

int main()
{
    QTextStream in(stdin), out(stdout);
    in.setCodec("UTF-8");
    QMap<QString, Candidates> readings;
    for (QString line; in.readLineInto(&line);)
        addReadings(line, readings);

    int characters = punctuationMarks;
    for (const Candidates &candidates : qAsConst(readings))
        characters += candidates.size();
    if (readings.size() != syllables || firstCharacter + 2 * characters > pinyinTableLength) {
        QTextStream(stderr) << "The readings do not fit the table: " << readings.size() << " syllables, "
                            << characters << " characters\n";
        // Nothing has gone to stdout yet, so a failed run leaves no half table.
        return 1;
    }

    Table table;
    // QMap runs in the order of its keys, so these records are sorted by syllable; only bd, added
    // after them, stands outside that order.
    for (auto it = readings.cbegin(); it != readings.cend(); ++it)
        table.add(it.key(), commonestFirst(*it));
    table.add("bd", punctuation());
    out << "#include \"format/pinyintable.h\"\n\nconst std::array<unsigned char, pinyinTableLength> "
           "pinyinTable{";
    // As quint8 a byte is printed as a number; a char would be printed as a letter.
    for (int i = 0; i < table.bytes.size(); ++i)
        out << (i % 32 ? "" : "\n") << quint8(table.bytes[i]) << ',';
    out << "};\n";
}
