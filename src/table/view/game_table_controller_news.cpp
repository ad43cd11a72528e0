// What the pool hears from the program and the settings, and hands on to its tables.
#include "app/account/account_manager.h"
#include "table/model/table_common.h"
#include "table/model/table_info.h"
#include "table/model/table_window.h"
#include "table/modes/streaming_table_panel.h"
#include "table/modes/table_display_number.h"
#include "table/screen/game_table_controller.h"
#include "table/screen/holdem_game_table.h"
#include "table/screen/table_lookups.h"
#include "table/screen/table_popup_controller.h"
#include "table/seats/player_seat.h"
#include "table/seats/seat_ring.h"
#include "table/view/user_tags.h"

namespace table {

using namespace TableCommonFuction;
namespace Kind = ui::PopupType;

// What waits for the player's money, or for other players, is still wanted when the program comes back. So is
// a tournament's result with its re-entry, which is told only once.
void GameTableController::OnPaused() {
    for (const Table& table : GetAllActiveTable()) {
        auto& view = static_cast<HoldemGameTable&>(*table);
        view.StopAnimationRit();
        if (view.KeepsResult()) continue;
        const ui::PopupKind* spared = &Kind::Unknown;
        for (const ui::PopupKind* kind : {&Kind::PickAndGoMatching, &Kind::TournamentRebuy, &Kind::BuyIn})
            if (table->IsPopupOpened(*kind)) spared = kind;
        table->_tablePopupController->CloseAllPopup(*spared);
    }
}

void GameTableController::RefreshInGameOption(bool isChanged) {
    for (const Table& table : GetAllActiveTable()) table->UpdateUIInGameOption(isChanged);
}

// The player's own seats follow the account: name, picture, flag and frame.
void GameTableController::OnOwnProfile(const studio::QNVariant&) {
    const auto account = app::AccountManager::Instance();
    for (const Table& table : GetAllActiveTable()) {
        const TablePtr info = table->GetTableInfo();
        const SeatPtr seat = info ? info->GetMySeatInfo() : nullptr;
        if (!seat || !seat->mUserInfo) continue;
        UserInfo& me = *seat->mUserInfo;
        me._nickName = account->userName;
        me._avatarImageName = account->avatarImageName;
        me._country = account->nationalFlag;
        me._frameIdx = account->frame_idx;
        me._framelv = account->frame_lv;
        if (const auto drawn = GetMyPlayerSeat(info->mGCKey)) drawn->Refresh();
    }
}

void GameTableController::RefreshTag(int64 userNumber, int32 tag, bool refreshNote, bool isHaveNote) {
    for (const Table& table : GetAllActiveTable())
        UserTags::Show(*static_cast<HoldemGameTable&>(*table)._seatRing, userNumber,
                       refreshNote ? std::nullopt : std::optional(tag),
                       refreshNote ? std::optional(isHaveNote) : std::nullopt);
}

bool GameTableController::ToggleStreamingMode(int64_t gcKey, bool on) {
    const auto view = GetHoldemGameTable(gcKey);
    if (!view || !view->_tableDisplayNumber || !view->_streamingTablePanel) return false;
    view->GetTableInfo()->mIsShowStremmingHandProtecter = true;
    view->_tableDisplayNumber->Show(on);
    StreamingTablePanel& panel = *view->_streamingTablePanel;
    panel.Show(on);
    panel.StreammingHandProtecterToggle(true);  // or the next redraw would uncover the cards
    if (const auto seat = view->_seatRing->GetMyPlayerSeat()) {
        seat->ToggleStremmingMode(on, false);
        seat->StreammingHandProtecterToggle(true);
    }

    const SeatPtr mine = view->GetTableInfo()->GetMySeatInfo();
    if (!mine) return true;
    panel.SetCard(*mine);
    if (!mine->IsSitout()) return true;
    if (Window) Window->Send_P_Streaming_State_INFO_PC(int32(LiveHandState::Sitout), true);
    panel.SetState(LiveHandState::Sitout, true);
    return true;
}

void GameTableController::ShowStreamingBar(bool on) {
    if (Window) Window->ShowStreamingBar(on);
}

}  // namespace table
