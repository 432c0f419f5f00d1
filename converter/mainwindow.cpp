/*
 * Runs the conversion from two buttons: the first picks a project file and enables the second,
 * which converts it into a new folder and then reports an error or the lost widgets. The list of
 * lost widgets and its label are visible only while the list has entries.
 */
#include "converter/mainwindow.h"

#include "converter/conversion.h"
#include "converter/ui_mainwindow.h"
#include "look/messages.h"

#include <QDir>
#include <QFileDialog>

MainWindow::MainWindow()
    : ui(std::make_unique<Ui::MainWindow>())
{
    ui->setupUi(this);
    showLost({});
}

MainWindow::~MainWindow() = default;

void MainWindow::on_pushButton_Input_clicked()
{
    const QString file = QFileDialog::getOpenFileName(this, "Select uiprj files", QString(), "file(*.uiprj)");
    if (file.isEmpty())
        return;
    ui->lineEdit->setText(file);
    ui->pushButton_Make->setEnabled(true);
    showLost({});
}

void MainWindow::on_pushButton_Make_clicked()
{
    const QString project = ui->lineEdit->text(), folder = newFolderFor(project);
    QApplication::setOverrideCursor(Qt::WaitCursor);
    // The call holds up the event loop, hence the wait cursor, which has to be taken back before a
    // message box opens.
    const Conversion conversion = convertProject(project, folder);
    QApplication::restoreOverrideCursor();
    if (!conversion.error.isEmpty()) {
        showInfoBox(conversion.error, "Warning", this);
        return;
    }
    showLost(conversion.lost);
    showInfoBox("The conversion is complete!\n" + QDir::toNativeSeparators(folder), "Note", this);
}

void MainWindow::showLost(const QStringList &widgets)
{
    ui->plainTextEdit_Lost->setPlainText(widgets.join(u'\n'));
    ui->label_Lost->setHidden(widgets.isEmpty());
    ui->plainTextEdit_Lost->setHidden(widgets.isEmpty());
    // Hiding or showing the list only marks the layout as outdated; without this, adjustSize()
    // could still work with the former sizes.
    centralWidget()->layout()->activate();
    adjustSize();
}
