// A part of a widget that the user places with the mouse. The rows whose editor names it hold its place: X, Y
// and for some W and H; a single value is the part's distance from the middle of the widget.
#pragma once

#include <QImage>
#include <QPoint>
#include <QString>

struct ProjectFacts;

struct WidgetPart
{
    QImage backdrop = {}; // the widget without the part; null for what pops up over a page
    QString page = {};    // that page; empty for the one the widget stands on

    QImage picture = {}; // null: an empty frame
    QSize size = {};     // of that frame, unless the rows hold it
    QPoint anchor = {};  // the point of the part that the rows name
};

// A number or text that stands with its left edge, its middle or its right edge at its place.
WidgetPart alignedPart(const QImage &backdrop, const QImage &picture, const QString &alignment);
// A page that pops up over another one, and a text that is entered there.
WidgetPart popupPart(const ProjectFacts &project, const QString &popup, const QString &page);
WidgetPart popupTextPart(const ProjectFacts &project, const QString &popup, const QString &font, int height);
