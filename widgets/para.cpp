#include "widgets/para.h"

#include "common/files.h"
#include "common/names.h"
#include "common/text.h"
#include "widgets/projectfacts.h"

#include <algorithm>

namespace {

// A typed separator would shift every later value of the line. File names keep all marks that a line can
// hold.
QString withoutMarksOf(const Field &field, QString text)
{
    if (field.end[0] == ',' && !isFile(field.editor))
        return withoutSeparators(text);
    for (const char mark : QByteArray(field.end) + "\r\n")
        text.remove(QLatin1Char(mark));
    return text;
}

// "3" and "page 3" mean "Page0003".
QString pageFor(const QString &typed)
{
    const bool isNone = typed.isEmpty() || !typed.compare(QLatin1String("NULL"), Qt::CaseInsensitive);
    const bool hasWord = typed.startsWith(QLatin1String("Page"), Qt::CaseInsensitive);
    bool isNumber = false;
    const int page = (hasWord ? typed.mid(4) : typed).toInt(&isNumber);
    return isNone ? QString("") : isNumber && page >= 0 ? pageName(page) : QString();
}

// "3" means "bit3", where no other choice has this number.
QString choiceFor(const QStringList &choices, const QString &typed)
{
    bool isNumber = false;
    const int number = typed.toInt(&isNumber);
    QStringList numbered;
    for (const QString &choice : choices) {
        if (!choice.compare(typed, Qt::CaseInsensitive))
            return choice;
        if (isNumber && firstNumberOf(choice) == number)
            numbered += choice;
    }
    return numbered.size() == 1 ? numbered.first() : QString();
}

bool isOffered(const Editor &editor, const QString &typed, const ProjectFacts &project)
{
    if (editor.kind == Editor::Font)
        return listFontFiles(project.fontFolder()).contains(typed);
    return editor.kind != Editor::PictureFormat || pictureFormatToCode(typed) != unknownPictureFormat;
}

// What was typed, or the entry of the row's menu that it means; null when it means none.
QString entryFor(const Editor &editor, const QString &typed, const ProjectFacts &project)
{
    if (editor.kind == Editor::Page)
        return pageFor(typed.trimmed());
    if (editor.kind == Editor::Choice)
        return choiceFor(QString(editor.items).split(u'|'), typed.trimmed());
    if (typed.isEmpty())
        return QString(""); // emptied: a null text would leave the old value
    if (editor.kind == Editor::Channel) {
        const QString channel = choiceFor(QString(editor.items).split(u'|'), typed.trimmed());
        return channel.isNull() ? channel : QString::number(firstNumberOf(channel));
    }
    return isOffered(editor, typed, project) ? typed : QString();
}

} // namespace

void Para::read(const QString &line)
{
    const QStringList values = fields().split(line);
    for (size_t i = 0; i < fields().size(); ++i)
        fields()[i].form->read(fields()[i].at(*this), values[int(i)]);
    repair();
}

QString Para::values() const
{
    QString line;
    for (const Field &field : fields())
        line += valueOf(field) + QLatin1Char(field.end[0]);
    return line.chopped(1) + u';';
}

const Field *Para::findField(const char *key) const
{
    const auto found = std::find_if(fields().begin(), fields().end(), [key](const Field &field) {
        return field.key[0] == key[0] && !qstrcmp(field.key, key);
    });
    return found == fields().end() ? nullptr : &*found;
}

QString Para::valueOf(const Field &field) const
{
    return field.form->write(field.at(const_cast<Para &>(*this)));
}

QString Para::valueOf(const char *key) const
{
    const Field *field = findField(key);
    return field ? valueOf(*field) : QString();
}

bool Para::uses(const Field &field) const
{
    return !field.condition || numberAt(field.condition(const_cast<Para &>(*this)));
}

void Para::setValue(const char *key, const QString &text)
{
    if (const Field *field = findField(key))
        field->form->read(field->at(*this), text);
}

QList<ParaRow> Para::showTable(Language language, const ProjectFacts &project) const
{
    QList<ParaRow> rows;
    for (int position : fields().rows) {
        const Field &field = fields()[size_t(position)];
        if (!hasRow(field))
            continue;
        const auto inLanguage = [language](const Caption &caption, const char *otherwise) {
            const char *english = caption.english ? caption.english : otherwise;
            return QString::fromUtf8(language == Language::Chinese && caption.chinese ? caption.chinese
                                                                                      : english);
        };
        const QString text = valueOf(field);
        rows.append({field.key, inLanguage(field.caption, field.key),
                     cell(field, field.form->show ? field.form->show(text, project) : text), editor(field),
                     inLanguage(field.tip, "")});
    }
    return rows;
}

void Para::enter(const Cells &cells, const ProjectFacts &project)
{
    for (const Field &field : fields()) {
        const auto cell = cells.find(QLatin1String(field.key));
        if (cell == cells.end())
            continue;
        const QString entered = entryFor(editor(field), *cell, project);
        if (entered.isNull())
            continue;
        const Form &form = *field.form;
        const QString text = form.apply ? form.apply(entered, valueOf(field), project) : entered;
        const ValueRef value = field.at(*this);
        if (std::holds_alternative<QString *>(value)) {
            form.read(value, withoutMarksOf(field, text));
        } else {
            qint64 number = 0;
            form.read(&number, text);
            limitNumberAt(value, qMin(number, form.most));
        }
    }
    repair();
}

QVector<ParaVariable> Para::variables() const
{
    QVector<ParaVariable> variables;
    for (const Field &field : fields()) {
        if (field.form->names != Form::OwnVariable && field.form->names != Form::OtherVariable)
            continue;
        if (const auto address = quint16(numberAt(field.at(const_cast<Para &>(*this)))); address != 0xFFFF)
            variables += {field.key, address, qMax(2, bytesAt(field)), field.form->names == Form::OwnVariable,
                          uses(field)};
    }
    return variables;
}

QVector<ReportedValue> Para::reportedValues() const
{
    QVector<ReportedValue> values;
    for (const Field &field : fields())
        if (reports(field) && uses(field))
            values += {field.key, valueOf(field)};
    return values;
}
