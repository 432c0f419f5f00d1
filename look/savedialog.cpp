#include "look/savedialog.h"

#include "look/messages.h"

#include <QDir>
#include <QFileDialog>
#include <QRegularExpression>

QString askSavePath(const QString &title, const QString &proposal, const QString &filter,
                    const QString &ending, QWidget *parent)
{
    // The static function of QFileDialog would add no ending, or only after its question about an existing
    // file.
    QFileDialog dialog(parent, title, proposal, filter);
    dialog.setAcceptMode(QFileDialog::AcceptSave);
    dialog.setDefaultSuffix(ending);
    QString path = dialog.exec() ? dialog.selectedFiles().value(0) : QString();
    // For the dialog "Font_1.5" has an ending, and so has "v1.5/Font".
    static const QRegularExpression noEnding("(\\.\\d+|/[^./]+)$");
    if (path.contains(noEnding) && !QFileInfo::exists(path)) {
        path += u'.' + ending;
        if (QFileInfo::exists(path) &&
            !askYesNo(path + " already exists.\nDo you want to replace it?", "Message", parent))
            return QString();
    }
    const QString target = QFileInfo(path).symLinkTarget();
    return target.isEmpty() ? path : target; // a link that the user chose stays one
}

bool mayReplace(const QStringList &paths, QWidget *parent)
{
    QStringList names;
    for (const QString &path : paths)
        if (QFileInfo::exists(path))
            names += QFileInfo(path).fileName();
    const QString question =
        "These files already exist:\n" + shortList(names) + "\nDo you want to replace them?";
    return names.isEmpty() || askYesNo(question, "Message", parent);
}

bool isInProject(const QString &folder)
{
    return !QDir(folder + QStringLiteral("/..")).entryList({"*.uiprj"}, QDir::Files).isEmpty();
}

QString nameFault(const QString &path, const QStringList &usable, int (*numberOf)(const QString &name),
                  const QString &goodName)
{
    const QFileInfo file(path);
    if (!isInProject(file.path()))
        return QString();
    const int number = numberOf(file.fileName());
    if (number < 0 || !usable.contains(file.fileName()))
        return QStringLiteral("The project takes only files with names like %1.").arg(goodName);
    for (const QString &name : usable)
        if (numberOf(name) == number && name != file.fileName())
            return QStringLiteral("%1 has the same number: the project takes only one of them.").arg(name);
    return QString();
}
