// The steps of a page's history: in which file each one's lines lie, and what belongs to it besides.
#pragma once

#include <QStringList>
#include <QVector>

struct PageBelongings
{
    QString info;                     // the page's entry in the project's list; empty: nothing is known
    int texts = 0, variableLists = 0; // versions of these files
    bool operator==(const PageBelongings &) const = default;
};

struct PageStep
{
    int copy = 0; // the number of its working copy; 0: the committed file
    PageBelongings belongings;
    static constexpr quint32 unknownFile = ~0u;
    quint32 begunWith = unknownFile; // checksum of the committed file that was changed into this; 0: none
};

struct PageHistory
{
    static constexpr int mostCopies = 50;
    static constexpr int foreign = -1;

    QVector<PageStep> steps{PageStep()}; // oldest first; only the first can be the committed file
    int at = 0;
    int abandoned = 0; // of the last steps: they were undone before a newer one was made
    int committedCopy =
        0; // the one that the committed file was made from; `foreign`: that is an earlier page's

    const PageStep &current() const { return steps[at]; }
    int find(int copy) const; // -1 without one
    int freeCopy() const;     // 0 when all are in use

    // Goes on to a new step, in place of one that was undone, else of the oldest where no copy is free.
    void add(const PageBelongings &belongings);

    // As text, one line a step after that of the committed copy.
    QStringList toLines() const;
    static PageHistory fromLines(const QStringList &lines);
};
