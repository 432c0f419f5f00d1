// The values that variables start with: "VariableInit.txt", one address and its data a line.
#pragma once

#include <QByteArray>
#include <QString>
#include <QVector>
#include <optional>

class VariableImage;

struct VariableInit
{
    QString address; // "0x0010"
    QString data;    // hexadecimal bytes, and texts in double quotes
};

using VariableInits = QVector<VariableInit>;

// Empty without a file; nothing when it cannot be read.
std::optional<VariableInits> readVariableInitFile(const QString &path);
[[nodiscard]] bool writeVariableInitFile(const QString &path, const VariableInits &inits);

// As typedDataToBytes() reads it, texts as UTF-8.
QByteArray parseVariableInitData(const QString &data);

// Later lines overwrite earlier ones. The answer names each line that could not be applied.
QStringList applyVariableInits(const VariableInits &inits, VariableImage &varImage);
