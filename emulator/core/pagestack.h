// What the panel shows: a page, perhaps as a pop-up over what was there before, and perhaps an open keyboard
// over it.
#pragma once

#include "emulator/core/loadedpage.h"

class PageStack
{
public:
    PageStack(Board &board, const WidgetKinds &kinds);

    void open(PageRequest &request);
    void paint(); // what changed

    bool isEmpty() const { return pages.empty(); }
    LoadedPage &top() const { return *pages.back(); } // has the touches
    void each(const std::function<void(Widget &)> &use) const;
    void second() const; // also for widgets whose page is left

private:
    void switchPage(int number);
    void openPopup(const PageRequest &request);
    void openKeyboard(PageRequest &request);
    void closeKeyboard();

    void show(int number, QPoint corner);
    QImage previewOf(int page) const;

    struct Popup
    {
        int page;
        QPoint corner;
    };

    Board &board;
    const WidgetKinds &kinds;
    std::vector<std::unique_ptr<LoadedPage>> pages; // the one shown, then that of an open keyboard
    std::vector<std::unique_ptr<Widget>> leftBehind;
    std::optional<Popup> popup; // when the one shown is a pop-up
    QImage underPopup;          // the panel before
    Layer underKeyboard;
    QRect keyboardArea;
};
