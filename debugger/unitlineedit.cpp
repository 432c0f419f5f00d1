/*
 * Lays a label over the right end of a line edit and keeps the typed text clear of it.
 */
#include "debugger/unitlineedit.h"

#include <QHBoxLayout>
#include <QLabel>

UnitQLineEdit::UnitQLineEdit(QWidget *parent)
    : QLineEdit(parent)
    , unit(new QLabel(this))
{
    unit->setAttribute(Qt::WA_TransparentForMouseEvents); // a click there still begins the edit
    unit->setForegroundRole(QPalette::PlaceholderText);
    auto *layout = new QHBoxLayout(this);
    layout->setContentsMargins(0, 0, 8, 0);
    layout->addStretch();
    layout->addWidget(unit);
}

void UnitQLineEdit::setUnitText(const QString &text)
{
    // An empty text leaves the last unit standing.
    if (text.isEmpty() || text == unit->text())
        return;
    unit->setText(text);
    setTextMargins(0, 0, unit->sizeHint().width() + 4, 0);
}
