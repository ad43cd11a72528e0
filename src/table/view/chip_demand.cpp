/*
 * Asks a player who has run out of chips for a rebuy or a buy-in, and keeps account of the wait
 * for the chips. A question goes through AskOnceRead, which holds it back while a popup is active.
 * AwaitChips enters a wish per table in the session's shared list, AwaitsChips looks it up there
 * and EndWaitForChips takes it out.
 */
#include "table/screen/chip_demand.h"

#include "net/packets/game/seating.h"
#include "net/session/network_manager.h"
#include "table/model/table_info.h"
#include "table/screen/table_lookups.h"
#include "table/screen/table_popup_controller.h"
#include "ui/popup/popup_manager.h"

namespace table {

using namespace TableCommonFuction;

static session::UnderWay& UnderWay() { return session::NetworkManager::Instance()->under_way; }

static engine::Routine WaitForReader(std::function<void()> ask) {
    do co_await engine::RealSeconds(0.2);
    while (ui::PopupManager::Instance()->IsActiveInstantiatePopup());
    ask();
}

// Without a popup controller for the table the question is dropped and ask never runs.
void AskOnceRead(int64 gcKey, std::function<void()> ask) {
    if (const auto popups = GetTablePopupController(gcKey)) popups->Start(WaitForReader(std::move(ask)));
}

// Null unless the player sits there without chips.
static TablePtr TableWithoutChips(int64 gcKey) {
    const TablePtr table = GetTableInfo(gcKey);
    const SeatPtr seat = table ? table->GetMySeatInfo() : nullptr;
    return seat && seat->mUserInfo && seat->mUserInfo->_chips <= 0 ? table : nullptr;
}

// Takes a null table, so that the result of TableWithoutChips can be passed straight in.
static std::shared_ptr<const packets::P_TGM_Rebuy_CMD> RebuyDemand(const TablePtr& table) {
    return table ? table->mTourLastRebuy.Left(&packets::P_TGM_Rebuy_CMD::end_rebuy_remain_times) : nullptr;
}

// Looks everything up anew, since chips may have come or the seat gone during the wait.
static void AskAgain(int64 gcKey) {
    const auto popups = GetTablePopupController(gcKey);
    const TablePtr table = TableWithoutChips(gcKey);
    if (!popups || !table) return;
    if (const auto rebuy = RebuyDemand(table)) popups->ShowTournamentRebuyPopup(gcKey, rebuy);
    if (const auto buy_in = table->mBuyinDemand.Left(&packets::P_Buyin_CMD::timeCount))
        AskForBuyIn(*table, *buy_in);
}

void AskForChipsAgain(int64 gcKey) {
    AskOnceRead(gcKey, [gcKey] { AskAgain(gcKey); });
}

bool AwaitChips(int64 gcKey) {
    // By then a server that is there has answered, or the seat has gone.
    constexpr double kLongest = 60;
    const auto wish = session::Wish::Chips(gcKey);
    const auto rebuy = RebuyDemand(TableWithoutChips(gcKey));
    if (!rebuy) return UnderWay().Begin(wish, kLongest);
    // Half of the time left, so that the other half remains for a second question: 40 seconds left
    // give a limit of 20.
    return UnderWay().Begin(wish, rebuy->end_rebuy_remain_times / 2., [gcKey] { AskForChipsAgain(gcKey); });
}

bool AwaitsChips(int64 gcKey) { return UnderWay().Has(session::Wish::Chips(gcKey)); }

// Restarts a wait that is already running, so that its limit follows the new demand and not the
// old one.
void OnRebuyDemanded(int64 gcKey) {
    if (!AwaitsChips(gcKey) || !RebuyDemand(TableWithoutChips(gcKey))) return;
    EndWaitForChips(gcKey);
    AwaitChips(gcKey);
}

void EndWaitForChips(int64 gcKey) { UnderWay().End(session::Wish::Chips(gcKey)); }

}  // namespace table
