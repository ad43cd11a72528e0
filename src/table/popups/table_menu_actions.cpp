/*
 * Carries out what the player picks in a table's menu: sitting out, call time, standing up and
 * leaving. An action looks up the table and seat by key, decides whether a question is due, and
 * either acts directly or passes the act to Ask as a plain function. Since time passes before the
 * answer, those functions take only the key and look everything up again.
 */
#include "table/popups/table_menu_actions.h"

#include "app/game_kind.h"
#include "net/packets/game/features.h"
#include "net/packets/game/pick_and_go.h"
#include "net/session/send.h"
#include "platform_sdk/services/tracking_manager.h"
#include "table/input/nhplo_input_controller.h"
#include "table/input/seat_requests.h"
#include "table/model/seat_info.h"
#include "table/model/table_common.h"
#include "table/model/table_info.h"
#include "table/model/user_info.h"
#include "table/screen/holdem_game_table.h"
#include "table/screen/table_lookups.h"
#include "table/screen/table_popup_controller.h"
#include "ui/popup/popup_manager.h"

namespace table::menu {
namespace {

using TableCommonFuction::GetMyPlayerSeatInfo;
using TableCommonFuction::GetTableInfo;
using ui::MessageBoxPopup;

void Ask(app::Words question, int64 gcKey, void (*yes)(int64),
         ui::TextAnchor align = ui::TextAnchor::Center) {
    // By the answer, the key may belong to another table.
    const auto answered = [=, table = std::weak_ptr<TableInfo>(GetTableInfo(gcKey))](int button) {
        // The key must still lead to the same table object. If the table is gone altogether, two
        // nulls compare equal and the function still runs, so it has to cope with a missing seat
        // or view itself.
        if (button == MessageBoxPopup::Yes && table.lock() == GetTableInfo(gcKey)) yes(gcKey);
    };
    const auto popups = TableCommonFuction::GetTablePopupController(gcKey);
    if (popups) popups->CloseQuestion();  // one may be hidden while it is the player's turn
    const auto box = ui::PopupManager::Instance()->ShowMessageBox(
        MessageBoxPopup::E_MESSAGEBOX_TYPE::YESNO, answered, std::move(question), {}, {}, {}, align);
    // The controller keeps the box, so that the next question can close it.
    if (popups) popups->SetQuestion(box);
}

// During a hand it is only reserved, and a reservation is taken back the same way.
void SendSitout(int64 gcKey) {
    const SeatPtr seat = GetMyPlayerSeatInfo(gcKey);
    if (!seat || seat->IsSitout()) return;
    const auto input = TableCommonFuction::GetInputController(gcKey);
    // A checked reservation goes to the button even when the player is no longer in the hand;
    // otherwise it could not be taken back here.
    if (input && (seat->mIsInPlay || input->IsCheckedSitout())) return input->OnClickSitoutButton();
    RequestSitout(gcKey, *seat);
}

void SendStandUp(int64 gcKey) {
    if (const SeatPtr seat = GetMyPlayerSeatInfo(gcKey)) RequestStandUp(gcKey, *seat);
}

void ProcessCloseTable(int64 gcKey) {
    if (const auto view = TableCommonFuction::GetHoldemGameTable(gcKey)) view->CloseTable(false);
}

bool HasCards(const SeatInfo& seat) { return seat.mIsInPlay && !seat.mIsFoldedInGame; }

// Who is all-in plays for the pot, wherever he is; and so does everybody once the cards lie open.
bool WouldFold(const TableInfo& table, const SeatInfo& seat) {
    const bool decides = !table.mIsShowdown && !table.mIsResultState;
    return decides && HasCards(seat) && seat.mUserInfo && seat.mUserInfo->_chips > 0;
}

// He has lost all, and is asked whether he buys more.
template <class Demand>
bool MayBuyMore(const SeatInfo& seat, const Demand& demand, auto seconds) {
    // The two demands keep their time in different fields, so the caller names the field to read.
    return seat.mUserInfo && seat.mUserInfo->_chips <= 0 && demand.Left(seconds);
}

bool IsPickAndGo(const TableInfo& table) { return table.mTourType == packets::tour::_e_tour_type::png_game; }

}  // namespace

// The order of the cases matters: open offers to buy more come first, then tournaments, then ring
// games and the rest. In a ring game without exit penalty, a player with cards and chips gets
// "table_leave" before the showdown, one who is all-in gets "exit_main_aof", and one who has
// folded gets no question.
const char* ExitQuestion(const TableInfo& table, const SeatInfo& seat) {
    if (MayBuyMore(seat, table.mTourLastRebuy, &packets::P_TGM_Rebuy_CMD::end_rebuy_remain_times))
        return "exit_main_rebuy";
    if (MayBuyMore(seat, table.mBuyinDemand, &packets::P_Buyin_CMD::timeCount)) return nullptr;
    // A tournament asks only once it has started, but a pick-and-go asks in either case.
    if (app::IsTounamentGame(table.mSiNumber))
        return IsPickAndGo(table) || table.mTourIsStart ? "exit_main" : nullptr;
    const bool ring = app::IsRingGame(table.mSiNumber);
    if (ring && !HasCards(seat)) return nullptr;
    // A ring player who gets this far holds cards, so he counts as playing; elsewhere the table
    // decides.
    const bool playing = ring || table.IsPlayingHand();
    const bool folds = playing && WouldFold(table, seat);
    if (table.mIsExitPenalty) return folds ? "table_leave_headsup" : "table_leave_headsup_exit";
    if (ring && folds) return "table_leave";
    return playing ? "exit_main_aof" : "exit_main_wait_aof";
}

bool CheckCallTime(const TableInfo& table) {
    const SeatPtr seat = table.GetMySeatInfo();
    const UserPtr user = seat ? seat->mUserInfo : nullptr;
    // A completed call time ends the duty unless _callTimeExcuted is set as well.
    return table.mCallTime && user && user->_winLoss > 0 &&
           (!user->_callTimeComplete || user->_callTimeExcuted);
}

void SitoutOrComeBack(int64 gcKey) {
    const SeatPtr seat = GetMyPlayerSeatInfo(gcKey);
    if (!seat) return;
    // Coming back costs nothing, so it is requested without a question.
    if (seat->IsSitout()) return RequestComeback(gcKey, *seat);
    if (!CheckCallTime(*GetTableInfo(gcKey))) return SendSitout(gcKey);
    Ask(app::Say(seat->mUserInfo->_callTimeExcuted ? "game_menu_sitout_noti1" : "game_menu_sitout_noti2"),
        gcKey, SendSitout, ui::TextAnchor::Left);
}

void StartCallTime(int64 gcKey) {
    const SeatPtr seat = GetMyPlayerSeatInfo(gcKey);
    if (!seat || seat->IsSitout() || !seat->mUserInfo || seat->mUserInfo->GetCurrentCallTime() >= 1) return;
    // The division drops the remainder: 300 is shown as 5, and 90 as 1.
    Ask(app::Say("game_menu_calltime_noti", GetTableInfo(gcKey)->mCallTime / 60), gcKey, [](int64 key) {
        // The seat may have been lost while the question stood open.
        if (GetMyPlayerSeatInfo(key)) session::SendTo(key, packets::P_Call_Time_Start_REQ());
    });
}

void StandUp(int64 gcKey) {
    const TablePtr table = GetTableInfo(gcKey);
    const SeatPtr seat = GetMyPlayerSeatInfo(gcKey);
    if (!seat || app::IsTounamentGame(table->mSiNumber)) return;
    // Only a player who would give up a live hand is asked; a tournament seat can't be left this
    // way.
    WouldFold(*table, *seat) ? Ask(app::Say("exit_sub"), gcKey, SendStandUp) : SendStandUp(gcKey);
}

void Exit(int64 gcKey) {
    const TablePtr table = GetTableInfo(gcKey);
    // The view may outlast its table, and must still close.
    if (!table) return ProcessCloseTable(gcKey);
    if (const SeatPtr seat = table->GetMySeatInfo()) {
        // Before the start, leaving means cancelling the registration, and the table isn't closed
        // here.
        if (IsPickAndGo(*table) && !table->mSngIsStart)
            return session::SendTo(gcKey, packets::P_TGM_PNG_Registration_Cancel_REQ());
        if (const char* question = ExitQuestion(*table, *seat))
            return Ask(app::Say(question), gcKey, ProcessCloseTable);
    }
    orvane::TrackingManager::Tracking_Play_first(packets::ToText(table->mSiNumber));
    ProcessCloseTable(gcKey);
}

}  // namespace table::menu
