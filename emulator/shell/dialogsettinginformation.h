// Shows the settings that the running image was built with.
#pragma once

#include "format/uiconfig.h"

#include <QDialog>
#include <memory>

namespace Ui {
class Dialogsettinginformation;
}

class Dialogsettinginformation : public QDialog
{
    Q_OBJECT

public:
    Dialogsettinginformation();
    ~Dialogsettinginformation() override;

    void DialogInfo_Show_Setting(const UiConfig &config);
    void DialogInfo_Clear_Setting();

private:
    void showGeneral(const UiConfig &config);
    void showApplication(const UiConfig &config);
    void showCommunication(const UiConfig &config);
    void showPanel(const UiConfig &config);

    std::unique_ptr<Ui::Dialogsettinginformation> ui;
};
