// What a build tells the user. Lines arrive in the same order whatever number of threads it works with.
#pragma once

#include <QCoreApplication>
#include <QStringList>
#include <functional>

class Build // whose faults are told in the user's language
{
    Q_DECLARE_TR_FUNCTIONS(Build)
};

// Errors of a page begin with "Page3: ". All others come behind every page.
int pageOfError(const QString &error);

class BuildLog
{
public:
    explicit BuildLog(std::function<void(const QString &)> show = {})
        : show(std::move(show))
    {
    }

    void line(const QString &text = {})
    {
        lines += text;
        if (show)
            show(text);
    }

    // What the image lacks because of the project's contents.
    void error(const QString &text) { errors += text; }

    // What an error tells in better words, for whoever reads the build's files.
    void detail(const QString &text) { details += text; }

    void sortErrors(); // by page: each step looks at all of them

    // What the user should see even when he does not read the log.
    void warning(const QString &text) { warnings += text; }

    QStringList lines, errors, details, warnings;

private:
    std::function<void(const QString &)> show;
};
