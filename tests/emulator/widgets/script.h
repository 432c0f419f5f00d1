// A device script, line by line. test_scripts.cpp tells what the lines mean.
#pragma once

#include "emulator/core/device.h"
#include "scriptproject.h"

#include <QTemporaryDir>

class Script
{
public:
    explicit Script(const QString &file, int rotation = 0);

    QString run(); // the first fault, with its line; empty when all went as expected

private:
    QString runLine(const QString &line);
    QString open(const QString &projectFile);
    QString start(std::unique_ptr<Project> opened);
    QString start(const QByteArray &built);
    QString expect(const QStringList &words);
    QString expectPicture(QRect area, const QString &name);
    QString expectPreview(QRect area);
    QString write(const QStringList &words);
    bool save(const QString &name) const;
    QPoint onPanel(const QStringList &words) const;
    QImage picture() const;
    void step(int cycles, int ticks = Device::ticksPerCycle);

    const QString file;
    const int rotation;
    QTemporaryDir folder;
    ScriptProject project;
    std::unique_ptr<Project> shown; // on the device; null for an image without one
    QByteArray image;
    std::unique_ptr<Device> device;
    QVector<QByteArray> reports;
    QImage marked;
};
