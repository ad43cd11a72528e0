// What the pool does by itself: it keeps the player's hand free of popups, and shows the table that waits.
#include <cmath>
#include <optional>

#include "app/game_setting_manager.h"
#include "app/process_role.h"
#include "engine/core/world.h"
#include "login/scene_manager.h"
#include "net/session/network_manager.h"
#include "net/session/way_back.h"
#include "table/input/nhplo_input_controller.h"
#include "table/model/table_window.h"
#include "table/screen/game_table_controller.h"
#include "table/screen/holdem_game_table.h"
#include "table/screen/multi_table_button.h"
#include "table/screen/table_popup_controller.h"
#include "ui/popup/popup_controller.h"
#include "ui/popup/popup_manager.h"

namespace table {
namespace {

using Front = engine::Ref<HoldemGameTable>;

constexpr double kSameClock = 0.5;  // seconds
// Of a call, which takes no press in the first half second. In less, the player may have left without
// noticing that he hasn't answered it.
constexpr double kSeen = 1.5;

double RealNow() { return engine::World::Get().clock.RealTime(); }

Front ViewOf(const engine::Ref<GameTable>& table) { return dynamic_cast<HoldemGameTable*>(table.Get()); }

// An answer that is still on its way holds him there, but calls him no more: he may have gone to the lobby,
// or another table's time runs out.
Want CallOf(const HoldemGameTable& table) {
    Want want = table.Wants();
    if (want.kind == Want::Turn && table._inputController->IsTurnAnswered()) want.kind = Want::Box;
    return want;
}

// The program's own popups lie over all tables.
bool IsAskedElsewhere() {
    const auto popups = ui::PopupManager::Instance()->GetPopupController();
    return popups && std::ranges::any_of(popups->GetInstantiatePopupList(), [](const auto& popup) {
               return popup && !popup->IsClose() && popup->InSight() &&
                      (popup->IsInputFocus() || popup->MustAnswer());
           });
}

// Then the player must see how it comes back, and no table could be played anyway: not before he is signed in
// again. A window has its link from the lobby's process.
bool IsLinkLost() {
    return !app::ProcessRole::IsChild() && (!session::NetworkManager::Instance()->IsLsConnected() ||
                                            session::WayBack::Instance()->IsUnderWay());
}

bool TablesMayCome() {
    const auto scene = app::SceneManager::Instance()->GetCurrentSceneType();
    return app::GameSettingManager::Instance()->IsAutoSwitchTable() &&
           (scene == ui::SceneType::Lobby || scene == ui::SceneType::GameRoom);
}

}  // namespace

// A window of the PC program has a single table, with the focus or without.
Front GameTableController::TableInFront() const {
    if (Window) return mGameTableList.empty() ? Front() : ViewOf(mGameTableList.front());
    return ViewOf(GetActiveTable());
}

void GameTableController::OnFrame() {
    const Front front = TableInFront();
    if (Window) return front ? TellLobby(*front) : void();
    for (const Table& open : GetAllActiveTable()) NoteCall(*ViewOf(open));
    if (!TablesMayCome() || IsTableSliding()) return;
    Want here = front ? CallOf(*front) : Want();
    if (!here.Holds() && IsAskedElsewhere()) here.kind = Want::Box;
    if (!here.Holds()) GoBackToQuestion();
    BringWaitingTable(here);
}

// Late, so that what has opened in this frame is never drawn over a table that needs the player.
void GameTableController::OnLateFrame() { KeepInSight(TableInFront()); }

// --- What lies over a table

// A table that has to be seen is seen: whatever lies over it stands aside, whenever it has opened, and comes
// back a second after nobody needs the player there. Nothing else decides that.
void GameTableController::KeepInSight(const Front& front) {
    const auto program = ui::PopupManager::Instance()->GetPopupController();
    if (!program) return;
    if (!front && !seen_) return;  // what lies over a slot machine is its scene's affair
    const Want want = front && !IsLinkLost() ? front->Wants() : Want();
    NoteNeed(front, want);
    for (const auto& popup : program->GetInstantiatePopupList())
        if (popup && !popup->IsClose()) Place(*popup, want, BelongsElsewhere(*popup, front));
    if (front)
        for (const auto& popup : front->_tablePopupController->Open())
            if (popup) Place(*popup, want, false);
    program->KeepOverlayAside(want.MustBeSeen());
    LetLobbySleep(front);
}

// Since when it has needed him, and when that will have been over for a second.
void GameTableController::NoteNeed(const Front& front, const Want& want) {
    constexpr double kUntilReturn = 1;
    const double now = RealNow();
    if (!seen_) left_lobby_at_ = now;
    const bool has_turn = want.kind == Want::Turn;
    // What he had opened before his turn, as "Add chips", gives way to that, too.
    const bool turn_begins = !std::exchange(had_turn_, has_turn) && has_turn;
    const bool is_another = std::exchange(seen_, front) != front;
    if (is_another || turn_begins || !want.MustBeSeen()) needed_since_ = now;
    if (!front) returns_at_ = now;
    if (want.MustBeSeen()) returns_at_ = now + kUntilReturn;
}

void GameTableController::Place(ui::BasePopupMonoBehaviour& popup, const Want& want, bool elsewhere) const {
    // He may be needed for nothing but this question, which then waits for nobody.
    const bool is_the_need =
        popup.GetPopupType().traits.asks && popup.MustAnswer() && want.kind != Want::Turn;
    if (elsewhere || !MayStay(popup, want))
        popup.StandAside(true);
    else if (is_the_need || RealNow() >= returns_at_)
        popup.StandAside(false);
}

// Over the table in front, which wants that.
bool GameTableController::MayStay(const ui::BasePopupMonoBehaviour& popup, const Want& want) const {
    return !want.MustBeSeen() || popup.IsIgnoreCloseIfMyTurn() || MayAsk(popup, want) || IsInUse(popup, want);
}

// Questions lie over the table, except in his turn.
bool GameTableController::MayAsk(const ui::BasePopupMonoBehaviour& popup, const Want& want) const {
    if (want.kind == Want::Turn) return false;
    const bool must_answer = popup.MustAnswer();
    if (must_answer && dynamic_cast<const ui::TablePopup*>(&popup)) return true;  // it is part of the hand
    // An all-in is played out before the program asks anything, or he goes on choosing. What came by itself
    // and has only to be confirmed waits for all questions.
    const bool asks = popup.GetPopupType().traits.asks || (must_answer && AskedAt(popup));
    return asks && !want.plays;
}

// What he has opened meanwhile, or is typing in, stays, but not until the clock runs out.
bool GameTableController::IsInUse(const ui::BasePopupMonoBehaviour& popup, const Want& want) const {
    constexpr double kLastSeconds = 10, kTimeToUse = 5;
    if (AskedAt(popup) < needed_since_ && !popup.IsInputFocus()) return false;
    return want.left >= kLastSeconds || popup.SecondsOpen() <= kTimeToUse;
}

// When he asked for it. A window's cross and Alt+F4 are no press within it, but only he asks to leave a
// table.
std::optional<double> GameTableController::AskedAt(const ui::BasePopupMonoBehaviour& popup) const {
    return TableToLeave(popup) ? RealNow() - popup.SecondsOpen() : popup.AskedAt();
}

// The one about which the program asks in this box, as "Leave the table?".
GameTableController::Table GameTableController::TableToLeave(const ui::BasePopupMonoBehaviour& popup) const {
    const auto asked = std::ranges::find_if(mGameTableList, [&](const Table& table) {
        return table->_tablePopupController->Question().Get() == &popup;
    });
    return asked == mGameTableList.end() ? Table() : *asked;
}

// The lobby's pages wait there for the player, and a question about a table is seen only with that. What came
// by itself and needs an answer is asked wherever he is.
bool GameTableController::BelongsElsewhere(const ui::InstantiatePopup& popup, const Front& front) const {
    if (Window || !front) return false;
    if (popup.IsOfLobby()) return !popup.MustAnswer() || popup.WasAskedFor();
    const Table asked = TableToLeave(popup);
    return asked && asked != front;
}

// The lobby's pages would go on asking the server. But what they had asked for has come by then, or never
// will.
void GameTableController::LetLobbySleep(const Front& front) {
    constexpr double kLongestAnswer = 12;
    if (!front || Window || RealNow() - left_lobby_at_ <= kLongestAnswer) return;
    for (const auto& popup : ui::PopupManager::Instance()->GetPopupController()->GetInstantiatePopupList())
        if (popup && popup->GetPopupType().IsFullScreen() && popup->IsOfLobby())
            popup->GetObject().SetActive(false);
}

// In the lobby, its own pages come back. After a lost link the tables do, too, and settings that haven't been
// saved wait for them.
void GameTableController::ClosePagesOfTables() {
    const auto program = ui::PopupManager::Instance()->GetPopupController();
    if (!program) return;
    const auto waits = [](const ui::InstantiatePopup& popup) {
        return popup.IsOfLobby() || (popup.GetPopupType() == ui::PopupType::GameSetting && IsLinkLost());
    };
    for (const auto& popup : program->GetInstantiatePopupList())
        if (popup && popup->GetPopupType().IsFullScreen() && !waits(*popup)) popup->ClosePopupImmediate();
}

// --- Which table is in front

// The one with the least time left. Who has seen it and swiped away isn't pulled back. Where the player is
// deciding, only a turn comes that would else be lost.
void GameTableController::BringWaitingTable(const Want& here) {
    std::vector<Table> waiting = GetAllActiveTable();
    std::erase_if(waiting, [&](const Table& open) {
        const Front table = ViewOf(open);
        return table->mCall == Want::Nothing || table->mCallSeen >= kSeen ||
               (here.Holds() && !here.GivesWayTo(table->Wants()));
    });
    const Table next = MostUrgent(waiting);
    if (!next) return;
    if (here.Holds()) {
        left_ = GetActiveTable();
        came_over_ = next;
    }
    BringByItself(next);
}

void GameTableController::BringByItself(const Table& table) {
    table->mComesByItself = true;
    BringToFront(table->mTableIndex);
    ViewOf(table)->ComeByItself();
}

// Also to one in a box of the program's, as "Leave the table?".
void GameTableController::GoBackToQuestion() {
    const Table left = std::exchange(left_, {});
    if (!left || GetActiveTable() != came_over_ || !left->GetTableInfo()) return;
    if (ViewOf(left)->Wants().Holds() || left->_tablePopupController->Question()) BringByItself(left);
}

GameTableController::Table GameTableController::MostUrgent(const std::vector<Table>& tables) {
    const auto first = std::ranges::min_element(tables, [](const Table& one, const Table& other) {
        return ViewOf(one)->Wants().ComesBefore(ViewOf(other)->Wants());
    });
    return first == tables.end() ? Table() : *first;
}

// A turn that ends in an offer has called twice.
void GameTableController::NoteCall(HoldemGameTable& table) {
    const Want want = CallOf(table);
    const bool asks = want.kind == Want::Question;
    if (const auto button = GetMultiTableButton(table.mTableIndex))
        button->ShowQuestion(asks ? want.left : 0);
    const Want::Kind call = want.Calls() ? want.kind : Want::Nothing;
    if (std::exchange(table.mCall, call) != call) {
        table.mCallSeen = 0;
    } else if (table.IsShow()) {
        table.mCallSeen += engine::World::Get().clock.RealStep();
    }
}

// It knows all windows, and brings the one forward that waits for the player.
void GameTableController::TellLobby(const HoldemGameTable& table) {
    Want want = CallOf(table);
    if (!want.Holds() && IsAskedElsewhere()) want.kind = Want::Box;
    const double ends = RealNow() + want.left;
    // A clock that goes on is the same one; it may be given more time.
    const bool same_clock = ends == told_end_ || std::abs(ends - told_end_) < kSameClock;
    const bool same = told_want_.kind == want.kind && told_want_.plays == want.plays;
    told_want_ = want;
    if (same && same_clock) return;
    told_end_ = ends;
    Window->Send_P_Window_Want_INFO_PC(want);
}

}  // namespace table
