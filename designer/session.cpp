/*
 * Holds the one open project with its OpenPage and guards the ways in and out of it. Opening takes
 * the folder's lock, reads the project, closes the present one and hands over to begin(), which
 * may restore a last state before pageReplaced is emitted. Saving first collects half typed values
 * through aboutToSave, then makes the page a working copy, then writes pages and data windows.
 * Errors pass through showError(), which ignores an empty text, so results are handed to it
 * untested. The lock is shared, and the folder stays locked until the last holder lets go.
 */
#include "designer/session.h"

#include "common/files.h"
#include "common/text.h"
#include "dialogs/datadialog.h"
#include "dialogs/dialogprojectsetting.h"
#include "look/messages.h"

#include <QDateTime>
#include <QFileInfo>
#include <QStorageInfo>
#include <functional>
#include <sys/file.h>

namespace {

// In milliseconds.
constexpr int autoSaveInterval = 5000;

// What belongs to the one project only.
ProjectSettings forNewProject(ProjectSettings settings)
{
    // A default-made object supplies the values that are put back. Everything not named here
    // carries over from the settings passed in.
    const ProjectSettings fresh;
    settings.supplierKey = fresh.supplierKey;
    settings.supplierVersion = fresh.supplierVersion;
    settings.startPage = fresh.startPage;
    settings.variableInit = fresh.variableInit;
    settings.materialAreas = fresh.materialAreas;
    settings.fixedTimestamp = fresh.fixedTimestamp;
    settings.buildTimestamp = fresh.buildTimestamp;
    settings.otherLines.clear();
    return settings;
}

// A living program holds its lock file, on other computers too. QLockFile finds that out only of files that
// it may write to: another user's would stay for good.
bool isHeld(const QString &lockFile)
{
    QFile file(lockFile);
    // A file that cannot be read counts as held, because nothing can be learned from it. The
    // shared lock is tried without waiting and fails while another program has the exclusive one.
    // If it is granted, it ends when the QFile closes on return.
    return !file.open(QIODevice::ReadOnly) || ::flock(file.handle(), LOCK_SH | LOCK_NB) != 0;
}

// Shares that a program mounts, as sshfs and file managers do, keep locks to the computer that holds them.
bool hidesLocks(const QString &folder)
{
    return QStorageInfo(folder).fileSystemType().startsWith("fuse.");
}

} // namespace

Session::Session(QWidget *window)
    : QObject(window)
    , window(window)
{
    autoSaveTimer.setInterval(autoSaveInterval);
    connect(&autoSaveTimer, &QTimer::timeout, this, &Session::autoSave);
    setAutoSave(true);
}

Session::~Session() = default;

void Session::setAutoSave(bool enabled)
{
    enabled ? autoSaveTimer.start() : autoSaveTimer.stop();
}

void Session::create(const QString &projectFile)
{
    const QString refusal = Project::whyNotCreate(projectFile);
    showError(refusal);
    if (!refusal.isEmpty() || !close())
        return;
    DialogProjectSetting dialog(forNewProject(lastSettings), {pageName(0)},
                                DialogProjectSetting::Purpose::NewProject, window);
    dialog.exec();
    Project::Opened created = Project::create(projectFile, dialog.settings());
    showError(created.error);
    // Locked once the project has been created. With no project or no lock nothing is begun, and
    // as close() has already run, none is open then.
    if (const FolderLock lock = created.project ? lockFolder(projectFile) : nullptr)
        begin(std::move(created.project), lock);
}

// What cannot be opened leaves the present project open.
void Session::open(const QString &projectFile)
{
    // This local copy keeps the folder locked when close() lets go of folderLock, so no other
    // window can slip in while the same project is opened again.
    const FolderLock lock = lockFolder(projectFile);
    if (!lock)
        return;
    Project::Opened opened = Project::open(projectFile);
    showError(opened.error);
    // lockFolder() returns the present lock itself when the folder is that of the open project.
    const bool isSame = lock == folderLock;
    if (!opened.project || !close())
        return;
    if (isSame) // closing may have saved it
        opened = Project::open(projectFile);
    showError(opened.error);
    if (opened.project)
        begin(std::move(opened.project), lock);
}

