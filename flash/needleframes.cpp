/*
 * Draws a picture of each turning needle for every angle that it can show. numberNeedleFrames()
 * drops repeated needles and gives each of the others a range of picture numbers;
 * drawNeedleFrames() then empties the folder, turns the pictures on several threads and writes
 * them with number and position in their names. Both count frames with anglesOf(), which keeps the
 * numbers and the files in step.
 */
#include "flash/needleframes.h"

#include "common/files.h"
#include "common/geometry.h"
#include "common/inorder.h"
#include "common/numbered.h"
#include "common/pictures.h"
#include "common/text.h"
#include "flash/encode.h"

#include <QDir>
#include <QDirIterator>
#include <QPainter>
#include <QTransform>
#include <cmath>

namespace {

constexpr int mostAnimations = 256;
// Turned, a long needle's canvas is nearly a square: a mistyped length would take gigabytes for each frame.
constexpr int mostLength = 4096;

// Coordinates are computed in tenths of a pixel and rounded as the module does.
int wholePixels(int tenths, int firstRoundedUp)
{
    // With 6 as the limit, 126 tenths become 13 pixels and 125 become 12.
    const int whole = tenths / 10;
    return whole + (tenths - 10 * whole >= firstRoundedUp ? 1 : 0);
}

QRect wholePixels(float x, float y, float width, float height)
{
    // Only the corner is rounded; width and height drop their tenths.
    return {wholePixels(int(x), 6), wholePixels(int(y), 6), int(width) / 10, int(height) / 10};
}

// Where the needle lies in its turned canvas of this size. `beyond` is what it reaches beyond the pivot,
// negative when its picture ends before.
QRect needleBox(QSize needle, QSize canvas, int beyond, int angle)
{
    // Half the canvas in tenths: a width of 200 has its centre at 1000. Angles run clockwise from
    // straight down, so 90 points left, 180 up and 270 right.
    const float centreX = 5 * canvas.width(), centreY = 5 * canvas.height();
    const float halfWidth = 5 * needle.width();
    const float width = 10 * needle.width(), height = 10 * needle.height();
    const float tail = 10 * qMax(beyond, 0);
    // How far the box reaches past the pivot along each axis. Half the width is added whole at any
    // angle, so the box may be larger than the needle but has room for its corners.
    const float c = tail * cosDeg(angle % 90) + halfWidth, s = tail * sinDeg(angle % 90) + halfWidth;
    // Right angles need no such allowance. A needle of 20 by 100 with length 100 has a canvas of
    // 20 by 199: at angle 0 its box begins at 995 tenths, which is row 99, and ends with the last
    // row, 198.
    switch (angle) {
    case 0:
        return wholePixels(0, beyond < 0 ? centreY - 10 * beyond + 10 : centreY - tail, width, height);
    case 90:
        return wholePixels(0, 0, height, width);
    case 180:
        return wholePixels(0, 0, width, height);
    case 270:
        return wholePixels(beyond < 0 ? 2 * centreX - height - 10 : centreX - tail, 0, height, width);
    }
    // Between the right angles the box runs from the canvas edges that the needle points to, past
    // the centre by `c` and `s`. In the first quarter it points down and left, so the box starts
    // at the left edge and ends at the bottom.
    switch (angle / 90) {
    case 0:
        return wholePixels(0, centreY - c, centreX + s, centreY + c);
    case 1:
        return wholePixels(0, 0, centreX + c, centreY + s);
    case 2:
        return wholePixels(centreX - s, 0, centreX + s, centreY + c);
    default:
        return wholePixels(centreX - c, centreY - s, centreX + c, centreY + s);
    }
}

// A needle whose picture ends before the pivot leaves the box's inner end empty.
QRect withoutEmptyEnd(QRect box, QSize needle, int angle)
{
    // Neither side stays longer than this: a picture of 20 by 60 gives at most 70.
    const int longest = needle.width() / 2 + needle.height();
    const int width = qMin(box.width(), longest), height = qMin(box.height(), longest);
    // The edges that the needle points to stay, and the cut falls at the pivot. At 45 degrees the
    // left and the bottom edge are kept.
    const bool keepsLeft = angle < 180, keepsTop = angle >= 90 && angle < 270;
    return {keepsLeft ? box.x() : box.x() + box.width() - width,
            keepsTop ? box.y() : box.y() + box.height() - height, width, height};
}

// A link makes room for a folder of the project's own: the pictures that it leads to are not the build's.
void emptyFolder(const QString &folder)
{
    const QString link = QDir(folder).absolutePath(); // without a "/" at its end, which would follow it
    // The link must go before mkpath(), which would otherwise find a folder there and leave it.
    if (QFileInfo(link).isSymLink())
        QFile::remove(link);
    QDir().mkpath(folder);
    // Names are gathered before the first file is removed, so that the iterator does not walk a
    // folder that changes under it.
    QStringList files;
    for (QDirIterator it(folder, {"*.bin", "*.png"}, QDir::Files | QDir::NoSymLinks,
                         QDirIterator::Subdirectories);
         it.hasNext();)
        files += it.next();
    for (const QString &file : files)
        QFile::remove(file);
}

QVector<NeedleAnimation> differentAnimations(const QVector<NeedleAnimation> &needles, BuildLog &log)
{
    QVector<NeedleAnimation> animations;
    for (const NeedleAnimation &needle : needles) {
        // Repeats are skipped before the limit is asked, so only different needles take up its
        // places.
        const auto isSame = [&](const NeedleAnimation &other) { return other.isSameAs(needle); };
        if (std::any_of(animations.begin(), animations.end(), isSame))
            continue;
        if (animations.size() < mostAnimations)
            animations += needle;
        else
            log.line("Needle's animation is over than 256");
    }
    return animations;
}

// The last angle always has its frame, even if it is the first angle too.
QVector<int> anglesOf(const NeedleAnimation &animation)
{
    // From 0 to 100 in steps of 40 this gives 0, 40, 80 and 100. A step of 0 or less, which would
    // never reach the end, leaves just the first and the last angle.
    QVector<int> angles{animation.startAngle};
    for (int angle = animation.startAngle + animation.step;
         animation.step > 0 && angle < animation.finalAngle; angle += animation.step)
        angles += angle;
    return angles << animation.finalAngle;
}

// `animation` is an index into the list of animations, `angle` is without the screen's rotation,
// and `id` is the number that begins the file's name.
struct FrameToDraw
{
    int animation, angle, id;
};

QVector<FrameToDraw> framesOf(const QVector<NeedleAnimation> &animations)
{
    QVector<FrameToDraw> frames;
    // Stops at the first animation without numbers, since numberNeedleFrames() gives none to those
    // after it. Numbers run on without gaps: if the first range is 100 to 103, the next begins at
    // 104.
    for (int i = 0; i < animations.size() && animations[i].firstIconId != NeedleAnimation().firstIconId; ++i)
        for (int angle : anglesOf(animations[i]))
            frames += {i, angle, animations.first().firstIconId + frames.size()};
    return frames;
}

// Frames are PNG files whatever the needle's own picture is.
QString frameName(const FrameToDraw &frame, const NeedleFrame &drawn, const QString &needleIcon)
{
    // The module's position for the frame travels in the name, after the number. A needle named
    // hand.jpg ends in hand.jpg.png.
    const QString name = QStringLiteral("%1_%2_%3_%4")
                             .arg(intToDecTextPadded(frame.id, 4))
                             .arg(drawn.x)
                             .arg(drawn.y)
                             .arg(fileNameOfPath(needleIcon));
    return name.endsWith(QLatin1String(".png")) ? name : name + ".png";
}

} // namespace

