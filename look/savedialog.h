#pragma once

#include <QString>

class QWidget;

// Where to save, empty when the user cancels. The proposal is a path or a folder that ends in "/"; a name
// typed without an ending gets the given one, "bin".
QString askSavePath(const QString &title, const QString &proposal, const QString &filter,
                    const QString &ending, QWidget *parent);
