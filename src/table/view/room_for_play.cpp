#include "table/screen/room_for_play.h"

#include "app/process_role.h"
#include "engine/core/world.h"
#include "net/session/network_manager.h"
#include "net/session/way_back.h"
#include "table/model/table_window.h"
#include "table/screen/game_table_controller.h"
#include "table/screen/holdem_game_table.h"
#include "table/screen/table_popup_controller.h"
#include "ui/popup/popup_controller.h"
#include "ui/popup/popup_manager.h"

namespace table {

using ui::BasePopupMonoBehaviour;
using ui::InstantiatePopup;

static double Now() { return engine::World::Get().clock.RealTime(); }

// Then the player must see how it comes back, and no table could be played anyway: not before he is signed in
// again. A window has its link from the lobby's process.
static bool IsLinkLost() {
    return !app::ProcessRole::IsChild() && (!session::NetworkManager::Instance()->IsLsConnected() ||
                                            session::WayBack::Instance()->IsUnderWay());
}

void RoomForPlay::Make(const Front& front) {
    const auto program = ui::PopupManager::Instance()->GetPopupController();
    if (!program) return;
    if (!front && !seen_) return;  // what lies over a slot machine is its scene's affair
    const Want want = front && !IsLinkLost() ? front->Wants() : Want();
    NoteNeed(front, want);
    for (const auto& popup : program->GetInstantiatePopupList())
        if (popup && !popup->IsClose())
            popup->StandAside(BelongsElsewhere(*popup, front) || !MayLieOver(*popup, want));
    if (front)
        for (const auto& popup : front->_tablePopupController->Open())
            if (popup) popup->StandAside(!MayLieOver(*popup, want));
    program->KeepOverlayAside(want.MustBeSeen());
    LetLobbySleep(front);
}

void RoomForPlay::ReturnAfter(double seconds) { returns_at_ = Now() + seconds; }

// Since when it has needed him, and when that will have been over for a second.
void RoomForPlay::NoteNeed(const Front& front, const Want& want) {
    constexpr double kUntilReturn = 1;
    const double now = Now();
    if (!seen_) left_lobby_at_ = now;
    const bool has_turn = want.kind == Want::Turn;
    // What he had opened before his turn, as "Add chips", gives way to that, too.
    const bool turn_begins = !std::exchange(had_turn_, has_turn) && has_turn;
    const bool is_another = std::exchange(seen_, front) != front;
    if (is_another || turn_begins || !want.MustBeSeen()) needed_since_ = now;
    if (!front) returns_at_ = now;
    if (want.MustBeSeen()) returns_at_ = now + kUntilReturn;
}

// Over the table in front, which wants that.
bool RoomForPlay::MayLieOver(const BasePopupMonoBehaviour& popup, const Want& want) const {
    const bool has_turn = want.kind == Want::Turn;
    // A question of the hand waits for nobody: he may be needed for nothing else.
    if (!has_turn && popup.MustAnswer() && dynamic_cast<const ui::TablePopup*>(&popup)) return true;
    if (popup.GetObject().OutOfSight()) return Now() >= returns_at_;
    if (!want.MustBeSeen() || popup.IsIgnoreCloseIfMyTurn() || IsInUse(popup, want)) return true;
    // An all-in is played out before the program asks anything, or he goes on choosing. What came by itself
    // and has only to be confirmed waits for all questions.
    const bool asks = popup.GetPopupType().traits.asks || (popup.MustAnswer() && AskedAt(popup));
    return asks && !has_turn && !want.plays;
}

// What he has opened meanwhile, or is typing in, stays, but not until the clock runs out.
bool RoomForPlay::IsInUse(const BasePopupMonoBehaviour& popup, const Want& want) const {
    constexpr double kLastSeconds = 10, kTimeToUse = 5;
    if (AskedAt(popup) < needed_since_ && !popup.IsInputFocus()) return false;
    return want.left >= kLastSeconds || popup.SecondsOpen() <= kTimeToUse;
}

// When he asked for it. A window's cross and Alt+F4 are no press within it, but only he asks to leave a
// table.
std::optional<double> RoomForPlay::AskedAt(const BasePopupMonoBehaviour& popup) const {
    return TableToLeave(popup) ? Now() - popup.SecondsOpen() : popup.AskedAt();
}

// The one about which the program asks in this box, as "Leave the table?".
engine::Ref<GameTable> RoomForPlay::TableToLeave(const BasePopupMonoBehaviour& popup) const {
    for (const auto& table : tables_.GetAllActiveTable())
        if (table->_tablePopupController->Question().Get() == &popup) return table;
    return {};
}

// The lobby's pages wait there for the player, and a question about a table is seen only with that. What came
// by itself and needs an answer is asked wherever he is.
bool RoomForPlay::BelongsElsewhere(const InstantiatePopup& popup, const Front& front) const {
    if (Window || !front) return false;
    if (popup.IsOfLobby()) return !popup.MustAnswer() || popup.WasAskedFor();
    const auto asked = TableToLeave(popup);
    return asked && asked != front;
}

// The lobby's pages would go on asking the server. But what they had asked for has come by then, or never
// will.
void RoomForPlay::LetLobbySleep(const Front& front) const {
    constexpr double kLongestAnswer = 12;
    if (!front || Window || Now() - left_lobby_at_ <= kLongestAnswer) return;
    for (const auto& popup : ui::PopupManager::Instance()->GetPopupController()->GetInstantiatePopupList())
        if (popup && popup->GetPopupType().IsFullScreen() && popup->IsOfLobby())
            popup->GetObject().SetActive(false);
}

// In the lobby, its own pages come back. After a lost link the tables do, too, and settings that haven't been
// saved wait for them.
void RoomForPlay::ClosePagesOfTables() const {
    const auto program = ui::PopupManager::Instance()->GetPopupController();
    if (!program) return;
    const auto waits = [](const InstantiatePopup& popup) {
        return popup.IsOfLobby() || (popup.GetPopupType() == ui::PopupType::GameSetting && IsLinkLost());
    };
    for (const auto& popup : program->GetInstantiatePopupList())
        if (popup && popup->GetPopupType().IsFullScreen() && !waits(*popup)) popup->ClosePopupImmediate();
}

}  // namespace table
