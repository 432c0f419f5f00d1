/*
 * Picks the dialog by the kind of the row's editor; a kind other than the three tested opens
 * nothing. Only the list's result is entered here, while the other two are given the page and
 * position.
 */
#include "dialogs/paradialogs.h"

#include "dialogs/dialoglist.h"
#include "dialogs/languagetexteditor.h"
#include "dialogs/widgetadjustment.h"
#include "page/openpage.h"

namespace {

void editItem(OpenPage &page, int position, const ParaRow &row, Language language, QWidget *parent)
{
    DialogList dialog(page.project(), row.text, language, parent);
    // A cancelled list enters nothing, so the row keeps its text.
    if (dialog.exec() == QDialog::Accepted)
        page.enterValues(position, {{row.key, dialog.item()}});
}

} // namespace

void openParaDialog(OpenPage &page, int position, const ParaRow &row, const Zoom &zoom, Language language,
                    QWidget *parent)
{
    if (row.editor.kind == Editor::Part)
        WidgetAdjustment(page, position, row, zoom, parent).exec();
    else if (row.editor.kind == Editor::Items)
        editItem(page, position, row, language, parent);
    else if (row.editor.kind == Editor::Languages)
        LanguageTextEditor(page, position, parent).exec();
}
