/*
 * Declares the converter's window, whose slots setupUi() connects by their names.
 */
#pragma once

#include <QMainWindow>
#include <memory>

namespace Ui {
class MainWindow;
}

class MainWindow : public QMainWindow
{
    Q_OBJECT

public:
    MainWindow();
    /* Defined in the source file, where Ui::MainWindow is complete, as the unique_ptr needs. */
    ~MainWindow() override;

private slots:
    void on_pushButton_Input_clicked();
    void on_pushButton_Make_clicked();

private:
    void showLost(const QStringList &widgets);

    std::unique_ptr<Ui::MainWindow> ui;
};
