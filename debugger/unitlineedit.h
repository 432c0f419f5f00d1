#pragma once

#include <QLineEdit>

class QLabel;

// A line edit that shows the unit of its value at its right edge.
class UnitQLineEdit : public QLineEdit
{
    Q_OBJECT

public:
    explicit UnitQLineEdit(QWidget *parent = nullptr);
    void setUnitText(const QString &text);

private:
    QLabel *unit;
};
