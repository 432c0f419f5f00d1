#pragma once

#include "tools/wav/soundbin.h"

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
    ~MainWindow() override; // remembers the folders

    void loadFolderMemory();
    void followDesigner(); // which may have another project by now

    void openFolderOf(const QString &wavPath); // lists the WAV files beside and below it and selects it

private slots:
    void on_pushButton_Input_clicked();
    void on_pushButton_Convert_clicked();
    void on_pushButton_CvertAll_clicked();
    void on_comboBox_Channel_activated(int);
    void on_comboBox_BitsSample_activated(int);
    void on_comboBox_Speed_activated(int) { showResult(); }
    void on_checkBox_PWMVal_toggled(bool) { showResult(); }
    void on_listWidget_itemSelectionChanged();

private:
    void scanWavFile(const QString &path);
    void presetChoices();
    void showResult(); // of converting with the present choices
    SoundForm chosenForm() const;
    SoundForm formForAll(const QStringList &paths) const;
    QString chooseOutputBin(); // empty when the user cancels
    QStringList listedPaths() const;
    void report(const Conversion &conversion, const QString &failure);

    std::unique_ptr<Ui::MainWindow> ui;
    WavFile wav;                         // the one whose values are shown
    Channel userChannel = Channel::Left; // chosen by hand; what a file needs instead is only shown
    int userBits = 0;
    QString inputFolder; // both end in "/"
    QString outputFolder;
    QString offeredFolder; // by the designer's project
};
