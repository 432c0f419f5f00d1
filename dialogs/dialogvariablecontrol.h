// A page's numbered batches of variable writes. The window stays open beside the designer's and follows the
// page that is shown there.
#pragma once

#include "dialogs/datadialog.h"
#include "dialogs/filewatch.h"
#include "project/variablecontrol.h"

#include <array>

class DataTable;
class QLabel;
class QPushButton;

class DialogVariablecontrol : public DataDialog
{
    Q_OBJECT

public:
    explicit DialogVariablecontrol(QWidget *parent = nullptr);

    // What was typed for the last page is saved first, unless its file has changed since.
    void showPage(int page, const QString &path);

private:
    void load(const QString &path);
    void showBatches();
    void showWrites(int batch);
    void takeWrite(int row);
    void addBatch();
    void removeBatch();
    void addWrite();
    void typeInto(int write);
    void removeWrite();
    void showLength();
    void showPlace();
    VariableBatch &current() { return batches[shownBatch]; }
    QString save() override;
    void retranslate() override;

    FileWatch file;
    VariableBatches batches; // never empty; numbered by position
    int shownPage = 0, shownBatch = 0;
    QLabel *pageLabel, *batchLabel;
    std::array<QPushButton *, 2> addButtons, deleteButtons;
    DataTable *batchTable, *writeTable;
};