// Null when another window has the project, which the user is told. Where no lock can be written or removed,
// there is nothing to protect either. A lock whose program is gone does not count, nor does one that came
// with a copy of the folder: nobody holds that file.
Session::FolderLock Session::lockFolder(const QString &projectFile)
{
    const QFileInfo file(projectFile);
    // A second QLockFile on the same file would fail against this very window, so the existing one
    // is shared.
    if (openProject && QFileInfo(openProject->projectPath) == QFileInfo(file.path()))
        return folderLock;
    const QString path = ProjectFiles{file.path() + u'/'}.lockFile();
    const auto lock = std::make_shared<QLockFile>(path);
    // Zero means that age alone does not make a lock stale, as a project may stay open for days.
    lock->setStaleLockTime(0);
    // After an error other than LockFailedError, such as a folder without write permission, the
    // object returned holds no lock. It is not null, though, and so lets the caller go on.
    if (lock->tryLock() || lock->error() != QLockFile::LockFailedError)
        return lock;
    qint64 process = 0;
    QString host, program;
    lock->getLockInfo(&process, &host, &program);
    // QLockFile writes process id, program, host name and machine id, so index 3 is the machine.
    // When it is missing, the lock is treated as one of this computer.
    const QString machine = readTextLines(path).emptyIfUnread().value(3); // many are called "debian"
    const bool isOwn = machine.isEmpty() || machine == QString::fromLatin1(QSysInfo::machineUniqueId());
    if (!isHeld(path)) {
        if (!isOwn && hidesLocks(file.path()) &&
            !askYesNo(tr("%1 may still be open on the computer %2. Open it all the same?")
                          .arg(file.fileName(), host),
                      tr("Message"), window))
            return nullptr;
        // If the file cannot be removed, the project opens without a lock. If it can but tryLock()
        // fails, another window was quicker, and the message below follows.
        if (!QFile::remove(path) || lock->tryLock())
            return lock;
    }
    showError(isOwn ? tr("%1 is open in another window").arg(file.fileName())
                    : tr("%1 is open on the computer %2. If it is not, delete the file %3")
                          .arg(file.fileName(), host, path));
    return nullptr;
}

void Session::begin(std::unique_ptr<Project> project, const FolderLock &lock)
{
    folderLock = lock;
    replace(std::move(project));
    const QString settingsFile = settingsFileOf(openProject->projectFile());
    if (!QFile::exists(settingsFile))
        showError(tr("There is no settings file %1, so the project has default settings now. Look for its "
                     "settings under another name")
                      .arg(settingsFile));
    // The project is dropped without Project::close(), which leaves the last state for another
    // try.
    if (!offerLastState()) {
        replace(nullptr);
        folderLock.reset();
        return;
    }
    lastSettings = openProject->settings();
    showToTools();
    // The page is opened before the signal, so receivers of pageReplaced find it with its current
    // page set.
    openPage->switchToPage(openProject->lastPage());
    emit pageReplaced(openPage.get());
}

void Session::showToTools() const
{
    if (openProject)
        rememberPath(QStringLiteral("uiprj_path.ini"), openProject->projectFile());
}

void Session::replace(std::unique_ptr<Project> project)
{
    // Both old objects live on in locals until this returns, so receivers of pageReplaced(nullptr)
    // can still reach the old page. Locals go in reverse order, so the page must be declared after
    // the project. For a new project it is begin() that emits the signal.
    const std::unique_ptr<Project> lastProject = std::exchange(openProject, std::move(project));
    const std::unique_ptr<OpenPage> lastPage = std::move(openPage); // goes before its project
    if (openProject) {
        openPage = std::make_unique<OpenPage>(*openProject);
        connect(openPage.get(), &OpenPage::logged, this, &Session::logged);
        connect(openPage.get(), &OpenPage::failed, this, &Session::showError);
    } else {
        emit pageReplaced(nullptr);
    }
}

// False when it stays to be restored.
bool Session::offerLastState()
{
    // Without a last state nothing is asked. Any answer but Yes gives the state up for good.
    if (!openProject->hasLastState() ||
        ask(tr("Last abnormal exit, need to restore the last state?"), tr("Message"),
            QMessageBox::Yes | QMessageBox::No, QMessageBox::Yes, window) != QMessageBox::Yes) {
        showError(openProject->forgetLastState());
        return true;
    }
    QStringList lost;
    const QString error = openProject->restoreLastState(lost);
    showError(lost.join(u'\n'));
    if (!error.isEmpty())
        showError(
            error + u'\n' +
            tr("The last state could not be restored. It is kept: open the project again to restore it"));
    return error.isEmpty();
}

// What could not become a working copy is not saved either.
bool Session::isSaved()
{
    return openPage->keepChanges().isEmpty() && openProject->isSaved();
}

bool Session::keepChanges()
{
    // Must come before keepChanges() of the page, or a value still being typed would be missing
    // from the working copy.
    emit aboutToSave();
    const QString error = openPage->keepChanges();
    showError(error);
    return error.isEmpty();
}

