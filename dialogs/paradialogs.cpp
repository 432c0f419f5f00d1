#include "dialogs/paradialogs.h"

#include "dialogs/dialoglist.h"
#include "dialogs/languagetexteditor.h"
#include "dialogs/widgetadjustment.h"
#include "page/openpage.h"

namespace {

void editItem(OpenPage &page, int position, int item, Language language, QWidget *parent)
{
    const WidgetPara &widget = page.widget(position);
    const QList<ParaRow> rows = widget.showTable(language, page.facts());
    for (int row = 0; row < rows.size(); ++row)
        if (rows[row].editor.kind == Editor::Items && rows[row].editor.part == item) {
            DialogList dialog(page.project(), rows[row].text, language, parent);
            if (dialog.exec() == QDialog::Accepted)
                page.enterValues(position, {{row, dialog.item()}});
        }
}

} // namespace

void openParaDialog(OpenPage &page, int position, const Editor &editor, const Zoom &zoom, Language language,
                    QWidget *parent)
{
    if (editor.kind == Editor::Part)
        WidgetAdjustment(page, position, editor.part, zoom, parent).exec();
    else if (editor.kind == Editor::Items)
        editItem(page, position, editor.part, language, parent);
    else if (editor.kind == Editor::Languages)
        LanguageTextEditor(page, position, parent).exec();
}
