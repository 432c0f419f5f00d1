// A small project on disk for the tests of dialogs, and a way to use a dialog that has its own event loop.
#pragma once

#include "page/openpage.h"
#include "widgets/types.h"

#include <QAbstractButton>
#include <QApplication>
#include <QDialogButtonBox>
#include <QMessageBox>
#include <QPushButton>
#include <QTemporaryDir>
#include <QTextDocumentFragment>
#include <QTimer>
#include <QtTest>

struct DialogProject
{
    explicit DialogProject(int languageCount = 1)
    {
        ProjectSettings settings;
        settings.lcdWidth = 800;
        settings.lcdHeight = 480;
        settings.languageCount = languageCount;
        project = Project::create(folder.filePath("Test.uiprj"), settings).project;
        if (!project || !project->newPage().isEmpty() || !project->newPage().isEmpty())
            qFatal("No project");
        page = std::make_unique<OpenPage>(*project);
        page->switchToPage(0);
        QObject::connect(page.get(), &OpenPage::widgetPreviewed,
                         [this](int, const WidgetPara &widget) { preview = widget.type->copy(widget); });
    }

    int create(const QString &name, const QRect &place = {100, 50, 200, 100})
    {
        return page->createWidget(*typeOf(name), place);
    }

    void addPicture(const QString &name, QSize size)
    {
        QImage picture(size, QImage::Format_RGB32);
        picture.fill(Qt::darkCyan);
        picture.save(project->facts().iconPath(name));
        project->refresh();
    }

    // What the canvas is told to show, by its key in the page line.
    QString previewed(const char *key) { return preview ? preview->valueOf(key) : QString(); }

    QTemporaryDir folder;
    std::unique_ptr<Project> project;
    std::unique_ptr<OpenPage> page;
    WidgetPtr preview;
};

// Works on the dialog that opens next.
template <class Dialog> void whenOpen(const std::function<void(Dialog &)> &use)
{
    QTimer::singleShot(0, qApp, [use] {
        auto *dialog = qobject_cast<Dialog *>(QApplication::activeModalWidget());
        if (!dialog)
            qFatal("Another dialog is open");
        use(*dialog);
        if (QTest::currentTestFailed()) // which ended `use` before it could close the dialog
            dialog->done(QDialog::Rejected);
    });
}

inline void press(const QMessageBox &box, QMessageBox::StandardButton button)
{
    QTest::mouseClick(box.button(button), Qt::LeftButton);
}

inline void ok(QDialog &dialog)
{
    QTest::mouseClick(dialog.findChild<QDialogButtonBox *>()->button(QDialogButtonBox::Ok), Qt::LeftButton);
}

inline void cancel(QDialog &dialog)
{
    QTest::mouseClick(dialog.findChild<QDialogButtonBox *>()->button(QDialogButtonBox::Cancel),
                      Qt::LeftButton);
}
