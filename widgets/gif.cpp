// An animation that a variable starts, stops, plays once and hides.
#include "common/files.h"
#include "common/names.h"
#include "common/pictures.h"
#include "common/text.h"
#include "widgets/types.h"

#include <QDir>
#include <algorithm>

namespace {

// The widget's own variable, WriteAddr, controls the animation: each of the four codes, once
// stored there, asks for one state. compileRecord relies on repair having run, since a code still
// at -1 would be written as 0xFFFF.
struct GifPara : WidgetPara
{
    quint16 hiddenNumber = 2; // only carried along
    quint16 WriteAddr = 0, byteLength = 2;
    quint16 startCode = 10, stopCode = 100;
    qint32 playOnceCode = 11, quitCode = 200; // -1 before a line without them is repaired
    quint8 playAtStart = 0, interval = 5;
    QString gifName, dataFormat, defaultStatus = "Run";
    quint16 writeAddr = noAddress, writeAddr_value = 0xFFFF; // written when a single play ends

    void takeAddresses(FreeAddresses &free) override { WriteAddr = free.take(); }
    void repair() override;
    // The variable is one word, so the length is set to 2 bytes whatever the line said.
    void refresh(const ProjectFacts &) override { byteLength = 2; }
    QImage preview(const ProjectFacts &project) const override;
    void tellFaults(WidgetFaults &faults) const override { faults.needPicture(gifName); }
    void compileRecord(RecordWriter &record) const override;
};

using P = GifPara;

// A missing code reads as -1 and is written as an empty text, so a line without it stays that way
// until repair picks a number. The limit leaves out 0xFFFF, which is never a free code.
const Form optionalCode{
    [](const ValueRef &to, const QString &text) { setNumberAt(to, firstNumberOf(text)); },
    [](const ValueRef &from) { return numberAt(from) < 0 ? QString() : form::decimal.write(from); },
    nullptr,
    form::decimal.apply,
    Form::Nothing,
    0xFFFE};

const Form switchNumber{form::decimal.read, form::decimal.write,
                        [](const QString &lineText, const ProjectFacts &) {
                            // Any number but 0 shows as Enable, and the line keeps it until the
                            // cell is applied, which writes 1 or 0.
                            return QString(lineText == "0" ? "Disable" : "Enable");
                        },
                        [](const QString &cell, const QString &, const ProjectFacts &) {
                            return QString(cell == "Enable" ? "1" : "0");
                        }};

// Every code means one thing only, and 0xFFFF always hides the animation.
quint16 freeCode(int wanted, std::initializer_list<int> taken)
{
    quint16 code = quint16(wanted);
    // Counts up past taken codes: 10 wanted with 10 and 11 taken gives 12. After 0xFFFF the
    // quint16 wraps to 0, so the search goes on from there.
    while (code == 0xFFFF || std::find(taken.begin(), taken.end(), code) != taken.end())
        ++code;
    return code;
}

void GifPara::repair()
{
    // A status that gets the same index as an empty text is replaced by one that is spelled out.
    if (runModeToIndex(defaultStatus) == runModeToIndex({}))
        defaultStatus = "Disappear";
    // Earlier codes win: startCode is only capped, and each later one gives way to all before it.
    // With startCode 10, stopCode 100 and both others missing, playOnceCode becomes 11; quitCode
    // wants 11 as well and gets 12. Another order would change which codes of an existing project
    // are moved.
    startCode = qMin<quint16>(startCode, 0xFFFE);
    stopCode = freeCode(stopCode, {startCode});
    playOnceCode = freeCode(playOnceCode < 0 ? startCode + 1 : playOnceCode, {startCode, stopCode});
    quitCode = freeCode(quitCode < 0 ? startCode + 1 : quitCode, {startCode, stopCode, playOnceCode});
}

// The first frame, of a picture file or of a folder with a picture for each frame.
QImage GifPara::preview(const ProjectFacts &project) const
{
    // With an empty name the path would be the animation folder itself, and any picture in it
    // would pass for the first frame.
    if (gifName.isEmpty())
        return {};
    const QString path = findFile(project.animationFolder() + gifName);
    const QDir folder(path);
    // A QDir on the path of a file does not exist, which tells a picture file from a folder of
    // frames.
    if (!folder.exists())
        return readImageFile(path);
    // Sorted by name, not by number: "10.jpg" comes before "2.jpg", so frame names need leading
    // zeros to give the right first frame.
    const QStringList frames = folder.entryList({"*.jpg", "*png"}, QDir::Files | QDir::Readable, QDir::Name);
    return frames.isEmpty() ? QImage() : readImageFile(folder.filePath(frames.first()));
}

void GifPara::compileRecord(RecordWriter &record) const
{
    const Rect16 area = record.turnedArea();

    // From here on the order and width of each write is the layout of the record, so a value can't
    // be moved or widened alone.
    record.display(5);
    record.le16(WriteAddr);
    record.le16(area.x).le16(area.y).le16(area.w).le16(area.h);
    record.icon(gifName);
    record.u8(interval).u8(0).u8(playAtStart).le16(startCode).le16(stopCode);
    record.u8(pictureFormatToCode(dataFormat)).le16(playOnceCode).le16(quitCode);
    record.le16(writeAddr).le16(writeAddr_value).le16(overlay);

    // Ordered by the index that runModeToIndex gives, not as in the record, where playOnceCode
    // precedes quitCode. The two orders must not be aligned.
    const int codes[]{startCode, stopCode, quitCode, playOnceCode};
    // The initial state is no part of the record: its code is stored as the first value of
    // WriteAddr. An address where this fails is reported as an error.
    if (!record.build.varImage.storeWord(WriteAddr, quint16(codes[runModeToIndex(defaultStatus)])))
        record.error(": write address is more than Max value");
    record.parameterBlock(": Gif parameterAddr + datas are more than Max value");
}

} // namespace

