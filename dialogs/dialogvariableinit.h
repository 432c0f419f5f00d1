// The values that variables start with: an address and its data in each row. Data is typed as hexadecimal
// bytes, or as values or a text in an editor of its own. The window stays open beside the designer's.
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
    DialogVariableInit(const QString &path, bool isUsed, QWidget *parent = nullptr);

signals:
    void usedChanged(bool isUsed); // by the builds: that is not part of the file

private:
    bool hasValues() const; // for at least one variable
    void addSpareRow();
    void showNumbers(int row);
    void openMenu(const QPoint &point);
    void editData(int row);
    QString save() override;
    void retranslate() override;
    void discard() override;

    const QString path;
    bool wasUsed; // when it was last saved
    DataTable *table;
    DirectEditor *editor = nullptr;
    QCheckBox *isUsedBox;
};
