/*
 * Shows the time of a build, which cannot be edited here, beside a check box whose state is the
 * dialog's one answer. Nothing is stored: isFixed() returns the box's state after Cancel as well
 * as after OK, so a caller has to look at the dialog's result before using it.
 */
#include "dialogs/dialogtime.h"

#include <QCheckBox>
#include <QDateTimeEdit>
#include <QDialogButtonBox>
#include <QGridLayout>

DialogTime::DialogTime(const QDateTime &buildTimestamp, bool isFixed, QWidget *parent)
    : QDialog(parent)
    , fixedTimestamp(new QCheckBox(tr("Fixed Timestamp")))
{
    setWindowTitle(tr("File Timestamp"));
    fixedTimestamp->setChecked(isFixed);
    auto *time = new QDateTimeEdit(buildTimestamp);
    time->setDisplayFormat(QStringLiteral("yyyy/M/d H:mm:ss"));
    time->setReadOnly(true);
    // Read-only still allows focus, so this keeps Tab and clicks from entering the field.
    time->setFocusPolicy(Qt::NoFocus);
    time->setButtonSymbols(QDateTimeEdit::NoButtons);
    time->setAlignment(Qt::AlignCenter);
    auto *buttons = new QDialogButtonBox(QDialogButtonBox::Ok | QDialogButtonBox::Cancel);
    connect(buttons, &QDialogButtonBox::accepted, this, &DialogTime::accept);
    connect(buttons, &QDialogButtonBox::rejected, this, &DialogTime::reject);
    auto *grid = new QGridLayout(this);
    grid->addWidget(time, 0, 0);
    grid->addWidget(fixedTimestamp, 0, 1);
    grid->addWidget(buttons, 1, 0, 1, 2);
}

bool DialogTime::isFixed() const
{
    return fixedTimestamp->isChecked();
}
