#include "dialogs/datadialog.h"

#include "look/messages.h"
#include "dialogs/datatable.h"

#include <QBoxLayout>
#include <QDialogButtonBox>

DataDialog::DataDialog(const QString &question, QWidget *parent)
    : QDialog(parent)
    , content(new QVBoxLayout)
    , question(question)
{
    auto *buttons = new QDialogButtonBox(QDialogButtonBox::Ok | QDialogButtonBox::Cancel);
    connect(buttons, &QDialogButtonBox::accepted, this, &DataDialog::accept);
    connect(buttons, &QDialogButtonBox::rejected, this, &DataDialog::cancel);
    auto *layout = new QVBoxLayout(this);
    layout->addLayout(content, 1);
    layout->addWidget(buttons);
}

// The table is what the window is for, though the buttons were there first.
void DataDialog::showEvent(QShowEvent *event)
{
    QDialog::showEvent(event);
    findChild<DataTable *>()->setFocus();
}

void DataDialog::endTyping()
{
    for (DataTable *table : findChildren<DataTable *>())
        table->commitTyped();
}

void DataDialog::accept()
{
    endTyping();
    if (!save())
        return;
    hasChanges = false;
    QDialog::accept();
}

void DataDialog::cancel()
{
    hasChanges = false;
    reject();
}

void DataDialog::reject()
{
    leave(QMessageBox::Yes | QMessageBox::No | QMessageBox::Cancel);
}

void DataDialog::closeWithProject()
{
    leave(QMessageBox::Yes | QMessageBox::No);
}

void DataDialog::leave(QMessageBox::StandardButtons answers)
{
    const auto answer =
        hasChanges ? ask(question, tr("Quit"), answers, QMessageBox::Yes, this) : QMessageBox::No;
    if (answer == QMessageBox::Yes) {
        accept();
    } else if (answer == QMessageBox::No) {
        hasChanges = false;
        discard();
        QDialog::reject();
    }
}

void showSaveError(const QString &path, QWidget *parent)
{
    showMessage(DataDialog::tr("Save the file failed") + u'\n' + path, parent);
}

void showReadError(const QString &path, QWidget *parent)
{
    showInfoBox(DataDialog::tr("Read fail,please check the path!") + u'\n' + path, DataDialog::tr("Warning"),
                parent);
}
