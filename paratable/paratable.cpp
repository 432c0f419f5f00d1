#include "paratable/paratable.h"

#include "paratable/paramodel.h"

#include <QHeaderView>

ParaTable::ParaTable(QWidget *parent)
    : QTableView(parent)
    , model(new ParaModel(this))
{
    setModel(model);
    verticalHeader()->hide();
    horizontalHeader()->setStretchLastSection(true);
    horizontalHeader()->resizeSection(ParaModel::CaptionColumn, 130);
    setAlternatingRowColors(true);
}

void ParaTable::setPage(OpenPage *newPage)
{
    commitTyped();
    page = newPage;
    model->setPage(page);
}

void ParaTable::setLanguage(Language language)
{
    commitTyped();
    model->setLanguage(language);
}

void ParaTable::commitTyped()
{
    if (state() == EditingState)
        setFocus(); // takes it from the cell's editor, which then hands in its text
}
