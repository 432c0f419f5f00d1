// The address that the next new widget takes for its variable, and whether pasted widgets take fresh ones
// too.
#pragma once

#include <QDialog>

class QCheckBox;
class QLineEdit;

class DialogWdgVar : public QDialog
{
    Q_OBJECT

public:
    DialogWdgVar(int nextWriteAddr, bool pasteAutoAddress, QWidget *parent = nullptr);

    int nextWriteAddr() const;
    bool pasteAutoAddress() const;

private:
    QLineEdit *address;
    QCheckBox *isAutomatic;
};
