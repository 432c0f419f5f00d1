#pragma once

#include "tools/fontgen/fontplan.h"

#include <QMainWindow>
#include <memory>
#include <optional>

namespace Ui {
class MainWindow;
}

class MainWindow : public QMainWindow
{
    Q_OBJECT

public:
    explicit MainWindow(QWidget *parent = nullptr);
    ~MainWindow() override;

    void followDesigner(); // which may have another project by now

protected:
    void closeEvent(QCloseEvent *event) override; // stops a running conversion

private slots:
    void on_pushButton_SelectFont_clicked();
    void on_pushButton_MakeFont_clicked();
    void on_pushButton_Ascii_clicked();
    void on_pushButton_String_clicked();
    void on_pushButton_Stop_clicked();
    void on_comboBox_FCode_currentIndexChanged(int);
    void on_verticalScrollBar_valueChanged(int position);
    void on_horizontalScrollBar_valueChanged(int position);
    void on_pushButton_clicked();
    void on_pushButton_2_clicked();
    void on_pushButton_3_clicked();
    void OnSelectChanged();

private:
    struct CodeRange
    {
        int start, end;
    };

    void fillLists();
    void restrictInput();
    void connectPreview();

    const CharacterSet &characterSet() const;
    GlyphStyle glyphStyle() const;
    int spaceWidth() const;
    bool checkNumbers();                  // tells the user what is wrong
    std::optional<CodeRange> codeRange(); // likewise
    QString codeTextToChar() const;
    void refreshPreview();
    void showFontName();
    void keepTextInPlace();

    QString askSaveBinPath();
    QString readStringSourceFile();
    // Nothing when the user stopped it or was told what went wrong.
    std::optional<FontPlan> makeFont(const std::function<FontPlan()> &planFont, const GlyphStyle &style,
                                     const QString &path);
    bool drawFont(FontPlan &plan, const GlyphStyle &style);
    void setRunning(bool now);
    void reportSuccess(const QString &message, const QString &path);
    void makeDescriptor(FontEncoding::Code kind);

    std::unique_ptr<Ui::MainWindow> ui;
    QFont glyphFont;
    QPoint offset;
    double awayFromMiddle = 0; // the text's place: cell heights below the middle of its cell
    QString offeredDir;        // by the designer's project
    QString lastSaveDir;
    bool running = false;
};
