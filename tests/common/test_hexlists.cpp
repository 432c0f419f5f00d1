/*
 * Checks the conversions between what is typed for a variable or an instruction and the bytes it
 * stands for. Lists and texts run through tables in both directions, first to spaced hex and then
 * back, so a row fixes the byte order, the width and what becomes of wrong input. Hex that does
 * not fill whole values and free typed data are read in one direction only. The tests share no
 * state and can run in any order.
 */
#include "common/codepages.h"
#include "common/hexlists.h"

#include <QtTest>

class TestHexLists : public QObject
{
    Q_OBJECT

private slots:
    void values()
    {
        // `back` is kept apart from `typed` because an item that is empty, no number or out of
        // range becomes 0 and comes back as such: "-1,x,32768" as Short gives FF FF, 00 00 and 00
        // 00, thus "-1,0,0". The high byte comes first.
        const struct
        {
            ValueType type;
            const char *typed, *hex, *back;
        } cases[] = {
            {ValueType::Char, "65,66", "00 41 00 42", "65,66"},
            {ValueType::Int, "65,66", "00 00 00 41 00 00 00 42", "65,66"},
            {ValueType::Int, "1,", "00 00 00 01 00 00 00 00", "1,0"},
            {ValueType::Int, "-1", "FF FF FF FF", "-1"},
            {ValueType::Int, "2147483648", "00 00 00 00", "0"},
            {ValueType::Uint, "-1,4294967295", "00 00 00 00 FF FF FF FF", "0,4294967295"},
            {ValueType::Short, "-1,x,32768", "FF FF 00 00 00 00", "-1,0,0"},
            {ValueType::Ushort, "65535", "FF FF", "65535"},
            {ValueType::Char, "-1,-129", "00 FF 00 00", "-1,0"},
            {ValueType::Uchar, "-1,255", "00 00 00 FF", "0,255"},
            {ValueType::Longlong, "-1", "FF FF FF FF FF FF FF FF", "-1"},
            {ValueType::Longlong, "-9223372036854775808", "80 00 00 00 00 00 00 00", "-9223372036854775808"},
        };
        for (const auto &c : cases) {
            QCOMPARE(listToHexBytes(c.typed, c.type), QString(c.hex));
            QCOMPARE(hexBytesToList(c.hex, c.type), QString(c.back));
        }
        // Without CharWidth::Byte a Char takes two bytes, -1 being 00 FF. Here it takes one, and
        // 255 lies outside the signed range and becomes 00.
        QCOMPARE(listToHexBytes("-1,255", ValueType::Char, CharWidth::Byte), QString("FF 00"));
        QCOMPARE(hexBytesToList("FF 41", ValueType::Char, CharWidth::Byte), QString("-1,65"));
    }

    void leftoverDigits()
    {
        // Five bytes fill no whole number of Ints or Shorts. The odd byte stands alone at the
        // front: as Int 41 is 65 and 42 43 44 45 is 1111704645.
        const QString hex = "41 42 43 44 45";
        QCOMPARE(hexBytesToList(hex, ValueType::Int), QString("65,1111704645"));
        QCOMPARE(hexBytesToList(hex, ValueType::Short), QString("65,16963,17477"));
        // Split as 41, 42 43 and 44 45; a Char keeps the low byte of its pair, hence 67 and 69.
        QCOMPARE(hexBytesToList(hex, ValueType::Char), QString("65,67,69"));
        QCOMPARE(hexBytesToList("", ValueType::Int), QString("0"));
        QCOMPARE(hexBytesToList("zz12", ValueType::Ushort), QString("0"));
        QCOMPARE(spacedHexBytes("0102AB"), QString("01 02 AB"));
        // An odd digit is left alone at the front, not at the end.
        QCOMPARE(spacedHexBytes("ABC"), QString("A BC"));
    }

    void texts()
    {
        // At least one zero byte follows the text, and a second one where the count would be odd:
        // "A" gives 41 00, but "AB" gives 41 42 00 00.
        const struct
        {
            TextEncoding encoding;
            const char *text, *hex;
        } cases[] = {
            {TextEncoding::Gb2312, "A", "41 00"},        {TextEncoding::Gb2312, "AB", "41 42 00 00"},
            {TextEncoding::Gb2312, "中", "D6 D0 00 00"}, {TextEncoding::Gbk, "囍", "87 D6 00 00"},
            {TextEncoding::Unicode, "A", "00 41 00 00"}, {TextEncoding::Unicode, "中", "4E 2D 00 00"},
            {TextEncoding::Utf8, "中", "E4 B8 AD 00"},   {TextEncoding::Utf8, "", "00 00"},
        };
        for (const auto &c : cases) {
            QCOMPARE(textToHexBytes(c.text, c.encoding), QString(c.hex));
            // The closing zeros may be decoded as characters too, so they are taken out before
            // comparing.
            QCOMPARE(hexBytesToText(c.hex, c.encoding).remove(QChar(0)), QString(c.text));
        }
        // Blanks do not matter, and a last byte without a partner counts as the low one, 0x0041.
        QCOMPARE(hexBytesToText("4E2D 41", TextEncoding::Unicode), QString("中A"));
    }

    void typedData()
    {
        // Text in quotes becomes GBK, an open quote running to the end, and a slash begins a
        // remark only outside quotes. Nine digits or single digits between blanks give no bytes at
        // all, and digits set right against a quote are dropped.
        const struct
        {
            const char *text, *bytes;
        } cases[] = {
            {"10 20 00 \"A B\"", "102000412042"},
            {"102000\"AB\"", "4142"},
            {"1020000005/any remark", "1020000005"},
            {"102000005/remark", ""},
            {"0x41", "0041"},
            {"10 2 0", ""},
            {"\"中/\" 10", "D6D02F10"},
            {"10中文", "10"},
            {"\"open", "6F70656E"},
            {"", ""},
        };
        for (const auto &c : cases)
            QCOMPARE(typedDataToBytes(c.text, toGbk), QByteArray::fromHex(c.bytes));
    }
};

QTEST_APPLESS_MAIN(TestHexLists)
#include "test_hexlists.moc"
