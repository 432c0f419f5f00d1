/*
 * Drives the debugger's dialog by mouse and keyboard and checks what reaches the other end of the
 * line and what the log shows. openPort connects the Dialog with a Module, which keeps what
 * arrives in bodies and answers by itself or through say(). What crosses the line comes later
 * through the event loop, hence the waiting QTRY checks. A timer started once in initTestCase
 * answers message boxes, file dialogs and menus, so chosenPath and chosenEntry have to be set
 * before the click that opens one.
 */
#include "common/files.h"
#include "debugger/commandtable.h"
#include "debugger/dialog.h"
#include "debugger/transportpanel.h"
#include "look/theme.h"
#include "module.h"

#include <QCheckBox>
#include <QClipboard>
#include <QComboBox>
#include <QFileDialog>
#include <QLineEdit>
#include <QMenu>
#include <QMessageBox>
#include <QPushButton>
#include <QTemporaryDir>
#include <QtTest>
#include <numeric>

namespace {

// A USB device that keeps what it is given.
class FakeDevice : public Transport
{
public:
    explicit FakeDevice(QVector<QByteArray> &blocks)
        : blocks(blocks)
    {
    }
    QString name() const override { return "/dev/hidraw7"; }
    QString open() override { return {}; }
    // The frames of one call become one block, so the size of blocks counts calls and not frames.
    // sent() is emitted before the call returns, as if the line were never busy.
    void send(const QVector<QByteArray> &frames) override
    {
        blocks.append(std::accumulate(frames.begin(), frames.end(), QByteArray()));
        emit sent();
    }
    int dropUnsent(Drop) override { return 0; }

    QVector<QByteArray> &blocks;
};

CommandRow commandRow(const QString &cmd, const QString &addr, const QString &data)
{
    return {"", true, cmd, addr, data, ""};
}

} // namespace

class TestDialog : public QObject
{
    Q_OBJECT

private:
    // cleanup() destroys the dialog while its Module still exists; the Module stays until the next
    // init() puts a new one in its place.
    std::unique_ptr<Dialog> window;
    std::unique_ptr<Module> module;
    QStringList boxes; // texts of the message boxes that came up
    // An empty path cancels the file dialog. Unlike boxes, neither is reset between tests, so a
    // test that depends on one sets it first.
    QString chosenPath, chosenEntry;

    template <typename Widget> Widget *find(const char *name) { return window->findChild<Widget *>(name); }
    void click(const char *button) { QTest::mouseClick(find<QAbstractButton>(button), Qt::LeftButton); }
    CommandModel *commands() { return find<CommandTable>("tableWidget_Register")->commands(); }

    void clickCell(int row, int column, Qt::MouseButton button = Qt::LeftButton)
    {
        auto *table = find<CommandTable>("tableWidget_Register");
        const QPoint place = table->visualRect(commands()->index(row, column)).center();
        QTest::mouseClick(table->viewport(), button, {}, place);
    }

    // The log as lines "Header Length CMD Addr Data CRC" without the cells that are empty.
    QStringList log()
    {
        const QAbstractItemModel *model = find<QTableView>("tableWidget_Message")->model();
        QStringList lines;
        for (int row = 0; row < model->rowCount(); ++row) {
            QStringList cells;
            // Column 0 is left out: it holds the running number or the word "dropped", which
            // closingInTheMiddleOfAList reads by itself.
            for (int column = 1; column < model->columnCount(); ++column)
                cells += model->index(row, column).data().toString();
            cells.removeAll("");
            lines += cells.join(' ');
        }
        return lines;
    }

    // A failed check leaves just this helper; the test that called it still runs on.
    void openPort()
    {
        auto *ports = find<QComboBox>("comboBox_Comm");
        ports->addItem(module->portName());
        ports->setCurrentIndex(ports->count() - 1);
        click("pushButton_OpenCom");
        QCOMPARE(find<QPushButton>("pushButton_OpenCom")->text(), QString("Linking..."));
    }

