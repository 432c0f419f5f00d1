#include "emulator/core/device.h"

namespace {

constexpr int ticksPerSecond = 100;
constexpr QRgb shade = 0x7D000000; // over what lies behind a pop-up

void tellIllegal(Layer &panel)
{
    Canvas(panel).paint(panel.picture.rect(), [&](QPainter &painter) {
        QFont font;
        font.setPixelSize(qMax(12, panel.picture.height() / 16));
        painter.setFont(font);
        painter.setPen(Qt::white);
        painter.drawText(panel.picture.rect(), Qt::AlignCenter | Qt::TextWordWrap,
                         QStringLiteral("Illegal UI file"));
    });
}

} // namespace

Device::Device(const WidgetKinds &kinds, const QByteArray &image, const QDateTime &now)
    : kinds(kinds)
    , board(image, now)
    , genuine(board.image.isGenuine())
{
    board.previewPage = [this](int page) { return previewOf(page); };
    const FlashImage &flash = board.image;
    if (!genuine)
        tellIllegal(board.panel);
    else if (flash.pageCount() > 0)
        switchPage(flash.config.startPage < flash.pageCount() ? flash.config.startPage : 0);
}

void Device::press(EncoderKey pressed)
{
    if (!board.backlight.wake())
        key = pressed;
}

CycleOutput Device::step(int ticks)
{
    if (!pages.empty()) {
        passTime(ticks);
        handleTouch();
        handleTrigger();
        handleKey();
        openRequested();
        paint();
    }
    board.output.changed = std::exchange(board.panel.changed, {});
    return std::exchange(board.output, {});
}

void Device::passTime(int ticks)
{
    board.backlight.tick(ticks);
    for (ticksOfSecond += ticks; ticksOfSecond >= ticksPerSecond; ticksOfSecond -= ticksPerSecond) {
        board.second();
        for (const auto &page : pages)
            page->each([](Widget &widget) { widget.second(); });
        for (const auto &widget : leftBehind)
            widget->second();
    }
    for (const auto &page : pages)
        page->each([ticks](Widget &widget) { widget.tick(ticks); });
}

void Device::handleTouch()
{
    Touch touch = panel.next();
    if (touch.pressed && board.backlight.wake()) { // the touch that wakes the screen does nothing else
        panel.forget();
        touch.pressed = false;
    }
    touch.point -= top().corner;
    touch.first -= top().corner;
    for (const auto &widget : top().touches)
        widget->watch(touch);
    if (board.isAsked()) // a swipe leaves the page
        return;

    if (!touch.pressed) {
        if (Widget *released = std::exchange(holder, nullptr))
            released->release();
        return;
    }
    for (const auto &widget : top().touches)
        if (widget.get() != holder && widget->wants(touch) && (!holder || holder->letsGo()))
            takeTouch(widget.get(), touch.point);
    for (const auto &widget : top().touches)
        if (!holder && widget->covers(placeFor(*widget, touch.point)))
            takeTouch(widget.get(), touch.point);
    if (holder)
        holder->drag(placeFor(*holder, touch.point));
}

void Device::takeTouch(Widget *widget, QPoint point)
{
    if (holder)
        holder->cancel();
    holder = widget;
    holder->press(placeFor(*holder, point));
}

QPoint Device::placeFor(const Widget &widget, QPoint point) const
{
    return widget.record.onStrip() && board.strip ? board.strip->at(point) : point;
}

void Device::handleTrigger()
{
    if (!board.trigger)
        return;
    for (const auto &widget : top().touches) {
        if (widget->triggerValue() != *board.trigger)
            continue;
        board.trigger.reset();
        return widget->trigger();
    }
}

void Device::handleKey()
{
    if (const auto pressed = std::exchange(key, std::nullopt))
        top().each([&](Widget &widget) { widget.encoderKey(*pressed); });
}

void Device::paint()
{
    if (holder && holder->coversPanel()) {
        holder->paint(Canvas(board.panel));
        return;
    }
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

Canvas Device::canvasOf(const LoadedPage &page)
{
    const bool isBelowKeyboard = pages.size() > 1 && &page == pages.front().get();
    return Canvas(board.panel, page.corner, isBelowKeyboard ? keyboardArea : QRect());
}

void Device::openRequested()
{
    const std::unique_ptr<PageRequest> request = board.takeRequest();
    if (!request)
        return;
    panel.forget();
    holder = nullptr;
    switch (request->way) {
    case PageRequest::Switch:
        return switchPage(request->page);
    case PageRequest::PopUp:
        return openPopup(*request);
    case PageRequest::Keyboard:
        return openKeyboard(*request);
    case PageRequest::CloseKeyboard:
        return closeKeyboard();
    }
}

void Device::show(int number, QPoint corner)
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

void Device::switchPage(int number)
{
    board.stopMedia();
    popup.reset();
    board.panel = Layer(board.panel.picture.size());
    layPicture({}, board.image.pagePicture(number));
    board.panel.changed = board.panel.picture.rect();
    show(number, {});
}

void Device::openPopup(const PageRequest &request)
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

void Device::openKeyboard(PageRequest &request)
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

void Device::closeKeyboard()
{
    if (!popup)
        return switchPage(board.page);
    board.panel = underKeyboard;
    board.panel.changed = board.panel.picture.rect();
    openPopup({PageRequest::PopUp, popup->page, popup->corner});
}

QImage Device::previewOf(int page)
{
    Layer layer(board.panel.picture.size());
    const Canvas canvas(layer);
    canvas.draw({}, board.image.pagePicture(page));
    layer.background = layer.picture;
    LoadedPage(board, kinds, page, {}, LoadedPage::Preview).paintAll(canvas);
    return layer.picture;
}

// What lies below the widgets from now on; a transparent picture shows what was there.
void Device::layPicture(QPoint corner, const QImage &picture)
{
    Layer &panel = board.panel;
    Canvas(panel).draw(corner, picture);
    QPainter painter(&panel.background);
    painter.drawImage(corner, panel.picture, {corner, picture.size()});
}
