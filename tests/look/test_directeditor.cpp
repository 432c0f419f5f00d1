/*
 * Drives DirectEditor as a user would, through its child widgets, which are found by object name.
 * A test fills the public fields, calls loadData() to show them, then types and clicks. OK writes
 * the result back to the fields, while Cancel leaves them alone.
 */
#include "look/directeditor.h"

#include <QComboBox>
#include <QLineEdit>
#include <QPushButton>
#include <QtTest>

class TestDirectEditor : public QObject
{
    Q_OBJECT

private:
    template <typename Widget> static Widget *find(DirectEditor &editor, const char *name)
    {
        return editor.findChild<Widget *>(name);
    }

private slots:
    void editsWhatItShows()
    {
        DirectEditor editor(nullptr);
        auto *typed = find<QLineEdit>(editor, "lineEdit_originalData");
        auto *hex = find<QLineEdit>(editor, "lineEdit_Data");
        auto *type = find<QComboBox>(editor, "comboBox_dataType");
        auto *encoding = find<QComboBox>(editor, "comboBox_encode");
        QSignalSpy sent(&editor, &DirectEditor::SendData);

        // The misplaced space is ignored: the digits 00000041 are 65 as an int.
        editor.hexData = "0000004 1";
        editor.loadData();
        QCOMPARE(type->currentText(), QString("int"));
        QCOMPARE(typed->text(), QString("65"));
        QVERIFY(!encoding->isEnabled());

        type->setCurrentText("string");
        QVERIFY(encoding->isEnabled());
        QCOMPARE(hex->text(), QString("00 00 00 41"));
        encoding->setCurrentText("Unicode");
        typed->clear();
        // An empty text gives no bytes at all, not a lone terminator.
        QCOMPARE(hex->text(), QString());
        QTest::keyClicks(typed, "AB");
        // Each character takes two bytes, high byte first, and a zero pair ends the text.
        QCOMPARE(hex->text(), QString("00 41 00 42 00 00"));
        QTest::mouseClick(find<QPushButton>(editor, "pushButton_ok"), Qt::LeftButton);
        QCOMPARE(sent.size(), 1);
        QCOMPARE(editor.hexData, QString("004100420000"));
        QCOMPARE(editor.dataTypeName, QString("Unicode"));

        editor.loadData();
        QCOMPARE(encoding->currentText(), QString("Unicode"));
        // C lands before the zero pair, so the terminator loaded from hexData is not part of the
        // typed text.
        QTest::keyClicks(typed, "C");
        QCOMPARE(hex->text(), QString("00 41 00 42 00 43 00 00"));
        QTest::mouseClick(find<QPushButton>(editor, "pushButton_cancel"), Qt::LeftButton);
        QCOMPARE(sent.size(), 1);
        QCOMPARE(editor.hexData, QString("004100420000"));
    }

    void editsACommand()
    {
        DirectEditor editor(nullptr, DirectEditor::Kind::Command);
        editor.cmdText = "10";
        editor.addrText = "1000";
        editor.hexData = "ff 01";
        editor.dataTypeName = "uchar";
        editor.loadData();
        QCOMPARE(find<QLineEdit>(editor, "lineEdit_originalData")->text(), QString("255,1"));
        QTest::keyClicks(find<QLineEdit>(editor, "lineEdit_Addr"), "5");
        QTest::mouseClick(find<QPushButton>(editor, "pushButton_ok"), Qt::LeftButton);
        // The 5 typed behind 1000 does not reach addrText, even though OK was pressed.
        QCOMPARE(editor.addrText, QString("1000"));
        QCOMPARE(editor.hexData, QString("FF01"));
    }
};

QTEST_MAIN(TestDirectEditor)
#include "test_directeditor.moc"
