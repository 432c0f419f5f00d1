/*
 * Builds the form, gives it a 96-pixel icon and a name 1.8 times the normal font, then fixes the
 * size that results.
 */
#include "dialogs/dialogabout.h"

#include "dialogs/ui_dialogabout.h"

#include <QIcon>

DialogAbout::DialogAbout(QWidget *parent)
    : QDialog(parent, Qt::Dialog | Qt::CustomizeWindowHint | Qt::WindowTitleHint)
{
    Ui::DialogAbout ui;
    ui.setupUi(this);
    ui.label->setPixmap(QIcon(QStringLiteral(":/icons/vaskor.svg")).pixmap(96, 96));
    QFont large = font();
    large.setPointSizeF(1.8 * large.pointSizeF());
    ui.label_Name->setFont(large);
    setFixedSize(sizeHint());
}
