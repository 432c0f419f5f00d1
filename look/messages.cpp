#include "look/messages.h"

#include "look/theme.h"

#include <QCoreApplication>
#include <QGridLayout>
#include <QPushButton>

namespace {

// Else a short text cuts off the title.
int run(QMessageBox &box)
{
    auto *grid = static_cast<QGridLayout *>(box.layout());
    grid->addItem(new QSpacerItem(scaled(260), 0), grid->rowCount(), 0, 1, grid->columnCount());
    return box.exec();
}

void prepare(QMessageBox &box, const QString &text, const QString &title)
{
    box.setWindowTitle(title);
    box.setTextFormat(Qt::PlainText);
    box.setText(text);
}

} // namespace

void showMessage(const QString &text, QWidget *parent)
{
    showInfoBox(text, QCoreApplication::translate("MainWindow", "Message"), parent);
}

void showInfoBox(const QString &text, const QString &title, QWidget *parent)
{
    QMessageBox box(parent);
    prepare(box, shortList(text.split(u'\n'), 16), title);
    box.setStandardButtons(QMessageBox::Ok);
    run(box);
}

QMessageBox::StandardButton ask(const QString &text, const QString &title,
                                QMessageBox::StandardButtons answers, QMessageBox::StandardButton proposed,
                                QWidget *parent)
{
    QMessageBox box(parent);
    prepare(box, text, title);
    box.setIcon(QMessageBox::Question);
    box.setStandardButtons(answers);
    box.setDefaultButton(proposed);
    if (answers & QMessageBox::Yes)
        box.button(QMessageBox::Yes)->setText(QCoreApplication::translate("MainWindow", "Yes"));
    if (answers & QMessageBox::No)
        box.button(QMessageBox::No)->setText(QCoreApplication::translate("MainWindow", "No"));
    return QMessageBox::StandardButton(run(box));
}

bool askYesNo(const QString &text, const QString &title, QWidget *parent)
{
    return ask(text, title, QMessageBox::Yes | QMessageBox::No, QMessageBox::No, parent) == QMessageBox::Yes;
}

QString shortList(const QStringList &lines, int most, const char *rest)
{
    const QString shown = lines.mid(0, most).join(u'\n');
    return lines.size() <= most
               ? shown
               : shown + u'\n' + QCoreApplication::translate("MainWindow", rest).arg(lines.size() - most);
}
