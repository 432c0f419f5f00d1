// A record's line and its rows as data: one entry a field, in the order of the line.
#pragma once

#include "widgets/editors.h"

#include <QStringList>

#include <limits>
#include <variant>
#include <vector>

struct Para;
struct ProjectFacts;

using ValueRef =
    std::variant<bool *, quint8 *, qint16 *, quint16 *, qint32 *, quint32 *, qint64 *, QString *>;

qint64 numberAt(const ValueRef &value);
void setNumberAt(const ValueRef &value, qint64 number);   // cut to the field's width
void limitNumberAt(const ValueRef &value, qint64 number); // as near as the field can hold it

// How a value is spelled. Reading never fails: what is missing or malformed gives the form's own fallback.
struct Form
{
    void (*read)(const ValueRef &to, const QString &text);
    QString (*write)(const ValueRef &from);

    // Only where the table shows a value otherwise than the page line spells it.
    QString (*show)(const QString &lineText, const ProjectFacts &project) = nullptr;
    QString (*apply)(const QString &cell, const QString &lineText, const ProjectFacts &project) = nullptr;

    // What the host may want to know of it: that it is the address of a variable (the one that the widget is
    // about, or another one), or a value that the module reports.
    enum Names { Nothing, OwnVariable, OtherVariable, Reported } names = Nothing;

    qint64 most = std::numeric_limits<qint64>::max(); // that can be typed; older lines may hold more
};

namespace form {
extern const Form decimal;       // digits only: a minus sign is dropped; empty 0
extern const Form signedDecimal; // empty 0
extern const Form upperLimit;    // signed, empty 100
extern const Form byte;          // decimal, of which the record takes a byte
extern const Form hex4;          // empty 0
extern const Form reported;      // the same, of a value that the host is told
extern const Form word;          // empty 0xFFFF
extern const Form variable;      // an address; empty 0
extern const Form inputAddress;  // the same of keypads and keyboards, which may have none: emptied 0xFFFF
extern const Form address;       // of another variable; empty 0xFFFF: none
extern const Form ownAddress;    // the same, where the widget is about what it writes
extern const Form lateAddress;   // of another one, but 0 in lines that lack it
extern const Form parameters;    // the address of the widget's parameters; empty 0xFFFF: none
extern const Form colour;        // 0x and 6 digits
extern const Form text;
extern const Form escapedText; // "*Hex:" in the page line
extern const Form toggle;      // "Enable", or "Disable" for all else
extern const Form flag;        // 1, or 0 for all else; the table shows "Enable" or "Disable"
extern const Form overlay;
extern const Form lock;
extern const Form fontId;     // a number; the table shows the font's file name
extern const Form encoding;   // a code; the table shows its name
extern const Form alignment;  // 0 to 8; the table shows its name
extern const Form side;       // 0 to 2: left, middle, right
extern const Form dataType;   // text; the old name "long" is "longlong"
extern const Form numberText; // digits, a leading "-" and one "."

// As decimal, but a larger number reads as `most`, whatever the field's width.
template <qint64 most>
const Form upTo{[](const ValueRef &to, const QString &text) {
                    qint64 number = 0;
                    decimal.read(&number, text);
                    setNumberAt(to, qMin<qint64>(number, most));
                },
                decimal.write, nullptr, decimal.apply};
} // namespace form

struct Caption
{
    constexpr Caption(const char *chinese = nullptr, const char *english = nullptr)
        : chinese(chinese)
        , english(english)
    {
    }

    const char *chinese;
    const char *english; // the field's key when null
};

constexpr Caption noRow{""}; // the table does not show the field

template <auto member> ValueRef at(Para &para);
template <auto member, int index> ValueRef at(Para &para);

struct Field
{
    Field(const char *key, ValueRef (*at)(Para &), const Form &form, Caption caption = {}, Editor editor = {})
        : key(key)
        , at(at)
        , form(&form)
        , caption(caption)
        , editor(editor)
    {
    }

    // Most values end at ",". Any of the marks ends this one; the first is written.
    Field &&endingAt(const char *marks) &&
    {
        end = marks;
        return std::move(*this);
    }

    // Rows stand in the order of the line. This one stands below that of another field, or on top.
    Field &&below(const char *key) &&
    {
        upper = key;
        return std::move(*this);
    }
    Field &&explained(Caption text) && // when the pointer rests on the row
    {
        tip = text;
        return std::move(*this);
    }
    Field &&onTop() && { return std::move(*this).below(""); }
    Field &&onlyWith(ValueRef (*toggle)(Para &)) && // while that is off, the module does not look at this one
    {
        condition = toggle;
        return std::move(*this);
    }

    template <auto member> bool is() const { return at == ::at<member>; }
    bool hasRow() const { return !caption.chinese || *caption.chinese; }

    const char *key; // one of its own in the record
    ValueRef (*at)(Para &);
    const Form *form;
    Caption caption;
    Editor editor;
    const char *end = ",";
    const char *upper = nullptr;
    Caption tip = {};
    ValueRef (*condition)(Para &) = nullptr;
};

// Single fields and groups of them, as a type lists them.
class Fields : public std::vector<Field>
{
public:
    class Group : public std::vector<Field>
    {
    public:
        template <class... Arguments>
        Group(const char *key, Arguments &&...arguments)
            : std::vector<Field>{Field(key, std::forward<Arguments>(arguments)...)}
        {
        }
        Group(Field field)
            : std::vector<Field>{std::move(field)}
        {
        }
        Group(std::vector<Field> fields)
            : std::vector<Field>(std::move(fields))
        {
        }
    };

    Fields(std::initializer_list<Group> groups);

    QStringList split(const QString &line) const; // the values after the line's name, one for each field

    std::vector<int> rows; // the positions of the fields that the table shows, from top to bottom
};

namespace fields {
template <class Owner, class Value> Owner *ownerOf(Value Owner::*);
} // namespace fields

// The place of a member in its record: at<&NumberPara::writeAddr>; of an array, at<&VideoPara::texts, 3>.
template <auto member> ValueRef at(Para &para)
{
    return &(static_cast<decltype(fields::ownerOf(member))>(&para)->*member);
}

template <auto member, int index> ValueRef at(Para &para)
{
    return &(static_cast<decltype(fields::ownerOf(member))>(&para)->*member)[index];
}
