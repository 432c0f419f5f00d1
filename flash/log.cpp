/*
 * Sorts errors by the page number they begin with. The sort is stable, so errors of one page keep
 * their order of arrival.
 */
#include "flash/log.h"

#include <algorithm>
#include <limits>

int pageOfError(const QString &error)
{
    bool isOfPage = error.startsWith("Page");
    const int page = isOfPage ? error.midRef(4, error.indexOf(": ") - 4).toInt(&isOfPage) : 0;
    return isOfPage ? page : std::numeric_limits<int>::max();
}

void BuildLog::sortErrors()
{
    std::stable_sort(errors.begin(), errors.end(),
                     [](const QString &a, const QString &b) { return pageOfError(a) < pageOfError(b); });
}
