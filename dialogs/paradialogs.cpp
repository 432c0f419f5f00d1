#include "dialogs/paradialogs.h"

#include "dialogs/dialoglist.h"
#include "dialogs/languagetexteditor.h"
#include "dialogs/widgetadjustment.h"
#include "page/openpage.h"

namespace {

void editItem(OpenPage &page, int position, int row, const QString &item, Language language, QWidget *parent)
{
    DialogList dialog(page.project(), item, language, parent);
    if (dialog.exec() == QDialog::Accepted)
        page.enterValues(position, {{row, dialog.item()}});
}

} // namespace

void openParaDialog(OpenPage &page, int position, int row, const Zoom &zoom, Language language,
                    QWidget *parent)
{
    const ParaRow shown = page.widget(position).showTable(language, page.facts())[row];
    if (shown.editor.kind == Editor::Part)
        WidgetAdjustment(page, position, row, zoom, parent).exec();
    else if (shown.editor.kind == Editor::Items)
        editItem(page, position, row, shown.text, language, parent);
    else if (shown.editor.kind == Editor::Languages)
        LanguageTextEditor(page, position, parent).exec();
}
