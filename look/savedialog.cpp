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
    // For the dialog "Font_1.5" has an ending, and so have "Pump 1.5 new" and "v1.5/Font".
    static const QRegularExpression noEnding("(\\.[^./]*[\\d ][^./]*|/[^./]+)$");
    const bool isText = ending == QLatin1String("txt");
    while (dialog.exec()) {
        QString path = dialog.selectedFiles().value(0);
        const bool isWithout =
            isText ? path.contains(noEnding) : !path.endsWith(u'.' + ending, Qt::CaseInsensitive);
        if (isWithout && !QFileInfo::exists(path)) {
            path += u'.' + ending;
            const QString question = QFileDialog::tr("%1 already exists.\nDo you want to replace it?");
            if (QFileInfo::exists(path) && !askYesNo(question.arg(path), title, parent))
                continue;
        }
        const QString target = QFileInfo(path).symLinkTarget();
        return target.isEmpty() ? path : target; // a link that the user chose stays one
    }
    return QString();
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
