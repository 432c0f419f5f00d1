// What a build is told: the project's settings and those of the designer.
#pragma once

#include "format/pixels.h"
#include "project/settings.h"
#include "widgets/projectfiles.h"

struct BuildSettings : ProjectFiles
{
    ProjectSettings project;

    // Below 1 stands for the default, as in a settings file without the key.
    int sizeAlignment = 16, alignment980 = 4;
    int sizeMultiple = 64;                    // length unit of the KQ9010's JPEG files
    int jpgQuality = 100, gifJpgQuality = -1; // -1: the writer's own
    bool makePicAddrFlag = false;             // write the lists of addresses in "Info/"

    int threads = 1;

    Controller::Family family() const { return project.controller().family; }
    int alignment() const; // of pictures, icons and animations in the image
    PixelMode pixelMode() const { return {project.color24Bit(), project.byteSwap}; }
};
