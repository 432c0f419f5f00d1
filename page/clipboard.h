// Copied widgets, kept in memory for the open project and in files beside the programs for all others.
#pragma once

#include "widgets/widgetpara.h"

#include <QCoreApplication>
#include <QStringList>
#include <vector>

class OpenPage;

class WidgetClipboard
{
    Q_DECLARE_TR_FUNCTIONS(WidgetClipboard)

public:
    // Functions answer with what went wrong, for the user.
    [[nodiscard]] QString copy(const OpenPage &page); // the selected widgets
    [[nodiscard]] QString paste(OpenPage &page);      // at the places they were copied from, and selected
    void clear() { copiedLines.clear(); }             // what another project copied stays

private:
    void readFile(const QString &projectPath);
    std::vector<WidgetPtr> readWidgets(QStringList &errors) const;

    QStringList copiedLines;
};
