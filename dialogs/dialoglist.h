// Edits one item of an encoder's list: what a press or a turn of the rotary encoder does.
#pragma once

#include "widgets/type.h"

#include <QDialog>

class EncoderItemModel;
class Project;
class QComboBox;
class QStackedWidget;
class RowTable;

class DialogList : public QDialog
{
    Q_OBJECT

public:
    DialogList(Project &project, const QString &item, Language language, QWidget *parent = nullptr);

    QString item() const;
    void accept() override;

private:
    void showTable();

    const QString original;
    bool isReplaced = false; // an item of a kind that cannot be edited stays, unless it is
    EncoderItemModel *model;
    RowTable *table;
    QComboBox *kinds;
    QStackedWidget *stack;
};
