/*
 * Fills the row of one tournament table and keeps its data with the callback, so that a later
 * click reports the table as it was when the row was last set.
 */
#include "tournament/info/rows/item_mtt_info_popup_table.h"

namespace tournament {

void Item_mtt_InfoPopup_Table::Set(const packets::P_MTT_Table_Change& table, int64 bigBlind, Chosen callback,
                                   bool isHighlight) {
    table_ = table;
    callback_ = std::move(callback);
    _textNumber->Set(std::to_string(table.table_no));
    _textPlayerCount->SetNumber(table.user_cnt);
    _textMinStack->Set(StackText(table.min_stack, bigBlind));
    _textMaxStack->Set(StackText(table.max_stack, bigBlind));
    Paint({_textNumber, _textPlayerCount, _textMinStack, _textMaxStack},
          isHighlight ? ink::kOwn : ink::kPlain);
    MarkRow(GetObject(), isHighlight);
}

void Item_mtt_InfoPopup_Table::OnClick() {
    // Without a callback, a click does nothing.
    if (callback_) callback_(table_);
}

}  // namespace tournament
