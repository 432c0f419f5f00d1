/*
 * Opens the dialogs for colours and files and draws the small colour swatches. The callers get
 * plain text back, or nothing after a cancel, and store it themselves. The spelling of the present
 * value decides how a colour is read and written, while the editor and the project's controller
 * decide which file dialog appears.
 */
#include "paratable/pickers.h"

#include "common/colours.h"
#include "common/text.h"
#include "paratable/rowtable.h"
#include "project/project.h"

#include <QColorDialog>
#include <QFileDialog>
#include <QMessageBox>
#include <QPainter>
#include <QPushButton>

namespace {

// The titles that widget types give these dialogs.
[[maybe_unused]] constexpr const char *titles[]{
    // The macro only marks the texts for the translation tools. The lookup happens at run time
    // through RowTable::tr(editor.caption), where those tools see no literal, so a new title has
    // to be listed here too.
    QT_TRANSLATE_NOOP("RowTable", "Select Clock Color"),
    QT_TRANSLATE_NOOP("RowTable", "Select Color"),
    QT_TRANSLATE_NOOP("RowTable", "Select Label Color"),
    QT_TRANSLATE_NOOP("RowTable", "Select Number Color"),
    QT_TRANSLATE_NOOP("RowTable", "Select Page Color"),
    QT_TRANSLATE_NOOP("RowTable", "Select TextRoll Color"),
    QT_TRANSLATE_NOOP("RowTable", "Select a Wav"),
};

bool isPageColour(const QString &text)
{
    return text.contains(QLatin1String("RGB"));
}

struct FileSource
{
    QString filter;
    const char *caption;
};

FileSource sourceOf(const Editor &editor)
{
    // The filter is the second part between bars: "Picture|*.jpg *.png" gives "*.jpg *.png". Empty
    // items select the picture defaults; a null pointer is not allowed, since it is read here.
    if (*editor.items)
        return {QString::fromLatin1(editor.items).section(u'|', 1, 1), editor.caption};
    return {QStringLiteral("*.jpg *.jpeg *.bmp *.png"), QT_TRANSLATE_NOOP("RowTable", "Select a picture")};
}

enum class AnimationKind { None, File, Folder };

AnimationKind askAnimationKind(QWidget *parent)
{
    QMessageBox box(QMessageBox::Question, RowTable::tr("Message"), RowTable::tr("Select GIF type"),
                    QMessageBox::NoButton, parent);
    const auto *gif = box.addButton(RowTable::tr("GIF"), QMessageBox::AcceptRole);
    const auto *jpg = box.addButton(RowTable::tr("JPG"), QMessageBox::DestructiveRole);
    box.addButton(RowTable::tr("Cancel"), QMessageBox::RejectRole);
    box.exec();
    // Whatever is neither of the two buttons counts as a cancel.
    return box.clickedButton() == gif   ? AnimationKind::File
           : box.clickedButton() == jpg ? AnimationKind::Folder
                                        : AnimationKind::None;
}

} // namespace

QColor colourOf(const QString &text)
{
    return isPageColour(text) ? rgbTextToColor(text) : rgb888ToColor(hexTextToInt(text));
}

QIcon colourSwatch(const QColor &colour, int side, qreal pixelRatio)
{
    // A side of 16 at a ratio of 2 makes 32x32 real pixels. Once the ratio is set on the pixmap,
    // the painter goes on in units of the side.
    QPixmap pixmap(QSize(side, side) * pixelRatio);
    pixmap.setDevicePixelRatio(pixelRatio);
    pixmap.fill(Qt::transparent);
    QPainter painter(&pixmap);
    painter.setRenderHint(QPainter::Antialiasing);
    painter.setPen(QColor(0, 0, 0, 90));
    painter.setBrush(colour);
    // The half-unit inset centres the one-unit outline on the pixels, so that it is neither
    // smeared over two nor cut off at the edge.
    painter.drawRoundedRect(QRectF(0.5, 0.5, side - 1, side - 1), 2, 2);
    QIcon icon(pixmap);
    icon.addPixmap(pixmap, QIcon::Selected); // else it is tinted
    return icon;
}

std::optional<QString> pickColour(const Editor &editor, const QString &present, QWidget *parent)
{
    const QColor colour = QColorDialog::getColor(colourOf(present), parent, RowTable::tr(editor.caption));
    // A cancelled dialog returns an invalid colour.
    if (!colour.isValid())
        return {};
    return isPageColour(present) ? colorToRgbColorText(colour) : intToHexText(colorToRgb888(colour), 6);
}

std::optional<QString> pickFile(const Editor &editor, const QString &present, const Project &project,
                                QWidget *parent)
{
    const FileSource source = sourceOf(editor);
    const QString folder = project.mediaFolder(editor);
    AnimationKind kind = AnimationKind::File;
    // The question comes only for an animation on a controller that has picture folders; in all
    // other cases a file is picked at once.
    if (editor.kind == Editor::Animation && project.settings().controller().has(Controller::PictureFolders))
        kind = askAnimationKind(parent);

    QString chosen;
    // Folder and present name together make the dialog open with the present file chosen. They are
    // joined as they are, so the folder must end with a separator.
    if (kind == AnimationKind::File)
        chosen = QFileDialog::getOpenFileName(parent, RowTable::tr(source.caption), folder + present,
                                              RowTable::tr("file") + u'(' + source.filter + u')');
    else if (kind == AnimationKind::Folder)
        chosen =
            QFileDialog::getExistingDirectory(parent, RowTable::tr("Select a group of picture"), folder,
                                              QFileDialog::ShowDirsOnly | QFileDialog::DontResolveSymlinks);
    // Covers both ways to cancel: in the question about the kind, where no dialog follows, and in
    // the file dialog itself.
    return chosen.isEmpty() ? std::nullopt : std::optional(chosen);
}
