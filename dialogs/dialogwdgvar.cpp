/*
 * Asks for an address and a yes or no, and hands both back through getters without storing them.
 * The getters read the fields whatever button closed the dialog, so a caller has to check its
 * result first.
 */
#include "dialogs/dialogwdgvar.h"

#include "common/text.h"

#include <QCheckBox>
#include <QDialogButtonBox>
#include <QFormLayout>
#include <QLineEdit>
#include <QPushButton>

DialogWdgVar::DialogWdgVar(int nextWriteAddr, bool pasteAutoAddress, QWidget *parent)
    : QDialog(parent)
    , address(new QLineEdit(intToHexText(nextWriteAddr, 4)))
    , isAutomatic(new QCheckBox)
{
    setWindowTitle(tr("WriteAddr Setting"));
    isAutomatic->setChecked(pasteAutoAddress);
    isAutomatic->setMinimumHeight(address->sizeHint().height()); // else it floats above its label
    auto *buttons = new QDialogButtonBox(QDialogButtonBox::Ok | QDialogButtonBox::Cancel);
    // OK follows each change of the text and is disabled while no address can be read from it. The
    // initial text does not pass through this check.
    connect(address, &QLineEdit::textChanged, this, [=](const QString &typed) {
        buttons->button(QDialogButtonBox::Ok)->setEnabled(typedAddress(typed).has_value());
    });
    connect(buttons, &QDialogButtonBox::accepted, this, &DialogWdgVar::accept);
    connect(buttons, &QDialogButtonBox::rejected, this, &DialogWdgVar::reject);
    auto *form = new QFormLayout(this);
    form->addRow(tr("Paste Auto Address: "), isAutomatic);
    form->addRow(tr("New WriteAddr:"), address);
    form->addRow(buttons);
    address->setFocus();
}

int DialogWdgVar::nextWriteAddr() const
{
    // Gives 0 for text that cannot be read as a number.
    return typedNumber(address->text(), 16).value_or(0);
}

bool DialogWdgVar::pasteAutoAddress() const
{
    return isAutomatic->isChecked();
}
