// Name and version of the designer.
#pragma once

#include <QDialog>

class DialogAbout : public QDialog
{
    Q_OBJECT

public:
    explicit DialogAbout(QWidget *parent = nullptr);
};
