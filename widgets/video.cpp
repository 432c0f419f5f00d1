// The window in which the module plays a video.
#include "common/names.h"
#include "common/pictures.h"
#include "fonts/ttffont.h"
#include "widgets/types.h"

#include <QPainter>
#include <array>

namespace {

// Sets the size of both arrays, the number of rows and the length of the record together, so
// changing it changes the format of lines and records.
constexpr int pairCount = 8;

struct VideoPara : WidgetPara
{
    // The arrays have no initialisers of their own and would hold indeterminate values without
    // this. A pair counts as unused while its address is noAddress.
    VideoPara()
    {
        writeAddr.fill(noAddress);
        writeAddr_value.fill(0xFFFF);
    }

    quint8 progress = 0; // percent
    QString videoID, mode = "SinglePlay", switchText = "Disable";
    std::array<quint16, pairCount> writeAddr, writeAddr_value; // written when a single play ends

    QString labelText() const override { return name; }
    int highestDigitWritten() const override { return 9; }
    QImage preview(const ProjectFacts &) const override;
    QRect cover(const QImage &, const ProjectFacts &) const override { return {}; } // before it plays
    void tellFaults(WidgetFaults &faults) const override;
    void compileRecord(RecordWriter &record) const override;
};

using P = VideoPara;

template <int pair> std::vector<Field> pairFields()
{
    // The fields point into these bytes, so they have to outlive them. Each pair is an
    // instantiation of its own and thus has its own static names.
    static const QByteArray chinese = "操作地址" + QByteArray::number(pair);
    static const QByteArray key = "writeAddr" + QByteArray::number(pair), valueKey = key + "_value";
    // The last pair, number 7, closes the group with ";,"; the others end with a comma.
    return {
        {key.constData(), at<&P::writeAddr, pair>, form::address, chinese.constData()},
        Field(valueKey.constData(), at<&P::writeAddr_value, pair>, form::word, {"    _赋值", "    _value"})
            .endingAt(pair == pairCount - 1 ? ";," : ",")};
}

template <int... pair> std::vector<Field> allPairFields(std::integer_sequence<int, pair...>)
{
    std::vector<Field> all;
    // The pack expands in order, so the rows run writeAddr0, writeAddr0_value, writeAddr1 and so
    // on, 16 in all.
    for (const std::vector<Field> &fields : {pairFields<pair>()...})
        all.insert(all.end(), fields.begin(), fields.end());
    return all;
}

QImage VideoPara::preview(const ProjectFacts &) const
{
    // Without a video, or at a width of 32 or less, there is no preview at all.
    if (videoID.isEmpty() || W <= 32)
        return {};
    QImage picture = transparentImage(W, H);
    if (picture.isNull())
        return picture;
    // Held in a variable so that it lasts until the text has been drawn.
    const auto fonts = holdListedFonts();
    QFont font("Arial");
    font.setPixelSize(22);
    QPainter painter(&picture);
    painter.setPen(Qt::magenta);
    painter.setFont(font);
    painter.drawText(10, H / 2 - 22, "KQ7700 video play:" + videoID);
    return picture;
}

// The other modes act on a video that the host has started. It may also choose the file, at the parameters.
void VideoPara::tellFaults(WidgetFaults &faults) const
{
    // Only the modes that start a video need one chosen. The checks exclude each other, so at most
    // one fault is told.
    const bool isStart = mode == QLatin1String("SinglePlay") || mode == QLatin1String("RepeatPlay");
    if (!faults.project.controller().has(Controller::Videos))
        faults.add(faults.tr("this controller plays no videos"));
    else if (isStart && videoID.isEmpty() && parameterAddr == noAddress)
        faults.add(faults.tr("no video is chosen"));
}

void VideoPara::compileRecord(RecordWriter &record) const
{
    record.display(34);
    record.stayOnPage();
    // Marks where the block for the parameters begins: what display() and stayOnPage() have
    // written before is left out of it.
    const int parameters = record.size();
    record.icon(videoID);
    record.inclusiveArea(record.turnedArea());
    record.u8(videoModeToIndex(mode)).u8(progress);
    // Unused pairs are written too, with noAddress and their value, so this part always has the
    // same length.
    for (size_t i = 0; i < pairCount; ++i)
        record.le16(writeAddr[i]).le16(writeAddr_value[i]);

    // The bytes since the mark go into the variables as well, behind one byte that gives their
    // number. Without a parameterAddr they stand in the record alone.
    const QByteArray block = record.data().mid(parameters);
    if (parameterAddr != noAddress &&
        !record.build.varImage.store(parameterAddr, char(block.size()) + block, 0))
        record.error(": video parameterAddr + datas are more than Max value");
}

} // namespace

const WidgetType &videoType()
{
    // At most one video fits on a page. It may reach beyond the page, and a rubber band selects it
    // without holding all of it.
    static const WidgetTypeOf<P> type(
        {.word = "video",
         .capacity = 1,
         .refusal = "Error Video index:",
         .full = "New Video id is over the maximum",
         .list = WidgetTraits::Display,
         .tools = {{"video", "  Ready to make a new UI_Video", "Video"}},
         .mayLieOutside = true,
         .takenByCorner = true},
        {fields::parameterAddr(),
         fields::rectangle(),
         {"videoID", at<&P::videoID>, form::text, "视频ID",
          edit::file("Video|*.mp4 *.avi", "Select a picture")},
         {"progress", at<&P::progress>, form::upTo<100>, "进度"},
         {"mode", at<&P::mode>, form::text, Caption("播放模式", "mode'"), edit::playControl},
         {"switchText", at<&P::switchText>, form::text, noRow},
         fields::name(),
         allPairFields(std::make_integer_sequence<int, pairCount>()),
         fields::lock()});
    return type;
}
