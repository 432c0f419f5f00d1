#include "paratable/paramodel.h"

#include "paratable/pagerows.h"

#include <QRect>

namespace {

// A group can be moved on the canvas only.
QList<ParaRow> groupRows(const OpenPage &page, Language language)
{
    QRect area;
    for (int position : page.selection()) {
        const WidgetPara &widget = page.widget(position);
        area |= QRect(widget.X, widget.Y, widget.W, widget.H);
    }
    const bool isChinese = language == Language::Chinese;
    const auto row = [&](const char *english, const char *chinese, const QString &text) {
        return ParaRow{QString::fromUtf8(isChinese ? chinese : english), text, edit::fixed};
    };
    return {row("name", "名称", isChinese ? QStringLiteral("选择区域") : QStringLiteral("Select area")),
            row("X", "X坐标", QString::number(area.x())), row("Y", "Y坐标", QString::number(area.y())),
            row("W", "宽度", QString::number(area.width())),
            row("H", "高度", QString::number(area.height()))};
}

const QString pageObject = QStringLiteral("Page");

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
    if (page)
        page->disconnect(this);
    page = newPage;
    if (page) {
        connect(page, &OpenPage::opened, this, &ParaModel::refresh);
        connect(page, &OpenPage::pageParaChanged, this, &ParaModel::refresh);
        connect(page, &OpenPage::widgetsChanged, this, &ParaModel::refresh);
        connect(page, &OpenPage::selectionChanged, this, &ParaModel::refresh);
        connect(page, &OpenPage::widgetChanged, this, [this](int position) {
            if (page->isSelected(position))
                refresh();
        });
    }
    refresh();
}

QList<ParaRow> ParaModel::currentRows() const
{
    if (!page || page->currentPage() < 0)
        return {};
    if (page->currentWidget() >= 0) {
        const WidgetPara &widget = page->widget(page->currentWidget());
        return widget.type->showTable(widget, language, page->facts());
    }
    return page->selection().empty() ? pageRows(page->pagePara(), language) : groupRows(*page, language);
}

// The view keeps its current cell and scroll position for the same widget, and for another one of its type.
void ParaModel::refresh()
{
    const QList<ParaRow> newRows = currentRows();
    const QString object = page ? currentObject(*page) : QString();
    const bool keepsPlace = object == shownObject || haveSameCaptions(rows, newRows);
    shownObject = object;
    if (keepsPlace)
        updateRows(newRows);
    else
        resetRows(newRows);
}

int ParaModel::shownWidget() const
{
    return page ? page->find(shownObject) : -1;
}

void ParaModel::setText(int row, const QString &text)
{
    if (shownObject == pageObject) {
        PagePara para = page->pagePara();
        applyPageRow(para, row, text);
        page->setPagePara(para);
        return;
    }
    if (shownWidget() >= 0)
        page->enterValues(shownWidget(), {{row, text}});
}
