// What the window shows while no project is open: the ways to one.
#pragma once

#include <QWidget>

class QLabel;
class QPushButton;
class QVBoxLayout;

class StartPage : public QWidget
{
    Q_OBJECT

public:
    explicit StartPage(QWidget *parent = nullptr);

    void setRecentProjects(const QStringList &projectFiles);

signals:
    void newProjectChosen();
    void openProjectChosen();
    void projectChosen(const QString &projectFile);

protected:
    void changeEvent(QEvent *event) override;

private:
    void retranslate();

    QPushButton *newButton, *openButton;
    QLabel *recentHeading;
    QVBoxLayout *recentLinks;
};
