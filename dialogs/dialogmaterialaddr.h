// Where the material areas of the flash image lie, and the room that each keeps for later material. The next
// build places the areas accordingly.
#pragma once

#include "project/materialareas.h"

#include <QDialog>
#include <array>

class QCheckBox;
class QLabel;
class QSpinBox;

class Dialogmaterialaddr : public QDialog
{
    Q_OBJECT

public:
    Dialogmaterialaddr(const MaterialAreas &areas, int blockKb, QWidget *parent = nullptr);

    const MaterialAreas &areas() const { return edited; }
    void accept() override;

private:
    void showAreas();

    MaterialAreas edited;
    const int blockKb;
    QCheckBox *areFixed;
    std::array<QLabel *, MaterialAreas::KindCount> starts, sizes;
    std::array<QSpinBox *, MaterialAreas::KindCount> reserves;
};
