// What the game server says at a pick-and-go table.
#include "commands/command_row.h"
#include "table/model/table_common.h"
#include "table/screen/holdem_game_table.h"
#include "table/screen/popup_kinds.h"
#include "table/screen/table_lookups.h"
#include "table/screen/table_popup_controller.h"
#include "table/sequencer/open_ends.h"
#include "tournament/model/spin_and_go_manager.h"
#include "tournament/spin/game/pick_and_go_matching_popup.h"
#include "tournament/spin/game/spin_and_go_auto_flip_all_in_popup.h"
#include "tournament/spin/game/spin_seats.h"

namespace tournament {
namespace {

using namespace packets;
using commands::For;
namespace tables = table::TableCommonFuction;

// Looks up one kind of popup at a table. A table without a popup controller gives an empty
// reference, which the callers test, so a message that comes too late has no effect on the screen.
template <class Popup>
engine::Ref<Popup> OpenAt(int64 gcKey, const ui::PopupKind& kind) {
    const auto popups = tables::GetTablePopupController(gcKey);
    return popups ? popups->GetPopup<Popup>(kind) : engine::Ref<Popup>();
}

// The table's code raises this signal without having to know the popup's class.
const studio::Receiver refresh_matching(table::RefreshMatchingUserList, [](int64 gcKey) {
    if (const auto popup = OpenAt<PickAndGoMatchingPopup>(gcKey, ui::PopupType::PickAndGoMatching))
        popup->RefreshUserList();
});

// Without a matching popup at the table the announcement is passed over here, and no pick is
// played.
const studio::Receiver play_pick(table::PlaySpinAndGoWheel,
                                 [](int64 gcKey, std::shared_ptr<const P_TGM_PNG_Spin_INFO> info) {
                                     if (const auto popup = OpenAt<PickAndGoMatchingPopup>(
                                             gcKey, ui::PopupType::PickAndGoMatching))
                                         popup->SetSpin(*info);
                                 });

// Answers the request that PickAndGoMatchingPopup sends after it has shown the prize. The reply's
// content is not used; its arrival alone marks the game as started.
void NoteStart(const P_TGM_PNG_Spin_RES&, int64 gcKey) {
    if (const table::TablePtr table = tables::GetTableInfo(gcKey)) table->mSngIsStart = true;
}

// The seat keeps it: a quick answer may come while the question still waits in the sequencer.
void PlayerResponse(const P_TGM_PNG_AorF_INFO& answer, int64 gcKey) {
    using enum table::SeatInfo::AgreeAllInState;
    const table::TablePtr table = tables::GetTableInfo(gcKey);
    if (!table) return;
    // Slots may be empty, hence the test of each seat. The answer is written before the popup is
    // refreshed below, so that the refresh finds the new state.
    for (const table::SeatPtr& seat : SpinSlotsOf(*table))
        if (seat && seat->mUserInfo->_userNumber == answer.user_no)
            seat->mStateAgreeAllIn = answer.yes_or_no ? Agree : Disagree;
    if (const auto popup = OpenAt<SpinAndGoAutoFlipAllInPopup>(gcKey, ui::PopupType::SpinAndGoAutoFlipAllIn))
        popup->RefreshUserList();
}

void AskForBalance() { tables::RequestBalance(false); }

// The table shows it when its next hand starts.
void NoteRefund(const P_TGM_PNG_Refund_INFO& info, int64 gcKey) {
    SpinAndGoManager::Instance()->SetRefund(gcKey, info.refund);
}

void ForgetGame(const P_TGM_PNG_Registration_Cancel_RES& reply) {
    // After a failed cancellation the game stays on the list of registrations, and no new balance
    // is requested.
    if (!Succeeded(reply.errCd)) return;
    AskForBalance();
    SpinAndGoManager::Instance()->RemoveRegistList(reply.png_tour_no);
}

void LeaveTable(const P_TGM_PNG_Registration_Cancel_RES&, int64 gcKey) {
    if (const auto view = tables::GetHoldemGameTable(gcKey)) view->CloseTable(false);
}

// Ties each message to its steps, with InLobby for those taken in the lobby. For a cancelled
// registration, First takes back the wait that PickAndGoMatchingPopup::OnClickCancelRegist began,
// so the table does not stay busy; after that the game is forgotten and the table closed.
// P_TGM_PNG_AorF_RES has a row without steps, since the players' answers arrive as
// P_TGM_PNG_AorF_INFO.
const commands::Rows spin_game_rows{
    For<P_TGM_PNG_Spin_RES>().Does(NoteStart),
    For<P_TGM_PNG_AorF_INFO>().Does(PlayerResponse),
    For<P_TGM_PNG_AorF_RES>(),
    For<P_TGM_PNG_Refund_INFO>().InLobby(AskForBalance).Does(AskForBalance).Does(NoteRefund),
    For<P_TGM_PNG_Registration_Cancel_RES>()
        .InLobby(ForgetGame)
        .First([](const P_TGM_PNG_Registration_Cancel_RES&, int64 gcKey) { tables::AwaitSeat(gcKey, false); })
        .On(_e_gcs_err_t::sng_reg_cancel_fail_start)  // the pick begins, which says enough
        .Does(ForgetGame)
        .Does(LeaveTable),
};

}  // namespace
}  // namespace tournament
