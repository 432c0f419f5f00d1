/*
 * Turns the module's media commands into playback on two players, one camera and the panel view.
 * handle() picks the carryOut() overload for the command's type; frames come back through signals
 * and go to the view with the area they belong to. begin() has to set the folder before numbered
 * files can be found. When a video ends by itself, its overlay is taken away first and
 * videoEnded() follows.
 */
#include "emulator/shell/mediadesk.h"

#include "common/text.h"
#include "emulator/shell/panelview.h"
#include "emulator/shell/videosurface.h"

#include <QCamera>
#include <QCameraInfo>
#include <QDir>

namespace {

// The order gives the numbers 0 to 4 that wanted.mode is compared with, so it must not change.
enum VideoMode { Continue, Pause, Close, SinglePlay, RepeatPlay };

constexpr int firstEndPair = Register::Video + 6; // an address, followed by its value
constexpr int endPairs = 8;

} // namespace

MediaDesk::MediaDesk(PanelView &view)
    : QObject(&view)
    , view(view)
{
    connect(&video, &Player::frameShown, this,
            [this](const QImage &frame) { this->view.showVideo(frame, videoArea); });
    connect(&video, &Player::ended, this, [this] {
        carryOut(Media::CloseVideo());
        emit videoEnded();
    });
    const auto tell = [this](const QString &file, const QString &reason) {
        emit problem(QStringLiteral("%1 cannot be played: %2").arg(fileNameOfPath(file), reason));
    };
    connect(&sound, &Player::failed, this, [=, this](const QString &reason) { tell(soundFile, reason); });
    connect(&video, &Player::failed, this, [=, this](const QString &reason) { tell(videoFile, reason); });
}

MediaDesk::~MediaDesk() = default;

void MediaDesk::begin(const QString &imageFolder)
{
    folder = imageFolder;
    carryOut(Media::StopSound());
    carryOut(Media::CloseVideo());
    carryOut(Media::CloseCamera());
}

void MediaDesk::handle(const Media::Command &command)
{
    std::visit([this](const auto &wanted) { carryOut(wanted); }, command);
}

// The number may stand anywhere in the file's name.
QString MediaDesk::findNumbered(const QString &subfolder, int number)
{
    // Padding to four digits turns 7 into "0007", which fits "0007.mp3" as well as
    // "intro_0007.mp3". When several names fit, the last in name order wins. The folder is joined
    // without a separator, so it must bring its own.
    const QString digits = intToDecTextPadded(number, 4);
    const QDir files(folder + subfolder);
    QString found;
    for (const QFileInfo &file : files.entryInfoList(QDir::Files, QDir::Name))
        if (file.completeBaseName().contains(digits))
            found = file.filePath();
    if (found.isEmpty())
        emit problem(QStringLiteral("There is no file %1 in the folder \"%2\"").arg(digits, subfolder));
    return found;
}

void MediaDesk::carryOut(const Media::PlaySound &wanted)
{
    // A negative number means that the samples come with the command; the text then stands where
    // an error message would name a file.
    if (wanted.musicFile < 0) {
        soundFile = "The sound";
        return sound.play(wanted.samples, wanted.repeat);
    }
    soundFile = findNumbered("Music", wanted.musicFile);
    if (soundFile.isEmpty())
        sound.stop();
    else
        sound.play(soundFile, wanted.repeat);
}

void MediaDesk::carryOut(const Media::StopSound &)
{
    sound.stop();
}

void MediaDesk::carryOut(const Media::SetVolume &volume)
{
    sound.setVolume(volume.percent);
    video.setVolume(volume.percent);
}

void MediaDesk::carryOut(const Media::PlayVideo &wanted)
{
    // Set before the mode is looked at, so continuing or pausing also moves later frames to the
    // new area.
    videoArea = wanted.area;
    switch (wanted.mode) {
    case Continue:
        return video.resume();
    case Pause:
        return video.pause();
    case Close:
        return carryOut(Media::CloseVideo());
    }
    videoFile = findNumbered("Video", wanted.file);
    if (!view.panelRect().contains(wanted.area))
        emit problem("The video reaches beyond the panel and is not played");
    else if (!videoFile.isEmpty())
        video.play(videoFile, wanted.mode == RepeatPlay);
}

void MediaDesk::carryOut(const Media::CloseVideo &)
{
    video.stop();
    videoArea = {}; // a frame may still be on its way
    view.showVideo({}, {});
}

void MediaDesk::carryOut(const Media::OpenCamera &wanted)
{
    if (QCameraInfo::availableCameras().isEmpty()) {
        emit cameraMissing();
        return;
    }
    camera = std::make_unique<QCamera>(QCameraInfo::availableCameras().first());
    auto *surface = new VideoSurface(camera.get());
    // The command is captured by value because frames keep arriving after handle() has returned.
    connect(surface, &VideoSurface::showImage, this,
            [this, wanted](const QImage &frame) { view.showCamera(frame, wanted.area); });
    connect(camera.get(), &QCamera::errorOccurred, this,
            [this] { emit problem("The camera does not work: " + camera->errorString()); });
    camera->setViewfinder(surface);
    camera->start();
}

void MediaDesk::carryOut(const Media::CloseCamera &)
{
    camera.reset();
    view.showCamera({}, {});
}

void MediaDesk::carryOut(const Media::CameraOverlay &overlay)
{
    view.showOverCamera(overlay.picture);
}

void writeVideoEnd(Device &device)
{
    // The pairs are taken from registers filled before the first write. Pair 0 has its address at
    // Register::Video + 6 and its value in the word after it, pair 7 its address at
    // Register::Video + 20.
    VarMemory registers;
    registers.setBytes(0, device.variables());
    for (int pair = 0; pair < endPairs; ++pair) {
        const int at = firstEndPair + 2 * pair;
        device.write(registers.word(at), registers.bytes(at + 1, 2));
    }
}
