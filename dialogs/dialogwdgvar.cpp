#include "dialogs/dialogwdgvar.h"

#include "common/text.h"

#include <QCheckBox>
#include <QDialogButtonBox>
#include <QFormLayout>
#include <QLineEdit>

DialogWdgVar::DialogWdgVar(int nextWriteAddr, bool pasteAutoAddress, QWidget *parent)
    : QDialog(parent)
    , address(new QLineEdit(intToHexText(nextWriteAddr, 4)))
    , isAutomatic(new QCheckBox)
{
    setWindowTitle(tr("WriteAddr Setting"));
    isAutomatic->setChecked(pasteAutoAddress);
    auto *buttons = new QDialogButtonBox(QDialogButtonBox::Ok | QDialogButtonBox::Cancel);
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
    return quint16(hexTextToInt(address->text()));
}

bool DialogWdgVar::pasteAutoAddress() const
{
    return isAutomatic->isChecked();
}
