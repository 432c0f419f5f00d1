// How the module puts a page's widgets together: in an order of its own, each on what it leaves below it.
#pragma once

#include <QColor>
#include <QImage>
#include <QRect>
#include <vector>

class QPainter;
struct WidgetPara;

struct DrawnWidget
{
    int position;     // in the page
    bool showsOthers; // below it: for others the ground is put back first
    bool isGround;
};

// For widgets in page order; the lowest first. Some can be raised above the others, with what they contain.
std::vector<DrawnWidget> drawingOrder(const std::vector<const WidgetPara *> &widgets,
                                      const std::vector<int> &raised = {});

// As their records follow one another in the image.
void sortForRecords(std::vector<const WidgetPara *> &widgets);

// What shows through the widgets: the page, and the animations drawn so far.
class Ground
{
public:
    Ground(QColor colour, const QImage &page)
        : colour(colour)
        , page(page)
    {
    }

    void add(QPoint corner, const QImage &animation) { animations.push_back({corner, animation}); }
    void restore(QPainter &painter, const QRect &area) const;

private:
    struct Animation
    {
        QPoint corner;
        QImage picture;
    };

    QColor colour; // where the page is transparent
    QImage page;
    std::vector<Animation> animations;
};
