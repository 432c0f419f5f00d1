// A second widget like one of the page's, a little further to the right and down.
#pragma once

#include <QString>

class OpenPage;

[[nodiscard]] QString cloneWidget(OpenPage &page, int position); // why there is none, for the user