NeedleFrame drawNeedle(const QImage &needle, int length, int angle)
{
    // An odd height puts the pivot in the middle row, about which the canvas is turned: length 100
    // gives 199 rows with the pivot in row 99.
    QImage canvas = transparentImage(needle.width(), 2 * length - 1);
    // An empty picture stands in, so that the frame's number still has its file.
    if (needle.isNull() || canvas.isNull())
        return {transparentImage(20, 20)};
    QPainter painter(&canvas);
    painter.setCompositionMode(QPainter::CompositionMode_Source);
    painter.drawImage(0, 0, needle);
    // The painter must let go of the canvas before another image is assigned to it.
    painter.end();
    // The picture as drawn points up, which is angle 180, so only the difference is turned.
    canvas = canvas.transformed(QTransform().rotate(angle - 180), Qt::SmoothTransformation);

    // needleBox() tells its cases apart below 360, but the screen's rotation can lead past it: 300
    // + 90 becomes 30.
    angle %= 360;
    const int beyond = needle.height() - length;
    QRect box = needleBox(needle.size(), canvas.size(), beyond, angle);
    if (beyond < 0)
        box = withoutEmptyEnd(box, needle.size(), angle);
    if (box.isEmpty())
        return {transparentImage(20, 20)};
    // The side of the square is the diagonal of the needle's width and twice its length; the
    // turned canvas lies in its middle. For width 20 and length 100 it is about 201, so a canvas
    // of 20 by 199 has margins of 90 and 1, and a box at row 99 gives the position 90, 100.
    const float side = std::sqrt(float(needle.width()) * needle.width() + 4.0f * length * length);
    const auto margin = [&](int size) { return int((side - size) * 0.5f * 10); };
    return {canvas.copy(box), wholePixels(margin(canvas.width()), 5) + box.x(),
            wholePixels(margin(canvas.height()), 6) + box.y()};
}

