// Command files: a line for each row, "Description,select,10 0084 5A 01"; lines that begin with "//" are
// comments.
#pragma once

#include "debugger/commandrow.h"

struct CommandFile
{
    QVector<CommandRow> rows;
    bool hasBadLines = false; // left out of the rows
};

CommandFile parseCommandFile(const QByteArray &bytes);
QString commandFileText(const QVector<CommandRow> &rows);