    // Says Yes or Ok to message boxes, gives file dialogs the chosen path and menus the chosen entry.
    void answer()
    {
        if (auto *menu = qobject_cast<QMenu *>(QApplication::activePopupWidget()))
            for (QAction *action : menu->actions())
                if (action->text() == chosenEntry)
                    return QTest::mouseClick(menu, Qt::LeftButton, {}, menu->actionGeometry(action).center());
        QWidget *modal = QApplication::activeModalWidget();
        if (auto *box = qobject_cast<QMessageBox *>(modal)) {
            boxes += box->text();
            QAbstractButton *yes = box->button(QMessageBox::Yes);
            (yes ? yes : box->buttons().first())->click();
        } else if (auto *dialog = qobject_cast<QFileDialog *>(modal)) {
            // This is the name of the input field in Qt's own file dialog; a native one of the
            // platform would have no such child.
            dialog->findChild<QLineEdit *>("fileNameEdit")->setText(chosenPath);
            // Called by name, since accept() is protected in QFileDialog.
            QMetaObject::invokeMethod(dialog, chosenPath.isEmpty() ? "reject" : "accept");
        }
    }

private slots:
    void initTestCase()
    {
        QLocale::setDefault(QLocale(QLocale::English));
        applyTheme(*qApp);
        auto *user = new QTimer(this);
        // Queued: a timer does not fire again while its slot runs, and one answer may open the next question.
        connect(user, &QTimer::timeout, this, &TestDialog::answer, Qt::QueuedConnection);
        // Keeps firing inside the event loop of a modal dialog too, so a click that opens one
        // returns once it is answered.
        user->start(10);
    }

    void init()
    {
        QFile::remove(applicationFolder() + "debuggerConfig.ini");
        boxes.clear();
        module = std::make_unique<Module>();
        window = std::make_unique<Dialog>();
        window->show();
        QVERIFY(QTest::qWaitForWindowExposed(window.get()));
    }

    void cleanup() { window.reset(); }

    void typingAndSending()
    {
        openPort();
        clickCell(0, CommandModel::Cmd);
        auto *table = find<CommandTable>("tableWidget_Register");
        // Looks up the focus for each key, because Enter closes one editor and may open another in
        // the next cell.
        const auto type = [&](const char *text, bool isEnd) {
            for (const char *key = text; *key; ++key)
                QTest::keyClick(QApplication::focusWidget(), *key);
            if (isEnd)
                QTest::keyClick(QApplication::focusWidget(), Qt::Key_Enter);
            QTest::qWait(1); // the editor closes a little later
        };
        type("10", true);
        clickCell(0, CommandModel::Addr);
        type("0x1g00", true);
        // The g is refused, which leaves 0x100; an address has four digits, so it becomes 0100.
        QCOMPARE(commands()->allRows()[0].addr, QString("0100"));
        type("0x00 1", false);
        QCOMPARE(commands()->index(0, CommandModel::Crc).data().toString(), QString()); // half a byte
        type("2", true);
        QCOMPARE(commands()->index(0, CommandModel::Crc).data().toString(), QString("64 32"));
        type("", true); // the next address by itself
        // The row above writes two bytes, which is one word at 0100, so Enter in the empty address
        // fills in 0101 and goes on to the data.
        QCOMPARE(commands()->allRows()[1].addr, QString("0101"));
        QCOMPARE(table->currentIndex(), commands()->index(1, CommandModel::Data));

        clickCell(0, CommandModel::Send);
        // The length 07 counts the command, two bytes of address, two of data and two of CRC. The
        // second line is the Module's answer, with 4F 4B for OK.
        QTRY_COMPARE(log(), QStringList({"5A A5 07 10 0100 00 12 64 32", "5A A5 05 82 4F 4B A5 EF"}));
        // Both keys work like a click on the Send cell, so the same body arrives three times. A
        // body is the frame without header, length and CRC.
        QTest::keyClick(table, Qt::Key_Space);
        QTest::keyClick(table, Qt::Key_Enter);
        QTRY_COMPARE(module->bodies, QVector<QByteArray>(3, QByteArray::fromHex("1001000012")));
    }

    // Enter in a data cell leads to the next row's address, but a delay has none, so there it
    // leads straight to the data.
    void enterThroughADelay()
    {
        commands()->setRows(
            {commandRow("10", "1000", "00 01"), commandRow("++", "", "500"), commandRow("10", "", "")});
        auto *table = find<CommandTable>("tableWidget_Register");
        table->setCurrentIndex(commands()->index(0, CommandModel::Data));
        table->edit(table->currentIndex());
        const auto enter = [&] {
            QTest::keyClick(QApplication::focusWidget(), Qt::Key_Enter);
            QTest::qWait(1); // the editor closes a little later
            return table->currentIndex();
        };
        QCOMPARE(enter(), commands()->index(1, CommandModel::Data));
        QCOMPARE(enter(), commands()->index(2, CommandModel::Addr));
        QCOMPARE(commands()->allRows()[1].addr, QString());
        commands()->completeAddress(1);
        QCOMPARE(commands()->allRows()[1].delayMs(), 500);
    }

