/*
 * Offers buttons for a new and an existing project above a list of links to recent ones. It opens
 * nothing itself: clicks go out as signals, and setRecentProjects() rebuilds the list from the
 * files it is given.
 */
#include "designer/startpage.h"

#include <QEvent>
#include <QFileInfo>
#include <QLabel>
#include <QPushButton>
#include <QVBoxLayout>
#include <QVariant>

StartPage::StartPage(QWidget *parent)
    : QWidget(parent)
    , newButton(new QPushButton(QIcon(":/icons/new.svg"), QString(), this))
    , openButton(new QPushButton(QIcon(":/icons/open.svg"), QString(), this))
    , recentHeading(new QLabel(this))
    , recentLinks(new QVBoxLayout)
{
    auto *buttons = new QHBoxLayout;
    buttons->setSpacing(12);
    buttons->addWidget(newButton);
    buttons->addWidget(openButton);
    buttons->addStretch();

    auto *content = new QVBoxLayout;
    content->setSpacing(12);
    // Stretches of 2 above and 3 below put the content a little higher than the middle.
    content->addStretch(2);
    content->addLayout(buttons);
    content->addSpacing(20);
    content->addWidget(recentHeading);
    content->addLayout(recentLinks);
    content->addStretch(3);

    auto *layout = new QHBoxLayout(this);
    layout->addStretch(1);
    layout->addLayout(content);
    layout->addStretch(1);

    recentHeading->setProperty("heading", true);
    connect(newButton, &QPushButton::clicked, this, &StartPage::newProjectChosen);
    connect(openButton, &QPushButton::clicked, this, &StartPage::openProjectChosen);
    retranslate();
}

void StartPage::setRecentProjects(const QStringList &projectFiles)
{
    // takeAt() only takes the item out of the layout, so widget and item are both removed here.
    // The label goes later, as this may run from its own linkActivated signal.
    while (QLayoutItem *item = recentLinks->takeAt(0)) {
        item->widget()->hide(); // a box that opens now holds up its end
        item->widget()->deleteLater();
        delete item;
    }
    for (const QString &file : projectFiles) {
        const QFileInfo info(file);
        auto *link = new QLabel(this);
        // Encoding keeps a quote in a path from ending the href: /a/it's becomes /a/it%27s. The
        // visible name and folder are escaped as HTML instead.
        link->setText(QStringLiteral("<a href='%1' style='text-decoration:none'>%2</a><br><small>%3</small>")
                          .arg(QString::fromLatin1(file.toUtf8().toPercentEncoding("/")),
                               info.completeBaseName().toHtmlEscaped(), info.path().toHtmlEscaped()));
        // The captured path is emitted, so the encoded link never has to be decoded.
        connect(link, &QLabel::linkActivated, this, [this, file] { emit projectChosen(file); });
        recentLinks->addWidget(link);
    }
    recentHeading->setVisible(!projectFiles.isEmpty());
}

void StartPage::retranslate()
{
    // The constructor makes these widgets without text and calls this once; later calls follow a
    // change of language.
    newButton->setText(tr("New project..."));
    openButton->setText(tr("Open project..."));
    recentHeading->setText(tr("Recent projects"));
}

void StartPage::changeEvent(QEvent *event)
{
    QWidget::changeEvent(event);
    if (event->type() == QEvent::LanguageChange)
        retranslate();
}
