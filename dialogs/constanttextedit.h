// The project's constant texts: numbered texts that static texts show, each with its colour and font in every
// language. The text in the current cell is shown by the current widget, if that shows its number.
#pragma once

#include "dialogs/datadialog.h"
#include "format/constanttexts.h"

class DataTable;
class OpenPage;

class Constanttextedit : public DataDialog
{
    Q_OBJECT

public:
    explicit Constanttextedit(OpenPage &page, QWidget *parent = nullptr);

    int exec() override; // tells the user when the texts cannot be read

private:
    void load(const ConstantTexts &texts);
    void addRow(const ConstantText &text);
    void addText();
    void takeFirstLooks(int row, int column);
    void typeNewText();
    void removeTexts();
    bool mayRemove(const QList<int> &rows); // asks when widgets show them
    void setColour(int row, int column, const QString &colour);
    void setFont(int row, int column, const QString &fontId);
    void choose(int row, int column);
    void preview(int row, int column);
    ConstantText textAt(int row) const;
    QString save() override;
    void discard() override;

    OpenPage &page;
    const QString path;
    int languageCount = 0;  // in the table; some may be hidden
    int lastUsedNumber = 0; // of removed texts: until all is saved, widgets would show a new one with it
    DataTable *table;
};
