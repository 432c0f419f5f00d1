// What some work costs. The best of its runs counts: other programs disturbed that one least.
#pragma once

#include <QElapsedTimer>
#include <QFile>
#include <ctime>
#include <functional>

struct Cost // in milliseconds
{
    double elapsed = 1e9;
    double processor = 1e9; // of all threads together; on a busy machine the better yardstick for one
};

// Texts cost something only where the project has a font.
inline void addFont(const QString &projectFolder)
{
    QFile::copy(SOURCE_DIR "/examples/thermostat/FontBin/01_Font28.bin",
                projectFolder + "/FontBin/00_Font28.bin");
}

inline Cost costOf(const std::function<void()> &work, int runs = 5)
{
    Cost best;
    for (int run = 0; run < runs; ++run) {
        QElapsedTimer timer;
        timer.start();
        const std::clock_t start = std::clock();
        work();
        best.processor = qMin(best.processor, (std::clock() - start) * 1e3 / CLOCKS_PER_SEC);
        best.elapsed = qMin(best.elapsed, timer.nsecsElapsed() / 1e6);
    }
    return best;
}
