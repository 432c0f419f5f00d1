/*
 * Lists the wav files below a folder, shows what the selected one holds and converts one or all of
 * them to bin files. Selecting a row reads the file into wav, presets the choices to suit it and
 * shows the resulting size. The channel and the bits that the user picked are remembered apart
 * from what the boxes show, as a file may call for other values there. Both conversions ask for
 * the output first, run under a wait cursor and end in report().
 */
#include "tools/wav/mainwindow.h"

#include "common/files.h"
#include "common/text.h"
#include "look/messages.h"
#include "look/savedialog.h"
#include "tools/wav/playback.h"
#include "tools/wav/ui_mainwindow.h"

#include <QFileDialog>
#include <QGuiApplication>
#include <algorithm>

namespace {

QString memoryPath()
{
    return applicationFolder() + QStringLiteral("wavfiledir.ini");
}

// Runs a conversion, which may take a while for a folder of long sounds.
template <typename Work> Conversion patiently(Work work)
{
    QGuiApplication::setOverrideCursor(Qt::WaitCursor);
    const Conversion conversion = work();
    // Callers report only after this has returned, so the usual cursor is back before a message
    // box opens.
    QGuiApplication::restoreOverrideCursor();
    return conversion;
}

} // namespace

MainWindow::MainWindow()
    : ui(std::make_unique<Ui::MainWindow>())
{
    ui->setupUi(this);
    setWindowFlags(Qt::Dialog | Qt::WindowMinimizeButtonHint | Qt::WindowCloseButtonHint);
    ui->comboBox_Channel->addItems({"Left channel", "Right channel", "Two channel"});
    ui->comboBox_BitsSample->addItems({"8bits", "16bits"});
    ui->comboBox_BitsSample->setCurrentIndex(1);
    ui->comboBox_Speed->addItems({"1:1", "1:2", "1:4", "1:8", "1:16"});
    // chosenForm() turns the index back through the same gainOfIndex(), so a gain and its text
    // can't drift apart.
    for (int i = 0; i < 16; ++i)
        ui->comboBox_Gain->addItem(QString::number(gainOfIndex(i), 'f', 1));
    ui->comboBox_Gain->setCurrentText("1.0");
    ui->label_Playback->setText("\n"); // always two lines high
}

MainWindow::~MainWindow()
{
    // loadFolderMemory() relies on this order of lines: input, then output.
    if (!writeText(memoryPath(), inputFolder + u'\n' + outputFolder + u'\n', ByteOrderMark::No))
        showMessage("Open " + memoryPath() + " fail");
}

void MainWindow::loadFolderMemory()
{
    // Comes first, so that the sound folder of the designer's project wins over the remembered
    // one.
    followDesigner();
    const auto lines = readTextLines(memoryPath());
    if (!lines && !QFileInfo::exists(memoryPath()))
        return; // the first start
    if (!lines) {
        showMessage("Open " + memoryPath() + " fail");
        return;
    }
    // value() gives an empty string for a missing line, so a shortened file does no harm.
    inputFolder = lines->value(0).trimmed();
    if (outputFolder.isEmpty())
        outputFolder = lines->value(1).trimmed();
}

void MainWindow::followDesigner()
{
    const QString sounds = folderOfLastProject("WavBin/");
    // exchange() records this offer and returns the one before: only a folder that differs from
    // the last offer moves the output, and an empty one is not even recorded.
    if (!sounds.isEmpty() && std::exchange(offeredFolder, sounds) != sounds)
        outputFolder = sounds; // else the user's own choice stays
}

void MainWindow::on_pushButton_Input_clicked()
{
    const QString path = QFileDialog::getOpenFileName(this, "Select wav files", inputFolder, "file(*.wav)");
    if (!path.isEmpty())
        openFolderOf(path);
}

void MainWindow::openFolderOf(const QString &wavPath)
{
    inputFolder = folderOfPath(wavPath);
    const QStringList names = listFilesBelow(inputFolder, {"*.wav"});
    ui->listWidget->clear();
    ui->listWidget->addItems(names);
    ui->pushButton_Convert->setEnabled(!names.isEmpty());
    ui->pushButton_CvertAll->setEnabled(!names.isEmpty());
    // Selecting the row scans the file by way of on_listWidget_itemSelectionChanged(), so there is
    // no scan here; a name that is not in the list selects nothing.
    ui->listWidget->setCurrentRow(names.indexOf(fileNameOfPath(wavPath)));
}

void MainWindow::on_listWidget_itemSelectionChanged()
{
    for (const QListWidgetItem *item : ui->listWidget->selectedItems()) // one at most
        scanWavFile(inputFolder + item->text());
}

void MainWindow::scanWavFile(const QString &path)
{
    // A file that can't be read becomes a WavFile that holds only the problem, so the labels don't
    // keep the values of the file before.
    wav = readWavFile(path).value_or(WavFile{.problems = {"Open fail: " + path}});
    ui->label_FileSize->setText(QString::number(wav.fileSize));
    ui->label_Format->setText(QString::number(wav.formatTag));
    ui->label_WavChannel->setText(QString::number(wav.channels));
    ui->label_SamplesPerSec->setText(QString::number(wav.sampleRate));
    ui->label_AvgBytes->setText(QString::number(wav.byteRate));
    ui->label_BitsSample->setText(QString::number(wav.bitsPerSample));
    ui->label_WavSize->setText(QString::number(wav.data.size()));
    // Must come before showResult(), which reads the boxes that are set here.
    presetChoices();
    showResult();
    if (!wav.problems.isEmpty())
        showMessage(wav.problems.join(u'\n'), this);
}

