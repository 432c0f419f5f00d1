// What the module will not show or do with a widget, as its user is told at the end of a build.
#pragma once

#include <QCoreApplication>
#include <QHash>
#include <QPoint>
#include <QSet>
#include <QStringList>

class VariableImage;
struct Para;
struct ProjectFacts;

struct TypedText // that a keyboard on some page enters
{
    QString keyboard;    // "Page2 enkeyB_0"
    quint8 encoding = 0; // a FontEncoding::Code
};

using TypedTexts = QHash<quint16, TypedText>; // by the variable that they are entered into

struct WidgetFaults
{
    Q_DECLARE_TR_FUNCTIONS(WidgetFaults) // its Chinese texts lie in widgets_zh.ts

public:
    const ProjectFacts &project;
    const VariableImage &variables;
    const TypedTexts &typedTexts;
    const QSet<int> &packedIcons;                  // the pictures that the image holds, by number
    bool isOnStrip = false;                        // the widget's page slides within another
    QSet<int> batches = {};                        // of variable writes that the page has, by key
    QHash<QString, QStringList> translations = {}; // of the page's texts, by their widgets' object names

    QStringList texts = {}; // each begins in lower case and has no full stop

    void add(const QString &fault);
    void needPicture(const QString &name);
    void needPage(const QString &page);
    void needVariable(quint16 address); // for what is entered
    void checkRegisters(const Para &para);
    void checkReport(bool reportsToHost);
    void checkPopup(QPoint corner, const QString &page); // that opens with this corner
};
