/*
 * Edits a copy of the areas, one row for each kind, and hands it out through areas(). A new length
 * goes through setReserve() into the copy, and showAreas() then refills the rows, so that whatever
 * else changed with it shows too. The check box is read at OK; until then the copy keeps its old
 * areFixed.
 */
#include "dialogs/dialogmaterialaddr.h"

#include <QCheckBox>
#include <QDialogButtonBox>
#include <QGridLayout>
#include <QLabel>
#include <QSpinBox>

namespace {

QString numberText(const MaterialArea::Number &number)
{
    return number ? QString::number(*number) : QStringLiteral("-");
}

} // namespace

Dialogmaterialaddr::Dialogmaterialaddr(const MaterialAreas &areas, int blockKb, QWidget *parent)
    : QDialog(parent)
    , edited(areas)
    , blockKb(blockKb)
    , areFixed(new QCheckBox(tr("OTA Update Addr")))
{
    setWindowTitle(tr("OTA Update Addr Setting"));
    areFixed->setChecked(areas.areFixed);

    auto *grid = new QGridLayout(this);
    grid->setHorizontalSpacing(24);
    grid->addWidget(areFixed, 0, 0, 1, 4);
    const QString captions[]{tr("Start Addr"), tr("Current Material Length"), tr("Reserved Length")};
    for (int column = 0; column < 3; ++column)
        grid->addWidget(new QLabel(captions[column]), 1, column + 1, Qt::AlignRight);

    // In the order of MaterialAreas::Kind, as the same index picks name, area and row: index 0
    // stands in grid row 2, below the check box and the captions.
    const QString names[]{tr("Font"),  tr("MultiLanguage"), tr("WAV"),        tr("GIF"),
                          tr("Image"), tr("Icon"),          tr("Static Text")};
    constexpr int mostKb = 1024 * 1024;
    for (int kind = 0; kind < MaterialAreas::KindCount; ++kind) {
        const int row = kind + 2;
        starts[kind] = new QLabel;
        sizes[kind] = new QLabel;
        QSpinBox *reserve = reserves[kind] = new QSpinBox;
        reserve->setRange(0, mostKb);
        reserve->setSingleStep(blockKb);
        reserve->setSuffix(QStringLiteral(" k"));
        reserve->setAlignment(Qt::AlignRight);
        // Typing 128 would else set 1, then 12, then 128.
        reserve->setKeyboardTracking(false); // a length counts once it is complete
        // Set before the signal is connected, so an unknown length shows as 0 but is not written
        // into the copy as 0.
        reserve->setValue(int(areas.areas[kind].reserve.value_or(0)));
        grid->addWidget(new QLabel(names[kind]), row, 0);
        grid->addWidget(starts[kind], row, 1, Qt::AlignRight);
        grid->addWidget(sizes[kind], row, 2, Qt::AlignRight);
        grid->addWidget(reserve, row, 3);
        connect(reserve, QOverload<int>::of(&QSpinBox::valueChanged), this, [=, this](int kilobytes) {
            edited.setReserve(MaterialAreas::Kind(kind), kilobytes, this->blockKb);
            showAreas();
        });
    }

    auto *buttons = new QDialogButtonBox(QDialogButtonBox::Ok | QDialogButtonBox::Cancel);
    connect(buttons, &QDialogButtonBox::accepted, this, &Dialogmaterialaddr::accept);
    connect(buttons, &QDialogButtonBox::rejected, this, &Dialogmaterialaddr::reject);
    grid->addWidget(buttons, MaterialAreas::KindCount + 2, 0, 1, 4);
    showAreas();
}

void Dialogmaterialaddr::showAreas()
{
    for (int kind = 0; kind < MaterialAreas::KindCount; ++kind) {
        const MaterialArea &area = edited.areas[kind];
        starts[kind]->setText(numberText(area.start));
        sizes[kind]->setText(numberText(area.currentSize));
        // Without it, setValue() could call setReserve() again in the middle of the refill.
        const QSignalBlocker blocker(reserves[kind]);
        reserves[kind]->setValue(int(area.reserve.value_or(0)));
    }
}

void Dialogmaterialaddr::accept()
{
    // A number still being typed is not in the copy yet; this sends its valueChanged before the
    // dialog closes.
    for (QSpinBox *reserve : reserves)
        reserve->interpretText();
    edited.areFixed = areFixed->isChecked();
    QDialog::accept();
}
