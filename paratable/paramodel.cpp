#include "paratable/paramodel.h"

#include "paratable/pagerows.h"

#include <QRect>

namespace {

// A group can be moved on the canvas only.
QList<ParaRow> groupRows(const OpenPage &page)
{
    QRect area;
    for (int position : page.selection()) {
        const WidgetPara &widget = page.widget(position);
        area |= QRect(widget.X, widget.Y, widget.W, widget.H);
    }
    return {{QStringLiteral("name"), QStringLiteral("Select area"), edit::fixed},
            {QStringLiteral("X"), QString::number(area.x()), edit::fixed},
            {QStringLiteral("Y"), QString::number(area.y()), edit::fixed},
            {QStringLiteral("W"), QString::number(area.width()), edit::fixed},
            {QStringLiteral("H"), QString::number(area.height()), edit::fixed}};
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

void ParaModel::setLanguage(Language newLanguage)
{
    language = newLanguage;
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
    return page->selection().empty() ? pageRows(page->pagePara(), language) : groupRows(*page);
}

// Rows that stay keep the view's current cell and scroll position.
void ParaModel::refresh()
{
    QList<ParaRow> newRows = currentRows();
    if (haveSameCaptions(rows, newRows)) {
        rows = std::move(newRows);
        if (!rows.isEmpty())
            emit dataChanged(index(0, CaptionColumn), index(rows.size() - 1, ValueColumn));
        return;
    }
    beginResetModel();
    rows = std::move(newRows);
    endResetModel();
}

int ParaModel::rowCount(const QModelIndex &parent) const
{
    return parent.isValid() ? 0 : rows.size();
}

int ParaModel::columnCount(const QModelIndex &parent) const
{
    return parent.isValid() ? 0 : ColumnCount;
}

QVariant ParaModel::headerData(int section, Qt::Orientation orientation, int role) const
{
    if (orientation != Qt::Horizontal || role != Qt::DisplayRole)
        return {};
    if (language == Language::Chinese)
        return section == CaptionColumn ? QStringLiteral("参数") : QStringLiteral("数据");
    return section == CaptionColumn ? QStringLiteral("Parameter") : QStringLiteral("Data");
}

QVariant ParaModel::data(const QModelIndex &index, int role) const
{
    const ParaRow &row = rows[index.row()];
    if (role == Qt::DisplayRole || role == Qt::EditRole)
        return index.column() == CaptionColumn ? row.caption : row.text;
    return {};
}

Qt::ItemFlags ParaModel::flags(const QModelIndex &index) const
{
    const bool isEditable = index.column() == ValueColumn && rows[index.row()].editor.kind != Editor::Fixed;
    return QAbstractTableModel::flags(index) | (isEditable ? Qt::ItemIsEditable : Qt::NoItemFlags);
}

bool ParaModel::setData(const QModelIndex &index, const QVariant &value, int role)
{
    const QString text = value.toString();
    if (role != Qt::EditRole || text == rows[index.row()].text)
        return false;
    if (page->currentWidget() < 0) {
        PagePara para = page->pagePara();
        applyPageRow(para, index.row(), text);
        page->setPagePara(para);
        return true;
    }
    QStringList cells;
    for (const ParaRow &row : rows)
        cells += row.text;
    cells[index.row()] = text;
    page->changeWidget(page->currentWidget(), [&](WidgetPara &widget) {
        widget.type->applyTable(widget, cells, page->size(), page->facts());
    });
    page->saveStep();
    return true;
}