void MainWindow::presetChoices()
{
    // setCurrentIndex() does not emit activated(), so a preset never overwrites userChannel or
    // userBits. A file with one channel shows the left one, whatever the user chose.
    ui->comboBox_Channel->setCurrentIndex(int(wav.channels == 1 ? Channel::Left : userChannel));
    // userBits is 0 until the user chooses, and until then the file decides: 8 bits select
    // "8bits", anything else "16bits".
    ui->comboBox_BitsSample->setCurrentIndex((userBits ? userBits : wav.bitsPerSample) == 8 ? 0 : 1);
    ui->comboBox_Channel->setEnabled(wav.isSupported());
    ui->comboBox_BitsSample->setEnabled(wav.isSupported());
}

void MainWindow::on_comboBox_Channel_activated(int)
{
    userChannel = chosenForm().channel;
    showResult();
}

void MainWindow::on_comboBox_BitsSample_activated(int)
{
    userBits = chosenForm().bits;
    showResult();
}

void MainWindow::showResult()
{
    const SoundForm form = chosenForm();
    ui->label_BinSize->setText(QString::number(convertedSize(wav, form)));
    const QString fault = playbackFault(wav, form);
    const QString playback = fault.isEmpty() ? "The module will play it as recorded.\n" : fault;
    // Where no conversion is possible, the lone line break keeps the label at its height.
    ui->label_Playback->setText(canConvert(wav, form) ? playback : "\n");
}

SoundForm MainWindow::chosenForm() const
{
    // The order of the entries carries their meaning: a channel's index is cast straight to
    // Channel, and index 3 of the speeds, "1:8", gives 1 << 3 = 8.
    return {.channel = Channel(ui->comboBox_Channel->currentIndex()),
            .bits = ui->comboBox_BitsSample->currentIndex() == 0 ? 8 : 16,
            .speed = 1 << ui->comboBox_Speed->currentIndex(),
            .gain = gainOfIndex(ui->comboBox_Gain->currentIndex()),
            .pwm = ui->checkBox_PWMVal->isChecked()};
}

// What the selected file needs instead of the user's choice must not cut down the others.
SoundForm MainWindow::formForAll(const QStringList &paths) const
{
    SoundForm form = chosenForm();
    // With a one-channel file selected the box shows the left channel, so a right channel chosen
    // by the user is put back here.
    if (userChannel != Channel::Both) // which not every file has
        form.channel = userChannel;
    const auto has16Bits = [](const QString &path) {
        return readWavFile(path).value_or(WavFile()).bitsPerSample == 16;
    };
    // An 8 that comes only from the selected file would cut down the 16-bit ones, so a single such
    // file raises the whole run to 16. An 8 that the user chose stays.
    if (userBits == 0 && form.bits == 8 && std::any_of(paths.begin(), paths.end(), has16Bits))
        form.bits = 16;
    return form;
}

// A project knows its sounds by their number.
QString MainWindow::chooseOutputBin()
{
    const QString folder = outputFolder.isEmpty() ? inputFolder : outputFolder;
    // The number goes in front with four digits: 4 is offered as "0004_Wav_.bin".
    const int number = nextNumber(listWavBins(folder), fileNumberOf);
    const QString path = askSavePath("Save bin files", folder + intToDecTextPadded(number, 4) + "_Wav_.bin",
                                     "file(*.bin)", "bin", this);
    // Cancelling leaves the folder as it was, and the empty path tells the callers to stop.
    if (!path.isEmpty())
        outputFolder = folderOfPath(path);
    return path;
}

QStringList MainWindow::listedPaths() const
{
    QStringList paths;
    for (int row = 0; row < ui->listWidget->count(); ++row)
        paths += inputFolder + ui->listWidget->item(row)->text();
    return paths;
}

void MainWindow::on_pushButton_Convert_clicked()
{
    const int row = ui->listWidget->currentRow();
    // Without a current row the dialog is not opened at all.
    const QString bin = row < 0 ? QString() : chooseOutputBin();
    if (bin.isEmpty())
        return;
    // listedPaths() follows the order of the rows, so a row is also an index into it.
    const QStringList path{listedPaths().at(row)};
    report(patiently([&] { return convertToOneBin(path, chosenForm(), bin); }), "Fail to scan wav file");
}

void MainWindow::on_pushButton_CvertAll_clicked()
{
    const QStringList paths = listedPaths();
    const QString bin = paths.isEmpty() ? QString() : chooseOutputBin();
    if (bin.isEmpty())
        return;
    const bool intoOne = ui->checkBox_AlltoOne->isChecked();
    const QStringList others = binPathsFrom(bin, paths.size()).mid(1); // the dialog asked about the first
    if (!intoOne && !mayReplace(others, this))
        return;
    const auto convert = intoOne ? convertToOneBin : convertToBins;
    // formForAll() may read every file, so it is called within the work, under the wait cursor.
    report(patiently([&] { return convert(paths, formForAll(paths), bin); }), "Fail to scan a wav file");
}

void MainWindow::report(const Conversion &conversion, const QString &failure)
{
    QStringList lines = conversion.notes;
    if (conversion.refused)
        lines += failure;
    // A run that failed halfway still names the bins that it had written.
    if (conversion.done)
        lines += "OK";
    else if (!conversion.bins.isEmpty())
        lines += "Written before that:";
    lines += shortList(conversion.bins);
    lines += shortList(conversion.playback);
    // mid(0, 1) holds the first bin or nothing, so an empty list needs no check of its own; the
    // names of later bins are not looked at.
    for (const QString &bin : conversion.bins.mid(0, 1))
        lines += nameFault(bin, listWavBins(folderOfPath(bin)), fileNumberOf, "0003_Wav_bell.bin");
    // Empty strings among the lines would show as blank lines in the message.
    lines.removeAll(QString());
    showMessage(lines.join(u'\n'), this);
}
