#include "dialogs/datadialog.h"

#include "dialogs/datatable.h"
#include "look/messages.h"

#include <QBoxLayout>
#include <QCoreApplication>
#include <QDialogButtonBox>
#include <QEvent>
#include <QPushButton>

DataDialog::DataDialog(const char *question, QWidget *parent)
    : QDialog(parent)
    , content(new QVBoxLayout)
    , question(question)
    , buttons(new QDialogButtonBox)
{
    connect(buttons, &QDialogButtonBox::accepted, this, &DataDialog::accept);
    connect(buttons, &QDialogButtonBox::rejected, this, &DataDialog::cancel);
    auto *layout = new QVBoxLayout(this);
    layout->addLayout(content, 1);
    layout->addWidget(buttons);
    prepareButtons(); // in their window: it is theirs that one is the default
}

// A click on them leaves the cell open that is typed into, so that a text can still be refused.
void DataDialog::prepareButtons()
{
    buttons->setStandardButtons(QDialogButtonBox::Ok | QDialogButtonBox::Cancel);
    for (QAbstractButton *button : buttons->buttons())
        button->setFocusPolicy(Qt::TabFocus);
    buttons->button(QDialogButtonBox::Ok)->setDefault(true);
}

void DataDialog::openBelowPage(int width)
{
    constexpr int height = 340, frame = 36;
    resize(width, height);
    if (const QWidget *designer = parentWidget())
        move(designer->geometry().center().x() - width / 2, designer->geometry().bottom() - height - frame);
}

// The table is what the window is for, though the buttons were there first.
void DataDialog::showEvent(QShowEvent *event)
{
    QDialog::showEvent(event);
    findChild<DataTable *>()->setFocus();
}

void DataDialog::changeEvent(QEvent *event)
{
    QDialog::changeEvent(event);
    if (event->type() != QEvent::LanguageChange)
        return;
    prepareButtons(); // which names them anew
    retranslate();
}

bool DataDialog::endTyping()
{
    bool isEntered = true;
    for (DataTable *table : findChildren<DataTable *>())
        isEntered &= table->commitTyped();
    return isEntered;
}

void DataDialog::accept()
{
    if (!endTyping())
        return;
    // Others may have written a file whose window stays open. Modal ones offer more than their files hold.
    const QString error = hasChanges || isModal() ? save() : QString();
    if (!error.isEmpty())
        return showMessage(error, this);
    hasChanges = false;
    QDialog::accept();
}

void DataDialog::cancel()
{
    endTyping(); // else it would be shown after all
    hasChanges = false;
    discard();
    QDialog::reject();
}

void DataDialog::reject()
{
    if (!endTyping())
        return;
    const auto answer =
        hasChanges ? ask(QCoreApplication::translate(metaObject()->className(), question), tr("Quit"),
                         QMessageBox::Yes | QMessageBox::No | QMessageBox::Cancel, QMessageBox::Yes, this)
                   : QMessageBox::No;
    if (answer == QMessageBox::Yes)
        accept();
    else if (answer == QMessageBox::No)
        cancel();
}

bool DataDialog::hasUnsavedChanges()
{
    endTyping();
    return hasChanges;
}

QString DataDialog::saveChanges()
{
    if (!hasUnsavedChanges())
        return {};
    const QString error = save();
    hasChanges = !error.isEmpty();
    if (!hasChanges)
        return {};
    raise();
    return windowTitle() + QStringLiteral(": ") + error;
}

void showReadError(const QString &path, QWidget *parent)
{
    showInfoBox(DataDialog::tr("Read fail,please check the path!") + u'\n' + path, DataDialog::tr("Warning"),
                parent);
}
