/*
 * Lets the user drag a part or type its place, and writes the result to the widget's rows on OK.
 * The constructor gathers the rows that share the part, turns their values into a rectangle with
 * storedPlace() and hands it to the view, which holds the current place from then on. A drag
 * reaches the spin boxes through showNumbers(), a typed number reaches the view through
 * takeNumber(), and accept() turns the rectangle back with valuesOf(). A single row holds a
 * distance from the middle; otherwise the first two hold a point, and four rows a size as well.
 */
#include "dialogs/widgetadjustment.h"

#include "common/text.h"
#include "dialogs/partview.h"
#include "page/openpage.h"
#include "page/pagepreview.h"

#include <QDialogButtonBox>
#include <QGridLayout>
#include <QLabel>
#include <QPainter>
#include <QScrollArea>
#include <QSpinBox>
#include <array>
#include <cmath>

namespace {

constexpr int most = 65535;

// The marker of a middle lies on a whole pixel: right of it where there is a choice.
int halfOf(int length)
{
    return (length + 1) / 2;
}

} // namespace

WidgetAdjustment::WidgetAdjustment(OpenPage &page, int position, const ParaRow &row, const Zoom &zoom,
                                   QWidget *parent)
    : QDialog(parent)
    , page(page)
    , position(position)
{
    const WidgetPara &widget = page.widget(position);
    part = widget.part(row.editor.part, page.facts());
    for (const ParaRow &other : widget.showTable(Language::English, page.facts()))
        if (other.editor.kind == Editor::Part && other.editor.part == row.editor.part) {
            // The order counts: the values are read by index as x, y, width and height, and
            // accept() writes them back the same way. Text that is no number gives 0.
            rows += other.key;
            values += other.text.toInt();
        }

    const QImage backdrop = drawBackdrop();
    backdropSize = backdrop.size();
    firstPlace = storedPlace(backdropSize);
    const QPoint middle(halfOf(firstPlace.width()), halfOf(firstPlace.height()));
    const bool isPlacedByMiddle = rows.size() == 1 || part.anchor == middle;
    // With a middle, the view leaves a border so that the part can hang over the picture's edge by
    // about half its size.
    view = new PartView(backdrop, part.picture, isPlacedByMiddle ? middle : QPoint(), zoom);
    view->setPlace(firstPlace);
    view->setResizable(rows.size() == 4);

    auto *scrollArea = new QScrollArea;
    scrollArea->setAlignment(Qt::AlignCenter);
    scrollArea->setBackgroundRole(QPalette::Mid);
    scrollArea->setWidget(view);

    numbers = new QGridLayout;
    const int least = rows.size() == 1 ? -most : 0; // a stored place has no sign
    x = addNumber(tr("X:"), least, 0, 0);
    y = addNumber(tr("Y:"), least, 1, 0);
    w = addNumber(tr("W:"), 0, 0, 2);
    h = addNumber(tr("H:"), 0, 1, 2);
    centreX = addNumber(tr("Cen-X:"), -most, 0, 4);
    centreY = addNumber(tr("Cen-Y:"), -most, 1, 4);
    w->setEnabled(rows.size() == 4);
    h->setEnabled(rows.size() == 4);

    auto *buttons = new QDialogButtonBox(QDialogButtonBox::Ok | QDialogButtonBox::Cancel);
    connect(buttons, &QDialogButtonBox::accepted, this, &WidgetAdjustment::accept);
    connect(buttons, &QDialogButtonBox::rejected, this, &WidgetAdjustment::reject);
    numbers->setColumnStretch(6, 1);
    numbers->addWidget(buttons, 0, 7, 2, 1);

    auto *layout = new QVBoxLayout(this);
    layout->addWidget(scrollArea, 1);
    layout->addLayout(numbers);
    setWindowTitle(tr("Widget adjustment"));
    // The window is sized to show the whole picture without scroll bars, but stays between 640 x
    // 400 and 1100 x 680.
    const int frame = 2 * scrollArea->frameWidth();
    const QSize whole = layout->sizeHint() - scrollArea->sizeHint() + view->size() + QSize(frame, frame);
    resize(whole.expandedTo({640, 400}).boundedTo({1100, 680}));

    connect(view, &PartView::placeChanged, this, &WidgetAdjustment::showNumbers);
    showNumbers();
    QSpinBox *const chosen = std::array{x, y, w, h}[rows.indexOf(row.key)];
    chosen->setFocus();
    chosen->selectAll();
}

