// What a row offers to choose from, and the menu that offers it.
#pragma once

#include "widgets/editors.h"

#include <QString>
#include <QVector>
#include <optional>

class Project;
class QPoint;
class QWidget;

struct Choice
{
    QString value; // as the row will hold it
    QString text;
    QString note; // tells what the text stands for
    bool isOffered = true;
};

bool hasChoices(const Editor &editor);
QVector<Choice> choicesOf(const Editor &editor, const Project &project);

// The value chosen in a menu that opens at the point, with the present value marked.
std::optional<QString> pickChoice(const QVector<Choice> &choices, const QString &present, QPoint where,
                                  QWidget *parent);