QVector<NeedleAnimation> numberNeedleFrames(const QVector<NeedleAnimation> &needles,
                                            const QStringList &iconFileNames, BuildLog &log)
{
    log.line("ndl_Ani_number:" + QString::number(needles.size()));
    if (needles.isEmpty())
        return {};
    QVector<NeedleAnimation> animations = differentAnimations(needles, log);
    log.line("Needle_Ani_Number:" + QString::number(animations.size()));
    int firstId = maxNumberInNameList(iconFileNames);
    // Such a needle keeps its range of numbers; drawNeedleFrames() does not read its picture and
    // writes empty frames.
    for (const NeedleAnimation &animation : qAsConst(animations))
        if (animation.needleLength > mostLength && !animation.needleIcon.isEmpty())
            log.error(Build::tr("Needle length %1 is over %2: %3")
                          .arg(animation.needleLength)
                          .arg(mostLength)
                          .arg(animation.needleIcon));
    for (NeedleAnimation &animation : animations) {
        const int lastId = firstId + anglesOf(animation).size() - 1;
        // The default number marks an animation that has none, so no range may reach it. The
        // needle that would, and all after it, keep their defaults.
        if (lastId >= NeedleAnimation().lastIconId) {
            log.error(Build::tr("Needle animations take too many pictures: %1").arg(animation.needleIcon));
            break;
        }
        animation.firstIconId = quint16(firstId);
        animation.lastIconId = quint16(lastId);
        firstId = lastId + 1;
    }
    return animations;
}

QStringList drawNeedleFrames(const QVector<NeedleAnimation> &animations, const BuildSettings &settings,
                             BuildLog &log)
{
    const QString folder = settings.needleFolder();
    emptyFolder(folder);
    const QVector<FrameToDraw> frames = framesOf(animations);
    const FilesByNumber icons = filesByNumber(listPictureFilesWithPng(settings.iconFolder()));
    // A file with the icon's number goes before the written name, which serves only if there is
    // none.
    const auto fileOf = [&](const QString &icon) { return icons.value(fileNumberOf(icon), icon); };
    // Read once for each animation and before the threads start, which then only read these lists.
    QVector<QImage> pictures;
    for (const NeedleAnimation &animation : animations)
        pictures += animation.needleIcon.isEmpty() || animation.needleLength > mostLength
                        ? QImage()
                        : readPictureFile(settings.iconPath(fileOf(animation.needleIcon))).picture;
    const auto draw = [&](int i) {
        const FrameToDraw &frame = frames[i];
        const NeedleAnimation &animation = animations[frame.animation];
        const NeedleFrame drawn = drawNeedle(pictures[frame.animation], animation.needleLength,
                                             frame.angle + 90 * settings.project.rotationIndex);
        const QString name = frameName(frame, drawn, animation.needleIcon);
        return std::pair(name, writeFileUnsynced(folder + name, makeImageFile(drawn.picture, "PNG", 100)));
    };
    QStringList files;
    // The log and the list are touched here and not in `draw`. A name is listed even if its file
    // could not be written, so that places in the list still match the numbers.
    makeInOrder(frames.size(), settings.threads, draw, [&](int, const std::pair<QString, bool> &made) {
        const auto &[name, isWritten] = made;
        if (!isWritten)
            log.error(Build::tr("Can't write %1").arg(folder + name));
        files += name;
    });
    return files;
}
