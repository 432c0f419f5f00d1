// The tools that draw new widgets, in groups. Each widget type brings its own.
#pragma once

#include "widgets/type.h"

#include <QScrollArea>

class QGridLayout;
class QLabel;
class QToolButton;

class ToolPalette : public QScrollArea
{
    Q_OBJECT

public:
    explicit ToolPalette(QWidget *parent = nullptr);

    void setController(int icType); // only the tools that this controller knows are shown
    void setCaptionsShown(bool shown);
    void disarm(); // no tool is the chosen one

signals:
    void toolChosen(const WidgetType &type, int tool);

protected:
    void resizeEvent(QResizeEvent *event) override;
    void changeEvent(QEvent *event) override;
    bool eventFilter(QObject *watched, QEvent *event) override; // of the tools

private:
    struct Tool
    {
        const WidgetType *type;
        int number;
        QToolButton *button;
    };
    struct Group
    {
        QLabel *heading;
        QVector<Tool> tools;
    };

    void addTools(const WidgetType &type);
    void choose(const Tool &tool);
    QToolButton *toolBeside(int key) const; // the one that an arrow key leads to; null at the edge
    void setTabStop(QToolButton *tool);
    void arrange();
    void retranslate();

    QVector<Group> groups; // by WidgetGroup
    QGridLayout *grid;
    QLabel *unknownTools; // what the user would look for in vain
    QVector<QToolButton *> shownTools;
    QToolButton *tabStop = nullptr; // one for all tools; the arrow keys lead on from it
    int icType = 0;
    bool captionsShown = false;
};
