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

void ParaModel::setLanguage(Language newLanguage)
{
    language = newLanguage;
    refresh();
    emit headerDataChanged(Qt::Horizontal, CaptionColumn, ValueColumn);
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
    if (object == shownObject || haveSameCaptions(rows, newRows)) {
        shownObject = object;
        replaceRows(newRows);
        return;
    }
    beginResetModel();
    shownObject = object;
    rows = newRows;
    endResetModel();
}

// Tells of changed rows only: another row may be open for typing.
void ParaModel::replaceRows(const QList<ParaRow> &newRows)
{
    const int kept = qMin(rows.size(), newRows.size());
    if (newRows.size() < rows.size()) {
        beginRemoveRows({}, kept, rows.size() - 1);
        rows.erase(rows.begin() + kept, rows.end());
        endRemoveRows();
    }
    for (int i = 0; i < kept; ++i) {
        const bool isChanged = rows[i].caption != newRows[i].caption || rows[i].text != newRows[i].text ||
                               rows[i].editor.kind != newRows[i].editor.kind;
        rows[i] = newRows[i];
        if (isChanged)
            emit dataChanged(index(i, CaptionColumn), index(i, ValueColumn));
    }
    if (newRows.size() > kept) {
        beginInsertRows({}, kept, newRows.size() - 1);
        rows += newRows.mid(kept);
        endInsertRows();
    }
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
    const QString &text = index.column() == CaptionColumn ? row.caption : row.text;
    if (role == Qt::DisplayRole || role == Qt::EditRole)
        return text;
    if (role == Qt::ToolTipRole)
        return text.trimmed().toHtmlEscaped();
    return {};
}

Qt::ItemFlags ParaModel::flags(const QModelIndex &index) const
{
    const bool isEditable = index.column() == ValueColumn && rows[index.row()].editor.kind != Editor::Fixed;
    return QAbstractTableModel::flags(index) | (isEditable ? Qt::ItemIsEditable : Qt::NoItemFlags);
}

bool ParaModel::setData(const QModelIndex &index, const QVariant &value, int role)
{
    if (role != Qt::EditRole || !(flags(index) & Qt::ItemIsEditable) ||
        value.toString() == rows[index.row()].text)
        return false;
    setText(index.row(), value.toString());
    return true;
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
