/*
 * Each frame the bar collects the open tables, provided a table screen exists and isn't showing,
 * along with those still on their way, and hides itself when there are neither. Open tables are
 * sorted by what they want of the player and come before the others. The tiles are filled again at
 * once when either list changes, and otherwise every 0.2 seconds so that their clocks keep
 * running. A tile keeps nothing but its slot number, which a click hands on to go to that table.
 */
#include "lobby/lists/hosts/open_tables_bar.h"

#include <cmath>

#include "app/game_ui_manager.h"
#include "app/spin_and_go_hooks.h"
#include "app/text/term.h"
#include "engine/core/world.h"
#include "engine/ui/surface.h"
#include "net/session/network_manager.h"
#include "net/session/session_host.h"
#include "table/model/seat_info.h"
#include "table/model/table_info.h"
#include "table/model/tournament_joints.h"
#include "table/screen/game_table_controller.h"
#include "table/screen/holdem_game_table.h"
#include "ui/widgets/parts/row_pool.h"

namespace lobby {
namespace {

using table::GameTableController;
using table::HoldemGameTable;
using table::Want;

// The cast is unchecked, so each table that the controller lists has to be a HoldemGameTable.
const HoldemGameTable& ViewOf(const GameTableController::Table& table) {
    return static_cast<const HoldemGameTable&>(*table);
}

constexpr double kFillEvery = 0.2;  // seconds: the tiles show whole ones

std::string StateOf(const Want& want, const table::SeatPtr& seat) {
    // Another entry is offered with the result, and has no clock.
    const bool has_result =
        want.kind == Want::Result || (want.kind == Want::Question && std::isinf(want.left));
    // Asked before the clock is, because an infinite time left would be written there as 0:00.
    if (has_result) return engine::Terms::Text("lobby_result");
    if (want.Calls()) {
        // Rounded up, so that 0:00 isn't reached while time is left: 64.2 seconds read 1:05. A
        // time that has run below zero also reads 0:00.
        const int seconds = std::isfinite(want.left) ? std::max(int(std::ceil(want.left)), 0) : 0;
        return app::FillTerm(want.kind == Want::Turn ? "lobby_your_turn" : "lobby_question",
                             fmt::format("{}:{:02}", seconds / 60, seconds % 60));
    }
    // No seat means that the player is only watching.
    if (!seat) return engine::Terms::Text("common_view");
    return engine::Terms::Text(seat->IsSitout() ? "common_leftseat" : "common_standing");
}

}  // namespace

void OpenTableTile::ShowTable(const HoldemGameTable& table) {
    const table::TablePtr info = table.GetTableInfo();
    const table::SeatPtr seat = info->GetMySeatInfo();
    slot_ = info->mIndex;
    GetObject().SetName(fmt::format("table{}", slot_));
    const Want want = table.Wants();
    const bool waits = want.Calls() || want.kind == Want::Result;
    GetObject().Get<engine::Surface>()->SetStyle(waits ? "open-table-turn" : "open-table");
    text_name->Set(table::NameOf(*info));
    // ShowComing switches this text off, so a tile that is used again needs it back.
    text_state->GetObject().SetActive(true);
    text_state->Set(StateOf(want, seat));
    text_state->SetStyle(waits ? "open-table-turn" : "open-table-state");
    ShowCards(seat);
}

void OpenTableTile::ShowComing(int slot) {
    slot_ = slot;
    GetObject().SetName(fmt::format("table{}", slot));
    GetObject().Get<engine::Surface>()->SetStyle("open-table");
    text_name->SetTerm("common_data_loading");
    text_state->GetObject().SetActive(false);
    for (const auto& card : cards) card->GetObject().SetActive(false);
    watching->SetActive(false);
    waiting->SetActive(true);
}

// A card place is shown only if the hand has a card for it. The two signs exclude each other:
// "watching" is for a player without a seat, "waiting" for one who sits there with no open cards
// or has folded. With cards to show, both are off.
void OpenTableTile::ShowCards(const table::SeatPtr& seat) {
    const bool plays = seat && seat->IsCardOpen() && !seat->mIsFoldedInGame;
    for (size_t i = 0; i < cards.size(); ++i) {
        const bool shown = plays && i < seat->mHoleCardList.size();
        cards[i]->GetObject().SetActive(shown);
        if (shown) cards[i]->DisplayCard(seat->mHoleCardList[i].Value(), seat->GetCardCount() == 2);
    }
    watching->SetActive(!seat);
    waiting->SetActive(seat && !plays);
}

void OpenTableTile::OnClick() { session::TableViews->GoToTable(slot_); }

// One that opens at once needs no tile.
std::vector<int> OpenTablesBar::Coming() {
    // Tiles for coming tables appear only once something has been coming for this long. If the
    // last frame with nothing to come was at 10.0, they show from 10.7 on.
    constexpr double kSoon = 0.7;  // seconds
    constexpr int kNoSlot = 0;
    const double now = engine::World::Get().clock.RealTime();
    std::vector<int> slots;
    // A table that is already open has its own tile, so its key is left out here.
    for (const auto key : session::NetworkManager::Instance()->tables.ComingKeys())
        if (!session::TableSlots->IsOpen(key)) slots.push_back(int(key));
    // These have no slot yet, so each of them adds one tile with slot 0.
    slots.insert(slots.end(), size_t(app::SpinAndGosToCome()), kNoSlot);
    if (slots.empty()) none_came_at_ = now;
    return now - none_came_at_ < kSoon ? std::vector<int>() : slots;
}

void OpenTablesBar::OnFrame() {
    const auto pool = GameTableController::Current();
    const bool is_lobby = pool && !pool->IsShow();
    auto open = is_lobby ? pool->GetAllActiveTable() : std::vector<GameTableController::Table>();
    const auto coming = is_lobby ? Coming() : std::vector<int>();
    const bool is_empty = open.empty() && coming.empty();
    // True only when the bar's state is the wrong one, so the resolution event is raised once per
    // change and not in each frame.
    if (bar->Active() == is_empty) {
        bar->SetActive(!is_empty);
        app::GameUIManager::Instance()->OnChangeResolution.Raise();  // the open page has another height now
    }
    // Stable, so that tables with equal claims keep the controller's order and their tiles don't
    // swap places.
    std::ranges::stable_sort(open, [](const auto& one, const auto& other) {
        return ViewOf(one).Wants().ComesBefore(ViewOf(other).Wants());
    });
    const double now = engine::World::Get().clock.RealTime();
    // This compares which tables there are and their order, not what they show. A changed hand or
    // clock therefore waits for the timed refill, while a table that moves ahead is shown at once.
    const bool is_same = shown_ == open && coming_ == coming;
    if (is_same && now < next_fill_) return;
    shown_ = open;
    coming_ = coming;
    next_fill_ = now + kFillEvery;
    ui::RowPool rows(*tiles);
    for (const auto& table : open) rows.Next<OpenTableTile>().ShowTable(ViewOf(table));
    for (const int slot : coming) rows.Next<OpenTableTile>().ShowComing(slot);
}

}  // namespace lobby
