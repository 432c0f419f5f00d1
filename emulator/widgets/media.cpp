// What the host plays for the module: sounds, videos and the camera's picture.
#include "common/pictures.h"
#include "emulator/widgets/kinds.h"

#include <array>

namespace {

// Passes media requests on to the host and mirrors sounds and videos in registers. Sound and video
// act once, while their record is read; the camera polls its variable on each tick. The board's
// cameraWasOn carries the camera's state from one page to the next: read() takes it over and
// clears it, and tick() sets it again. The camera draws nothing on the panel itself but sends the
// clocks it holds as an overlay picture.
struct Area
{
    quint16 left = 0, top = 0, right = 0, bottom = 0;

    void layout(auto &&fields) { fields(left, top, right, bottom); }

    // Without a width or height, the last pixel comes before the first one.
    QRect rect() const { return {QPoint(left, top), QPoint(qint16(right), qint16(bottom))}; }
};

// The copies that variables hold of such records are laid out otherwise and only for the module's host.
class Medium : public Widget
{
public:
    Medium(Board &board, const Record &record)
        : Widget(board, withoutCopy(record))
    {
    }

private:
    static Record withoutCopy(Record record)
    {
        record.parameterAddr = Record::none;
        return record;
    }
};

class Wav : public Medium
{
public:
    using Medium::Medium;

private:
    void read(const ImageReader &from) override { board.writeWord(Register::Sound, from.le16(0)); }
};

class Video : public Medium
{
public:
    using Medium::Medium;

private:
    struct Fields
    {
        quint16 file = 0;
        Area area;
        quint8 mode = 0, progress = 0;
        std::array<quint16, 16> writes{};

        void layout(auto &&fields) { fields(file, area, mode, progress, writes); }
    };

    void read(const ImageReader &from) override
    {
        const auto f = readEntry<Fields>(from, 0);
        // The address runs on through both loops: six words describe the video, and the sixteen of
        // the record follow at Register::Video + 6 to + 21.
        int address = Register::Video;
        // The sixth word packs two bytes, progress above mode: progress 2 and mode 1 give 0x0201.
        for (quint16 word : {f.file, f.area.left, f.area.top, f.area.right, f.area.bottom,
                             quint16(f.progress << 8 | f.mode)})
            board.vars.setWord(address++, word);
        for (quint16 word : f.writes)
            board.vars.setWord(address++, word);
        // The registers are written in any case, but a video is requested only of a controller
        // that has them.
        if (board.image.config.controller().has(Controller::Videos))
            board.output.media += Media::PlayVideo{f.file, f.area.rect(), f.mode};
    }
};

// Its variable switches it on. The host shows its picture over the panel, with the clocks that lie in it.
class Camera : public Medium
{
public:
    using Medium::Medium;

    void hold(std::unique_ptr<Widget> widget) override
    {
        // A widget of another kind is not kept, and is destroyed when this call ends.
        if (widget->record.code == rtcKind.code)
            Widget::hold(std::move(widget));
    }

    void tick(int) override
    {
        const bool isOn = board.vars.word(f.writeAddr) != 0;
        // After read() the stored state is empty, which differs from both on and off. The first
        // tick therefore calls setCamera() even if the variable is unchanged, and the host gets
        // this record's area and direction.
        if (isOn != board.cameraWasOn)
            board.setCamera(isOn ? std::optional(Media::OpenCamera{area(), f.direction}) : std::nullopt);
        board.cameraWasOn = isOn;
    }

private:
    struct Fields
    {
        quint16 writeAddr = 0;
        Area area;
        quint8 direction = 0; // 250 stands for 270

        void layout(auto &&fields) { fields(writeAddr, area, direction); }
    };

    QRect area() const { return f.area.rect() & QRect({}, board.image.panelSize()); }

    void read(const ImageReader &from) override
    {
        f = readEntry<Fields>(from, 0);
        // A state left by an earlier camera widget goes into this one's variable as 0 or 1, so the
        // camera stays on or off across the change. Resetting it afterwards makes the next tick
        // announce it.
        if (board.cameraWasOn)
            board.writeWord(f.writeAddr, *board.cameraWasOn);
        board.cameraWasOn.reset();
    }

    QRegion draw(const Canvas &) override
    {
        const QRect area = this->area();
        Drawing clocks;
        drawHeld(Canvas(clocks, area).within(area));
        QImage overlay = transparentImage(area.width(), area.height());
        // An area without pixels gives a null image, on which a painter can't work. The empty
        // overlay is still sent.
        if (!overlay.isNull()) {
            QPainter painter(&overlay);
            // The clocks are drawn in panel coordinates. For an area starting at (100, 50), this
            // moves that point to the overlay's (0, 0).
            painter.translate(-area.topLeft());
            clocks.paint(painter);
        }
        board.output.media += Media::CameraOverlay{overlay};
        return {};
    }

    Fields f;
};

} // namespace

const WidgetKind wavKind{WidgetKind::Display, 10, makeWidget<Wav>, WidgetKind::IsLive};
const WidgetKind videoKind{WidgetKind::Display, 34, makeWidget<Video>, WidgetKind::IsLive};
const WidgetKind cameraKind{WidgetKind::Display, 32, makeWidget<Camera>,
                            WidgetKind::IsContainer | WidgetKind::IsLive};
