// The commands that the module sends as a Modbus master. The project's own list is edited; others can be
// taken in and written out. The window stays open beside the designer's.
#pragma once

#include "dialogs/datadialog.h"
#include "project/commandlist.h"

class DataTable;
class QPushButton;

class DialogModbus : public DataDialog
{
    Q_OBJECT

public:
    explicit DialogModbus(const QString &commandListFile, QWidget *parent = nullptr);

private:
    void load(const ModbusCommands &commands);
    void insertRow(int row, const ModbusCommand &command = {});
    void setRow(int row, const ModbusCommand &command);
    ModbusCommand rowAt(int row) const;
    void selectFinished(int row);
    void addSpareRow();
    void swapRows(int row, int other);
    void removeRow(int row);
    void choose(int row, int column);
    void openMenu(const QPoint &point);

    void importCommands();
    void exportCommands();
    QString takeCommands(ModbusCommands &commands); // an error text for the user while one is incomplete
    QString save() override;
    void retranslate() override;

    const QString path;
    DataTable *table;
    QPushButton *importButton, *exportButton;
};
