/*
 * Offers the tools of the widget types as buttons under group headings and reports a click through
 * toolChosen. The buttons are made once, in the constructor; a change of controller, captions,
 * width or language ends in arrange(), which fills the grid anew and lists the tools that are
 * shown. The arrow keys work on that list and on the button positions that arrange() leaves
 * behind, and one button at a time can be reached with Tab.
 */
#include "designer/toolpalette.h"

#include "designer/widgeticon.h"
#include "look/theme.h"
#include "widgets/types.h"

#include <QEvent>
#include <QGridLayout>
#include <QKeyEvent>
#include <QLabel>
#include <QScrollBar>
#include <QToolButton>
#include <QVariant>

namespace {

constexpr int margin = 4;

} // namespace

ToolPalette::ToolPalette(QWidget *parent)
    : QScrollArea(parent)
    , grid(new QGridLayout)
    , unknownTools(new QLabel)
{
    auto *content = new QWidget;
    auto *column = new QVBoxLayout(content);
    column->setContentsMargins(margin, 4, margin, 4);
    column->addLayout(grid);
    column->addWidget(unknownTools);
    column->addStretch();
    grid->setSpacing(1);
    unknownTools->setWordWrap(true);
    // This must come before addTools(), which takes the parent of its buttons from widget().
    setWidget(content);
    setWidgetResizable(true);
    setFocusPolicy(Qt::NoFocus); // the tools have it
    setHorizontalScrollBarPolicy(Qt::ScrollBarAlwaysOff);
    content->setObjectName(QStringLiteral("tools"));

    // One entry for each WidgetGroup value, in order, so that addTools() can use the group as an
    // index.
    for (int group = 0; group <= int(WidgetGroup::Other); ++group) {
        groups.append(Group{new QLabel(content), {}});
        groups.last().heading->setProperty("heading", true);
    }
    for (const WidgetType *type : allWidgetTypes())
        addTools(*type);
    // Comes last because it names the buttons made above and then arranges them.
    retranslate();
}

// A slot without a frame holds no tool. The others keep their slot number, which toolChosen hands
// on and which finds the caption again in retranslate().
void ToolPalette::addTools(const WidgetType &type)
{
    for (int number = 0; number < int(std::size(type.traits.tools)); ++number) {
        if (!type.traits.tools[number].frame)
            continue;
        auto *button = new QToolButton(widget());
        button->setObjectName(type.traits.tools[number].frame);
        button->setIcon(widgetIcon(type, number));
        button->setIconSize({scaled(24), scaled(24)});
        button->setCheckable(true);
        button->setFocusPolicy(Qt::NoFocus);
        button->installEventFilter(this);
        const Tool tool{&type, number, button};
        groups[int(type.traits.group)].tools += tool;
        // The lambda holds its own copy of the tool, since the vectors may move their elements as
        // they grow.
        connect(button, &QToolButton::clicked, this, [this, tool] { choose(tool); });
    }
}

void ToolPalette::choose(const Tool &tool)
{
    emit toolChosen(*tool.type, tool.number);
    tool.button->setChecked(true); // choosing it disarmed whatever was armed
}

void ToolPalette::setTabStop(QToolButton *tool)
{
    if (tabStop)
        tabStop->setFocusPolicy(Qt::NoFocus);
    tabStop = tool;
    if (tabStop)
        tabStop->setFocusPolicy(Qt::TabFocus);
}

// Left and right follow the order of shownTools across row ends, and value() gives null beyond
// either end. Up and down compare positions. In a palette 200 wide, a tool 33 below and 99 to the
// side ranks 33 * 200 + 99 = 6699, ahead of one 66 straight below with 13200.
QToolButton *ToolPalette::toolBeside(int key) const
{
    const int way = key == Qt::Key_Left || key == Qt::Key_Up ? -1 : 1;
    if (key == Qt::Key_Left || key == Qt::Key_Right)
        return shownTools.value(shownTools.indexOf(tabStop) + way);
    QToolButton *nearest = nullptr;
    int least = INT_MAX;
    for (QToolButton *tool : shownTools) {
        const QPoint distance = tool->pos() - tabStop->pos();
        const int rank = way * distance.y() * width() + qAbs(distance.x()); // the next row before all others
        if (way * distance.y() > 0 && rank < least) {
            nearest = tool;
            least = rank;
        }
    }
    return nearest;
}

