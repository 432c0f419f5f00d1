// Lets the user hear and see what the module plays: its own sounds, files beside the image, and the camera.
#pragma once

#include "emulator/core/device.h"
#include "emulator/shell/player.h"

class PanelView;
class QCamera;

class MediaDesk : public QObject
{
    Q_OBJECT

public:
    explicit MediaDesk(PanelView &view);
    ~MediaDesk() override;

    void begin(const QString &folder); // of a new image; whatever plays ends
    void handle(const Media::Command &command);

signals:
    void videoEnded();
    void cameraMissing();
    void problem(const QString &text);

private:
    void carryOut(const Media::PlaySound &sound);
    void carryOut(const Media::StopSound &);
    void carryOut(const Media::SetVolume &volume);
    void carryOut(const Media::PlayVideo &wanted);
    void carryOut(const Media::CloseVideo &);
    void carryOut(const Media::OpenCamera &wanted);
    void carryOut(const Media::CloseCamera &);
    void carryOut(const Media::CameraOverlay &overlay);

    QString findNumbered(const QString &subfolder, int number); // empty when there is none

    PanelView &view;
    QString folder;
    Player sound, video;
    QString soundFile, videoFile;
    QRect videoArea;
    std::unique_ptr<QCamera> camera;
};

// Writes the values that the page's video wants written when a single play ends.
void writeVideoEnd(Device &device);
