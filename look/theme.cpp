/*
 * Gives the suite's programs one look and keeps it in proportion to the display. The application
 * object sets the density attributes before its base class is built; applyTheme() then sets
 * locale, fonts, style, palettes and style sheet, and the icon, the call to the front and an event
 * filter follow. The proxy style answers for what the sheet doesn't cover, such as icon sizes and
 * focus frames. Sizes above one pixel in sheet and style go through scaled(), which asks the
 * primary screen and so needs an application object.
 */
#include "look/theme.h"

#include "look/front.h"
#include "look/smallscreens.h"

#include <QFont>
#include <QIcon>
#include <QMessageBox>
#include <QPainter>
#include <QPalette>
#include <QProxyStyle>
#include <QRegularExpression>
#include <QScreen>
#include <QStyleOption>
#include <QTimer>
#include <QWidget>

namespace {

// Roles not named here keep what a default QPalette gives. Several colours stand in the style
// sheet as well, such as 0x2B6CB0 for highlights, so a change here needs the same change there.
QPalette lightPalette()
{
    QPalette palette;
    palette.setColor(QPalette::Window, QColor(0xF4F5F7));
    palette.setColor(QPalette::WindowText, QColor(0x22272E));
    palette.setColor(QPalette::Base, Qt::white);
    palette.setColor(QPalette::AlternateBase, QColor(0xF8F9FB));
    palette.setColor(QPalette::Text, QColor(0x22272E));
    palette.setColor(QPalette::PlaceholderText, QColor(0x9AA3AF));
    palette.setColor(QPalette::Button, QColor(0xFFFFFF));
    palette.setColor(QPalette::ButtonText, QColor(0x22272E));
    palette.setColor(QPalette::ToolTipBase, QColor(0x22272E));
    palette.setColor(QPalette::ToolTipText, Qt::white);
    palette.setColor(QPalette::Highlight, QColor(0x2B6CB0));
    palette.setColor(QPalette::HighlightedText, Qt::white);
    palette.setColor(QPalette::Link, QColor(0x2B6CB0));
    // setColor() without a group sets a role for all groups, the disabled one too. The grey has to
    // come after the lines above, or they would overwrite it.
    for (auto role : {QPalette::WindowText, QPalette::Text, QPalette::ButtonText})
        palette.setColor(QPalette::Disabled, role, QColor(0xA6ADB8));
    return palette;
}

// Icons are drawn for a light ground.
QPalette menuPalette()
{
    QPalette palette = lightPalette();
    // The pale highlight needs dark text: the white that lightPalette() sets could hardly be read
    // on it.
    palette.setColor(QPalette::Highlight, QColor(0xD9E6F5));
    palette.setColor(QPalette::HighlightedText, palette.color(QPalette::Text));
    return palette;
}

// Of two equally specific rules the later one wins, so their order matters: QPushButton:disabled
// stands after :default and keeps a disabled default button grey. The selectors on section, panel,
// heading and bar match dynamic properties. Qt evaluates them when a widget is polished, so a
// property set later needs the widget polished again.
const char *const styleSheet = R"(
QDialogButtonBox { dialogbuttonbox-buttons-have-icons: 0; }
QPushButton { padding: 5px 14px; }
QPushButton { background: white; border: 1px solid #C9CFD8; border-radius: 4px; }
QPushButton:hover { border-color: #2B6CB0; }
QPushButton:pressed { background: #E3ECF7; }
QPushButton:default, QPushButton:checked { background: #2B6CB0; border-color: #2B6CB0; color: white; }
QPushButton:disabled { color: #A6ADB8; background: #F4F5F7; border-color: #DDE1E7; }
QLineEdit, QTextEdit, QPlainTextEdit { border: 1px solid #C9CFD8; border-radius: 4px; background: white; }
QLineEdit { padding: 4px 6px; }
QLineEdit:focus, QTextEdit:focus, QPlainTextEdit:focus { border-color: #2B6CB0; }
QLineEdit:disabled { background: #F4F5F7; color: #A6ADB8; }
QLineEdit[readOnly="true"], QAbstractSpinBox[readOnly="true"] { background: #F4F5F7; border-color: #DDE1E7; }
QComboBox, QAbstractSpinBox { border: 1px solid #C9CFD8; border-radius: 4px; background: white; padding: 4px 6px; }
QComboBox { combobox-popup: 0; }
QComboBox:focus, QAbstractSpinBox:focus { border-color: #2B6CB0; }
QComboBox:disabled, QAbstractSpinBox:disabled { background: #F4F5F7; color: #A6ADB8; }
QComboBox::drop-down { border: none; width: 20px; }
QComboBox QAbstractItemView { background: white; selection-background-color: #D6E5F5; selection-color: #22272E; }
QComboBox::down-arrow, QAbstractSpinBox::down-arrow { image: url(:/icons/down.svg); width: 12px; height: 12px; }
QAbstractSpinBox::up-arrow { image: url(:/icons/up.svg); width: 12px; height: 12px; }
QAbstractSpinBox::up-button, QAbstractSpinBox::down-button { border: none; width: 18px; }
QProgressBar { border: 1px solid #C9CFD8; border-radius: 4px; background: white; text-align: center; }
QProgressBar::chunk { background: #BFD7F0; border-radius: 3px; }
QToolTip { background: #22272E; color: white; border: none; padding: 2px; }
QPushButton:focus { border-color: #2B6CB0; outline: none; }
QPushButton:default:focus { border-color: #12375F; }
QHeaderView::section { background: #EDF0F4; border: none; border-right: 1px solid #DDE1E7; border-bottom: 1px solid #DDE1E7; padding: 5px 6px; }
QTableView { gridline-color: #E6E9EE; border: 1px solid #DDE1E7; selection-background-color: #D6E5F5; selection-color: #22272E; }
QTableView QLineEdit { border: none; border-radius: 0; padding: 0 2px; }
QToolBar { border: none; border-bottom: 1px solid #DDE1E7; spacing: 2px; padding: 3px; background: #FBFCFD; }
QToolButton { border: 1px solid transparent; border-radius: 4px; padding: 3px; }
QToolButton:focus { border-color: #2B6CB0; }
QToolButton:hover { background: #E3ECF7; }
QToolButton:pressed, QToolButton:checked { background: #CFE0F3; }
QStatusBar { background: #FBFCFD; border-top: 1px solid #DDE1E7; }
QFrame[section="true"] { background: white; border: 1px solid #DDE1E7; border-radius: 6px; }
QFrame[panel="true"] { background: #D9DFE7; border-radius: 4px; }
QLabel[heading="true"] { font-weight: bold; }
QLabel[bar="true"] { background: #D9DFE7; font-weight: bold; padding: 5px 8px; }
QTabWidget::pane { background: white; border: 1px solid #DDE1E7; top: -1px; }
QTabBar::tab { background: #EDF0F4; border: 1px solid #DDE1E7; padding: 6px 14px; margin-right: -1px; }
QTabBar::tab:selected { background: white; border-bottom-color: white; }
QTabBar::tab:hover:!selected { background: #E3ECF7; }
QSplitter::handle { background: #E6E9EE; }
QScrollBar { background: transparent; border: none; }
QScrollBar:vertical { width: 10px; }
QScrollBar:horizontal { height: 10px; }
QScrollBar::handle { background: #C9CFD8; border-radius: 3px; margin: 2px; }
QScrollBar::handle:vertical { min-height: 24px; }
QScrollBar::handle:horizontal { min-width: 24px; }
QScrollBar::handle:hover { background: #9AA3AF; }
QScrollBar::add-line, QScrollBar::sub-line { width: 0; height: 0; }
QScrollBar::add-page, QScrollBar::sub-page { background: transparent; }
)";

// Copies the sheet piece by piece: the text between two matches as it is, each matched length with
// its number scaled. At a factor of 1.25, "padding: 5px 14px" becomes "padding: 6px 18px", while
// "1px" and a bare "0" stay.
QString scaledSheet(const QString &sheet)
{
    // Either one digit from 2 to 9 or at least two digits: "10px" is caught by the second
    // alternative, "1px" by neither. Of "1.5px" just the 5 would be scaled, so the sheet has to
    // keep to whole numbers.
    static const QRegularExpression length(QStringLiteral("([2-9]|\\d\\d+)px")); // lines stay fine
    QString scaledSheet;
    int end = 0;
    for (auto lengths = length.globalMatch(sheet); lengths.hasNext();) {
        const QRegularExpressionMatch match = lengths.next();
        scaledSheet += sheet.midRef(end, match.capturedStart() - end) +
                       QString::number(scaled(match.captured(1).toInt())) + QStringLiteral("px");
        end = match.capturedEnd();
    }
    // What follows the last match; without a match, end is still 0 and this is the whole sheet.
    return scaledSheet + sheet.midRef(end);
}

// The mark for a tool bar's buttons that don't fit is as large as they are.
class Style : public QProxyStyle
{
public:
    // Fusion is drawn by Qt itself and follows the palette on all desktops, which native styles
    // need not do.
    Style()
        : QProxyStyle(QStringLiteral("Fusion"))
    {
    }

    // The toolkit's own boxes look like the suite's: a question has its mark, a message none.
    void polish(QWidget *widget) override
    {
        QProxyStyle::polish(widget);
        auto *box = qobject_cast<QMessageBox *>(widget);
        // A box that offers Yes gets the question mark whatever icon it came with; a warning with
        // nothing but OK loses its icon. A question keeps its mark even without a Yes button.
        if (box && box->icon() != QMessageBox::NoIcon && box->icon() != QMessageBox::Question)
            box->setIcon(box->standardButtons() & QMessageBox::Yes ? QMessageBox::Question
                                                                   : QMessageBox::NoIcon);
    }

    // Worked out at each call and not stored, so the sizes go by the density the primary screen
    // has at that moment.
    int pixelMetric(PixelMetric metric, const QStyleOption *option, const QWidget *widget) const override
    {
        // Item views take this as the room beside a cell's text, so it sets the padding of table
        // cells.
        if (metric == PM_FocusFrameHMargin)
            return scaled(5);
        if (metric == PM_ToolBarIconSize)
            return scaled(24);
        if (metric == PM_MessageBoxIconSize)
            return scaled(36);
        return metric == PM_ToolBarExtensionExtent ? scaled(28)
                                                   : QProxyStyle::pixelMetric(metric, option, widget);
    }

    void drawPrimitive(PrimitiveElement element, const QStyleOption *option, QPainter *painter,
                       const QWidget *widget) const override
    {
        if (element != PE_FrameFocusRect)
            return QProxyStyle::drawPrimitive(element, option, painter, widget);
        // The caller goes on drawing with this painter, so its pen and brush have to be put back.
        painter->save();
        painter->setPen(QColor(0x2B6CB0));
        painter->setBrush(Qt::NoBrush);
        // A pen of one pixel draws a rectangle one pixel wider and higher than its size: a width
        // of 10 covers 11 columns. Taking one off keeps the right and bottom lines inside the
        // cell.
        painter->drawRect(option->rect.adjusted(0, 0, -1, -1));
        painter->restore();
    }

    // Of a cell as a whole, also when it holds nothing but a picture.
    QRect subElementRect(SubElement element, const QStyleOption *option, const QWidget *widget) const override
    {
        return element == SE_ItemViewItemFocusRect ? option->rect
                                                   : QProxyStyle::subElementRect(element, option, widget);
    }

    QIcon standardIcon(StandardPixmap icon, const QStyleOption *option, const QWidget *widget) const override
    {
        if (icon == SP_MessageBoxQuestion)
            return QIcon(QStringLiteral(":/icons/question.svg"));
        return icon == SP_ToolBarHorizontalExtensionButton ? QIcon(QStringLiteral(":/icons/more.svg"))
                                                           : QProxyStyle::standardIcon(icon, option, widget);
    }
};

// Only before the application object is there.
void useDisplayDensity()
{
    // Qt reads these when the application object is made. With the rounding policy below, a
    // display factor of 1.5 becomes 1 and one of 1.75 becomes 2.
    QCoreApplication::setAttribute(Qt::AA_EnableHighDpiScaling);
    QCoreApplication::setAttribute(Qt::AA_UseHighDpiPixmaps);
    // Whole factors keep the module's pixels sharp; texts follow the display's exact density all the same.
    QGuiApplication::setHighDpiScaleFactorRoundingPolicy(
        Qt::HighDpiScaleFactorRoundingPolicy::RoundPreferFloor);
}

// Qt lets the mouse enter what lies below a dialog that closes, but never tells that it has left again.
void leaveWidgetUnderMouse()
{
    // sendEvent() delivers at once and doesn't take the event over, so it can live on the stack.
    // Where the pointer is over no widget of this program, widgetAt() gives null and nothing is
    // sent.
    QEvent leave(QEvent::Leave);
    if (QWidget *widget = QApplication::widgetAt(QCursor::pos()))
        QCoreApplication::sendEvent(widget, &leave);
}

} // namespace

// The comma runs useDisplayDensity() before QApplication is constructed and still passes on argc
// itself, to which Qt keeps a reference. A call in the body would come too late.
Application::Application(int &argc, char **argv, const QString &program)
    : QApplication((useDisplayDensity(), argc), argv)
{
    // Comes first, as it registers the resources that the window icon is loaded from.
    applyTheme(*this);
    // "Vaskor" gives ":/icons/vaskor.svg"; resource names are case sensitive, hence the lower
    // case.
    setWindowIcon(QIcon(QStringLiteral(":/icons/%1.svg").arg(program.toLower())));
    comeWhenCalled(program, [this] { emit called(); });
    installEventFilter(new SmallScreens(this));
}

bool Application::notify(QObject *receiver, QEvent *event)
{
    // A window is unblocked when the modal dialog over it closes. The timer waits for the event
    // loop, because a leave sent before the mouse has entered the widget below would have nothing
    // to end.
    if (event->type() == QEvent::WindowUnblocked)
        QTimer::singleShot(0, this, leaveWidgetUnderMouse);
    return QApplication::notify(receiver, event);
}

// Needs the application object and belongs before the first widget, so that widgets are made with
// this locale, style and font.
void applyTheme(QApplication &application)
{
    // An English field would accept "1,000", which reads as 0.
    QLocale numbers = QLocale::c();
    // Numbers are written as "1000" and read with a point for decimals, whatever the desktop's
    // language.
    numbers.setNumberOptions(QLocale::OmitGroupSeparator | QLocale::RejectGroupSeparator);
    QLocale::setDefault(numbers);

    // The desktop's own would ask about an existing file before the ending is added to what was typed, and
    // some hide "BIG.JPG" from "*.jpg".
    QCoreApplication::setAttribute(Qt::AA_DontUseNativeDialogs);
    QIcon::setThemeName(QStringLiteral("hicolor")); // GNOME's icons look switched off in Qt's dialogs

    // Keeps the icons available when they are linked from a static library. The macro can't be
    // used inside a namespace, so this function has to stay outside of one.
    Q_INIT_RESOURCE(icons);
    // Substitutes are used where a family isn't installed, so the rest of the code can ask for the
    // same names on each platform.
    QFont::insertSubstitutions("Microsoft YaHei", {"Noto Sans CJK SC", "Noto Sans"});
    QFont::insertSubstitution(QStringLiteral("宋体"), "Noto Sans CJK SC");
    QFont::insertSubstitution("Arial", "Liberation Sans");
    application.setStyle(new Style);
    // Has to come before the palettes for menus: a palette set without a class name overrides
    // those set for single classes.
    application.setPalette(lightPalette());
    for (const char *menu : {"QMenu", "QMenuBar"})
        application.setPalette(menuPalette(), menu);
    application.setStyleSheet(scaledSheet(styleSheet));
    application.setFont(QFont("Microsoft YaHei", 10)); // last, as KDE brings its own with a style sheet
}

// By quarters: most displays are a little off.
int scaled(int pixels)
{
    // 96 dots per inch are 4 quarters, a factor of 1; 120 are 5, a factor of 1.25. 100 would be
    // 4.17 and are rounded to 4, so an almost normal display keeps the sizes as they are.
    const int quarters = qRound(QGuiApplication::primaryScreen()->logicalDotsPerInch() / 24);
    // Nothing gets smaller than designed: 72 dots per inch give 3 quarters, which are raised to 4.
    // At 5 quarters, 10 pixels become 12.5 and so 13.
    return qRound(pixels * qMax(4, quarters) / 4.0);
}
