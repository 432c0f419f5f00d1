// A program brings the windows of another one, which runs already, to the front: it leaves a small file in
// the folder that they share, and the other one takes it away.
#pragma once

#include <QString>

void callToFront(const QString &program);    // "Meldrin"
void comeWhenCalled(const QString &program); // from now on; the application object is there
