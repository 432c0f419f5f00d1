#include "look/savedialog.h"

#include <QDir>
#include <QFileDialog>

QString askSavePath(const QString &title, const QString &proposal, const QString &filter,
                    const QString &ending, QWidget *parent)
{
    // The static function of QFileDialog would add no ending, or only after its question about an existing
    // file.
    QFileDialog dialog(parent, title, proposal, filter);
    dialog.setAcceptMode(QFileDialog::AcceptSave);
    dialog.setDefaultSuffix(ending);
    const QString path = dialog.exec() ? dialog.selectedFiles().value(0) : QString();
    const QString target = QFileInfo(path).symLinkTarget();
    return target.isEmpty() ? path : target; // a link that the user chose stays one
}

QString nameFault(const QString &path, const QStringList &usable, int (*numberOf)(const QString &name),
                  const QString &goodName)
{
    const QFileInfo file(path);
    if (QDir(file.path() + QStringLiteral("/..")).entryList({"*.uiprj"}, QDir::Files).isEmpty())
        return QString();
    const int number = numberOf(file.fileName());
    if (number < 0 || !usable.contains(file.fileName()))
        return QStringLiteral("The project takes only files with names like %1.").arg(goodName);
    for (const QString &name : usable)
        if (numberOf(name) == number && name != file.fileName())
            return QStringLiteral("%1 has the same number: the project takes only one of them.").arg(name);
    return QString();
}