bool ToolPalette::eventFilter(QObject *watched, QEvent *event)
{
    const int key = event->type() == QEvent::KeyPress ? static_cast<QKeyEvent *>(event)->key() : 0;
    // The four arrow keys have consecutive codes, and the 0 of other events lies below them.
    if (key < Qt::Key_Left || key > Qt::Key_Down)
        return QScrollArea::eventFilter(watched, event);
    if (QToolButton *next = toolBeside(key)) {
        setTabStop(next);
        next->setFocus(Qt::TabFocusReason);
        ensureWidgetVisible(next);
    }
    // Arrow keys are consumed at the edge too, so neither the button nor the scroll area acts on
    // them.
    return true;
}

void ToolPalette::disarm()
{
    for (const Group &group : qAsConst(groups))
        for (const Tool &tool : group.tools)
            tool.button->setChecked(false);
}

void ToolPalette::setController(int newType)
{
    icType = newType;
    arrange();
}

void ToolPalette::setCaptionsShown(bool shown)
{
    captionsShown = shown;
    arrange();
}

// As many columns as fit; with captions one.
void ToolPalette::arrange()
{
    // takeAt() hands over the layout item only; deleting it leaves the button or heading alive for
    // the new grid.
    while (QLayoutItem *item = grid->takeAt(0))
        delete item;
    const int width = viewport()->width() - 2 * margin, buttonSize = scaled(32);
    // With 200 pixels, buttons of 32 and a spacing of 1 this gives 200 / 33 = 6 columns.
    const int columns = captionsShown ? 1 : qMax(1, width / (buttonSize + grid->spacing()));
    int row = 0;
    QStringList unknown;
    shownTools.clear();
    for (const Group &group : qAsConst(groups)) {
        int place = 0;
        for (const Tool &tool : group.tools) {
            const bool isKnown = controllerAt(icType).has(tool.type->traits.needs);
            tool.button->setVisible(isKnown);
            if (!isKnown) {
                // Uses the button's text, so retranslate() has to set the texts before it calls
                // arrange().
                unknown += tool.button->text();
                continue;
            }
            tool.button->setToolButtonStyle(captionsShown ? Qt::ToolButtonTextBesideIcon
                                                          : Qt::ToolButtonIconOnly);
            tool.button->setSizePolicy(captionsShown ? QSizePolicy::Expanding : QSizePolicy::Fixed,
                                       QSizePolicy::Fixed);
            tool.button->setMinimumSize(buttonSize, buttonSize);
            grid->addWidget(tool.button, row + 1 + place / columns, place % columns);
            shownTools += tool.button;
            ++place;
        }
        group.heading->setVisible(place > 0);
        if (place > 0) {
            grid->addWidget(group.heading, row, 0, 1, columns);
            // One row for the heading plus the tool rows, rounded up: 8 tools in 6 columns take 1
            // + 13 / 6 = 3 rows.
            row += 1 + (place + columns - 1) / columns;
        }
    }
    unknownTools->setText(tr("With another controller (Project settings): %1").arg(unknown.join(", ")));
    unknownTools->setVisible(isEnabled() && !unknown.isEmpty());
    // The grid's column count doesn't shrink, so columns of an earlier, wider arrangement need
    // their stretch reset as well. Without captions the empty column after the last tool takes the
    // spare width.
    const int lastColumn = qMax(columns, grid->columnCount() - 1);
    for (int column = 0; column <= lastColumn; ++column)
        grid->setColumnStretch(column, column == (captionsShown ? 0 : columns));
    // The old tab stop may just have been hidden. With no tool shown, value(0) is null and there
    // is none.
    if (!shownTools.contains(tabStop))
        setTabStop(shownTools.value(0));
}

void ToolPalette::retranslate()
{
    // In the order of WidgetGroup: a new group needs its heading here, or the loop reads past the
    // end.
    const QString headings[]{tr("Text"), tr("Pictures"), tr("Buttons"), tr("Input"), tr("Menus"), tr("More")};
    for (int group = 0; group < groups.size(); ++group) {
        groups[group].heading->setText(headings[group]);
        for (const Tool &tool : qAsConst(groups[group].tools)) {
            const QString caption = WidgetTool::tr(tool.type->traits.tools[tool.number].caption);
            tool.button->setText(caption);
            tool.button->setToolTip(caption);
        }
    }
    arrange();
}

void ToolPalette::resizeEvent(QResizeEvent *event)
{
    QScrollArea::resizeEvent(event);
    arrange();
}

void ToolPalette::changeEvent(QEvent *event)
{
    QScrollArea::changeEvent(event);
    if (event->type() == QEvent::LanguageChange)
        retranslate();
}