    void whatFieldsAccept()
    {
        auto *time = find<QLineEdit>("lineEdit_CycleTime");
        time->clear();
        QTest::keyClicks(time, "1,000");
        QCOMPARE(time->text(), QString("1000"));

        QApplication::clipboard()->setText("00 01\r\n00 02\n");
        auto *table = find<CommandTable>("tableWidget_Register");
        table->edit(commands()->index(0, CommandModel::Data));
        QTest::keyClick(QApplication::focusWidget(), Qt::Key_V, Qt::ControlModifier);
        // No Enter was pressed: the model follows the open editor.
        QCOMPARE(commands()->allRows()[0].data, QString("00 01 00 02"));
    }

    void digitsBehind0x()
    {
        auto *table = find<CommandTable>("tableWidget_Register");
        commands()->setRows({commandRow("10", "1000", "0x00E8"), commandRow("10", "2000", "00 07")});
        table->setCurrentIndex(commands()->index(0, CommandModel::Data));
        table->edit(table->currentIndex());
        for (int cell = 0; cell < 2; ++cell) {
            QTest::keyClick(QApplication::focusWidget(), Qt::Key_Enter);
            QTest::qWait(1); // the editor closes a little later
        }
        // Digits behind 0x are filled up to whole bytes, so 0x5 gives 05 and 0x100 gives 0100. The
        // comma goes, while the quoted 0x and the one without digits stay as typed.
        QTest::keyClicks(QApplication::focusWidget(), "0x10, 0x5 \"0x\" 0x100 / 0x");
        QCOMPARE(commands()->allRows()[0].data, QString("0x00E8")); // a loaded row, only looked at
        QCOMPARE(commands()->allRows()[1].data, QString("10 05 \"0x\" 0100 / 0x"));
        QTest::keyClick(QApplication::focusWidget(), Qt::Key_Z, Qt::ControlModifier);
        QCOMPARE(commands()->allRows()[1].data, QString("00 07"));
        QTest::keyClick(QApplication::focusWidget(), Qt::Key_A, Qt::ControlModifier);
        // An array as in C source: the name, brackets and braces go, the 5 is filled up to 05 even
        // without a 0x, and the comment stays.
        QTest::keyClicks(QApplication::focusWidget(), "on[] = {0x10, 5}; // 1");
        QCOMPARE(commands()->allRows()[1].data, QString("10 05 // 1"));
    }

    void stoppingOnASlowLine()
    {
        openPort();
        // The Module stops taking bytes, so a frame of 60000 data bytes gets stuck on the way and
        // counts as waiting.
        module->read(false);
        commands()->setRows(
            {commandRow("10", "1000", QString("00").repeated(60000))}); // more than a port holds
        find<QLineEdit>("lineEdit_CycleTime")->setText("0");
        click("pushButton_Start_Loop");
        QTRY_COMPARE(log().size(), 1);
        click("pushButton_Start_Loop");
        // value() gives an empty string while there is no second line, so the wait goes on instead
        // of failing on the index.
        QTRY_COMPARE(log().value(1), QString("Commands that still waited for the line were dropped: 1"));
        module->read(true);
        commands()->setRows({commandRow("03", "7000", "01")});
        click("pushButton_SendAll");
        QTRY_COMPARE(module->bodies, QVector<QByteArray>{QByteArray::fromHex("03700001")});
    }

    // The first command fits into the port and counts as sent; the huge second one blocks the line
    // and the third waits behind it, so closing drops two.
    void closingInTheMiddleOfAList()
    {
        openPort();
        module->read(false);
        const QString zeros = QString("00").repeated(60000); // more than a port holds
        commands()->setRows({commandRow("03", "7000", "01"), commandRow("10", "1000", zeros),
                             commandRow("03", "7001", "01")});
        click("pushButton_SendAll");
        QTRY_COMPARE(log().size(), 3);
        click("pushButton_OpenCom");

        const QAbstractItemModel *model = find<QTableView>("tableWidget_Message")->model();
        const auto numbers = [&] {
            QStringList texts;
            for (int row = 0; row < model->rowCount(); ++row)
                texts += model->index(row, 0).data().toString();
            return texts.join(' ');
        };
        QTRY_COMPARE(log().last(), QString("Commands that still waited for the line were dropped: 2"));
        // The blank at the end comes from the note, whose number cell is empty.
        QCOMPARE(numbers(), QString("1 dropped dropped "));

        auto *table = find<QTableView>("tableWidget_Message");
        table->setFocus();
        table->selectAll();
        QTest::keyClick(table, Qt::Key_C, Qt::ControlModifier);
        const QStringList copied = QApplication::clipboard()->text().split('\n');
        QCOMPARE(copied.size(), 5);
        QVERIFY(copied[1].startsWith("dropped\t5A A5"));
    }