const WidgetType &gifType()
{
    // playOnceCode and quitCode stand behind the name in the line, and below moves only their
    // rows, up to the settings they belong with. Moving the entries themselves would shift the
    // values that split hands to the fields.
    static const WidgetTypeOf<P> type(
        {.word = "gif",
         .capacity = 32,
         .refusal = "Error gif index:",
         .full = "New Gif id is over the maximum",
         .list = WidgetTraits::Display,
         .isGround = true,
         .tools = {{"gif", "  Ready to make a new Gif", "Animation"}},
         .group = WidgetGroup::Picture,
         .pictureFit = WidgetTraits::SameSize,
         .container = 2,
         .sizeFromPreview = true,
         .emptyName = true},
        {fields::parameterAddr(),
         {"hiddenNumber", at<&P::hiddenNumber>, form::decimal, noRow},
         {"WriteAddr", at<&P::WriteAddr>, form::variable, Caption("变量地址", "writeAddr")},
         {"byteLength", at<&P::byteLength>, form::decimal, noRow},
         fields::rectangle(),
         {"startCode", at<&P::startCode>, form::decimal, "Gif启动值"},
         {"stopCode", at<&P::stopCode>, form::decimal, "Gif停止值"},
         {"playAtStart", at<&P::playAtStart>, switchNumber, "暂停后重新播放", edit::enableDisable},
         {"interval(10ms)", at<&P::interval>, form::decimal, "Gif帧间隔(10ms)"},
         {"gifName", at<&P::gifName>, form::text, "Gif文件", edit::animation},
         {"dataFormat", at<&P::dataFormat>, form::text, "图片取模格式", edit::pictureFormat},
         {"defaultStatus", at<&P::defaultStatus>, form::text, "初始状态", edit::runState},
         fields::name(),
         Field("playOnceCode", at<&P::playOnceCode>, optionalCode, "单次播放值").below("H"),
         Field("quitCode", at<&P::quitCode>, optionalCode, Caption("Gif消失值", "disappearCode"))
             .below("stopCode"),
         {"writeAddr", at<&P::writeAddr>, form::address, "操作变量地址"},
         {"writeAddr_value", at<&P::writeAddr_value>, form::word, Caption("    _赋值", "    _value")},
         fields::overlay(),
         fields::lock()});
    return type;
}
