/*
 * Shows modal message boxes that live on the stack and block the caller until they are closed.
 * Information and question boxes share one preparation, which sets escaped rich text in a blue
 * font; the about box shows its text plain.
 */
#include "common/messages.h"

#include <QCoreApplication>
#include <QMessageBox>
#include <QPushButton>

namespace {

// The designer's translation files keep all of its texts in this context.
QString translated(const char *text)
{
    return QCoreApplication::translate("MainWindow", text);
}

void prepare(QMessageBox &box, const QString &text, const QString &title)
{
    box.setWindowTitle(title);
    box.setTextFormat(Qt::RichText);
    // Escaping must come before the line breaks are replaced, or the <br> tags would show as text.
    // "a<b" appears as typed.
    const QString body = text.toHtmlEscaped().replace(u'\n', QLatin1String("<br>"));
    box.setText(QStringLiteral("<font color='blue'>") + body + QStringLiteral("    </font>"));
    box.setStyleSheet(QStringLiteral("font: 18px"));
}

} // namespace

void showMessage(const QString &text, QWidget *parent)
{
    showInfoBox(text, QStringLiteral("Message"), parent);
}

void showInfoBox(const QString &text, const QString &title, QWidget *parent)
{
    QMessageBox box(parent);
    prepare(box, text, title);
    box.addButton(translated("Ok"), QMessageBox::AcceptRole);
    box.exec();
}

bool askYesNo(const QString &text, const QString &title, QWidget *parent)
{
    QMessageBox box(parent);
    prepare(box, text, title);
    box.setIcon(QMessageBox::Question);
    box.setStandardButtons(QMessageBox::Yes | QMessageBox::No);
    // The buttons exist only once the standard buttons are set, so their labels are replaced
    // afterwards.
    box.button(QMessageBox::Yes)->setText(translated("Yes"));
    box.button(QMessageBox::No)->setText(translated("No"));
    // Any result but Yes counts as no, including closing the box with Escape.
    return box.exec() == QMessageBox::Yes;
}

void showAboutMessage(const QString &text, QWidget *parent)
{
    QMessageBox box(QMessageBox::NoIcon, QStringLiteral("Message"), text, QMessageBox::Ok, parent);
    box.setTextFormat(Qt::PlainText);
    box.exec();
}
