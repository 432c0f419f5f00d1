/*
 * Protects a text, reads it back with the same number, and expects a refusal for another number or
 * altered bytes.
 */
#include "format/protectedfile.h"

#include <QtTest>

class TestProtectedFile : public QObject
{
    Q_OBJECT

private slots:
    void roundTrip()
    {
        const QByteArray text = "Page:,0x0000;\n中";
        const QByteArray file = protectFile(text, 7);
        QVERIFY(isProtectedFile(file) && !isProtectedFile(text));
        QCOMPARE(file.size(), 16 + text.size());
        // Joins bytes 0-1, 6-9 and 14-16. The length 9 is given because the literal holds zero
        // bytes.
        QCOMPARE(file.left(2) + file.mid(6, 4) + file.mid(14, 3), QByteArray("UI\x11\0\0\0\r\n\x05", 9));
        QCOMPARE(unprotectFile(file, 7), text);
        QCOMPARE(unprotectFile(protectFile({}, 7), 7), QByteArray());
    }

    void refusesWhatIsNotTheSuppliers()
    {
        const QByteArray file = protectFile("Page:;", 7);
        QByteArray changed = file;
        // Offset 18 lies behind the 16 extra bytes, inside the text's part.
        changed[18] = '!';
        for (const QByteArray &bad : {changed, file.chopped(1), file + '\n', file.left(10)})
            QVERIFY(!unprotectFile(bad, 7));
        QVERIFY(!unprotectFile(file, 8));
    }
};

QTEST_APPLESS_MAIN(TestProtectedFile)
#include "test_protectedfile.moc"
