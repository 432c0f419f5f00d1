// The tab that tells what the running image was built for, and what happened to it.
#pragma once

#include "format/uiconfig.h"

#include <QWidget>
#include <memory>

namespace Ui {
class InformationPage;
}

class InformationPage : public QWidget
{
    Q_OBJECT

public:
    explicit InformationPage(QWidget *parent = nullptr);
    ~InformationPage() override;

    void showLoading();
    void showFile(const QString &path, qint64 size); // begins the log of a new image
    void showInformation(const UiConfig &config);
    void clearInformation();
    void log(const QString &line); // once, however often it happens

private:
    std::unique_ptr<Ui::InformationPage> ui;
};
