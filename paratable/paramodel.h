// The rows of the current widget, of the selected group or of the page itself.
#pragma once

#include "page/openpage.h"
#include "paratable/rowmodel.h"

#include <QPointer>

class ParaModel : public RowModel
{
    Q_OBJECT

public:
    using RowModel::RowModel;

    void setPage(OpenPage *page);
    int shownWidget() const; // its position in the page; -1 when none is shown
    void setText(int row, const QString &text) override;

private:
    QList<ParaRow> currentRows() const;
    void refresh() override;

    QPointer<OpenPage> page;
    QString shownObject; // a value typed while another widget gets selected still belongs to this one
};
