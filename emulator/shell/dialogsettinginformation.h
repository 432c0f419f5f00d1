// Shows the settings that the running image was built with.
#pragma once

#include "format/uiconfig.h"

#include <QDialog>
#include <QVector>

class QLabel;

class Dialogsettinginformation : public QDialog
{
    Q_OBJECT

public:
    Dialogsettinginformation();

    void DialogInfo_Show_Setting(const UiConfig &config);
    void DialogInfo_Clear_Setting();

private:
    QVector<QLabel *> values; // in the order of the settings
};
