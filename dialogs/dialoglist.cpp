/*
 * Parses the item's text into a model that the table edits; without a parsed item, a hint takes
 * the table's place. New and Clear replace the model's item and set isReplaced, by which item()
 * tells a cleared item from one that could not be parsed. OK enters an open cell before it
 * completes the model, and the caller then fetches the text with item().
 */
#include "dialogs/dialoglist.h"

#include "dialogs/encoderitemmodel.h"
#include "paratable/rowtable.h"

#include <QBoxLayout>
#include <QComboBox>
#include <QDialogButtonBox>
#include <QLabel>
#include <QPushButton>
#include <QStackedWidget>

DialogList::DialogList(Project &project, const QString &item, Language language, QWidget *parent)
    : QDialog(parent)
    , original(item)
    , model(new EncoderItemModel)
    , table(new RowTable(model))
    , kinds(new QComboBox)
    , stack(new QStackedWidget)
{
    setWindowTitle(tr("Encoder function"));
    table->setProject(&project);
    table->setLanguage(language);
    kinds->addItems({tr("Click"), tr("Rotation"), tr("Combo")});

    auto *hint = new QLabel(tr("Please select a sub-function before setting para"));
    hint->setAlignment(Qt::AlignCenter);
    hint->setWordWrap(true);
    stack->addWidget(table);
    stack->addWidget(hint);

    auto *startItem = new QPushButton(tr("New"));
    auto *clear = new QPushButton(tr("Clear"));
    // Else Enter in the dialog could press one of them and throw the item away.
    for (QPushButton *button : {startItem, clear})
        button->setAutoDefault(false);
    connect(startItem, &QPushButton::clicked, this, [this] {
        isReplaced = true;
        // The kinds count from 1 and the list from 0: Rotation, at index 1, starts an item of kind
        // 2. Choosing in the list alone changes nothing.
        model->setItem(encoder_NewItem(EncoderKind(kinds->currentIndex() + 1)));
        showTable();
    });
    connect(clear, &QPushButton::clicked, this, [this] {
        isReplaced = true;
        model->setItem(nullptr);
        showTable();
    });

    auto *buttons = new QDialogButtonBox(QDialogButtonBox::Ok | QDialogButtonBox::Cancel);
    connect(buttons, &QDialogButtonBox::accepted, this, &DialogList::accept);
    connect(buttons, &QDialogButtonBox::rejected, this, &DialogList::reject);

    auto *top = new QHBoxLayout;
    top->addWidget(kinds, 1);
    top->addWidget(startItem);
    top->addWidget(clear);
    auto *layout = new QVBoxLayout(this);
    layout->addLayout(top);
    layout->addWidget(stack, 1);
    layout->addWidget(buttons);
    resize(460, 620);

    model->setItem(encoder_ParseItem(item));
    if (model->item())
        kinds->setCurrentIndex(model->item()->controlMode - 1);
    showTable();
}

void DialogList::showTable()
{
    stack->setCurrentIndex(model->item() ? 0 : 1);
}

QString DialogList::item() const
{
    if (model->item())
        return model->item()->text();
    // NULL stands for an item that was cleared here; one that could not be parsed goes back letter
    // for letter.
    return isReplaced ? QStringLiteral("NULL") : original;
}

void DialogList::accept()
{
    table->commitTyped();
    model->complete();
    QDialog::accept();
}
