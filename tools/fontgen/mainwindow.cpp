/*
 * Connects the window's fields with the font code. Most changes end in refreshPreview, which reads
 * the widgets into one GlyphStyle and draws a single glyph with it, so the widgets themselves hold
 * most of the state. Kept beside them are the chosen font, the text's offset, its distance from
 * the middle of the cell and the folder for saving. Several lists are read by index, so the order
 * of their items carries meaning.
 */
#include "tools/fontgen/mainwindow.h"

#include "common/files.h"
#include "common/text.h"
#include "look/messages.h"
#include "look/savedialog.h"
#include "look/theme.h"
#include "tools/fontgen/patterns.h"
#include "tools/fontgen/ui_mainwindow.h"

#include <QCloseEvent>
#include <QFileDialog>
#include <QFontDatabase>
#include <QFontDialog>
#include <QIntValidator>
#include <QRegularExpressionValidator>

namespace {

// Prefers the last project's font folder, then the program's own if it can be written to, then the
// home folder. The fallbacks end in a slash because askSaveBinPath appends the file name directly.
QString firstSaveFolder()
{
    const QString fonts = folderOfLastProject(QStringLiteral("FontBin/"));
    const QString own = QCoreApplication::applicationDirPath() + u'/';
    return !fonts.isEmpty() ? fonts : QFileInfo(own).isWritable() ? own : QDir::homePath() + u'/';
}

// A project knows its fonts by their number.
QString nextFontName(const QString &folder)
{
    // The number continues from those of the fonts already in the folder: a 7 gives
    // "07_Font_.bin".
    const int number = nextNumber(listFontFiles(folder), fontIdOf);
    return intToDecTextPadded(number, 2) + QStringLiteral("_Font_.bin");
}

} // namespace

MainWindow::MainWindow(QWidget *parent)
    : QMainWindow(parent)
    , ui(std::make_unique<Ui::MainWindow>())
    , glyphFont(QStringLiteral("宋体"), 20)
    , offeredDir(firstSaveFolder())
    , lastSaveDir(offeredDir)
{
    ui->setupUi(this);
    ui->frame_Right->setMaximumWidth(scaled(360));
    setWindowTitle(QStringLiteral("Glimra V3.10"));
    ui->lineEdit_FontInformation->setText(QStringLiteral("宋体-20-常规"));
    // setupUi has already connected the on_ slots by name, so adding the first character set here
    // also fills in the two code fields.
    fillLists();
    restrictInput();
    ui->verticalScrollBar->setValue(26); // centres a text in a cell of 32 pixels
    // Comes last, so that filling the lists doesn't redraw the preview through these connections.
    connectPreview();
}

MainWindow::~MainWindow() = default;

void MainWindow::followDesigner()
{
    const QString first = firstSaveFolder();
    // Stores the new offer and compares the old one with it, so the save folder moves only when
    // the offer itself has changed.
    if (std::exchange(offeredDir, first) != first) // else the user's own choice stays
        lastSaveDir = first;
}

void MainWindow::fillLists()
{
    for (const CharacterSet &set : characterSets)
        ui->comboBox_FCode->addItem(set.name);
    // glyphStyle passes the index on as the pixel format and, for the next list, as the rotation;
    // spaceWidth computes its divisor from the third. New items can't be put between these without
    // changing the code that reads them.
    ui->comboBox_PixFormat->addItems({"1bits", "2bits", "4bits", "8bits", "aRGB4444"});
    ui->comboBox_Rotation->addItems({"0 Degree", "R 90 Degree", "L 90 Degree"});
    ui->comboBox_Space->addItems({"1/2", "1/3", "1/4"});
    ui->comboBox_Space->setCurrentIndex(1);
    // Connected before the items are added, so that the first one already shows one of the two
    // text fields and hides the other.
    connect(ui->comboBox_ShowBy, qOverload<int>(&QComboBox::currentIndexChanged), this,
            &MainWindow::OnSelectChanged);
    ui->comboBox_ShowBy->addItems({"Code", "Char"});
    ui->comboBox_ShowBy->setCurrentIndex(1);
}

void MainWindow::restrictInput()
{
    for (QLineEdit *field : {ui->lineEdit_W, ui->lineEdit_H})
        field->setValidator(new QIntValidator(1, 255, field));
    ui->lineEdit_Limit->setValidator(new QIntValidator(0, 254, this)); // no pixel is above 255
    // At most four hex digits, so that each code fits into 16 bits. The prefix may stay, as toInt
    // with base 16 accepts it.
    for (QLineEdit *field : {ui->lineEdit_SCode, ui->lineEdit_ECode, ui->lineEdit_TextCode})
        field->setValidator(
            new QRegularExpressionValidator(QRegularExpression("(0[xX])?[0-9A-Fa-f]{0,4}"), field));
}

