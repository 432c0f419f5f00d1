/*
 * Carries the panel from one page request to the next. A request enters through open(), which
 * chooses one of four ways; switching, opening a pop-up and closing a keyboard end in show(),
 * which replaces the loaded page, stores its number and draws all of it, while an opening keyboard
 * is put on top as a second page. Between requests paint() brings the panel up to date with the
 * variables. The copies underPopup and underKeyboard hold the panel from before, so that what was
 * covered can come back.
 */
#include "emulator/core/pagestack.h"

namespace {

constexpr QRgb shade = 0x7D000000; // over what lies behind a pop-up

} // namespace

PageStack::PageStack(Board &board, const WidgetKinds &kinds)
    : board(board)
    , kinds(kinds)
{
    // The board keeps a pointer to this object from here on, so previewPage may be called only
    // while the stack lives.
    board.previewPage = [this](int page) { return previewOf(page); };
}

void PageStack::open(PageRequest &request)
{
    if (request.way == PageRequest::PopUp || request.way == PageRequest::Keyboard)
        paint(); // what it opens over stays as it now is
    switch (request.way) {
    case PageRequest::Switch:
        return switchPage(request.page);
    case PageRequest::PopUp:
        return openPopup(request);
    case PageRequest::Keyboard:
        return openKeyboard(request);
    case PageRequest::CloseKeyboard:
        return closeKeyboard();
    }
}

void PageStack::paint()
{
    // Taken before the pages paint: a variable written while they do so still differs from what
    // counts as drawn, and the next call notices it.
    const QByteArray state = board.vars.state();
    const auto extent = std::exchange(board.drawsAnew, false) ? Scene::All : Scene::Changes;
    // Only the top page may draw everywhere. The page under an open keyboard leaves keyboardArea
    // out, or its changes would cover the keys.
    for (const auto &page : pages)
        page->paint(board.panel, extent, page == pages.back() ? QRegion() : keyboardArea);
    board.vars.setDrawn(state);
}

void PageStack::each(const std::function<void(Widget &)> &use) const
{
    for (const auto &page : pages)
        page->each(use);
}

void PageStack::second() const
{
    each([](Widget &widget) { widget.second(); });
    for (const auto &widget : leftBehind)
        widget->second();
}

void PageStack::switchPage(int number)
{
    board.stopMedia();
    popup.reset();
    board.panel = Layer(board.panel.picture.size());
    board.panel.lay({}, board.image.pagePicture(number));
    board.panel.changed = board.panel.picture.rect();
    show(number, {});
}

void PageStack::openPopup(const PageRequest &request)
{
    Layer &panel = board.panel;
    // The last pop-up goes first, replaced by what lay under its picture, so that neither the
    // dimming nor the new copy below takes it in.
    if (request.clearsLast && popup) {
        const QRect last(popup->corner, board.image.pagePicture(popup->page).size());
        panel.lay(last.topLeft(), underPopup.copy(last));
    }
    if (request.dims && board.image.config.controller().has(Controller::DimmedPages))
        panel.dim(shade);
    // An undimmed pop-up over another one keeps the older copy, which still shows the panel before
    // the first. closeKeyboard() relies on this when it opens the same pop-up again.
    if (request.dims || !popup)
        underPopup = panel.picture;

    panel.background = panel.picture; // nothing of it changes any more
    popup = {request.page, request.at};
    panel.lay(request.at, board.image.pagePicture(request.page));
    board.playSound(board.vars.word(Register::Sound));
    show(request.page, request.at);
}

void PageStack::openKeyboard(PageRequest &request)
{
    // A second keyboard is ignored, or underKeyboard would be overwritten with a panel that
    // already shows the first.
    if (board.keyboard)
        return;
    underKeyboard = board.panel;
    const QImage picture = board.image.pagePicture(request.page);
    board.panel.lay(request.at, picture);
    keyboardArea = {request.at, picture.size()};
    pages.push_back(
        std::make_unique<LoadedPage>(board, kinds, request.page, request.at, LoadedPage::OnlyTouches));
    // The pointer has to be taken before the move below empties the request. show() sets it back
    // to null when it clears the pages.
    board.keyboard = request.keyboard.get();
    board.keyboardPage = request.page;
    top().add(std::move(request.keyboard));
    top().paint(board.panel, Scene::All);
}

void PageStack::closeKeyboard()
{
    if (!popup)
        return switchPage(board.page);
    board.panel = underKeyboard;
    board.panel.changed = board.panel.picture.rect();
    openPopup({PageRequest::PopUp, popup->page, popup->corner});
}

void PageStack::show(int number, QPoint corner)
{
    board.page = number;
    board.vars.setWord(Register::Page, quint16(number));
    // The front page is the one shown, not the keyboard's. Widgets that go on without it have to
    // be moved out before clear() destroys the page.
    if (!pages.empty())
        for (auto &widget : pages.front()->leave())
            leftBehind.push_back(std::move(widget));
    pages.clear();
    board.keyboard = nullptr;
    board.encoderAddress = -1;
    board.strip.reset();
    pages.push_back(std::make_unique<LoadedPage>(board, kinds, number, corner));
    // A left widget ends as soon as one of the new page follows it; the others stay and go on
    // getting second().
    top().each([this](Widget &widget) {
        std::erase_if(leftBehind, [&](const auto &left) { return widget.follows(*left); });
    });
    board.vars.setDrawn(board.vars.state());
    top().paint(board.panel, Scene::All);
}

QImage PageStack::previewOf(int page) const
{
    Layer layer(board.panel.picture.size());
    layer.lay({}, board.image.pagePicture(page));
    LoadedPage(board, kinds, page, {}, LoadedPage::Preview).paint(layer, Scene::All);
    return layer.picture;
}
