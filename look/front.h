// A program brings the windows of another one, which runs already, to the front: it leaves a small file in
// the folder that they share, and the other one takes it away.
#pragma once

#include <QString>
#include <functional>

void callToFront(const QString &program); // "Meldrin"
// From now on; the application object is there.
void comeWhenCalled(
    const QString &program, const std::function<void()> &then = [] {});
