#include "emulator/core/pagestack.h"

namespace {

constexpr QRgb shade = 0x7D000000; // over what lies behind a pop-up

} // namespace

PageStack::PageStack(Board &board, const WidgetKinds &kinds)
    : board(board)
    , kinds(kinds)
{
    board.previewPage = [this](int page) { return previewOf(page); };
}

void PageStack::open(PageRequest &request)
{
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
    const QByteArray state = board.vars.state();
    const bool all = std::exchange(board.drawsAnew, false);
    for (const auto &page : pages) {
        if (all)
            page->paintAll(canvasOf(*page));
        else
            page->paintChanged(canvasOf(*page));
    }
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
    layPicture({}, board.image.pagePicture(number));
    board.panel.changed = board.panel.picture.rect();
    show(number, {});
}

void PageStack::openPopup(const PageRequest &request)
{
    Layer &panel = board.panel;
    const Canvas canvas(panel);
    const QRect whole = panel.picture.rect();
    if (request.clearsLast && popup) {
        const QRect last(popup->corner, board.image.pagePicture(popup->page).size());
        layPicture(last.topLeft(), underPopup.picture.copy(last));
    }
    if (request.dims && board.image.config.icType > 1) {
        canvas.fill(whole, shade);
        panel.background = panel.picture;
    }
    if (request.dims || !popup)
        underPopup = panel;

    popup = {request.page, request.at};
    layPicture(request.at, board.image.pagePicture(request.page));
    board.playSound(board.vars.word(Register::Sound));
    show(request.page, request.at);
}

void PageStack::openKeyboard(PageRequest &request)
{
    if (board.keyboard)
        return;
    underKeyboard = board.panel;
    const QImage picture = board.image.pagePicture(request.page);
    layPicture(request.at, picture);
    keyboardArea = {request.at, picture.size()};
    pages.push_back(
        std::make_unique<LoadedPage>(board, kinds, request.page, request.at, LoadedPage::OnlyTouches));
    board.keyboard = request.keyboard.get();
    top().add(std::move(request.keyboard));
    top().paintAll(canvasOf(top()));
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
    if (!pages.empty())
        for (auto &widget : pages.front()->leave())
            leftBehind.push_back(std::move(widget));
    pages.clear();
    board.keyboard = nullptr;
    board.encoderAddress = -1;
    board.strip.reset();
    pages.push_back(std::make_unique<LoadedPage>(board, kinds, number, corner));
    top().each([this](Widget &widget) {
        std::erase_if(leftBehind, [&](const auto &left) { return widget.follows(*left); });
    });
    const QByteArray state = board.vars.state();
    top().paintAll(canvasOf(top()));
    board.vars.setDrawn(state);
}

// What lies below the widgets from now on; a transparent picture shows what was there.
void PageStack::layPicture(QPoint corner, const QImage &picture)
{
    Layer &panel = board.panel;
    Canvas(panel).draw(corner, picture);
    QPainter painter(&panel.background);
    painter.drawImage(corner, panel.picture, {corner, picture.size()});
}

Canvas PageStack::canvasOf(const LoadedPage &page) const
{
    const bool isBelowKeyboard = pages.size() > 1 && &page == pages.front().get();
    return Canvas(board.panel, page.corner, isBelowKeyboard ? keyboardArea : QRect());
}

QImage PageStack::previewOf(int page) const
{
    Layer layer(board.panel.picture.size());
    const Canvas canvas(layer);
    canvas.draw({}, board.image.pagePicture(page));
    layer.background = layer.picture;
    LoadedPage(board, kinds, page, {}, LoadedPage::Preview).paintAll(canvas);
    return layer.picture;
}
