// Opens the windows of the project's data. Three of them stay open while the user looks up addresses in the
// designer: they follow its page, save with the project and close with it.
#pragma once

#include <QObject>
#include <QPointer>

class DialogModbus;
class DialogVariablecontrol;
class DialogVariableInit;
class OpenPage;
class Session;
struct ProjectSettings;

class ProjectDialogs : public QObject
{
    Q_OBJECT

public:
    ProjectDialogs(Session *session, QWidget *window);

public slots:
    void editConstantTexts();
    void editVariableBatches();
    void editVariableInits();
    void editCommands();
    void editMaterialAreas();
    void editWriteAddresses();
    void editTimestamp();
    void saveVariableBatches(); // before their page is cleaned or takes a step

signals:
    void settingsChanged();

private:
    void follow(OpenPage *page);
    void showVariableBatches();
    void changeSettings(const ProjectSettings &settings);
    void finishChange(const QString &error);

    Session *session;
    QWidget *window;
    QPointer<DialogModbus> commands;
    QPointer<DialogVariablecontrol> variableBatches;
    QPointer<DialogVariableInit> variableInits;
};
