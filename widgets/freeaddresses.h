// Where new widgets take their variables: from the next address on, past all that is in use.
#pragma once

#include "format/registers.h"

#include <QtGlobal>

#include <map>

class FreeAddresses
{
public:
    static constexpr int end = Register::Page;

    explicit FreeAddresses(int next = 0)
        : next(next)
    {
    }

    void use(int address, int words);
    void startInLargestGap();

    quint16 take(int words = 1);

    int next;

private:
    int firstFreeFrom(int address, int words) const;

    std::map<int, int> used; // the first address, and the first behind it; ranges do not touch
};
