// A page's numbered batches of variable writes: "Variablecontrol/PageNNNN.txt". The host starts a batch by
// writing its key.
#pragma once

#include <QVector>
#include <optional>

struct VariableWrite
{
    static constexpr quint32 noAddress = 0xFFFF; // a place still to be filled; never stored

    quint32 address = noAddress;
    quint32 value = 0xFFFF;
    bool operator==(const VariableWrite &) const = default;
};

struct VariableBatch
{
    int key = 0;
    QVector<VariableWrite> writes;
    bool operator==(const VariableBatch &) const = default;
};

using VariableBatches = QVector<VariableBatch>;

// Empty without a file; nothing when it cannot be read.
std::optional<VariableBatches> readVariableControlFile(const QString &path);
QByteArray variableControlText(const VariableBatches &batches); // as it stands in the file
[[nodiscard]] bool writeVariableControlFile(const QString &path, const VariableBatches &batches);
