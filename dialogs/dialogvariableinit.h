// The values that variables start with: an address and its data in each row. Data is typed as hexadecimal
// bytes, or as values or a text in an editor of its own.
#pragma once

#include "dialogs/datadialog.h"
#include "project/variableinit.h"

class DataTable;
class DirectEditor;
class QCheckBox;

class DialogVariableInit : public DataDialog
{
    Q_OBJECT

public:
    // Whether builds use the file is not part of it.
    DialogVariableInit(const QString &path, bool isUsed, QWidget *parent = nullptr);

    int exec() override; // tells the user when the file cannot be read
    bool isUsed() const;

private:
    bool hasValues() const; // for at least one variable
    void addSpareRow();
    void showNumbers(int row);
    void openMenu(const QPoint &point);
    void editData(int row);
    QString save() override;

    const QString path;
    DataTable *table;
    DirectEditor *editor;
    QCheckBox *isUsedBox;
    bool isReadable;
};