QList<DataDialog *> Session::dataWindows() const
{
    // Found by parentage: a data dialog is saved with the project only if it descends from the
    // window.
    return window->findChildren<DataDialog *>();
}

bool Session::areWindowsSaved() const
{
    const QList<DataDialog *> dialogs = dataWindows();
    return std::none_of(dialogs.begin(), dialogs.end(), std::mem_fn(&DataDialog::hasUnsavedChanges));
}

bool Session::mayReplace(const QStringList &files)
{
    return files.isEmpty() ||
           askYesNo(tr("Another program changed these files since they were opened:\n%1\nReplace them?")
                        .arg(shortList(files)),
                    tr("Message"), window);
}

bool Session::save()
{
    // The order matters: changes are kept before the user is asked about files that changed
    // elsewhere. A No leaves the project unwritten.
    if (!keepChanges() || !mayReplace(openProject->changedElsewhere()))
        return false;
    QStringList errors{openProject->saveAllPages()};
    // Every window is tried even after an error. The empty texts are then removed, so the rest
    // appears in one box and an empty list means success.
    for (DataDialog *dialog : dataWindows())
        errors += dialog->saveChanges();
    errors.removeAll({});
    showError(errors.join(u'\n'));
    if (errors.isEmpty())
        emit saved();
    return errors.isEmpty();
}

bool Session::saveAll()
{
    if (!openProject || !save())
        return false;
    emit logged(tr("Saved %1").arg(openProject->projectFile()));
    // Saving succeeded, but pages whose history is marked unread are still named in the log.
    for (int page = 0; page < openProject->pageCount(); ++page)
        if (openProject->history().isUnread(page))
            emit logged(unreadPageError(page));
    return true;
}

// Writes neither the data windows nor the other pages, and does not emit saved.
bool Session::savePage()
{
    if (!openProject || !keepChanges())
        return false;
    const int page = openPage->currentPage();
    if (!mayReplace(openProject->changedElsewhere(page)))
        return false;
    const QString error = openProject->savePage(page);
    showError(error);
    if (error.isEmpty())
        emit logged(tr("Saved %1").arg(pageName(page)));
    return error.isEmpty();
}

bool Session::close()
{
    if (!openProject)
        return true;
    // Sent before the test below, so that a half typed value counts as a change.
    emit aboutToSave();
    if (!areWindowsSaved() || !isSaved()) {
        const QString name = QFileInfo(openProject->projectFile()).completeBaseName();
        const auto answer =
            ask(tr("Save the changes to %1?").arg(name), tr("Message"),
                QMessageBox::Save | QMessageBox::Discard | QMessageBox::Cancel, QMessageBox::Save, window);
        // Save goes on only if saving worked. Discard goes straight to closing.
        if (answer == QMessageBox::Cancel || (answer == QMessageBox::Save && !save()))
            return false;
    }
    showError(openProject->close());
    replace(nullptr);
    // Released last, when this window no longer has the project.
    folderLock.reset();
    return true;
}

void Session::editSettings()
{
    if (!openProject || !keepChanges())
        return;
    DialogProjectSetting dialog(openProject->settings(), openProject->pageNameList(),
                                DialogProjectSetting::Purpose::Change, window);
    dialog.exec();
    // The dialog runs an event loop, in which the project could have been closed, so it is tested
    // again. Settings that give the same text are not written.
    if (!openProject || settingsText(dialog.settings()) == settingsText(openProject->settings()))
        return;
    lastSettings = dialog.settings();
    showError(openProject->setSettings(lastSettings));
    openPage->reload();
    emit settingsChanged();
}

void Session::keepBuild(const MaterialAreas &placed, const QDateTime &buildTimestamp)
{
    showError(openProject->keepBuild(placed, buildTimestamp));
}

void Session::autoSave()
{
    if (!openProject || openPage->currentPage() < 0)
        return;
    // The history position is compared before and after, so a line is logged only when the
    // automatic save moved it, not at every tick of the timer.
    const int position = openProject->history().position(openPage->currentPage());
    openPage->autoSave();
    if (openProject->history().position(openPage->currentPage()) != position)
        emit logged(tr("Auto Save %1").arg(timeText(QDateTime::currentDateTime(), "hh:mm:ss")));
}

void Session::showError(const QString &error)
{
    if (error.isEmpty())
        return;
    // Logged first, because the box waits for the user.
    emit logged(error);
    showInfoBox(error, tr("Warning"), window);
}
