// The page's own rows, shown while no widget is current.
#pragma once

#include "page/pagepara.h"
#include "widgets/type.h"

QList<ParaRow> pageRows(const PagePara &page, Language language);
void applyPageRow(PagePara &page, int row, const QString &text);
