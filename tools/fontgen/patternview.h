// Shows a pattern in the middle: a whole number of times as large as there is room for, else smaller.
#pragma once

#include <QImage>
#include <QWidget>

class PatternView : public QWidget
{
    Q_OBJECT

public:
    using QWidget::QWidget;
    void setPattern(const QImage &image);

protected:
    void paintEvent(QPaintEvent *) override;

private:
    QImage pattern;
};
