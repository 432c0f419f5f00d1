// The suite's message boxes. Texts are plain: markup is shown as it stands, a line break is a line break.
#pragma once

#include <QMessageBox>

void showMessage(const QString &text, QWidget *parent = nullptr); // titled "Message"
void showInfoBox(const QString &text, const QString &title, QWidget *parent = nullptr);

// `proposed` is what Enter answers.
QMessageBox::StandardButton ask(const QString &text, const QString &title,
                                QMessageBox::StandardButtons answers, QMessageBox::StandardButton proposed,
                                QWidget *parent = nullptr);
bool askYesNo(const QString &text, const QString &title, QWidget *parent = nullptr); // true: Yes; proposes No

// Of many lines the first; `rest` tells how many more there are.
QString shortList(const QStringList &lines, int most = 10,
                  const char *rest = QT_TRANSLATE_NOOP("MainWindow", "and %1 more"));
