/*
 * Does the work that widgets have in common: naming them, keeping them on the page, fitting them
 * to fonts and pictures, and compiling them to bytes. A table edit comes in through applyTable(),
 * which passes to settle() and then takePreviewSize(), each relying on the size the step before it
 * left. What differs by type comes from virtual methods and from the traits and fields behind the
 * type pointer, which must therefore be set before these are used.
 */
#include "widgets/widgetpara.h"

#include "common/files.h"
#include "common/names.h"
#include "common/pictures.h"
#include "common/text.h"
#include "fonts/fonts.h"
#include "widgets/type.h"

#include <algorithm>

namespace {

// With room 480 and length 100 a start of 450 becomes 380. A length greater than the room leaves 0
// as the only start.
qint16 startWithin(int room, int start, int length)
{
    return qint16(qBound(0, start, qMax(0, room - length)));
}

// Of the picture that says how large the widget is; null where none does.
const Field *leadingField(const WidgetPara &para)
{
    const char *key = para.valueOf("background").isEmpty() ? "foreground" : "background";
    // A type whose pictureFit is not AnySize is led by its first file field, whatever the key; the
    // others need the key chosen above.
    const bool isFirst = para.type->traits.pictureFit != WidgetTraits::AnySize;
    const auto leads = [&](const Field &field) {
        return isFile(field.editor) && (isFirst || !qstrcmp(field.key, key));
    };
    const auto leading = std::find_if(para.fields().begin(), para.fields().end(), leads);
    return leading == para.fields().end() ? nullptr : &*leading;
}

} // namespace

int WidgetPara::index() const
{
    return firstNumberOf(objectName);
}

void WidgetPara::rename(int slot)
{
    objectName = QLatin1String(type->traits.word) + u'_' + QString::number(slot);
}

const Fields &WidgetPara::fields() const
{
    return type->fields;
}

QString WidgetPara::toCfg() const
{
    return objectName + u':' + values();
}

int WidgetPara::fontOf(const Field &field) const
{
    const QString font = valueOf(field);
    // A fontId field holds the number itself; the others hold a file name from which the number is
    // taken.
    return field.form == &form::fontId ? font.toInt() : fontIdOf(font);
}

void WidgetPara::takeFontInfo(const ProjectFacts &project)
{
    const int font = valueOf("fontID").toInt();
    // Tests for null, not for empty: an encoding that is merely empty is still filled in.
    if (!valueOf("encoding").isNull())
        setValue("encoding", QString::number(fontInfoOf(project.fontFolder(), font, 0).encoding));
}

// A new widget's text is to be seen, also in a project without the usual font.
void WidgetPara::takeFonts(const ProjectFacts &project)
{
    const QString folder = project.fontFolder();
    bool isTaken = false;
    for (const Field &field : fields()) {
        if (field.editor.kind != Editor::Font || !fontFileOf(folder, fontOf(field)).isEmpty())
            continue;
        const bool needsGbk = field.editor.items == QLatin1String("GBK");
        for (const QString &file : listFontFiles(folder)) {
            if (needsGbk && fontInfoOf(folder, fontIdOf(file), 0).encoding != FontEncoding::Gbk)
                continue;
            // The first suitable file in the folder's list wins. If none suits, the field keeps
            // its value.
            setValue(field.key, field.form == &form::fontId ? QString::number(fontIdOf(file)) : file);
            isTaken = true;
            break;
        }
    }
    if (isTaken)
        refresh(project);
}

void WidgetPara::correctName()
{
    if (name.isEmpty() && !type->traits.emptyName)
        name = objectName;
}

void WidgetPara::applyTable(const Cells &cells, Extent page, const ProjectFacts &project)
{
    // Copied before enter() writes the cells, so that a locked widget can get its old rectangle
    // back below.
    const qint16 place[]{X, Y, W, H};
    enter(cells, project);
    correctName();
    overlay = noAddress; // the next build finds the widget's container anew
    if (isLocked() && type->traits.lockHoldsPlace) {
        X = place[0];
        Y = place[1];
        W = place[2];
        H = place[3];
    }
    settle(page, project);
}

void WidgetPara::settle(Extent page, const ProjectFacts &project)
{
    const Extent taken = sidePicture(project).room;
    // On a page 480 wide with 40 taken by the side picture, W ends at 440 or less. The inner qMax
    // keeps the upper bound from falling below zero when the side picture needs more than the page
    // has.
    W = qint16(qBound<int>(0, W, qMax(0, page.width - taken.width)));
    H = qint16(qBound<int>(0, H, qMax(0, page.height - taken.height)));
    refresh(project);
    takePreviewSize(page, project);
}

void WidgetPara::takePreviewSize(Extent page, const ProjectFacts &project)
{
    // The height goes first, so that preview() already works with it.
    H = qint16(heightWithText(project));
    const QImage picture = preview(project);
    // A missing picture may come back, and the module takes another file with its number.
    if (type->traits.sizeFromPreview && !picture.isNull() && !isStandIn(picture)) {
        W = qint16(picture.width());
        H = qint16(picture.height());
    }
    const Extent taken = sidePicture(project).room;
    // The position comes last because its limits depend on the final W and H.
    X = startWithin(page.width - taken.width, X, W);
    Y = startWithin(page.height - taken.height, Y, H);
}

