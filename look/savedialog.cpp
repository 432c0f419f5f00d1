#include "look/savedialog.h"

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
