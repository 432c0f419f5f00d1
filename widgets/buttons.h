// What the kinds of buttons share.
#pragma once

#include "widgets/fields.h"

#include <QImage>

class RecordWriter;

// A touch widget that reports to the host, and that the host may press by sending its trigger value.
struct HostPara : WidgetPara
{
    QString reportToHost = "Disable", hostControl = "Disable";
    quint16 hostControl_triggerValue = 0;
};

struct ButtonPara : HostPara
{
    quint16 returnValue = 0; // what the host is told
    QString unpressedIcon, pressedIcon, pageGoto;
};

namespace fields {

std::vector<Field> host(int firstRow);
std::vector<Field> icons(ValueRef (*unpressed)(WidgetPara &), ValueRef (*pressed)(WidgetPara &),
                         int firstRow);
std::vector<Field> button(); // from the rectangle to the page

} // namespace fields

// The record's beginning, up to the touch area.
void compileHost(const HostPara &para, int code, RecordWriter &record);
// The record's beginning, up to the page.
void compileButton(const ButtonPara &para, int code, RecordWriter &record);

// A widget as large as its icon; null, for its text, when it has none.
QImage drawIcon(const QString &icon, const ProjectFacts &project);
