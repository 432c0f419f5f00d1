// What the kinds of buttons share.
#pragma once

#include "widgets/host.h"

struct ButtonPara : HostPara
{
    quint16 returnValue = 0; // what the host is told
    QString unpressedIcon, pressedIcon, pageGoto;

    bool holdsWidgets() const override { return !unpressedIcon.isEmpty(); }
    bool doesNothing() const override { return !reportToHost && pageGoto.isEmpty(); }
    QImage preview(const ProjectFacts &project) const override { return project.icon(unpressedIcon); }
};

namespace fields {

std::vector<Field> icons(ValueRef (*unpressed)(Para &), ValueRef (*pressed)(Para &));
std::vector<Field> button(); // from the rectangle to the page

} // namespace fields

// The record's beginning, up to the page.
void compileButton(const ButtonPara &para, int code, RecordWriter &record);
