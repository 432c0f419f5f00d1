// The table of the project's data dialogs. Cells are typed into, chosen from a menu, or both.
#pragma once

#include <QHash>
#include <QSet>
#include <QTableWidget>
#include <functional>
#include <optional>

class DataTable : public QTableWidget
{
    Q_OBJECT

public:
    explicit DataTable(QWidget *parent = nullptr);

    enum class Cell { Typed, Fixed, Caption };

    // What a typed text is entered as. Without an answer it is refused, and the cell keeps its value.
    using Input = std::function<std::optional<QString>(const QString &typed)>;
    void setInput(int column, const Input &input, const QString &refusal = {});
    void setMenu(int column); // marks its cells

    void setCell(int row, int column, const QString &text, Cell cell = Cell::Typed);
    QString text(int row, int column) const; // empty, never null, without a cell
    bool isRowEmpty(int row) const;
    bool commitTyped(); // a cell that is still open counts as entered; false where that was refused

signals:
    void choiceRequested(int row, int column); // for a cell that has a menu or is fixed

protected:
    bool edit(const QModelIndex &index, EditTrigger trigger, QEvent *event) override;
    void keyPressEvent(QKeyEvent *event) override;
    void keyboardSearch(const QString &) override {} // it would lead to a cell that takes the next keys
    void mousePressEvent(QMouseEvent *event) override;
    void mouseReleaseEvent(QMouseEvent *event) override;

private:
    class Delegate;
    bool offersChoice(const QModelIndex &index) const;

    // By column.
    QHash<int, Input> inputs;
    QHash<int, QString> refusals;
    QSet<int> menus;
    bool isRefused = false;
};
