#include "common/files.h"
#include "common/text.h"
#include "designer/projectdialogs.h"
#include "designer/session.h"
#include "dialogs/datatable.h"
#include "dialogs/dialogmodbus.h"
#include "dialogs/dialogvariablecontrol.h"
#include "dialogs/dialogvariableinit.h"

#include <QAbstractButton>
#include <QCheckBox>
#include <QMessageBox>
#include <QTemporaryDir>
#include <QtTest>

// The windows that stay open beside the designer's write to the project they were opened for, and only there.
class TestProjectDialogs : public QObject
{
    Q_OBJECT

    QTemporaryDir folder;
    QWidget window;
    Session session{&window};
    ProjectDialogs dialogs{&session, &window};

private slots:
    void modbusCommands()
    {
        const QString first = makeProject("Machine"), second = makeProject("Other machine");

        session.open(first);
        dialogs.editCommands();
        auto *commands = window.findChild<DialogModbus *>();
        fillRow(*commands->findChild<DataTable *>(), "0x01");
        session.saveAll();
        QVERIFY(commandsOf(first).contains("0x01"));

        // Closing asks once for the whole project.
        fillRow(*commands->findChild<DataTable *>(), "0x02");
        answer(QMessageBox::Save);
        session.open(second);
        QVERIFY(commandsOf(first).contains("0x02"));
        QCOMPARE(commandsOf(second), QByteArray());

        // An incomplete row keeps everything from being called saved; the user may still give it up.
        QCoreApplication::sendPostedEvents(nullptr, QEvent::DeferredDelete);
        dialogs.editCommands();
        commands = window.findChild<DialogModbus *>();
        commands->findChild<DataTable *>()->item(0, 1)->setText("0x03");
        QSignalSpy saved(&session, &Session::saved);
        QString message;
        QTimer::singleShot(0, [&message] {
            auto *box = qobject_cast<QMessageBox *>(QApplication::activeModalWidget());
            message = box->text();
            box->accept();
        });
        QVERIFY(!session.saveAll());
        QVERIFY(message.contains("Modbus") && message.contains("incomplete"));
        QVERIFY(saved.isEmpty() && commands->isVisible());
        answer(QMessageBox::Cancel);
        QVERIFY(!session.close());
        answer(QMessageBox::Discard);
        QVERIFY(session.close());
        QVERIFY(!commands->isVisible());
        QCOMPARE(commandsOf(second), QByteArray());
    }

    void variableBatches()
    {
        session.open(makeProject("Batches"));
        dialogs.editVariableBatches();
        auto *writes = window.findChild<DialogVariablecontrol *>()->findChildren<DataTable *>()[1];
        writes->item(0, 0)->setText("0x10");
        session.page()->switchToPage(1);
        QCOMPARE(writes->text(0, 0), QString("0xFFFF"));
        session.page()->switchToPage(0);
        QCOMPARE(writes->text(0, 0), QString("0x0010"));

        writes->item(0, 0)->setText("0x11");
        QVERIFY(session.saveAll());
        QVERIFY(readFile(session.project()->variableControlFile(0))->contains("0x0011"));
        QVERIFY(session.close());
    }

    // Whether builds use them is one of the project's settings, but saved with them.
    void variableInits()
    {
        session.open(makeProject("Values"));
        dialogs.editVariableInits();
        auto *inits = window.findChild<DialogVariableInit *>();
        auto *table = inits->findChild<DataTable *>();
        table->item(0, 0)->setText("0x0010");
        table->setCurrentCell(0, 1);
        table->editItem(table->item(0, 1));
        QTest::keyClicks(table->indexWidget(table->currentIndex()), "05");
        QVERIFY(session.saveAll() && session.isSaved());
        QVERIFY(readFile(session.project()->variableInitFile())->contains("0x0010,05"));

        inits->findChild<QCheckBox *>()->click();
        inits->cancel();
        QVERIFY(session.project()->settings().variableInit && session.isSaved());

        QCoreApplication::sendPostedEvents(nullptr, QEvent::DeferredDelete);
        const QString file = session.project()->projectFile();
        ProjectSettings settings = session.project()->settings();
        settings.startPage = 1;
        QCOMPARE(session.project()->setSettings(settings), QString());
        dialogs.editVariableInits();
        inits = window.findChild<DialogVariableInit *>();
        inits->findChild<QCheckBox *>()->click();
        inits->accept();
        answer(QMessageBox::Discard);
        QVERIFY(session.close());
        session.open(file);
        QVERIFY(!session.project()->settings().variableInit && session.project()->settings().startPage == 0);
    }

private:
    static void answer(QMessageBox::StandardButton button)
    {
        QTimer::singleShot(0, [button] {
            qobject_cast<QMessageBox *>(QApplication::activeModalWidget())->button(button)->click();
        });
    }

    QString makeProject(const QString &name)
    {
        const QString file = folder.filePath(name + "/P.uiprj");
        QDir().mkpath(folderOfPath(file));
        const auto created = Project::create(file, ProjectSettings());
        return created.project && created.project->newPage().isEmpty() &&
                       created.project->newPage().isEmpty() && created.project->saveAllPages().isEmpty()
                   ? file
                   : QString();
    }

    static QByteArray commandsOf(const QString &projectFile)
    {
        return readFile(folderOfPath(projectFile) + "command.list").emptyIfUnread();
    }

    static void fillRow(DataTable &table, const QString &text)
    {
        for (int column = 1; column < 10; ++column)
            table.item(0, column)->setText(text);
    }
};

QTEST_MAIN(TestProjectDialogs)
#include "test_projectdialogs.moc"