QSpinBox *WidgetAdjustment::addNumber(const QString &caption, int least, int row, int column)
{
    auto *number = new QSpinBox;
    number->setRange(least, most);
    number->setKeyboardTracking(false); // a number counts once it is complete
    number->setMinimumWidth(90);
    connect(number, QOverload<int>::of(&QSpinBox::valueChanged), this, [=, this] { takeNumber(number); });
    auto *label = new QLabel(caption);
    label->setBuddy(number);
    numbers->addWidget(label, row, column, Qt::AlignRight);
    numbers->addWidget(number, row, column + 1);
    return number;
}

// The widget on its piece of the page, or the page that the part pops up over.
QImage WidgetAdjustment::drawBackdrop() const
{
    if (part.backdrop.isNull()) {
        const QImage preview = renderPagePreview(page.project(), firstNumberOf(part.page));
        return preview.isNull() ? renderPagePreview(page.project(), page.currentPage()) : preview;
    }
    const WidgetPara &widget = page.widget(position);
    QImage picture(part.backdrop.size(), QImage::Format_RGB32);
    picture.fill(Qt::black);
    QPainter painter(&picture);
    // Shifts the page so that the widget's corner falls on 0, 0: for a widget at 100, 40 that is
    // the page's pixel 100, 40.
    painter.drawImage(-widget.X, -widget.Y, page.facts().pagePicture(page.currentPage()));
    painter.drawImage(0, 0, part.backdrop);
    return picture;
}

QRect WidgetAdjustment::storedPlace(const QSize &backdrop) const
{
    const QSize size = !part.picture.isNull() ? part.picture.size()
                       : rows.size() == 4     ? QSize(values[2], values[3])
                                              : part.size;
    // The one value is a distance straight up from the middle. In a 200 x 200 backdrop, a 20 x 20
    // part with value 60 lies at 90, 30.
    if (rows.size() == 1)
        return {QPoint(backdrop.width() / 2 - size.width() / 2,
                       backdrop.height() / 2 - size.height() / 2 - values[0]),
                size};
    return {QPoint(values[0], values[1]) - part.anchor, size};
}

QVector<int> WidgetAdjustment::valuesOf(const QRect &place) const
{
    if (rows.size() == 1) {
        const int dx = backdropSize.width() / 2 - (place.x() + place.width() / 2);
        const int dy = backdropSize.height() / 2 - (place.y() + place.height() / 2);
        // The direction is lost: 30 across and 40 up give 50, and the part is next shown 50
        // straight above the middle.
        return {int(std::hypot(dx, dy))};
    }
    const QPoint anchor = place.topLeft() + part.anchor;
    return {anchor.x(), anchor.y(), place.width(), place.height()};
}

void WidgetAdjustment::showNumbers()
{
    const QRect &place = view->place();
    const std::pair<QSpinBox *, int> shown[]{{x, place.x() + part.anchor.x()},
                                             {y, place.y() + part.anchor.y()},
                                             {w, place.width()},
                                             {h, place.height()},
                                             {centreX, place.x() + halfOf(place.width())},
                                             {centreY, place.y() + halfOf(place.height())}};
    for (const auto &[number, value] : shown) {
        // Unblocked, setValue() would call takeNumber() in the middle of the update, while other
        // boxes still hold old numbers.
        const QSignalBlocker blocker(number);
        number->setValue(value);
    }
}

void WidgetAdjustment::takeNumber(const QSpinBox *typed)
{
    const int value = typed->value();
    QRect place = view->place();
    if (typed == w)
        place.setWidth(value);
    else if (typed == h)
        place.setHeight(value);
    else if (typed == x || typed == centreX)
        place.moveLeft(value - (typed == x ? part.anchor.x() : halfOf(place.width())));
    else
        place.moveTop(value - (typed == y ? part.anchor.y() : halfOf(place.height())));
    // Several rows store the anchor without a sign, so it is kept at 0 or above. The middle boxes
    // accept negative numbers, and showNumbers() below corrects what was typed.
    if (rows.size() > 1)
        place.moveTo(qMax(place.x(), -part.anchor.x()), qMax(place.y(), -part.anchor.y()));
    view->setPlace(place);
    showNumbers();
}

void WidgetAdjustment::accept()
{
    // Without keyboard tracking, a number still being typed has not reached the view;
    // interpretText() sends it through takeNumber() before the place is compared.
    for (QSpinBox *number : findChildren<QSpinBox *>())
        number->interpretText();
    // An unchanged place enters nothing, so the stored values stay as they were, even where the
    // conversion would give others.
    if (view->place() != firstPlace) {
        const QVector<int> placed = valuesOf(view->place());
        Cells texts;
        for (int i = 0; i < rows.size(); ++i)
            texts[rows[i]] = QString::number(placed[i]);
        page.enterValues(position, texts);
    }
    QDialog::accept();
}