void MainWindow::connectPreview()
{
    // Must be connected before refreshPreview: Qt calls slots in the order of their connection,
    // and the preview needs the offset that suits the new height.
    connect(ui->lineEdit_H, &QLineEdit::textChanged, this, &MainWindow::keepTextInPlace);
    for (QLineEdit *field :
         {ui->lineEdit_W, ui->lineEdit_H, ui->lineEdit_Limit, ui->lineEdit_TextCode, ui->lineEdit_CharCode})
        connect(field, &QLineEdit::textChanged, this, &MainWindow::refreshPreview);
    for (QComboBox *list : {ui->comboBox_FCode, ui->comboBox_PixFormat, ui->comboBox_ShowBy})
        connect(list, qOverload<int>(&QComboBox::currentIndexChanged), this, &MainWindow::refreshPreview);
    for (QCheckBox *box : {ui->checkBox_SetItalic, ui->checkBox_SetBold, ui->checkBox_Left})
        connect(box, &QCheckBox::toggled, this, &MainWindow::refreshPreview);
    for (QCheckBox *box : {ui->checkBox_SetItalic, ui->checkBox_SetBold})
        connect(box, &QCheckBox::toggled, this, &MainWindow::showFontName);
}

void MainWindow::closeEvent(QCloseEvent *event)
{
    running = false;
    event->accept();
}

const CharacterSet &MainWindow::characterSet() const
{
    // An empty list has the index -1, which counts as the first set.
    return characterSets[qMax(0, ui->comboBox_FCode->currentIndex())];
}

GlyphStyle MainWindow::glyphStyle() const
{
    GlyphStyle style;
    // glyphFont itself stays as the user picked it; the boxes are applied to a copy each time, so
    // clearing one brings the picked face back.
    style.font = restyled(glyphFont, ui->checkBox_SetBold->isChecked(), ui->checkBox_SetItalic->isChecked());
    style.cell = {ui->lineEdit_W->text().toInt(), ui->lineEdit_H->text().toInt()};
    style.offset = offset;
    style.pixelFormat = qMax(0, ui->comboBox_PixFormat->currentIndex());
    style.grayLimit = ui->lineEdit_Limit->text().toInt();
    style.reverseX = ui->checkBox_revX->isChecked();
    style.reverseY = ui->checkBox_revY->isChecked();
    style.rotation = ui->comboBox_Rotation->currentIndex();
    return style;
}

int MainWindow::spaceWidth() const
{
    // The indices 0, 1 and 2 divide by 2, 3 and 4. A width of 32 with "1/3" gives 10, rounded
    // down.
    return ui->lineEdit_W->text().toInt() / (2 + ui->comboBox_Space->currentIndex());
}

// Needed despite the validators, which let a field be empty or hold a 0 while it is being typed
// in.
bool MainWindow::checkNumbers()
{
    if (!ui->lineEdit_W->hasAcceptableInput() || !ui->lineEdit_H->hasAcceptableInput())
        return showMessage(tr("W and H must be 1 to 255."), this), false;
    if (!ui->lineEdit_Limit->hasAcceptableInput())
        return showMessage(tr("Limit must be 0 to 254."), this), false;
    return true;
}

// Equal codes are allowed and mean a single one. Whether the character set has them is a separate
// question, which codeRangeFault answers.
std::optional<MainWindow::CodeRange> MainWindow::codeRange()
{
    const QString start = ui->lineEdit_SCode->text(), end = ui->lineEdit_ECode->text();
    if (start.size() < 4)
        return showMessage(tr("Start code number is less 4."), this), std::nullopt;
    if (end.size() < 4)
        return showMessage(tr("End code number is less 4."), this), std::nullopt;
    const CodeRange range{start.toInt(nullptr, 16), end.toInt(nullptr, 16)};
    if (range.start > range.end)
        return showMessage(tr("Error for start code > end code. And stop."), this), std::nullopt;
    return range;
}

QString MainWindow::codeTextToChar() const
{
    // Zeros are added on the right, so a half-typed code already shows something: "4E" is read as
    // 0x4E00.
    const QString digits = ui->lineEdit_TextCode->text().leftJustified(4, u'0');
    return characterOf(characterSet(), quint16(digits.toInt(nullptr, 16)));
}

void MainWindow::refreshPreview()
{
    const GlyphStyle style = glyphStyle();
    // Happens while W or H is being retyped, since an empty field reads as 0. The last preview
    // then stays.
    if (style.cell.isEmpty())
        return;
    const bool byCode = ui->comboBox_ShowBy->currentIndex() == 0;
    const GlyphAlign align = ui->checkBox_Left->isChecked() ? GlyphAlign::Left : GlyphAlign::Centre;
    const QString text = byCode ? codeTextToChar() : ui->lineEdit_CharCode->text();
    const QImage glyph = applyOrientation(GlyphPen(style).drawGlyph(text, align), style);
    // The first pattern is made from the drawn grays alone, the second also from the pixel format
    // and the gray limit.
    ui->label_ImgSystem->setPattern(systemPattern(glyph));
    ui->label_ImgUser->setPattern(userPattern(glyph, style.pixelFormat, style.grayLimit));
}

