// One item of an encoder's list as rows. An item text holds its values in another order than the rows.
#pragma once

#include "paratable/rowmodel.h"
#include "widgets/encoderitems.h"

class EncoderItemModel : public RowModel
{
    Q_OBJECT

public:
    using RowModel::RowModel;

    void load(const QString &item);
    void startItem(EncoderKind kind); // with the values of a new one
    void clear();

    bool isEmpty() const { return rows.isEmpty(); }
    EncoderKind kind() const { return itemKind; }
    QString item() const; // "NULL" when empty

    void setText(int row, const QString &text) override;

private:
    void refresh() override;
    void correctRange();

    EncoderKind itemKind = EncoderKind::Empty;
    QStringList values; // by row
};
