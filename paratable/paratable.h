// The parameters of the current widget, of the selected group or of the page itself.
#pragma once

#include "page/openpage.h"
#include "paratable/rowtable.h"

#include <QPointer>

class ParaModel;

class ParaTable : public RowTable
{
    Q_OBJECT

public:
    explicit ParaTable(QWidget *parent = nullptr);

    void setPage(OpenPage *page); // null while no project is open

signals:
    // The row is edited in a window of its own (Editor::Part, Items and Languages), which changes the page.
    void dialogRequested(int position, const ParaRow &row);

private:
    explicit ParaTable(ParaModel *rows, QWidget *parent);
    void openDialog(const ParaRow &row) override;
    int picturesBehind(int row) const override;

    QPointer<OpenPage> page;
    ParaModel *rows;
};
