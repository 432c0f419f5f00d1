/*
 * Lets the user pick a source and a target folder and writes the JPEG files below the source anew
 * into the target. The convert button checks the source, asks for the target, works out a plan and
 * hands it to convert(), which returns only when the run has ended but still handles events
 * meanwhile. Closing the window sets a flag that the progress callback reads, and so ends the run.
 */
#include "tools/jpeg/mainwindow.h"

#include "look/messages.h"
#include "look/savedialog.h"
#include "tools/jpeg/recompress.h"
#include "tools/jpeg/ui_mainwindow.h"

#include <QCloseEvent>
#include <QFileDialog>

MainWindow::MainWindow()
    : ui(std::make_unique<Ui::MainWindow>())
{
    ui->setupUi(this);
    connect(ui->lineEdit, &QLineEdit::textChanged, ui->statusbar, &QStatusBar::clearMessage);
}

MainWindow::~MainWindow() = default;

void MainWindow::on_pushButton_Select_clicked()
{
    const QString folder = QFileDialog::getExistingDirectory(
        this, "Select the folder where the JPG images are located", ui->lineEdit->text());
    if (!folder.isEmpty())
        ui->lineEdit->setText(folder);
}

void MainWindow::on_pushButton_convert_clicked()
{
    ui->progressBar->setValue(0);
    ui->statusbar->clearMessage();
    const QString source = ui->lineEdit->text();
    if (source.isEmpty() || !QDir(source).exists()) {
        ui->statusbar->showMessage("There is no such folder");
        return;
    }
    const QString target =
        QFileDialog::getExistingDirectory(this, "Select the folder where you want to save it");
    if (target.isEmpty())
        return;
    const QStringList files = listJpegFilesBelow(source), others = filesOutside(target, files);
    // Canonical paths make two spellings of one folder, such as one through a link, compare equal.
    const bool isSource = QDir(source).canonicalPath() == QDir(target).canonicalPath();
    if (isSource || others.isEmpty()) {
        if (mayOverwrite())
            convert(planRecompression(files, target));
        return;
    }
    // What an earlier run left in a folder below the source is no source.
    const QList<Recompression> plan = planRecompression(others, target);
    QStringList written;
    for (const Recompression &file : plan)
        written += file.target;
    if (others == files || mayReplace(written, this))
        convert(plan);
}

bool MainWindow::mayOverwrite()
{
    const QString question = "The save path is the same as the folder of the source file.\n"
                             " Will the source file be overwritten?";
    return ask(question, "Warning", QMessageBox::Yes | QMessageBox::No, QMessageBox::Yes, this) ==
           QMessageBox::Yes;
}

void MainWindow::closeEvent(QCloseEvent *event)
{
    isClosed = true;
    event->accept();
}

void MainWindow::convert(const QList<Recompression> &plan)
{
    // processEvents() below would otherwise let a second click start another conversion within
    // this one.
    ui->centralwidget->setEnabled(false);
    const int steps = qMax(1, plan.size() - 1);
    const QStringList failed = recompress(plan, ui->spinBox->value(), [&](int done) {
        // Five files give 0, 25, 50, 75 and 100; a single one goes straight to 100.
        ui->progressBar->setValue(plan.size() < 2 ? 100 : 100 * (done - 1) / steps);
        QCoreApplication::processEvents();
        return !isClosed;
    });
    // Here the list of failures also holds files that were never begun, so it is not shown.
    if (isClosed)
        return;
    ui->centralwidget->setEnabled(true);
    ui->statusbar->showMessage(
        QString("%1 of %2 files written").arg(plan.size() - failed.size()).arg(plan.size()));
    if (!failed.isEmpty())
        showMessage("These files can't be read or written:\n" + shortList(failed), this);
}
