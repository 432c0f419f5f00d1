// "Constant_text.csv": the numbered texts that static texts show, each with a text, a colour and a font in
// every language.
#pragma once

#include <QStringList>
#include <QVector>
#include <optional>

struct ConstantText
{
    struct Version // in one language; a null cell is missing in the file
    {
        bool isMissing() const { return text.isNull() && colour.isNull() && fontId.isNull(); }

        QString text;
        QString colour = QStringLiteral("0X000000"); // as hexTextToInt reads it
        QString fontId = QStringLiteral("0");
    };

    QString number;
    QVector<Version> versions; // by language

    Version inLanguage(int language) const; // cells that are missing come from the first language
};

using ConstantTexts = QVector<ConstantText>;

// Empty without a file; nothing when it cannot be read.
std::optional<ConstantTexts> readConstantTexts(const QString &path);
bool writeConstantTexts(const QString &path, const ConstantTexts &texts);

// The last text with just this number, else the first of all; null without any.
const ConstantText *findConstantText(const ConstantTexts &texts, const QString &number);

// As the flash image holds a text: colour, font, length, and the text in its font's encoding.
QByteArray label_EncodeConstantText(const ConstantText::Version &text, int fontEncoding,
                                    int colorOutputIndex);
