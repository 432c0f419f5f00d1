// The window's conversions: each asks for a file, plans the font, draws it and writes it whole.
#include "common/files.h"
#include "common/text.h"
#include "look/messages.h"
#include "look/savedialog.h"
#include "tools/fontgen/mainwindow.h"
#include "tools/fontgen/ui_mainwindow.h"

#include <chrono>
#include <future>

namespace {

// A code's lead byte is its high byte. Unicode ranges include both ends, so 0x0020 to 0x007F gives
// 96. In the default case maxPage is one past the last lead byte: 0x8140 to 0xFEFE gives minPage
// 81 and maxPage FF.
QStringList rangeReport(const CharacterSet &set, int startCode, int endCode)
{
    const int firstLead = startCode >> 8, lastLead = endCode >> 8;
    switch (set.encoding) {
    case FontEncoding::Gb2312:
        return {"page:" + intToHexDigits(firstLead, 2) + ",endpage:" + intToHexDigits(lastLead, 2)};
    case FontEncoding::UnicodeWidths:
        return {"Unicode start:" + intToHexDigits(startCode, 4), "Unicode end:" + intToHexDigits(endCode, 4),
                "Unicode number:" + QString::number(endCode - startCode + 1)};
    default:
        return {"maxPage=" + intToHexDigits(lastLead + 1, 2) + ",minPage=" + intToHexDigits(firstLead, 2)};
    }
}

// Large fonts take their time at every step.
template <typename Work> auto besideTheWindow(Work work)
{
    // The work runs in its own thread while this one handles window events about every 10 ms. It
    // may refer to the caller's locals, since this function waits for its end, but it must not
    // touch widgets. get() also passes on an exception thrown by the work.
    auto result = std::async(std::launch::async, work);
    while (result.wait_for(std::chrono::milliseconds(10)) != std::future_status::ready)
        QCoreApplication::processEvents();
    return result.get();
}

} // namespace

void MainWindow::on_pushButton_MakeFont_clicked()
{
    const CharacterSet &set = characterSet();
    const auto range = codeRange();
    if (!range || !checkNumbers())
        return;
    // Everything that can be refused is checked before the user is asked for a path.
    const QString fault = codeRangeFault(set, range->start, range->end);
    if (!fault.isEmpty())
        return showMessage(fault, this);
    const QString path = askSaveBinPath();
    if (path.isEmpty())
        return;
    if (set.encoding == FontEncoding::Gb2312)
        ui->textEdit->clear();
    for (const QString &line : rangeReport(set, range->start, range->end))
        ui->textEdit->appendPlainText(line);

    // Style and space width are read from the window here, before the planning moves to another
    // thread. The capture calls spaceWidth() when the lambda is made, not when it runs.
    const GlyphStyle style = glyphStyle();
    const auto planFont = [&, space = spaceWidth()] {
        return planLibrary(set, range->start, range->end, style, space);
    };
    const auto library = makeFont(planFont, style, path);
    if (!library)
        return;
    // Replaces the range report written above, so it waits until the font has been written.
    if (set.encoding == FontEncoding::Gbk)
        ui->textEdit->setPlainText(fullWidthFormWidths(*library));
    reportSuccess(QStringLiteral("%1 Font Lib ok").arg(set.name), path);
}

void MainWindow::on_pushButton_Ascii_clicked()
{
    if (!checkNumbers())
        return;
    const QString path = askSaveBinPath();
    if (path.isEmpty())
        return;
    const GlyphStyle style = glyphStyle();
    // A result means that the file is written. In the other cases makeFont() has already told the
    // user why not.
    if (makeFont([&, space = spaceWidth()] { return planAscii(style, space); }, style, path))
        reportSuccess(QStringLiteral("ASCII Font Lib ok"), path);
}

void MainWindow::on_pushButton_String_clicked()
{
    if (!checkNumbers())
        return;
    ui->comboBox_FCode->setCurrentIndex(3); // its codes are Unicode
    const QString text = readStringSourceFile();
    if (text.isEmpty())
        return;
    const QString path = askSaveBinPath();
    if (path.isEmpty())
        return;
    const GlyphStyle style = glyphStyle();
    if (makeFont([&, space = spaceWidth()] { return planString(text, style, space); }, style, path))
        reportSuccess(QStringLiteral("String Font bin ok"), path);
}

