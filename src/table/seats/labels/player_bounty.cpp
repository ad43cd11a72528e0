/*
 * Puts a bounty on a seat as a short badge and an exact detail, of which one is on show at a time.
 * The routine in hide_ is both the timer and the record that the detail is open.
 */
#include "table/seats/labels/player_bounty.h"

#include "app/text/amounts.h"
#include "table/model/table_info.h"
#include "table/screen/table_lookups.h"
#include "table/seats/seat_tools.h"

namespace table {

void PlayerBounty::DisplayBounty(int64 bountyValue) {
    using enum packets::tour::_e_tour_type;
    const TablePtr table = TableCommonFuction::GetTableInfo(mGCKey);
    Show(bountyValue > 0 && table &&
         (table->mTourType == mtt_game || table->mTourType == mtt_game_poker_chip));
    // A null table fails the test above and hides the object, so `table` is valid from here on.
    if (!GetObject().Active()) return;
    const MoneyType money = table->mTourType == mtt_game ? MoneyType::Gold : MoneyType::Poker_Chip;
    _textBadge->Set(app::DisplayBountyText(bountyValue, money));
    _textDetail->Set(app::DisplayChipText(bountyValue, money));
}

void PlayerBounty::ShowDetail(bool isShow) {
    SetShown(_goDetail, isShow);
    SetShown(_goBadge, !isShow);
    isShow ? hide_.Restart(*this, HideDetailLater()) : hide_.Stop();
}

engine::Routine PlayerBounty::HideDetailLater() {
    co_await engine::Seconds(3);
    ShowDetail(false);
}

void PlayerBounty::OnClick() {
    // Read first, since the next call may close this detail too and the tap would then reopen it.
    const bool wasOpen = IsShowDetail();
    TableCommonFuction::HideUserBountyDetail(mGCKey);
    ShowDetail(!wasOpen);
}

}  // namespace table
