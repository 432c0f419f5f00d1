/*
 * Picks the alignment by controller family; a setting below 1 gives that family's default.
 */
#include "flash/settings.h"

int BuildSettings::alignment() const
{
    switch (family()) {
    case Controller::Kq9010:
        return sizeAlignment > 0 ? sizeAlignment : 16;
    case Controller::Kq980:
        return alignment980 > 0 ? alignment980 : 4;
    default:
        return 1;
    }
}