// It stays where it is, as the canvas shows it.
void WidgetPara::takePictureSize(const ProjectFacts &project)
{
    const Field *leading = leadingField(*this);
    const QString name = leading ? valueOf(*leading) : QString();
    if (name.isEmpty())
        return;
    const QString folder = project.mediaFolder(leading->editor);
    const QSize size = materialSizeOf(folder + name);
    if (size.isEmpty()) { // the module may draw another one
        const QString drawn = project.drawnIcon(name);
        if (drawn == name || folder != project.iconFolder())
            return;
        // The size is worked out on a copy that names the drawn icon, so this widget takes over
        // the measurements but keeps its own picture name.
        const WidgetPtr shown = type->copy(*this);
        shown->setValue(leading->key, drawn);
        shown->takePictureSize(project);
        W = shown->W;
        H = shown->H;
        return;
    }
    // Under SameHeight a different width alone does not count as a change; once the height
    // differs, both sides are taken from the preview.
    const bool isNewWidth = size.width() != W && type->traits.pictureFit != WidgetTraits::SameHeight;
    if (size.height() == H && !isNewWidth)
        return;
    const QSize shown = preview(project).size();
    if (shown.height() != size.height() && shown.width() != size.width()) // the picture is only part of it
        return;
    W = qint16(shown.width());
    H = qint16(shown.height());
}

QByteArray WidgetPara::compile(CompileContext &build) const
{
    RecordWriter record(*this, build);
    compileRecord(record);
    record.finish();
    return record.data();
}

QByteArray WidgetPara::compileVice(CompileContext &build) const
{
    ByteWriter vice;
    vice.le16(overlay);
    // The link moves to the front and chopped(2) drops the two bytes at the record's end, so the
    // length is the same as from compile().
    return vice.data() + compile(build).chopped(2);
}

QVector<ParaVariable> WidgetPara::ownVariables() const
{
    const QVector<ParaVariable> all = variables();
    QVector<ParaVariable> own;
    std::copy_if(all.begin(), all.end(), std::back_inserter(own),
                 [](const ParaVariable &variable) { return variable.isOwn; });
    return own.isEmpty() ? all : own;
}

int WidgetPara::parameterWords() const
{
    // Compiles into a throwaway context with empty project facts, just to see how much the record
    // stores at parameterAddr. Bytes are rounded up to words: 5 bytes take 3.
    static const ProjectFacts nowhere;
    CompileContext scratch{.project = nowhere, .fonts = QVector<FontInfo>()};
    compile(scratch);
    return (scratch.varImage.storedAt(parameterAddr) + 1) / 2;
}

bool WidgetPara::isMostlyTouchedIn(const QRect &area) const
{
    const QRect touched = area & QRect(X, Y, W, H);
    // Exactly half is not enough: of a 100 by 40 widget, an overlap of 50 by 40 gives 4000 > 4000,
    // which fails, while 60 by 40 gives 4800 and passes. A widget without area never passes.
    return 2 * touched.width() * touched.height() > W * H;
}

bool WidgetPara::holdsWidgets() const
{
    return type->traits.container;
}

IconUse WidgetPara::iconUse() const
{
    IconUse use;
    for (const Field &field : fields()) {
        if (field.editor.kind == Editor::Picture)
            use.single += valueOf(field);
        if (field.editor.kind == Editor::FirstPicture)
            use.first = fileNumberOf(valueOf(field));
        if (field.editor.kind == Editor::LastPicture)
            use.last = fileNumberOf(valueOf(field));
        if (field.editor.kind == Editor::PictureFormat)
            use.format = pictureFormatToCode(valueOf(field));
        // Set by the mere presence of a first-picture field, even when its value is empty.
        use.hasRange |= field.editor.kind == Editor::FirstPicture;
    }
    return use;
}

namespace fields {

std::vector<Field> rectangle()
{
    return {{"X", at<&WidgetPara::X>, form::decimal, "X坐标"},
            {"Y", at<&WidgetPara::Y>, form::decimal, "Y坐标"},
            {"W", at<&WidgetPara::W>, form::decimal, "宽度"},
            {"H", at<&WidgetPara::H>, form::decimal, "高度"}};
}

Field name()
{
    return Field("name", at<&WidgetPara::name>, form::text, "控件名称").onTop();
}

// A type that wants no row for the address lists a field of its own instead, as the sound widget
// does.
Field parameterAddr()
{
    return Field("parameterAddr", at<&WidgetPara::parameterAddr>, form::parameters, "参数地址").below("name");
}

Field overlay()
{
    return {"overlay", at<&WidgetPara::overlay>, form::overlay, noRow};
}

Field lock()
{
    // Starts at 1, and only 2 counts as locked; applyTable() then holds the rectangle if the
    // type's lockHoldsPlace is set.
    return {"lock", at<&WidgetPara::lock>, form::lock, noRow};
}

} // namespace fields
