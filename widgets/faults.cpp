/*
 * Collects what is wrong with one widget as sentences for its user. Each check tests its own
 * conditions and passes a sentence to add, which drops empty texts and repeats, so checks may
 * overlap. checkKeyboard starts with checkPopup, and that with needPage, so each tells only what
 * the one before has not. The checks read the widget and the project and change nothing but texts.
 */
#include "widgets/faults.h"

#include "common/pictures.h"
#include "common/text.h"
#include "format/registers.h"
#include "widgets/projectfacts.h"
#include "widgets/widgetpara.h"

void WidgetFaults::add(const QString &fault)
{
    if (!fault.isEmpty() && !texts.contains(fault))
        texts += fault;
}

void WidgetFaults::needPicture(const QString &name)
{
    if (name.isEmpty())
        add(tr("no picture is chosen"));
}

void WidgetFaults::needPage(const QString &page)
{
    if (page.isEmpty())
        add(tr("no page is chosen"));
}

void WidgetFaults::needVariable(quint16 address)
{
    if (address == WidgetPara::noAddress)
        add(tr("what is entered goes nowhere: no writeAddr is chosen"));
}

// Whoever writes a long text would turn the page or set the clock.
void WidgetFaults::checkRegisters(const WidgetPara &widget)
{
    constexpr int longestNumber = 4; // words: one may show registers, or set them
    for (const ParaVariable &variable : widget.variables()) {
        const int words = variable.words();
        const bool isText = variable.isOwn && words > longestNumber;
        // A variable that starts below Register::Page and runs past it is always told. One that
        // starts at or above it is told only if it is the widget's own and longer than four words:
        // two words at Register::Page - 1 are a fault, at Register::Page they are not.
        if (variable.address + words > Register::Page && (variable.address < Register::Page || isText))
            add(tr("its %1 words reach into the system registers: choose an address up to %2")
                    .arg(words)
                    .arg(intToHexText(qMax(0, Register::Page - words), 4)));
    }
    // noAddress marks the lack of an address and must not enter the sum below as if it were a
    // place.
    if (widget.parameterAddr == WidgetPara::noAddress)
        return;
    const int words = widget.parameterWords(); // 0 beyond all variables, which the build tells itself
    if (words > 0 && widget.parameterAddr + words > Register::Page)
        add(tr("its parameters reach into the system registers: choose a parameterAddr up to %1")
                .arg(intToHexText(Register::Page - words, 4)));
}

void WidgetFaults::checkReport(bool reportsToHost)
{
    if (reportsToHost && isOnStrip)
        add(tr("it reports nothing to the host from a page that slides within another"));
}

void WidgetFaults::checkPopup(QPoint corner, const QString &page)
{
    needPage(page);
    const Extent size = project.pagePictureSize(firstNumberOf(page));
    const QRect panel(0, 0, project.design.width, project.design.height);
    // One shared pixel is enough: on a panel 800 wide, a page that opens at X 799 passes and one
    // at 800 does not. An empty name was told by needPage already.
    if (!page.isEmpty() && !panel.intersects({corner, QSize(size.width, size.height)}))
        add(tr("%1 opens outside the panel").arg(page));
}

// Keys beyond the panel's edge are out of reach. The size of a page without a picture says nothing.
void WidgetFaults::checkKeyboard(QPoint corner, const QString &page)
{
    checkPopup(corner, page);
    const QSize size = imageSizeOf(project.picturePath(project.pagePictures.value(firstNumberOf(page))));
    const QRect panel(0, 0, project.design.width, project.design.height), place(corner, size);
    const QSize room = panel.size() - size;
    // A page wholly outside was told by checkPopup, and one wholly inside has no fault.
    if (page.isEmpty() || size.isEmpty() || !panel.intersects(place) || panel.contains(place))
        return;
    // The room left is also the largest corner that fits: a picture of 800 x 200 on a panel of 800
    // x 480 leaves X 0 to 0 and Y 0 to 280. Below 0 no corner fits.
    if (room.width() < 0 || room.height() < 0)
        add(tr("%1 is larger than the panel").arg(page));
    else
        add(tr("%1 is cut off at the panel's edge: let it open at X from 0 to %2 and Y from 0 to %3")
                .arg(page)
                .arg(room.width())
                .arg(room.height()));
}
