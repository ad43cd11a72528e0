#include "table/screen/chip_demand.h"

#include "app/account/account_manager.h"
#include "net/packets/game/seating.h"
#include "table/model/table_info.h"
#include "table/screen/table_lookups.h"
#include "table/screen/table_popup_controller.h"
#include "ui/popup/popup_manager.h"

namespace table {

using namespace TableCommonFuction;

static constexpr const char* kReplyDue = "chips";

static engine::Routine WaitForReader(std::function<void()> ask) {
    do co_await engine::RealSeconds(0.2);
    while (ui::PopupManager::Instance()->IsActiveInstantiatePopup());
    ask();
}

void AskOnceRead(int64 gcKey, std::function<void()> ask) {
    if (const auto popups = GetTablePopupController(gcKey)) popups->Start(WaitForReader(std::move(ask)));
}

static void AskAgain(int64 gcKey) {
    const auto popups = GetTablePopupController(gcKey);
    const TablePtr table = GetTableInfo(gcKey);
    const SeatPtr seat = table ? table->GetMySeatInfo() : nullptr;
    if (!popups || !seat || !seat->mUserInfo || seat->mUserInfo->_chips > 0) return;
    if (const auto rebuy = table->mTourLastRebuy.Left(&packets::P_TGM_Rebuy_CMD::end_rebuy_remain_times))
        popups->ShowTournamentRebuyPopup(gcKey, rebuy);
    if (const auto buy_in = table->mBuyinDemand.Left(&packets::P_Buyin_CMD::timeCount))
        AskForBuyIn(*table, *buy_in);
}

void AskForChipsAgain(int64 gcKey) {
    AskOnceRead(gcKey, [gcKey] { AskAgain(gcKey); });
}

static int64 Money() {
    const auto account = app::AccountManager::Instance();
    return account->GetCurrency(packets::_e_currency::gold) +
           account->GetCurrency(packets::_e_currency::poker_chip);
}

void AwaitChips(int64 gcKey) {
    constexpr double kLongestReply = 6;  // of the 15 s and more that he has
    const auto popups = GetTablePopupController(gcKey);
    if (!popups) return;
    EndWaitForChips(gcKey);  // for the answer before, which may have got lost
    // Who has less by now has paid, and would pay again: only the chips are late.
    const auto look = [gcKey, before = Money()] {
        Money() < before ? AwaitChips(gcKey) : AskForChipsAgain(gcKey);
    };
    popups->After(kLongestReply, look, engine::CallClock::Real, kReplyDue);
}

void EndWaitForChips(int64 gcKey) {
    if (const auto popups = GetTablePopupController(gcKey)) popups->CancelCalls(kReplyDue);
}

}  // namespace table
