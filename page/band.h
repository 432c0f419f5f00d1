// Which widgets a band takes that the user draws on the page, in page order. Bands are in design pixels.
#pragma once

#include <vector>

class OpenPage;
class QRect;

std::vector<int> widgetsInBand(const OpenPage &page, const QRect &band); // wholly inside, for selecting
std::vector<int> cornersInBand(const OpenPage &page, const QRect &band); // with their top left corner
