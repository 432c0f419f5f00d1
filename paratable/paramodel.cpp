/*
 * Supplies the table with rows for whatever is current in the open page: a widget, a selected
 * group or the page itself. Signals of the page lead to refresh, which builds all rows afresh and
 * either updates them in place or resets the model. The name of the object shown is kept beside
 * the rows, and setText sends an edit to that object, not to the one that is current by then.
 */
#include "paratable/paramodel.h"

#include <QRect>

namespace {

// Where the page or a group lies, which is not changed here.
QList<ParaRow> placeRows(const QRect &place, Language language)
{
    const bool isChinese = language == Language::Chinese;
    const auto row = [&](const char *english, const char *chinese, int number) {
        return ParaRow{
            {}, QString::fromUtf8(isChinese ? chinese : english), QString::number(number), edit::fixed};
    };
    return {row("X", "X坐标", place.x()), row("Y", "Y坐标", place.y()), row("W", "宽度", place.width()),
            row("H", "高度", place.height())};
}

QList<ParaRow> pageRows(const OpenPage &page, Language language)
{
    const PagePara &para = page.pagePara();
    QList<ParaRow> rows = para.showTable(language, page.facts());
    // Place rows go in one after another at 1 to 4, which gives name, X, Y, W, H and then the
    // rest. The table must therefore start with the name.
    int next = 1; // below the name
    for (const ParaRow &row : placeRows({0, 0, para.W, para.H}, language))
        rows.insert(next++, row);
    return rows;
}

QList<ParaRow> groupRows(const OpenPage &page, Language language)
{
    QRect area;
    for (int position : page.selection()) {
        const WidgetPara &widget = page.widget(position);
        // Uniting with the empty start gives the first widget's own area. Widgets at 10,10 sized
        // 20x20 and at 50,40 sized 10x10 give 10,10 sized 50x40.
        area |= QRect(widget.X, widget.Y, widget.W, widget.H);
    }
    const ParaRow name =
        language == Language::Chinese
            ? ParaRow{{}, QStringLiteral("名称"), QStringLiteral("选择区域"), edit::fixed}
            : ParaRow{{}, QStringLiteral("name"), QStringLiteral("Select area"), edit::fixed};
    return QList<ParaRow>{name} + placeRows(area, language);
}

// The rows of a font tell of its file as it is now, not as it was at the widget's last edit.
QList<ParaRow> widgetRows(const WidgetPara &widget, Language language, const ProjectFacts &project)
{
    const QList<ParaRow> rows = widget.showTable(language, project);
    if (std::none_of(rows.begin(), rows.end(),
                     [](const ParaRow &row) { return row.editor.kind == Editor::Font; }))
        return rows;
    // The refresh works on a copy, so showing a font's present state does not alter the widget in
    // the page.
    const WidgetPtr present = widget.type->copy(widget);
    present->refresh(project);
    return present->showTable(language, project);
}

const QString pageObject = QStringLiteral("Page");

// A group has no name of its own and gives an empty text, so one group followed by another counts
// as the same object.
QString currentObject(const OpenPage &page)
{
    if (page.currentWidget() >= 0)
        return page.widget(page.currentWidget()).objectName;
    return page.selection().empty() ? pageObject : QString();
}

bool haveSameCaptions(const QList<ParaRow> &a, const QList<ParaRow> &b)
{
    return std::equal(a.begin(), a.end(), b.begin(), b.end(),
                      [](const ParaRow &a, const ParaRow &b) { return a.caption == b.caption; });
}

} // namespace

void ParaModel::setPage(OpenPage *newPage)
{
    // Without this the former page would go on refreshing the rows after another has taken its
    // place.
    if (page)
        page->disconnect(this);
    page = newPage;
    if (page) {
        connect(page, &OpenPage::opened, this, &ParaModel::refresh);
        connect(page, &OpenPage::pageParaChanged, this, &ParaModel::refresh);
        connect(page, &OpenPage::widgetsChanged, this, &ParaModel::refresh);
        connect(page, &OpenPage::selectionChanged, this, &ParaModel::refresh);
        // Changes to widgets outside the selection cannot alter the rows, so they cost no rebuild.
        connect(page, &OpenPage::widgetChanged, this, [this](int position) {
            if (page->isSelected(position))
                refresh();
        });
    }
    // No signal announces the new page itself, so the rows are fetched at once; with a null page
    // they become empty.
    refresh();
}

QList<ParaRow> ParaModel::currentRows() const
{
    if (!page || page->currentPage() < 0)
        return {};
    // The current widget comes before the selection: a group is shown only while no widget is
    // current.
    if (page->currentWidget() >= 0)
        return widgetRows(page->widget(page->currentWidget()), language, page->facts());
    return page->selection().empty() ? pageRows(*page, language) : groupRows(*page, language);
}

// The view keeps its current cell and scroll position for the same widget, and for another one of its type.
void ParaModel::refresh()
{
    const QList<ParaRow> newRows = currentRows();
    const QString object = page ? currentObject(*page) : QString();
    // Must be worked out before shownObject is overwritten, and compares the captions of the old
    // rows with those of the new.
    const bool keepsPlace = object == shownObject || haveSameCaptions(rows, newRows);
    shownObject = object;
    if (keepsPlace)
        updateRows(newRows);
    else
        resetRows(newRows);
}

int ParaModel::shownWidget() const
{
    // Looked up by name each time, because a stored position could go stale when the page's
    // widgets change.
    return page ? page->find(shownObject) : -1;
}

void ParaModel::setText(int row, const QString &text)
{
    if (shownObject == pageObject) {
        // The page's values are edited in a copy and handed back whole through setPagePara.
        PagePara para = page->pagePara();
        para.enter({{rows[row].key, text}}, page->facts());
        page->setPagePara(para);
        return;
    }
    // Text for a widget that can no longer be found is dropped.
    if (shownWidget() >= 0)
        page->enterValues(shownWidget(), {{rows[row].key, text}});
}