    void answersOfEveryKind()
    {
        openPort();
        commands()->setRows({commandRow("03", "7000", "01")});
        const QString sent = "5A A5 06 03 7000 01 C0 7B";
        const auto send = [&](Module::Answers answers) {
            module->answers = answers;
            click("pushButton_ClearMessage");
            click("pushButton_SendAll");
        };
        send(Module::Answers::InPieces);
        QTRY_COMPARE(log(), QStringList({sent, "5A A5 08 83 7000 01 00 01 CE 23"}));
        // The length announces ten bytes but eight follow, so the frame is shown as it is once
        // nothing more comes.
        const QString cutShort = "5A A5 0A 83 7000 01 00 01 CE 23", next = "5A A5 05 82 4F 4B A5 EF";
        send(Module::Answers::WithWrongLength);
        QTRY_COMPARE(log(), QStringList({sent, cutShort})); // after a silence
        send(Module::Answers::WithWrongLength);
        QTRY_COMPARE(module->bodies.size(), 3);
        // Sent without a wait for that silence: the 5A A5 of this frame starts a new one instead
        // of filling the two missing bytes.
        module->say("\x5A\xA5\x05\x82OK\xA5\xEF");
        QTRY_COMPARE(log(), QStringList({sent, cutShort, next}));
        module->say(QByteArray::fromHex("5AA50883700001")); // and no more
        QTRY_COMPARE(log().last(), QString("5A A5 08 83 7000 01"));
        module->say("noise");
        QTRY_COMPARE(log().last(), QString("6E 6F 69 73 65"));
    }

    void cycleKeepsItsOrder()
    {
        openPort();
        QVector<CommandRow> rows;
        for (int i = 0; i < 100; ++i)
            rows.append(commandRow("10", QString::number(0x1000 + 2 * i, 16), "00 01"));
        commands()->setRows(rows);
        find<QLineEdit>("lineEdit_StepValue")->setText("1");
        find<QLineEdit>("lineEdit_CycleTime")->setText("0");
        QSignalSpy received(module.get(), &Module::frameReceived);
        click("pushButton_Start_Loop");
        QVERIFY(!find<QWidget>("tabWidget")->isEnabled());
        // Three full rounds. wait() gives up after five seconds, so a cycle that stops by itself
        // fails the test.
        while (module->bodies.size() < 300)
            QVERIFY(received.wait());
        click("pushButton_Start_Loop");
        QCOMPARE(module->wrongFrames, 0);
        // Body 250, for example, has to be that of row 50, with the address 1064.
        for (int i = 0; i < module->bodies.size(); ++i)
            QCOMPARE(module->bodies[i], rows[i % 100].body());
        // What was under way when the cycle stopped may still arrive; the count is taken after
        // that and must then stay.
        QTest::qWait(20);
        const int count = module->bodies.size();
        QTest::qWait(50);
        QCOMPARE(module->bodies.size(), count); // stopped
    }

    void unpluggingInACycle()
    {
        openPort();
        commands()->setRows({commandRow("10", "1000", "00 01")});
        find<QLineEdit>("lineEdit_StepValue")->setText("1");
        find<QLineEdit>("lineEdit_CycleTime")->setText("1");
        click("pushButton_Start_Loop");
        QTRY_VERIFY(module->bodies.size() > 20);
        module->unplug();
        QTRY_COMPARE(find<QPushButton>("pushButton_OpenCom")->text(), QString("Open Com Port"));
        QCOMPARE(find<QPushButton>("pushButton_Start_Loop")->text(), QString("Auto Send"));
        QVERIFY(find<QWidget>("tabWidget")->isEnabled() && find<QWidget>("comboBox_Comm")->isEnabled());
        QTRY_VERIFY(log().last().startsWith("The connection to pts/"));

        find<QComboBox>("comboBox_Comm")->setItemText(0, "nowhere");
        find<QComboBox>("comboBox_Comm")->setCurrentIndex(0);
        click("pushButton_OpenCom");
        QVERIFY(boxes.value(0).contains("Open fail"));
    }

