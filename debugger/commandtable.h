#pragma once

#include "debugger/commandmodel.h"

#include <QTableView>

class QMenu;

// The table in which commands are typed: Addr, Enter, Data, Enter, the next row's Addr ...
class CommandTable : public QTableView
{
    Q_OBJECT

public:
    explicit CommandTable(QWidget *parent = nullptr);

    CommandModel *commands() const { return rows; }
    void offerValueEditor() { hasValueEditor = true; }

signals:
    void sendRequested(const CommandRow &command);

protected:
    void closeEditor(QWidget *editor, QAbstractItemDelegate::EndEditHint hint) override;
    void keyPressEvent(QKeyEvent *event) override;
    void keyboardSearch(const QString &) override {} // it would lead to a cell that takes the next keys
    void contextMenuEvent(QContextMenuEvent *event) override;
    void wheelEvent(QWheelEvent *event) override;

private:
    void fillRowMenu(QMenu &menu, int row);
    void fillSelectMenu(QMenu &menu);
    void fillCmdMenu(QMenu &menu, const QModelIndex &cell);

    void pressCell(const QModelIndex &cell);
    void editNextCell();
    void insertCommand(int row, const CommandRow &command);
    void moveCommand(int row, int by);
    void removeCommand(int row);
    void editValue(int row);

    CommandModel *rows;
    bool hasValueEditor = false;
    int wheelTravel = 0;
};
