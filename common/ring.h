// Rings as gauges use them: angles are whole degrees from straight down, clockwise on the screen.
#pragma once

#include <QImage>
#include <QPoint>

QPoint pointOnRing(QPoint centre, int radius, int degrees);

// The ring picture with only its sector from 0 to an angle left; 360 and above is all of it.
QImage ringUpTo(const QImage &ring, int degrees);
