// The texts of a page's labels and scrolling texts in every language, and the languages' names. The text in
// the current cell is shown on the canvas.
#pragma once

#include "dialogs/datadialog.h"
#include "project/languagetexts.h"

class OpenPage;
class DataTable;

class LanguageTextEditor : public DataDialog
{
    Q_OBJECT

public:
    // The row of the widget at this position is current first.
    LanguageTextEditor(OpenPage &page, int position, QWidget *parent = nullptr);

    int exec() override; // tells the user when the page's texts cannot be read

private:
    void load(int current);
    void addWidget(int position);
    void preview(int row, const QString &text);
    QString save() override;
    void discard() override;

    OpenPage &page;
    const QString path, namesPath;
    std::optional<LanguageRows> fileRows;
    QVector<int> positions; // of the rows' widgets, after that of the names
    DataTable *table;
};
