#pragma once

#include <QStringList>

class QWidget;

// Where to save, empty when the user cancels. The proposal is a path or a folder that ends in "/"; a name
// typed without an ending gets the given one, "bin".
QString askSavePath(const QString &title, const QString &proposal, const QString &filter,
                    const QString &ending, QWidget *parent);

// Why the project in whose folder the file lies will not take it: a project knows its files by their numbers.
// `usable` are those that can be taken there. Empty when all is well.
QString nameFault(const QString &path, const QStringList &usable, int (*numberOf)(const QString &name),
                  const QString &goodName);
