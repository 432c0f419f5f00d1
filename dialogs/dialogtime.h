// The time stamp of the project's last build, and whether later builds keep it.
#pragma once

#include <QDialog>

class QCheckBox;
class QDateTime;

class DialogTime : public QDialog
{
    Q_OBJECT

public:
    DialogTime(const QDateTime &buildTimestamp, bool isFixed, QWidget *parent = nullptr);

    bool isFixed() const;

private:
    QCheckBox *fixedTimestamp;
};
