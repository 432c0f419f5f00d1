#include "designer/session.h"
#include "widgets/types.h"

#include <QApplication>
#include <QDialog>
#include <QSignalSpy>
#include <QTemporaryDir>
#include <QtTest>
#include <sys/stat.h>
#include <unistd.h>

namespace {

// While it lives, the tests write only where they may: root may everywhere.
class OrdinaryUser
{
public:
    OrdinaryUser() { isSet = ::getuid() != 0 || ::seteuid(1) == 0; }
    ~OrdinaryUser() { isSet = ::seteuid(::getuid()) == 0; }
    Q_DISABLE_COPY_MOVE(OrdinaryUser)

    bool isSet;
};

} // namespace

class TestSession : public QObject
{
    Q_OBJECT

private slots:
    void init()
    {
        folder = std::make_unique<QTemporaryDir>();
        QVERIFY(Project::create(projectFile(), {}).project);
        connect(&timer, &QTimer::timeout, this, [] {
            if (auto *message = qobject_cast<QDialog *>(QApplication::activeModalWidget()))
                message->accept();
        });
        timer.start(10);
    }

    void oneWindowHasAProject()
    {
        QWidget window;
        Session first(&window), second(&window);
        first.open(projectFile());
        QSignalSpy told(&second, &Session::logged);
        second.open(projectFile());
        QVERIFY(!second.project());
        QVERIFY(told.last()[0].toString().contains("another window"));

        const QTemporaryDir copy; // its lock file names this program, which runs, and is another user's
        for (const char *name : {"P.uiprj", ".vaskor.lock"}) {
            QVERIFY(QFile::copy(folder->filePath(name), copy.filePath(name)));
            QVERIFY(::chmod(qPrintable(copy.filePath(name)), 0444) == 0);
        }
        QVERIFY(::chmod(qPrintable(copy.path()), 0777) == 0);
        {
            const OrdinaryUser user;
            QVERIFY(user.isSet);
            second.open(copy.filePath("P.uiprj"));
        }
        QVERIFY(second.project());
        QVERIFY(told[1][0].toString().contains("P.ini")); // which the copy lacks
        QVERIFY(second.close());

        first.open(projectFile()); // once more
        QVERIFY(first.project());
        QVERIFY(first.close());
        second.open(projectFile());
        QVERIFY(second.project());
    }

    void aProjectMayCloseBelowItsSettings()
    {
        QWidget window;
        Session session(&window);
        session.open(projectFile());
        QTimer::singleShot(0, &session, &Session::close);
        session.editSettings();
        QVERIFY(!session.project());
    }

    void aTakenFolderIsRefusedBeforeAnythingIsClosed()
    {
        QWidget window;
        Session session(&window);
        session.open(projectFile());
        const Project *project = session.project();
        QSignalSpy told(&session, &Session::logged);
        session.create(folder->filePath("Other.uiprj"));
        QCOMPARE(session.project(), project);
        QVERIFY(told.last()[0].toString().contains("already holds a project"));
    }

    void anUnreadablePageHoldsNothingUp()
    {
        QWidget window;
        Session session(&window);
        session.open(projectFile());
        QCOMPARE(session.project()->newPage(), QString());
        QVERIFY(session.saveAll());
        QVERIFY(session.close());
        QFile file(folder->filePath("Plugin/Page0001.cfg"));
        QVERIFY(file.open(QIODevice::WriteOnly) && file.write("UIXRVT damaged") > 0);
        file.close();

        session.open(projectFile());
        session.page()->createWidget(*typeOf("wav_0"), {0, 0, 50, 50});
        session.page()->switchToPage(1);
        session.page()->createWidget(*typeOf("wav_0"), {0, 0, 50, 50});
        QSignalSpy told(&session, &Session::logged);
        QVERIFY(session.saveAll());
        QVERIFY(told.last()[0].toString().contains("Page0001"));
        QVERIFY(session.close());
        QCOMPARE(file.size(), qint64(14));
        QVERIFY(QFileInfo(folder->filePath("Plugin/Page0000.cfg")).size() > 100);
    }

private:
    QString projectFile() const { return folder->filePath("P.uiprj"); }

    std::unique_ptr<QTemporaryDir> folder;
    QTimer timer; // answers all messages
};

QTEST_MAIN(TestSession)
#include "test_session.moc"