void MainWindow::on_pushButton_SelectFont_clicked()
{
    QFont shown = glyphStyle().font;
    shown.setFamily(QFontInfo(glyphFont).family()); // the one that stands in for a missing font
    QFontDialog dialog(shown, this);
    dialog.setWindowTitle(tr("Select a font"));
    dialog.resize(600, 520); // its own size shows four fonts at a time
    if (!dialog.exec())
        return;
    glyphFont = dialog.selectedFont();
    // Changing a box already refreshes the name and the preview through connectPreview, but a box
    // that keeps its state sends no signal. The two calls below cover that case.
    ui->checkBox_SetBold->setChecked(glyphFont.bold());
    ui->checkBox_SetItalic->setChecked(glyphFont.italic());
    showFontName();
    refreshPreview();
}

void MainWindow::showFontName()
{
    const QFont font = glyphStyle().font;
    const QString face = font.styleName().isEmpty() ? QFontDatabase().styleString(font) : font.styleName();
    const QString name =
        QStringLiteral("%1-%2-%3").arg(font.family(), QString::number(font.pointSize()), face);
    ui->lineEdit_FontInformation->setText(name);
    ui->lineEdit_FontInformation->setCursorPosition(0); // else a long one shows its end
    ui->lineEdit_FontInformation->setToolTip(name);
}

void MainWindow::on_comboBox_FCode_currentIndexChanged(int)
{
    // Replaces whatever range was typed in before, as codes of one set mean nothing in another.
    ui->lineEdit_SCode->setText(intToHexDigits(characterSet().startCode, 4));
    ui->lineEdit_ECode->setText(intToHexDigits(characterSet().endCode, 4));
}

void MainWindow::OnSelectChanged()
{
    const bool byCode = ui->comboBox_ShowBy->currentIndex() == 0;
    ui->lineEdit_TextCode->setVisible(byCode);
    ui->lineEdit_CharCode->setVisible(!byCode);
}

void MainWindow::on_verticalScrollBar_valueChanged(int position)
{
    // Position 33 is the offset 0; lower positions move the text up.
    offset.setY(position - 33);
    if (const int height = ui->lineEdit_H->text().toInt())
        awayFromMiddle = double(offset.y() - centringOffset(height)) / height;
    ui->textEdit->appendPlainText(QStringLiteral("y0=%1,pos=%2").arg(offset.y()).arg(position));
    refreshPreview();
}

// A text that was in the middle of a low cell is so in a high one.
void MainWindow::keepTextInPlace()
{
    const int height = ui->lineEdit_H->text().toInt();
    if (height == 0)
        return;
    const double kept = awayFromMiddle;
    // Going from 32 to 64 with a share of 0.125, the middle is -10 and the bar goes to 33 - 10 + 8
    // = 31. Moving it calls on_verticalScrollBar_valueChanged, which works out awayFromMiddle
    // again from the rounded and limited position; hence the copy taken before and put back after.
    ui->verticalScrollBar->setValue(33 + centringOffset(height) + qRound(kept * height));
    awayFromMiddle = kept; // also where the scroll bar ends before it
}

void MainWindow::on_horizontalScrollBar_valueChanged(int position)
{
    // Position 25 is the offset 0. Glyphs aligned left ignore it.
    offset.setX(position - 25);
    ui->textEdit->appendPlainText(QStringLiteral("x0=%1,pos=%2").arg(offset.x()).arg(position));
    refreshPreview();
}

// connectPreview leaves out the mirror boxes and the rotation list, so this is how a change there
// can be made visible.
void MainWindow::on_pushButton_3_clicked()
{
    if (checkNumbers())
        refreshPreview();
}

// An empty path tells the caller not to save, and leaves the remembered folder as it was.
QString MainWindow::askSaveBinPath()
{
    const QString path = askSavePath(tr("Save bin files"), lastSaveDir + nextFontName(lastSaveDir),
                                     tr("file(*.bin)"), "bin", this);
    if (path.isEmpty())
        ui->textEdit->appendPlainText(tr("Can't save to this file."));
    else
        lastSaveDir = folderOfPath(path);
    return path;
}

QString MainWindow::readStringSourceFile()
{
    const QString path = QFileDialog::getOpenFileName(
        this, tr("Select the text whose characters the font gets"), lastSaveDir, tr("file(*.txt)"));
    if (path.isEmpty())
        return {};
    const auto lines = readTextLines(path);
    QString text;
    // Line ends and outer blanks are dropped and inner runs of blanks become one space, so no tabs
    // or line breaks end up as characters of the font.
    for (const QString &line : lines.emptyIfUnread())
        text += line.simplified();
    // A cancelled dialog returned above without a message. For the caller, an empty text covers
    // that, a failed read and a file without characters alike.
    if (!lines)
        showMessage(tr("Read fail,please check the path!"), this);
    else if (text.isEmpty())
        showMessage(tr("The file holds no characters."), this);
    return text;
}
