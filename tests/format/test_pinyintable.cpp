#include "common/codepages.h"
#include "format/pinyintable.h"

#include <QtTest>

class TestPinyinTable : public QObject
{
    Q_OBJECT

private slots:
    void records()
    {
        const auto *bytes = reinterpret_cast<const char *>(pinyinTable.data());
        const auto number = [&](int at) { return pinyinTable[at] << 8 | pinyinTable[at + 1]; };
        QMap<QByteArray, QString> characters;
        int next = 0x1000;
        QByteArray before;
        for (int at = 0; at < 421 * 16; at += 16) {
            const QByteArray name(bytes + at);
            QVERIFY2(name > before || name == "bd", name.constData());
            before = name;
            QCOMPARE(number(at + 7), next);
            QVERIFY(number(at + 9) > 0);
            characters[name] = fromGbk(QByteArray(bytes + 2 * next, 2 * number(at + 9)));
            QCOMPARE(characters[name].size(), number(at + 9));
            next += number(at + 9);
        }
        QVERIFY(next <= pinyinTableLength / 2);
        QCOMPARE(QByteArray(bytes), QByteArray("a"));
        QCOMPARE(QByteArray(bytes + 419 * 16), QByteArray("zuo"));

        QVERIFY(characters["a"].startsWith("啊"));
        QVERIFY(characters["zhong"].startsWith("中"));
        QVERIFY(characters["nv"].startsWith("女"));
        QVERIFY(characters["xing"].left(8).contains("行") && characters["hang"].left(8).contains("行"));
        QCOMPARE(characters["bd"].size(), 298);
        QVERIFY(characters["bd"].left(8).contains("。"));
    }
};

QTEST_APPLESS_MAIN(TestPinyinTable)
#include "test_pinyintable.moc"
