/*
 * Shows the total pot, the side pots and a tooltip for single amounts. Init binds the table and
 * clears the display, and without a table nothing is shown. The total is kept as a number, so
 * Redraw can write it again when the money type or the chip notation changes.
 */
#include "table/view/pot_display.h"

#include "app/text/amounts.h"
#include "app/text/term.h"
#include "engine/ui/surface.h"
#include "table/chips/pot_tooltip_area.h"
#include "table/model/table_info.h"

namespace table {
namespace {

// For label and amount, between the bets of the lower seats. "16万 3700" needs it alone.
constexpr float kRoom = 150;

}  // namespace

void PotDisplay::Init(const TablePtr& table) {
    table_ = table;
    _goTotalPot->Get<engine::Surface>()->SetStyle(table && table->mTourIsBountyTounament ? "pot-bounty"
                                                                                         : "pot");
    _sidePotUI->Show(false);
    _goPotTooltip->SetActive(false);
    SetTotal(0, MoneyType::None, 0);
}

void PotDisplay::SetTotal(int64 potValue, MoneyType moneyType, float delay) {
    mTotalPot = potValue;
    // Restarting drops a drawing that is still waiting, so an older delayed call cannot overwrite
    // a newer one.
    drawing_.Restart(*this, DrawTotal(moneyType, delay));
}

engine::Routine PotDisplay::DrawTotal(MoneyType moneyType, float delay) {
    if (delay > 0) co_await engine::Seconds(delay);
    // Amount and table are read after the delay. A total of 0 hides the pot and empties its text.
    const bool shown = mTotalPot != 0 && table_;
    _goTotalPot->SetActive(shown);
    _txTotalPot->Set(
        shown ? app::DisplayChipText(mTotalPot, moneyType, table_->mIsShowBBChip, table_->mBBValue) : "");
    // A label 50 wide stays beside an amount of 100 and gives way to one of 110.
    _potLabel->Show(_potLabel->PreferredSize().x + _txTotalPot->PreferredSize().x <= kRoom);
}

void PotDisplay::Redraw() {
    if (!table_) return;
    SetTotal(mTotalPot, table_->mMoneyType, 0);
    // Hidden side pots are left alone, they get their values when they are next shown.
    if (_sidePotUI->IsShow()) _sidePotUI->SetSidePot(table_->mSidePotValueList, *table_);
}

void PotDisplay::ShowSidePots(bool isShow, const std::vector<int64>& potList) {
    if (!table_) return;
    if (isShow) _sidePotUI->SetSidePot(potList, *table_);
    _sidePotUI->Show(isShow);
}

// It stays in its own layer, over the seats, and only goes to where the amount is.
void PotDisplay::ShowTooltip(bool isShow, int64 potValue, engine::Ref<engine::Object> trLink,
                             ChipCategory category) {
    _goPotTooltip->SetActive(isShow && trLink && table_);
    if (!_goPotTooltip->Active()) return;
    // The notation is the opposite of the total's: when the pot is written in big blinds the
    // tooltip gives chips, and the other way round.
    std::string text =
        app::DisplayChipText(potValue, table_->mMoneyType, !table_->mIsShowBBChip, table_->mBBValue);
    if (category == ChipCategory::Straddle) text += "\n" + engine::Terms::Text("straddle");
    if (category == ChipCategory::NolookAllin) text += "\n" + engine::Terms::Text("nolookallin");
    _txPotTooltip->Set(text);
    _goPotTooltip->SetWorldPosition(trLink->WorldPosition());
}

}  // namespace table
