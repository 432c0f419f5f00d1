// The page being edited. Every change is made here first; canvas, widget table and parameter table listen and
// never update each other.
//
// A change becomes a step of the page's history with saveStep(): operations that are one act of the user call
// it themselves, a drag calls it once at its end.
#pragma once

#include "page/pagepara.h"
#include "page/writeaddresses.h"
#include "project/project.h"
#include "widgets/type.h"

#include <QMap>
#include <QObject>
#include <functional>
#include <map>
#include <vector>

class OpenPage : public QObject
{
    Q_OBJECT

public:
    explicit OpenPage(Project &project, QObject *parent = nullptr);

    Project &project() const { return owner; }
    const ProjectFacts &facts() const { return owner.facts(); }

    // Shows another page, or the same one as it now is on disk. What is unsaved becomes a step first; where
    // that fails, the page stays open.
    void switchToPage(int page);
    void reload();
    void followFiles(); // another program may have replaced pictures and fonts, or the page's file
    // The project's last page, for good; the one before it is open then.
    [[nodiscard]] QString deleteLastPage();
    int currentPage() const { return para.pageId; } // -1 before a page is open

    const PagePara &pagePara() const { return para; }
    void setPagePara(const PagePara &changed);
    Extent size() const { return {para.W, para.H}; }

    // Widgets in page order. Positions hold until widgetsChanged().
    int count() const { return int(widgets.size()); }
    const WidgetPara &widget(int position) const { return *widgets[size_t(position)].para; }
    const QString &widgetLine(int position) const { return widgets[size_t(position)].line; }
    int find(const QString &objectName) const;                // -1 when there is none
    int freeSlot(const WidgetType &type, int from = 0) const; // -1 when the page holds as many as it can
    QStringList pageLines() const;

    // The current widget is the one whose rows are shown; several can be selected with it.
    bool isSelected(int position) const { return widgets[size_t(position)].isSelected; }
    std::vector<int> selection() const;
    int currentWidget() const; // -1 when the page itself, or a group, is current
    void select(const std::vector<int> &positions);
    void selectPage() { select({}); }

    using Change = std::function<void(WidgetPara &)>;
    void changeWidget(int position, const Change &change);
    // Shows a widget as it would be after a change; without one as it is.
    void previewWidget(
        int position, const Change &change = [](WidgetPara &) {});
    // Values as they stand in the rows of the parameter table; a step.
    void enterValues(int position, const Cells &texts);

    int createWidget(const WidgetType &type, const QRect &place,
                     int tool = 0);                // selected; -1 when the type is full
    void addWidgets(std::vector<WidgetPtr> added); // at the end, and selected
    void removeSelectedWidgets();
    void lockSelectedWidgets(bool locked);
    void reorderWidgets(const QStringList &objectNames);

    void saveStep();
    [[nodiscard]] QString keepChanges(); // a step if there are any; an error text for the user
    void autoSave();                     // what could not be written; an error that stays is told once
    void loadPreviousStep();
    void loadNextStep();
    void loadCommitted(); // as last saved; itself a step that can be undone

    // For new widgets: from the next address on, past the variables that the project's widgets use, or may
    // still need.
    FreeAddresses freeAddresses(int VariableRange::*length = &VariableRange::words);
    int nextWriteAddr = 0;
    // Pasted widgets take their addresses from there too, in every project until the program ends.
    static inline bool pasteAutoAddress = false;

signals:
    void opened();          // everything is new
    void pageParaChanged(); // the page's own record
    void widgetsChanged();  // added, removed or reordered
    void widgetChanged(int position);
    void widgetPreviewed(int position, const WidgetPara &widget);
    void selectionChanged();
    void logged(const QString &line);
    void failed(const QString &error); // for the user

private:
    struct Widget
    {
        WidgetPtr para;
        QString line; // as read, until the widget changes
        bool isSelected = false;
    };

    void load(const ProjectText &file);
    void followPageFile();
    void followMedia();
    void loadLines(const QStringList &lines);
    using Step = ProjectText (Project::*)(int page, QString &error);
    bool loadStep(Step step);
    void takeInfo(const PageInfo &info);
    void refuseChange();
    void report(const QString &error);
    void reportOnce(const QString &error);
    void remember(const WidgetPara &widget);

    Project &owner;
    PagePara para;
    QString paraLine;
    std::vector<Widget> widgets;
    QStringList stepLines, shownLines;              // of the page's step: all, and those that can be shown
    QHash<int, VariableRanges> rangesOfOthers;      // by page; the open page's widgets tell theirs
    QString lastError;                              // of a step that could not be written
    bool isAfterDeletion = false;                   // of a page, which no undo brings back
    std::map<const WidgetType *, WidgetPtr> latest; // made, selected or edited, on whatever page
};
