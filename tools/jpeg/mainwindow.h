/*
 * Declares the window that takes the folders and the quality and drives the recompression, one run
 * at a time.
 */
#pragma once

#include <QMainWindow>
#include <memory>

struct Recompression;

namespace Ui {
class MainWindow;
}

class MainWindow : public QMainWindow
{
    Q_OBJECT

public:
    MainWindow();
    ~MainWindow() override;

protected:
    void closeEvent(QCloseEvent *event) override; // work ends after the files in hand

private slots:
    void on_pushButton_Select_clicked();
    void on_pushButton_convert_clicked();

private:
    bool mayOverwrite(); // asks
    void convert(const QList<Recompression> &plan);

    std::unique_ptr<Ui::MainWindow> ui;
    // Set once and never reset; ends a run at its next progress call.
    bool isClosed = false;
};