    void hidBlocks()
    {
        find<QTabWidget>("tabWidget")->setCurrentIndex(1);
        click("pushButton_SendAll_2");
        QVERIFY(boxes.value(0).contains("Please open the HID Device!"));

        QVector<QByteArray> blocks;
        auto device = std::make_unique<FakeDevice>(blocks);
        // Kept because the panel owns the device from the next line on, while the test still has
        // to emit its signals.
        Transport *line = device.get();
        find<TransportPanel>("tabWidget")->openTransport(std::move(device));
        commands()->setRows({commandRow("10", "1000", "0001"), commandRow("++", "", "500"),
                             commandRow("10", "1001", "0002"), commandRow("03", "1000", "01")});
        find<QCheckBox>("checkBox_CRC_EN_2")->setChecked(false);
        click("pushButton_SendAll_2");
        // One call carries the whole list. The two writes touch, 1000 and 1001, and become one
        // frame of length 07: one byte of command, two of address and four of data. The delay
        // between them takes no part. fromHex() skips the blanks.
        QCOMPARE(blocks, QVector<QByteArray>{QByteArray::fromHex("5AA5071010000001 0002 5AA50403100001")});

        // The report is padded to 64 bytes; the log shows the three bytes that the length
        // announces and ignores the zeros.
        emit line->received(QByteArray::fromHex("5AA503824F4B") + QByteArray(58, '\0'));
        QTRY_COMPARE(
            log(), QStringList({"5A A5 07 10 1000 00 01 00 02", "5A A5 04 03 1000 01", "5A A5 03 82 4F 4B"}));

        find<QTabWidget>("tabWidget")->setCurrentIndex(0);
        QVERIFY(find<QWidget>("comboBox_Hid_Device")->isEnabled());
        QCOMPARE(find<QPushButton>("pushButton_ConnectHID")->text(), QString("Open HID Device"));
    }

    void rowMenu()
    {
        const auto choose = [&](int row, int column, const char *entry) {
            auto *table = find<CommandTable>("tableWidget_Register");
            // A row out of view has no place in the viewport to click on, as with row 599 below.
            table->scrollTo(commands()->index(row, column));
            QContextMenuEvent event(QContextMenuEvent::Mouse,
                                    table->visualRect(commands()->index(row, column)).center());
            chosenEntry = entry;
            QApplication::sendEvent(table->viewport(), &event);
        };
        commands()->setRows({commandRow("10", "1000", "00 01")});
        choose(0, CommandModel::Data, "clone");
        choose(1, CommandModel::Cmd, "42");
        choose(0, CommandModel::Addr, "delay");
        choose(0, CommandModel::Addr, "down");
        choose(0, CommandModel::Data, "up");
        QVERIFY(boxes.value(0).contains("Has reached the top!"));
        choose(2, CommandModel::Select, "select none"); // acts on the selected rows: the one moved up last
        const auto &rows = commands()->allRows();
        QCOMPARE(rows.size(), 11);
        QCOMPARE(QStringList({rows[0].cmd, rows[1].cmd, rows[2].cmd}), QStringList({"10", "++", "42"}));
        while (commands()->rowCount() > 1)
            choose(0, CommandModel::Data, "delete");
        choose(0, CommandModel::Data, "delete");
        QVERIFY(boxes.last().contains("Keep at least one line!"));
        QCOMPARE(commands()->rowCount(), 1);

        commands()->setRows(QVector<CommandRow>(600, commandRow("10", "FFFF", "00 01")));
        choose(599, CommandModel::Addr, "clone");
        QCOMPARE(commands()->rowCount(), 601);
        // One word at FFFF ends the address range; the next would be 10000, which four digits
        // cannot hold, so the cell stays empty.
        commands()->setData(commands()->index(1, CommandModel::Addr), "", Qt::EditRole);
        commands()->completeAddress(1); // there is none behind FFFF
        QCOMPARE(commands()->allRows()[1].addr, QString());
    }

    void unsavedCommandsAreKept()
    {
        QTemporaryDir folder;
        commands()->setData(commands()->index(0, CommandModel::Data), "5A", Qt::EditRole);
        // Neither a cancelled file dialog nor a file that cannot be written may let the window
        // close.
        for (const char *path : {"", "/proc/commands.txt"}) {
            chosenPath = path;
            QVERIFY(!window->close());
        }
        QVERIFY(boxes.last().contains("Save the file failed"));
        // Both ask first, and saving to the path from above fails again, so the row is kept.
        click("pushButton_ClearCommand");
        click("pushButton_LoadCommand");
        QCOMPARE(commands()->allRows()[0].data, QString("5A"));

        // Given without an ending, which is added as .txt. An unset command and address are
        // written as %% and %%%%.
        chosenPath = folder.filePath("commands");
        QVERIFY(window->close());
        QCOMPARE(*readFile(folder.filePath("commands.txt")), QByteArray(",unselect,%% %%%% 5A\n"));
        QVERIFY(window->close()); // nothing left to ask
    }
};

QTEST_MAIN(TestDialog)
#include "test_dialog.moc"
