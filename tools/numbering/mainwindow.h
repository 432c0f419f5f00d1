/*
 * Declares the window whose list order becomes the numbering; between calls only the working
 * folder and the widgets hold state.
 */
#pragma once

#include <QMainWindow>
#include <memory>

struct Numbering;

namespace Ui {
class MainWindow;
}

class MainWindow : public QMainWindow
{
    Q_OBJECT

public:
    MainWindow();
    ~MainWindow() override; // writes the working folder beside the program

    void openFolderOf(const QString &picturePath);

private slots:
    // setupUi() connects these slots by their names, which must match the names of the widgets in
    // the form.
    void on_pushButton_Input_clicked();
    void on_pushButtonUP_clicked() { moveCurrentPicture(-1); }
    void on_pushButton_DN_clicked() { moveCurrentPicture(1); }
    void on_listWidget_GifNames_currentRowChanged(int row);
    void on_pushButton_All_clicked();

private:
    void moveCurrentPicture(int by);
    // Blocks the signals of the list, so the caller has to show the preview.
    void fillList(const QStringList &pictures, int currentRow);
    // Asks where a project would lose them.
    bool mayRename(const QStringList &pictures, const Numbering &numbering);
    void showPicturePreview(const QString &path);
    void log(const QString &line);

    std::unique_ptr<Ui::MainWindow> ui;
    QString workFolder; // ends in "/"
};
