// One item of an encoder's list as rows.
#pragma once

#include "paratable/rowmodel.h"
#include "widgets/encoderitems.h"
#include "widgets/projectfacts.h"

// Shows the item it shares as table rows. The item does the correcting itself, so the rows are
// fetched from it again after each entry.
class EncoderItemModel : public RowModel
{
public:
    const EncoderItem *item() const { return edited.get(); }

    void setItem(EncoderItemPtr item) // null for an empty place
    {
        edited = std::move(item);
        refresh();
    }

    void complete()
    {
        if (edited)
            edited->complete();
    }

    // Needs an item to be set. The row is passed on by its key.
    void setText(int row, const QString &text) override
    {
        edited->enter({{rows[row].key, text}}, {});
        refresh();
    }

private:
    void refresh() override { updateRows(edited ? edited->showTable(language, {}) : QList<ParaRow>()); }

    EncoderItemPtr edited;
};
