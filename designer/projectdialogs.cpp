/*
 * Opens the dialogs for the project's data and writes back what they return. Modal ones are built,
 * run and evaluated in one method, while three others are kept in QPointers and reused as long as
 * they are open. follow() ties these three to the session: a new page connects them to page
 * changes, and null cancels them. The edit methods use the session's project or page without a
 * test, so they need an open project.
 */
#include "designer/projectdialogs.h"

#include "designer/session.h"
#include "dialogs/constanttextedit.h"
#include "dialogs/dialogmaterialaddr.h"
#include "dialogs/dialogmodbus.h"
#include "dialogs/dialogtime.h"
#include "dialogs/dialogvariablecontrol.h"
#include "dialogs/dialogvariableinit.h"
#include "dialogs/dialogwdgvar.h"
#include "look/messages.h"

namespace {

void showBeside(QDialog &dialog)
{
    // Closing deletes the dialog, which clears the QPointer to it, so the next call makes a new
    // one.
    dialog.setAttribute(Qt::WA_DeleteOnClose);
    dialog.show();
    dialog.raise();
    dialog.activateWindow();
}

void showBesideIfReadable(DataDialog *dialog, const QString &file)
{
    if (dialog->isReadable())
        return showBeside(*dialog);
    // The parent is read before the delete, as the error box still needs it.
    QWidget *const window = dialog->parentWidget();
    delete dialog;
    showReadError(file, window);
}

} // namespace

ProjectDialogs::ProjectDialogs(Session *session, QWidget *window)
    : QObject(window)
    , session(session)
    , window(window)
{
    connect(session, &Session::pageReplaced, this, &ProjectDialogs::follow);
}

void ProjectDialogs::follow(OpenPage *page)
{
    if (page) {
        // Each project brings a new OpenPage, so this is connected anew. The connection ends with
        // that page.
        connect(page, &OpenPage::opened, this, &ProjectDialogs::showVariableBatches);
        return;
    }
    for (DataDialog *dialog : std::initializer_list<DataDialog *>{commands, variableBatches, variableInits})
        if (dialog)
            dialog->cancel(); // the session has asked
    // A dialog that deletes itself on closing does so later, from the event loop. Cleared here,
    // the pointers cannot lead the next project to a window of the last one.
    commands = nullptr;
    variableBatches = nullptr;
    variableInits = nullptr;
}

void ProjectDialogs::editConstantTexts()
{
    Constanttextedit(*session->page(), window).exec();
}

void ProjectDialogs::editVariableInits()
{
    Project &project = *session->project();
    if (!variableInits)
        variableInits = new DialogVariableInit(project, window);
    showBesideIfReadable(variableInits, project.variableInitFile());
}

void ProjectDialogs::editVariableBatches()
{
    if (!variableBatches)
        variableBatches = new DialogVariablecontrol(window);
    // Filled before it is shown, and again whenever a page is opened.
    showVariableBatches();
    showBeside(*variableBatches);
}

void ProjectDialogs::showVariableBatches()
{
    const int page = session->page()->currentPage();
    if (variableBatches)
        variableBatches->showPage(page, session->project()->variableControlFile(page));
}

// Else what is typed for a page without a list would land on the cleaned one.
void ProjectDialogs::saveVariableBatches()
{
    if (!variableBatches)
        return;
    const QString error = variableBatches->saveChanges();
    if (!error.isEmpty())
        showInfoBox(error, tr("Warning"), window);
}

void ProjectDialogs::editCommands()
{
    const QString file = session->project()->commandListFile();
    if (!commands)
        commands = new DialogModbus(file, window);
    showBesideIfReadable(commands, file);
}

void ProjectDialogs::editMaterialAreas()
{
    // The areas are written only if the dialog was accepted.
    Project &project = *session->project();
    Dialogmaterialaddr dialog(project.materialAreas(), project.settings().materialBlockKb(), window);
    if (dialog.exec() == QDialog::Accepted)
        finishChange(project.setMaterialAreas(dialog.areas()));
}

void ProjectDialogs::editWriteAddresses()
{
    OpenPage &page = *session->page();
    DialogWdgVar dialog(page.nextWriteAddr, page.pasteAutoAddress, window);
    if (dialog.exec() != QDialog::Accepted)
        return;
    // These two values are set on the open page object directly, not through changeSettings().
    page.nextWriteAddr = dialog.nextWriteAddr();
    page.pasteAutoAddress = dialog.pasteAutoAddress();
}

void ProjectDialogs::editTimestamp()
{
    ProjectSettings settings = session->project()->settings();
    DialogTime dialog(settings.buildTimestamp, settings.fixedTimestamp, window);
    // Only the choice between fixed and not fixed is taken over. Accepting without changing it
    // writes nothing.
    if (dialog.exec() != QDialog::Accepted || dialog.isFixed() == settings.fixedTimestamp)
        return;
    settings.fixedTimestamp = dialog.isFixed();
    changeSettings(settings);
}

void ProjectDialogs::changeSettings(const ProjectSettings &settings)
{
    finishChange(session->project()->setSettings(settings));
}

void ProjectDialogs::finishChange(const QString &error)
{
    // Emitted after a failure too, and before the box, which waits for the user.
    emit settingsChanged();
    if (!error.isEmpty())
        showInfoBox(error, tr("Warning"), window);
}
