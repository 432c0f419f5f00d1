/*
 * Picks the writes that are set from an old widget's values, and stores several of them as a
 * numbered batch that a single write starts.
 */
#include "converter/writes.h"

#include "format/registers.h"
#include "widgets/fields.h"

QVector<VariableWrite> readWrites(const QStringList &values, const Form &form)
{
    QVector<VariableWrite> writes;
    for (int i = 0; i < oldWriteCount; ++i) {
        quint16 address = 0, value = 0;
        form.read(&address, values.value(2 * i));
        form.read(&value, values.value(2 * i + 1));
        if (address != VariableWrite::noAddress)
            writes += {address, value};
    }
    return writes;
}

VariableWrite addBatch(VariableBatches &batches, const QVector<VariableWrite> &writes)
{
    // Keys count from 1, so the first batch is started by writing 1 to the VariableControl
    // register.
    const int key = batches.size() + 1;
    batches += {key, writes};
    return {Register::VariableControl, quint32(key)};
}
