/*
 * Shows the table's tooltip for an amount while the pointer is over it, sends it again when the
 * amount changes, and takes it down when the widget is hidden.
 */
#include "table/chips/pot_tooltip_area.h"

#include "table/screen/holdem_game_table.h"
#include "table/screen/table_lookups.h"

namespace table {

using Kind = engine::Gesture::Kind;

void PotTooltipArea::Set(int64 gcKey, int64 amount, ChipCategory category) {
    gc_key_ = gcKey;
    amount_ = amount;
    category_ = category;
    // An amount that turns 0 under the pointer takes the tooltip down.
    if (showing_) ShowTooltip(amount != 0);
}

bool PotTooltipArea::Takes(Kind kind) const { return kind == Kind::Enter || kind == Kind::Exit; }

void PotTooltipArea::OnGesture(const engine::Gesture& gesture) {
    ShowTooltip(gesture.kind == Kind::Enter && amount_ != 0);
}

void PotTooltipArea::OnHidden() {
    if (showing_) ShowTooltip(false);
}

void PotTooltipArea::ShowTooltip(bool isShow) {
    showing_ = isShow;
    if (const auto view = TableCommonFuction::GetHoldemGameTable(gc_key_))
        view->ShowPotTextTooltip(isShow, amount_, _trLinkTooltip, category_);
}

}  // namespace table
