/*
 * Shows the pictures of one folder in a list that the user can reorder, previews the current one
 * and renames them all by their place in the list. The order of the rows is the only record of the
 * numbers to come: a run collects the names from the rows, asks where a project would lose
 * pictures, renames, and then reads the folder again. The rows hold bare names, which workFolder
 * turns into paths. The list is filled with its signals blocked, so whoever fills it must show the
 * preview as well.
 */
#include "tools/numbering/mainwindow.h"

#include "common/bmp.h"
#include "common/files.h"
#include "common/pictures.h"
#include "common/text.h"
#include "look/messages.h"
#include "look/savedialog.h"
#include "tools/numbering/numbering.h"
#include "tools/numbering/ui_mainwindow.h"

#include <QFileDialog>
#include <QRegularExpressionValidator>
#include <QSignalBlocker>

MainWindow::MainWindow()
    : ui(std::make_unique<Ui::MainWindow>())
{
    ui->setupUi(this);
    ui->lineEdit_ID->setValidator(new QRegularExpressionValidator(QRegularExpression("[0-9][0-9]+$"), this));
}

MainWindow::~MainWindow()
{
    const QString path = applicationFolder() + "bmpfiledir.ini";
    if (!writeText(path, workFolder + u'\n' + workFolder + u'\n', ByteOrderMark::No))
        showMessage("Open " + path + " fail");
}

void MainWindow::on_pushButton_Input_clicked()
{
    // Until a picture has been opened, the dialog starts in the folder of the last project.
    const QString folder = workFolder.isEmpty() ? folderOfLastProject(QString()) : workFolder;
    const QString path =
        QFileDialog::getOpenFileName(this, "Select picture", folder, "file(*.jpg *jpeg *bmp *.png)");
    if (!path.isEmpty())
        openFolderOf(path);
}

void MainWindow::openFolderOf(const QString &picturePath)
{
    workFolder = folderOfPath(picturePath);
    const QStringList pictures = listPicturesIn(workFolder);
    // A picture that is missing from the listing gives -1, and then no row is current.
    fillList(pictures, pictures.indexOf(fileNameOfPath(picturePath)));
    showPicturePreview(picturePath);
}

void MainWindow::fillList(const QStringList &pictures, int currentRow)
{
    // Without this, setting the row would load a preview here and the caller would load it again.
    const QSignalBlocker blocker(ui->listWidget_GifNames);
    ui->listWidget_GifNames->clear();
    ui->listWidget_GifNames->addItems(pictures);
    ui->listWidget_GifNames->setCurrentRow(currentRow);
    ui->stackedWidget->setCurrentWidget(pictures.isEmpty() ? static_cast<QWidget *>(ui->label_Begin)
                                                           : ui->groupBox_3);
}

void MainWindow::on_listWidget_GifNames_currentRowChanged(int row)
{
    // The row is -1 when nothing is current, as in a list that was just emptied.
    if (row >= 0)
        showPicturePreview(workFolder + ui->listWidget_GifNames->item(row)->text());
}

void MainWindow::moveCurrentPicture(int by)
{
    QListWidget *list = ui->listWidget_GifNames;
    const int row = list->currentRow();
    const int target = row + by;
    if (row < 0 || target < 0 || target >= list->count())
        return;
    const QSignalBlocker blocker(list); // the same picture stays shown
    // takeItem() runs first, so the target counts in the shortened list: moving A of A, B, C down
    // inserts it at 1 and gives B, A, C.
    list->insertItem(target, list->takeItem(row));
    list->setCurrentRow(target);
}

void MainWindow::on_pushButton_All_clicked()
{
    // toInt() makes 0 of an empty field and of a number too large for an int.
    const Numbering numbering{.number = ui->checkBox_Numbering->isChecked(),
                              .replaceCommas = ui->checkBox_CheckName->isChecked(),
                              .start = ui->lineEdit_ID->text().toInt()};
    if (!numbering.number && !numbering.replaceCommas) {
        showMessage("Select one action at least!", this);
        return;
    }
    QStringList pictures;
    for (int row = 0; row < ui->listWidget_GifNames->count(); ++row)
        pictures += ui->listWidget_GifNames->item(row)->text();
    if (pictures.isEmpty()) {
        showMessage("The list is empty!", this);
        return;
    }
    // Asked before any file is touched, as nothing here can undo a run.
    if (!mayRename(pictures, numbering))
        return;

    ui->textEdit->clear();
    log("executing...");
    const auto progress = [&](int done) { ui->progressBar->setValue(100 * done / pictures.size()); };
    // An empty list was turned away above, so this never divides by 0.
    const NumberingResult result = numberPictures(workFolder, pictures, numbering, progress);
    log(result.log.join(u'\n'));
    log(QString("New number files(%1)").arg(result.renamed));
    log("completed");

    // New names may sort differently, so the list is read anew instead of being patched.
    pictures = listPicturesIn(workFolder);
    fillList(pictures, -1);
    // No row is current now: the first picture is only shown, and the up and down buttons do
    // nothing until the user selects a row.
    if (!pictures.isEmpty())
        showPicturePreview(workFolder + pictures.first());
    showMessage(result.refused == 0 ? "OK" : QString("%1 files can't be renamed").arg(result.refused), this);
}

bool MainWindow::mayRename(const QStringList &pictures, const Numbering &numbering)
{
    // For "P/Icon/en/" this is "P/Icon/", and for "P/Picture/" it is the project's folder "P/".
    const QString above = folderOfPath(workFolder.chopped(1)); // "Icon/" has folders for further languages
    const bool isIcons = (workFolder.endsWith("/Icon/") && isInProject(workFolder)) ||
                         (above.endsWith("/Icon/") && isInProject(above));
    const bool isPages = workFolder.endsWith("/Picture/") && isInProject(workFolder);
    // An icon counts when its number changes, a page's picture when its name does; in other
    // folders the count is 0 and nothing is asked.
    const int count = isIcons   ? countRenumbered(pictures, numbering)
                      : isPages ? countRenamedOnPages(pictures, numbering, above)
                                : 0;
    const QString question = "%1 of these pictures would get another number or name. "
                             "The project's pages would no longer find them.\nDo you want to rename them?\n\n"
                             "其中 %1 张图片的编号或名称会改变，工程的页面将找不到它们。\n要重命名吗？";
    return count == 0 || askYesNo(question.arg(count), "Message", this);
}

void MainWindow::showPicturePreview(const QString &path)
{
    const QSize size = imageSizeOf(path);
    QImage picture = readImageFile(path);
    if (isTooLarge(size)) {
        log(QString("%1 x %2 pixels are too many to show:%3").arg(size.width()).arg(size.height()).arg(path));
    } else if (picture.isNull()) {
        // The BMP reader gets a try at what the general one could not read, and fills the picture
        // by reference.
        const BmpResult result = loadBmpImage(path, picture);
        // A file that can't be opened gets this message and the line in the log; other failures
        // get the line alone.
        if (result == BmpResult::CannotOpen)
            showMessage("Read fail,please check the path!", this);
        if (result != BmpResult::Read)
            log("Open fail:" + path);
    }
    // A null picture clears what was shown before.
    ui->label->setPixmap(QPixmap::fromImage(picture));
}

void MainWindow::log(const QString &line)
{
    ui->textEdit->appendPlainText(line);
}
