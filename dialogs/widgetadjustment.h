// Places one part of a widget: a slider's touch area, a needle's pivot, the box of a keyboard's text. The
// part is dragged over a picture of what it lies on, or its place is typed; OK enters it into the widget's
// rows. It opens with the value selected whose row was chosen.
#pragma once

#include "canvas/zoom.h"
#include "widgets/part.h"

#include "widgets/type.h"

#include <QDialog>
#include <QVector>

class OpenPage;
class PartView;
class QSpinBox;

class WidgetAdjustment : public QDialog
{
    Q_OBJECT

public:
    WidgetAdjustment(OpenPage &page, int position, const ParaRow &row, const Zoom &zoom,
                     QWidget *parent = nullptr);

    void accept() override;

private:
    QSpinBox *addNumber(const QString &caption, int least, int row, int column);
    QImage drawBackdrop() const;
    QRect storedPlace(const QSize &backdrop) const;
    QVector<int> valuesOf(const QRect &place) const;
    void showNumbers();
    void takeNumber(const QSpinBox *typed);

    OpenPage &page;
    const int position;
    WidgetPart part;
    QStringList rows; // the fields of the widget that hold the part's place
    QVector<int> values;
    QSize backdropSize;
    QRect firstPlace;

    class QGridLayout *numbers;
    QSpinBox *x, *y, *w, *h, *centreX, *centreY;
    PartView *view;
};
