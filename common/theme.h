// The look that all programs of the suite share.
#pragma once

class QApplication;

void applyTheme(QApplication &application);
