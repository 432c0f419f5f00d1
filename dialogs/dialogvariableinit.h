// The values that variables start with: an address and its data in each row. Data is typed as hexadecimal
// bytes, or as values or a text in an editor of its own. The window stays open beside the designer's.
#pragma once

#include "dialogs/datadialog.h"

class DataTable;
class DirectEditor;
class Project;
class QCheckBox;

class DialogVariableInit : public DataDialog
{
    Q_OBJECT

public:
    explicit DialogVariableInit(Project &project, QWidget *parent = nullptr);

private:
    bool hasValues() const; // for at least one variable
    void addSpareRow();
    void showNumbers(int row);
    void openMenu(const QPoint &point);
    void editData(int row);
    QString save() override;
    void retranslate() override;

    Project &project;
    DataTable *table;
    DirectEditor *editor = nullptr;
    QCheckBox *isUsedBox; // by the builds
};
