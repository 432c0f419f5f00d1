/*
 * Checks which widgets are linked to a container below them, which number each link gets, and in
 * what order the widgets are drawn. Pages are written as short texts, pageOf turns them into real
 * widgets, and linksOf shows the links as text again. The linking leaves its numbers in the
 * widgets and returns the contained ones, so both are needed for the result. The next free number
 * is passed by reference and goes on from page to page.
 */
#include "flash/links.h"
#include "page/drawing.h"
#include "widgets/types.h"

#include <QtTest>

namespace {

// "button_0 0 0 60 40 unpressedIcon=0001_up.png"
PageContents pageOf(const QString &widgets)
{
    const ProjectFacts project;
    // One set of addresses serves all widgets of the page.
    FreeAddresses addresses;
    PageContents page;
    for (const QString &text : widgets.split(", ")) {
        const QStringList words = text.split(' ');
        const QRect place(words[1].toInt(), words[2].toInt(), words[3].toInt(), words[4].toInt());
        // The name must be that of a known type, as the result is used without a check.
        const WidgetType &type = *typeOf(words[0]);
        WidgetPtr para = type.create(words[0].section('_', 1).toInt(), place, {project, addresses});
        for (const QString &value : words.mid(5))
            para->setValue(qPrintable(value.section('=', 0, 0)), value.section('=', 1));
        page.widgets.push_back({std::move(para), {}});
    }
    return page;
}

// Each widget's link, "-" without one; "*" marks those that are drawn with their container.
QString linksOf(const PageContents &page, int &nextLink)
{
    // This must come before the loop, which reads the overlay that it sets in each widget.
    const DrawnWidgets drawn = linkContainedWidgets(page, nextLink);
    QStringList links;
    for (const PageWidget &widget : page.widgets) {
        const WidgetPara *para = widget.para.get();
        const auto &contained = drawn.withContainer;
        const bool isContained = std::find(contained.begin(), contained.end(), para) != contained.end();
        links += (para->overlay == WidgetPara::noAddress ? "-" : QString::number(para->overlay)) +
                 (isContained ? "*" : "");
    }
    return links.join(' ');
}

} // namespace

class TestLinks : public QObject
{
    Q_OBJECT

private slots:
    void links()
    {
        // A container takes what lies wholly inside it: a label 61 wide doesn't fit a button of
        // 60, and a button without a picture takes nothing. The label in the gif goes to the gif
        // and not to the camera around both. An icon in a button or gif is contained itself, and a
        // label on it shares that link. One icon inside another stays a container of its own,
        // whereas a bitIcon inside an icon doesn't.
        const struct
        {
            const char *widgets, *links;
        } cases[] = {
            {"button_0 0 0 60 40 unpressedIcon=a, label_0 0 0 60 40, label_1 0 0 61 40", "1 1* -"},
            {"button_0 0 0 60 40, label_0 0 0 60 40", "- -"},
            {"label_0 5 5 9 9, gif_0 0 0 50 50, camera_0 0 0 90 90", "2* 2 1"},
            {"button_0 0 0 60 40 unpressedIcon=a, icon_0 5 5 20 20, label_0 5 5 9 9", "1 1* 1*"},
            {"gif_0 0 0 90 90, icon_0 5 5 20 20, number_0 6 6 9 9, label_0 50 50 9 9", "1 1* 1* 1*"},
            {"icon_0 0 0 60 60, icon_1 5 5 40 40, label_0 6 6 9 9", "1 2 2*"},
            {"icon_0 0 0 60 60, icon_1 0 0 60 60, label_0 6 6 9 9", "2 2 2*"},
            {"icon_0 0 0 60 60, bitIcon_0 5 5 40 40, label_0 50 50 9 9", "1 1* 1*"},
            {"slider_0 0 0 60 60, rtouch_0 0 0 60 60, label_0 6 6 9 9, label_1 -9 6 9 9", "- - - -"},
        };
        for (const auto &c : cases) {
            // Numbering starts afresh for each case, so that the expected links don't depend on
            // the cases before.
            int nextLink = 1;
            QCOMPARE(linksOf(pageOf(c.widgets), nextLink), QString(c.links));
        }
    }

    void containersAreDrawnBeforeTheirWidgets()
    {
        const PageContents page = pageOf("label_0 5 5 9 9, icon_0 70 0 9 9, label_1 9 9 9 9, "
                                         "button_0 0 0 60 40 unpressedIcon=a, icon_1 70 0 9 9");
        // These pointers are borrowed from the page, which has to outlive them.
        std::vector<const WidgetPara *> widgets;
        for (const PageWidget &widget : page.widgets)
            widgets.push_back(widget.para.get());
        const auto positions = [&](const std::vector<int> &raised) {
            std::vector<int> positions;
            for (const DrawnWidget &drawn : drawingOrder(widgets, raised))
                positions.push_back(drawn.position);
            return positions;
        };
        // The button at position 3 moves ahead of its labels 0 and 2, which follow it in their own
        // order. The icons at 1 and 4 contain nothing and keep theirs.
        QCOMPARE(positions({}), (std::vector<int>{3, 0, 2, 1, 4}));
        // Raising the button takes its labels along to the end, where they are drawn on top.
        QCOMPARE(positions({3}), (std::vector<int>{1, 4, 3, 0, 2}));
        // Of several raised widgets the first in the list is drawn last.
        QCOMPARE(positions({1, 3}), (std::vector<int>{4, 3, 0, 2, 1}));
    }

    void numbersGoOnInASet()
    {
        int nextLink = 1;
        const char *widgets = "gif_0 0 0 9 9, label_0 0 0 9 9, gif_1 50 0 9 9, label_1 50 0 9 9";
        QCOMPARE(linksOf(pageOf(widgets), nextLink), QString("1 1* 2 2*"));
        // The same text again gives 3 and 4, since the counter was not reset in between.
        QCOMPARE(linksOf(pageOf(widgets), nextLink), QString("3 3* 4 4*"));
    }
};

QTEST_GUILESS_MAIN(TestLinks)
#include "test_links.moc"
