/*
 * Ties the general row table to an open page. setPage settles typed text, moves the connections
 * over and only then lets the model follow.
 */
#include "paratable/paratable.h"

#include "paratable/paramodel.h"

ParaTable::ParaTable(QWidget *parent)
    : ParaTable(new ParaModel, parent)
{
}

ParaTable::ParaTable(ParaModel *rows, QWidget *parent)
    : RowTable(rows, parent)
    , rows(rows)
{
}

void ParaTable::setPage(OpenPage *newPage)
{
    // Must come first, while the model still points at the page that the text was typed for.
    commitTyped();
    if (page)
        page->disconnect(this);
    page = newPage;
    setProject(page ? &page->project() : nullptr);
    if (page) { // before the rows follow
        connect(page, &OpenPage::selectionChanged, this, &ParaTable::commitTyped);
        connect(page, &OpenPage::opened, this, &ParaTable::dropTyped);
    }
    rows->setPage(page);
}

void ParaTable::openDialog(const ParaRow &row)
{
    emit dialogRequested(rows->shownWidget(), row);
}

// Of a state button only the first picture is named.
int ParaTable::picturesBehind(int row) const
{
    const int position = rows->shownWidget();
    if (position < 0 || rows->row(row).editor.kind != Editor::Picture)
        return 0;
    const IconUse use = page->widget(position).iconUse();
    // The first picture is not counted: states from 10 to 13 give 3.
    return use.kind == IconUse::States ? use.last - use.first : 0;
}
