// Old widgets write up to eight variables at once. A new one writes a single variable: for more it starts a
// batch of the page's variable control.
#pragma once

#include "project/variablecontrol.h"

#include <QStringList>

struct Form;

constexpr int oldWriteCount = 8;

// Those that are set, of 8 pairs of address and value.
QVector<VariableWrite> readWrites(const QStringList &values, const Form &form);

// Makes a batch of the writes and answers with the one that starts it.
VariableWrite addBatch(VariableBatches &batches, const QVector<VariableWrite> &writes);