// Plans, draws and writes, and returns the plan only if all three succeeded. The caller must have
// read its settings before, as planFont runs outside the window's thread.
std::optional<FontPlan> MainWindow::makeFont(const std::function<FontPlan()> &planFont,
                                             const GlyphStyle &style, const QString &path)
{
    setRunning(true);
    FontPlan plan = besideTheWindow(planFont);
    // A plan with an empty file stands for a font that is too large. Stop may have been pressed
    // during planning, which can't be interrupted, so running is looked at before drawing starts.
    const bool fits = !plan.file.isEmpty(), drawn = running && fits && drawFont(plan, style);
    // From here on the file is written to its end, and stopping would have no effect.
    ui->pushButton_Stop->setEnabled(false);
    const bool written = drawn && besideTheWindow([&] { return writeFile(path, plan.file); });
    setRunning(false);
    ui->checkBox_Left->setChecked(false);
    if (written)
        return plan;
    // Must be asked first: a font that doesn't fit isn't drawn either and would otherwise be
    // reported as stopped.
    if (!fits)
        showMessage(tr("This font would be larger than 1 GB. Choose a smaller size, range or gray scale."),
                    this);
    else if (!drawn)
        ui->textEdit->appendPlainText(tr("Stopped. No file was written."));
    else
        showMessage(tr("Can't save to this file."), this);
    return std::nullopt;
}

bool MainWindow::drawFont(FontPlan &plan, const GlyphStyle &style)
{
    // Unlike planning and writing, drawing is started in the window's thread, so the callback may
    // set the progress bar. Handling events there lets a click on Stop through, and the returned
    // flag then ends the drawing.
    return drawGlyphs(plan, style, [this](int percent) {
        ui->progressBar->setValue(percent);
        QCoreApplication::processEvents();
        return running;
    });
}

void MainWindow::setRunning(bool now)
{
    running = now;
    // Events are handled during the work, so these controls are locked to keep the user from
    // changing them meanwhile. Stop is enabled in just the opposite case.
    for (QWidget *controls : std::initializer_list<QWidget *>{ui->frame_6, ui->frame_7, ui->frame_3,
                                                              ui->verticalScrollBar, ui->horizontalScrollBar})
        controls->setEnabled(!now);
    ui->pushButton_Stop->setEnabled(now);
    ui->progressBar->setValue(0);
}

void MainWindow::on_pushButton_Stop_clicked()
{
    // Only a request: makeFont() sees it after planning, or drawFont() at its next progress step.
    running = false;
}

void MainWindow::reportSuccess(const QString &message, const QString &path)
{
    // The file exists by now, so a fault in its name is added to the success message and doesn't
    // undo anything.
    const QString fault = nameFault(path, listFontFiles(folderOfPath(path)), fontIdOf, "03_Font_16.bin");
    ui->progressBar->setValue(100);
    showMessage(fault.isEmpty() ? message : message + u'\n' + fault, this);
    ui->progressBar->setValue(0);
}

void MainWindow::on_pushButton_clicked()
{
    makeDescriptor(FontEncoding::ChipFont);
}

void MainWindow::on_pushButton_2_clicked()
{
    makeDescriptor(FontEncoding::SystemFont);
}

// Writes a description of the font without drawing glyphs, so it needs neither a plan nor the
// running state. The kind decides what fontDescriptor() builds and whether the offset is reported.
void MainWindow::makeDescriptor(FontEncoding::Code kind)
{
    const auto range = codeRange();
    if (!range || !checkNumbers())
        return;
    const QString path = askSaveBinPath();
    if (path.isEmpty())
        return;
    const GlyphStyle style = glyphStyle();
    ui->textEdit->appendPlainText("Size:" + QString::number(style.font.pointSize()));
    if (kind == FontEncoding::ChipFont) {
        ui->textEdit->appendPlainText(QStringLiteral("Font_x0,y0:%1,%2").arg(offset.x()).arg(offset.y()));
        // x is cut to its low byte first, so an offset of -3 is shown as FD.
        ui->textEdit->appendPlainText("fontText[28]:" + intToHexDigits(quint8(offset.x()), 2) + "," +
                                      intToHexDigits(offset.y(), 8));
    }
    ui->textEdit->appendPlainText("family:" + style.font.family());
    if (writeFile(path, fontDescriptor(kind, range->start, range->end, style)))
        reportSuccess(QStringLiteral("Font bin ok"), path);
    else
        showMessage(tr("Can't save to this file."), this);
}
