// A device script, line by line. test_scripts.cpp tells what the lines mean.
#pragma once

#include "emulator/core/device.h"
#include "scriptproject.h"

#include <QTemporaryDir>

class Script
{
public:
    explicit Script(const QString &file);

    QString run(); // the first fault, with its line; empty when all went as expected

private:
    QString runLine(const QString &line);
    QString start(const QByteArray &built);
    QString expect(const QStringList &words);
    QString expectPicture(QRect area, const QString &name);
    QString write(const QStringList &words);
    bool save(const QString &name) const;
    void step(int cycles, int ticks = Device::ticksPerCycle);

    const QString file;
    QTemporaryDir folder;
    ScriptProject project;
    QByteArray image;
    std::unique_ptr<Device> device;
    QVector<QByteArray> reports;
    QImage marked;
};
