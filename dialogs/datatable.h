// The table of the project's data dialogs. Cells are typed into; those that are fixed may offer a choice.
#pragma once

#include <QHash>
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
    void setInput(int column, const Input &input);

    void setCell(int row, int column, const QString &text, Cell cell = Cell::Typed);
    QString text(int row, int column) const; // empty, never null, without a cell
    bool isRowEmpty(int row) const;
    void commitTyped(); // a cell that is still open counts as entered

signals:
    void fixedCellActivated(int row, int column); // by a double click or Enter

protected:
    void keyPressEvent(QKeyEvent *event) override;

private:
    class Delegate;
    QHash<int, Input> inputs; // by column
};
