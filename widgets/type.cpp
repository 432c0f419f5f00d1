#include "widgets/type.h"

#include "common/text.h"

#include <algorithm>

namespace {

QString valueText(const Field &field, const WidgetPara &para)
{
    return field.form->write(field.at(const_cast<WidgetPara &>(para)));
}

// A typed separator would shift every later value of the line.
QString withoutMarksOf(const Field &field, const QString &text)
{
    return field.end[0] == ',' ? withoutSeparators(text)
                               : QString(text).remove(u';').remove(u'\r').remove(u'\n');
}

QStringList splitValues(const QString &line, const Fields &fields)
{
    int from = line.indexOf(u':') + 1;
    const int end = line.endsWith(u';') ? line.size() - 1 : line.size();
    QStringList values;
    for (const Field &field : fields) {
        int to = from;
        while (to < end && !(line[to].unicode() < 128 && strchr(field.end, line[to].toLatin1())))
            ++to;
        values += from < end ? line.mid(from, to - from) : QString();
        from = to + 1;
    }
    return values;
}

void fitInto(int room, qint16 &start, qint16 &length)
{
    length = qint16(qMin<int>(length, qMax(0, room)));
    start = qint16(qMin<int>(start, qMax(0, room - length)));
}

} // namespace

int WidgetPara::index() const
{
    return firstNumberOf(objectName);
}

bool WidgetType::isTypeOf(const QString &lineOrName) const
{
    const int length = int(strlen(traits.word));
    return lineOrName.startsWith(QLatin1String(traits.word)) && lineOrName.midRef(length).startsWith(u'_');
}

QString WidgetType::fullText() const
{
    return WidgetTool::tr(traits.full);
}

WidgetPtr WidgetType::create(int slot, const QRect &place, const Creation &creation) const
{
    WidgetPtr para = make();
    para->type = this;
    rename(*para, slot);
    para->name = para->objectName;
    para->X = qint16(qMax(0, place.x()));
    para->Y = qint16(qMax(0, place.y()));
    para->W = qint16(place.width());
    para->H = qint16(place.height());
    startWidget(*para, creation);
    return para;
}

WidgetPtr WidgetType::copy(const WidgetPara &para) const
{
    WidgetPtr copied = make();
    assign(*copied, para);
    return copied;
}

void WidgetType::rename(WidgetPara &para, int slot) const
{
    para.objectName = QLatin1String(traits.word) + u'_' + QString::number(slot);
}

void WidgetType::read(WidgetPara &para, const QStringList &values) const
{
    for (size_t i = 0; i < fields.size(); ++i)
        fields[i].form->read(fields[i].at(para), values[int(i)]);
    if (para.name.isEmpty() && !traits.emptyName)
        para.name = para.objectName;
    repairWidget(para);
}

WidgetPtr WidgetType::fromCfg(const QString &line) const
{
    WidgetPtr para = make();
    para->type = this;
    para->objectName = lineNameOf(line);
    read(*para, splitValues(line, fields));
    return para;
}

QString WidgetType::toCfg(const WidgetPara &para) const
{
    QString line = para.objectName + u':';
    for (const Field &field : fields)
        line += valueText(field, para) + QLatin1Char(&field == &fields.back() ? ';' : field.end[0]);
    return line;
}

QPoint WidgetType::writtenCorner(const QString &line) const
{
    const QStringList values = splitValues(line, fields);
    QPoint corner;
    for (size_t i = 0; i < fields.size(); ++i) {
        if (qstrcmp(fields[i].key, "X") == 0)
            corner.setX(values[int(i)].toInt());
        if (qstrcmp(fields[i].key, "Y") == 0)
            corner.setY(values[int(i)].toInt());
    }
    return corner;
}

QList<ParaRow> WidgetType::showTable(const WidgetPara &para, Language language,
                                     const ProjectFacts &project) const
{
    QList<ParaRow> rows;
    for (const Field &field : fields) {
        if (field.row == Field::noRow || !showsRow(para, field))
            continue;
        const char *english = field.caption.english ? field.caption.english : field.key;
        const bool chinese = language == Language::Chinese && field.caption.chinese;
        const QString text = valueText(field, para);
        while (rows.size() <= field.row)
            rows.append(ParaRow());
        rows[field.row] = {QString::fromUtf8(chinese ? field.caption.chinese : english),
                           cellOf(para, field, field.form->show ? field.form->show(text, project) : text),
                           editorOf(para, field)};
    }
    return rows;
}

void WidgetType::applyTable(WidgetPara &para, const QStringList &cells, Extent page,
                            const ProjectFacts &project) const
{
    QStringList values;
    for (const Field &field : fields) {
        QString text = valueText(field, para);
        if (field.row != Field::noRow) {
            const QString cell = cells.value(field.row);
            text = withoutMarksOf(field, field.form->apply ? field.form->apply(cell, text, project) : cell);
        } else if (field.form == &form::overlay) {
            text.clear(); // the next build finds the widget's container anew
        }
        values += text;
    }
    const qint16 X = para.X, Y = para.Y, W = para.W, H = para.H;
    read(para, values);
    if (para.isLocked() && traits.lockHoldsPlace) {
        para.X = X;
        para.Y = Y;
        para.W = W;
        para.H = H;
    }
    settle(para, page, project);
}

void WidgetType::settle(WidgetPara &para, Extent page, const ProjectFacts &project) const
{
    const Extent taken = sidePicture(para, project).room;
    fitInto(page.width - taken.width, para.X, para.W);
    fitInto(page.height - taken.height, para.Y, para.H);
    refreshWidget(para, project);
    takePreviewSize(para, project);
}

void WidgetType::takePreviewSize(WidgetPara &para, const ProjectFacts &project) const
{
    const QImage picture = preview(para, project); // a text may raise its widget's height
    if (traits.sizeFromPreview && !picture.isNull()) {
        para.W = qint16(picture.width());
        para.H = qint16(picture.height());
    }
}

const Field *WidgetType::findField(const char *key) const
{
    const auto found = std::find_if(fields.begin(), fields.end(), [key](auto &field) {
        return field.key[0] == key[0] && !qstrcmp(field.key, key);
    });
    return found == fields.end() ? nullptr : &*found;
}

QString WidgetType::valueOf(const WidgetPara &para, const char *key) const
{
    const Field *field = findField(key);
    return field ? valueText(*field, para) : QString();
}

void WidgetType::setValue(WidgetPara &para, const char *key, const QString &text) const
{
    if (const Field *field = findField(key))
        field->form->read(field->at(para), text);
}

QByteArray WidgetType::compile(const WidgetPara &para, CompileContext &build) const
{
    RecordWriter record(para, build);
    compileWidget(para, record);
    record.finish();
    return record.data();
}

QByteArray WidgetType::compileVice(const WidgetPara &para, CompileContext &build) const
{
    ByteWriter vice;
    vice.le16(para.overlay);
    return vice.data() + compile(para, build).chopped(2);
}

IconUse WidgetType::iconUseOfFields(const WidgetPara &para) const
{
    IconUse use;
    for (const Field &field : fields) {
        if (field.editor.kind == Editor::Picture)
            use.single += valueText(field, para);
        if (field.editor.kind == Editor::FirstPicture)
            use.first = fileNumberOf(valueText(field, para));
        if (field.editor.kind == Editor::LastPicture)
            use.last = fileNumberOf(valueText(field, para));
        use.hasRange |= field.editor.kind == Editor::FirstPicture;
    }
    return use;
}
