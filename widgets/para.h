// A record that is one line of values in a file and a table of rows for the user: a widget, an item of an
// encoder, the page itself. Its fields say how both are spelled.
#pragma once

#include "widgets/fields.h"

#include <QMap>

enum class Language { English, Chinese };

struct ParaRow
{
    QString key; // of the field
    QString caption;
    QString text;
    Editor editor;
    QString tip = {};
};

using Cells = QMap<QString, QString>; // new texts of rows, by the keys of their fields

// A variable of the module that a record names.
struct ParaVariable
{
    QString key; // of the field
    quint16 address = 0;
    int bytes = 0;
    bool isOwn = false; // what the record is about, and not what it does so with
    bool isUsed = true; // the module looks at it

    int words() const { return (bytes + 1) / 2; }
};

// A value that the host is told when something happens.
struct ReportedValue
{
    QString key; // of the field
    QString value;
};

struct Para
{
    virtual ~Para() = default;
    virtual const Fields &fields() const = 0;

    void read(const QString &line); // never fails: malformed values read as their field's fallback
    QString values() const;         // the line, without a name in front

    // One value by its key, as the line spells it; null, or no change, where there is no such field.
    QString valueOf(const char *key) const;
    QString valueOf(const Field &field) const;
    void setValue(const char *key, const QString &text);

    QList<ParaRow> showTable(Language language, const ProjectFacts &project) const;
    virtual void enter(const Cells &cells, const ProjectFacts &project);

    virtual QVector<ParaVariable> variables() const;       // all but those without an address
    virtual int bytesAt(const Field &) const { return 2; } // of the variable that the field names

    virtual QVector<ReportedValue> reportedValues() const;
    virtual bool reports(const Field &field) const { return field.form->names == Form::Reported; }

    // Whether the module looks at what a field names: at a ring's font only while it shows a number in it.
    virtual bool uses(const Field &field) const;

    // Corrections after reading a line or new cells.
    virtual void repair() {}

    // Rows that depend on other values. Only a last row may be missing.
    virtual bool hasRow(const Field &) const { return true; }
    virtual Editor editor(const Field &field) const { return field.editor; }
    virtual QString cell(const Field &, const QString &text) const { return text; }

private:
    const Field *findField(const char *key) const;
};
