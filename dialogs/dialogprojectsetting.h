// The settings that hold for a whole project. The form offers only what the chosen controller, flash type and
// panel interface can do. Closing it in any way takes the settings over.
#pragma once

#include "project/settings.h"

#include <QDialog>
#include <memory>

namespace Ui {
class DialogProjectSetting;
}

class DialogProjectSetting : public QDialog
{
    Q_OBJECT

public:
    // A project that is being made has no pages yet that another resolution could distort.
    enum class Purpose { NewProject, Change };

    DialogProjectSetting(const ProjectSettings &settings, const QStringList &pageNames, Purpose purpose,
                         QWidget *parent = nullptr);
    ~DialogProjectSetting() override;

    ProjectSettings settings() const; // with what the form has no field for as it was

protected:
    void closeEvent(QCloseEvent *event) override;
    void reject() override;

private slots:
    void on_comboBox_ICType_currentIndexChanged(int index);
    void on_comboBox_FalshType_currentIndexChanged(int index);
    void on_comboBox_RGBoutput_currentIndexChanged(int index);

private:
    void installValidators();
    void load();
    QWidget *fieldOf(const Setting &setting) const;
    bool mayChangeResolution();

    QStringList rgbTiming() const;
    void setRgbTiming(const QStringList &texts);
    void enableRgbTiming(bool enable);

    std::unique_ptr<Ui::DialogProjectSetting> ui;
    const ProjectSettings original;
    const Purpose purpose;
    QStringList savedRgbTiming; // shown again with the next controller that has an RGB panel
    bool rgbTimingDisabled = false;
};
