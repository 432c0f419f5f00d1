// The dialogs in which a colour or a file is chosen for a row. Nothing when the user cancels.
#pragma once

#include "widgets/editors.h"

#include <QColor>
#include <QIcon>
#include <QString>
#include <optional>

class Project;
class QWidget;

// Colours of widgets read "0xRRGGBB", a page's "RGBColor(r,g,b)"; the answer is spelled as the present value.
QColor colourOf(const QString &text);
QIcon colourSwatch(const QColor &colour, int side, qreal pixelRatio);
std::optional<QString> pickColour(const Editor &editor, const QString &present, QWidget *parent);

// The path of a file, or of a folder of pictures.
std::optional<QString> pickFile(const Editor &editor, const QString &present, const Project &project,
                                QWidget *parent);
