// What the module will not show or do with a widget, as its user is told at the end of a build.
#pragma once

#include "widgets/numbers.h"

#include <QCoreApplication>
#include <QHash>
#include <QRect>
#include <QSet>
#include <QStringList>

class VariableImage;
struct Para;
struct ProjectFacts;
struct WidgetPara;

struct TypedText // that a keyboard on some page enters
{
    QString keyboard;    // "Page2 enkeyB_0"
    quint8 encoding = 0; // a FontEncoding::Code
};

using TypedTexts = QHash<quint16, TypedText>; // by the variable that they are entered into

struct ShownNumber
{
    QString widget; // "Page2 number_0"
    int page = 0;
    QRect frame;
    NumberLayout layout;
};

// What the remarks on one widget must know of all the others, on whatever page.
struct OtherWidgets
{
    TypedTexts typedTexts;
    QHash<quint16, QVector<ShownNumber>> shownNumbers; // by their variables
    QHash<int, int> changedVariables; // that widgets do not only show: the highest digit that they enter
    QHash<int, bool> keyboardPages;   // that keypads and keyboards open: true where texts are typed
    QHash<int, QSet<int>> keyCodes;   // of keyboards, by their pages
    QSet<int> packedIcons;            // the pictures that the image holds, by number
};

struct WidgetFaults
{
    Q_DECLARE_TR_FUNCTIONS(WidgetFaults) // its Chinese texts lie in widgets_zh.ts

public:
    const ProjectFacts &project;
    const VariableImage &variables;
    const OtherWidgets &others;
    int page = 0;                                  // that the widget stands on
    bool isOnStrip = false;                        // the widget's page slides within another
    QHash<int, QHash<int, int>> batches = {};      // that touches start, by key: values by variables
    QHash<QString, QStringList> translations = {}; // of the page's texts, by their widgets' object names
    const WidgetPara *untouched = nullptr;         // another widget, as this one takes its touches

    QStringList texts = {}; // each begins in lower case and has no full stop

    void add(const QString &fault);
    void needPicture(const QString &name);
    void needPage(const QString &page);
    void needVariable(quint16 address); // for what is entered
    void checkRegisters(const WidgetPara &widget);
    void checkReport(bool reportsToHost);
    void checkPopup(QPoint corner, const QString &page); // that opens with this corner
    void checkKeyboard(QPoint corner, const QString &page);
};
