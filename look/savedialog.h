#pragma once

#include <QStringList>

class QWidget;

// Where to save, empty when the user cancels. The proposal is a path or a folder that ends in "/". A name
// typed without the given ending, "bin", gets it, as the programs find their files by it. Only a text, "txt",
// may have another one, as "log.csv"; the ".5" of "Pump_1.5" is none.
QString askSavePath(const QString &title, const QString &proposal, const QString &filter,
                    const QString &ending, QWidget *parent);

bool mayReplace(const QStringList &paths, QWidget *parent); // asks when some of these files exist

bool isInProject(const QString &folder); // directly, such as "Icon/"

// Why the project in whose folder the file lies will not take it: a project knows its files by their numbers.
// `usable` are those that can be taken there. Empty when all is well.
QString nameFault(const QString &path, const QStringList &usable, int (*numberOf)(const QString &name),
                  const QString &goodName);
