#include "flash/settings.h"

Controller BuildSettings::controller() const
{
    switch (project.icType) {
    case 8:
        return Controller::Kq9010;
    case 9:
        return Controller::Kq980;
    default:
        return Controller::Default;
    }
}

int BuildSettings::alignment() const
{
    switch (controller()) {
    case Controller::Kq9010:
        return sizeAlignment > 0 ? sizeAlignment : 16;
    case Controller::Kq980:
        return alignment980 > 0 ? alignment980 : 4;
    default:
        return 1;
    }
}
