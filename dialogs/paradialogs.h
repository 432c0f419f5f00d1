// Opens the window in which a row of the parameter table is edited, and enters what comes of it.
#pragma once

#include "widgets/type.h"

class OpenPage;
class QWidget;
class Zoom;

void openParaDialog(OpenPage &page, int position, const ParaRow &row, const Zoom &zoom, Language language,
                    QWidget *parent);
