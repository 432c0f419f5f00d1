// The pane that tells what the program did: plain lines, and those of faults in red.
#pragma once

#include <QPlainTextEdit>

class LogView : public QPlainTextEdit
{
    Q_OBJECT

public:
    explicit LogView(QWidget *parent = nullptr);

    void log(const QString &lines);
    void logProblems(const QString &lines);

protected:
    bool event(QEvent *event) override;

private:
    void append(const QString &lines, const QTextCharFormat &format);
};
