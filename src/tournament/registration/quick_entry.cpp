/*
 * Holds a registration reply until the player can be taken to his table. There is one slot for
 * each of the two reply types, both in TournamentManager, and the templates treat them alike.
 * Using a reply empties its slot and then opens the table, or hands the seat to the lobby to wait
 * there. A reply that is no longer due is dropped.
 */
#include "tournament/registration/quick_entry.h"

#include "lobby/model/return_to_tables.h"
#include "login/scene_manager.h"
#include "net/packets/lobby/tournament/registration.h"
#include "table/model/pc_tables.h"
#include "tournament/model/tournament_manager.h"

namespace tournament {
namespace {

// Not in a slot machine, nor on the way there or back.
bool CanOpenTables() {
    const auto scenes = app::SceneManager::Instance();
    const bool in_slot = scenes->GetCurrentSceneType() == ui::SceneType::Slot;
    return table::PcLobby || (!in_slot && !scenes->IsChanging() && !scenes->IsDark());
}

// He is asked where no strip is in sight, unless he knows that it waits. The PC program opens the table by
// itself once there is a place.
template <class Reply>
void LetSeatWait(const Reply& entry, bool he_knows) {
    lobby::KeepSeat({._connectGameType = entry.si_no,
                     ._tournamentNumber = entry.tour_no,
                     ._tableNumber = entry.table_no});
    auto* call = TournamentManager::Instance()->FindSeatCall(session::Wish::Tournament(entry.tour_no));
    if (!call) return;
    call->name = entry.tour_name;
    call->offered = he_knows;
    call->wanted = bool(table::PcLobby);
}

// He may be out by now.
template <class Reply>
bool IsDue(const std::shared_ptr<const Reply>& kept) {
    // A table that is already open needs no second opening, so its reply isn't due either.
    return kept && TournamentManager::Instance()->IsPlayingTournament(kept->tour_no) &&
           !IsSeatOpen(kept->tour_no, kept->table_no);
}

template <class Reply>
void Use(std::shared_ptr<const Reply>& kept, bool he_knows) {
    // Due is worked out before the exchange, which empties the slot. The slot is empty before a
    // table opens, so a nested call can't use the same reply twice.
    const bool is_due = IsDue(kept);
    const auto entry = std::exchange(kept, nullptr);
    if (!is_due) return;
    const bool may_open = CanOpenTables() && !lobby::IsUnderWay(session::Wish::Tournament(entry->tour_no));
    const std::optional<int32> place = may_open ? PlaceForTournament(false) : std::nullopt;
    // The optional is tested, not its number, so place 0 opens a table too.
    place ? OpenTable(*place, TableOf(*entry)) : LetSeatWait(*entry, he_knows);
}

template <class Reply>
void Keep(std::shared_ptr<const Reply>& kept, std::shared_ptr<const Reply> reply) {
    // With tournament 7 kept, a reply for 8 first uses up 7. A second reply for 7 just replaces
    // the older one. The new reply must not be null.
    if (kept && kept->tour_no != reply->tour_no) Use(kept, false);
    kept = std::move(reply);
}

}  // namespace

TournamentTable TableOf(const packets::P_MTT_Registration_RES& reply) {
    return {reply.si_no, reply.quick_enter_gs_no, reply.tour_no, reply.table_no, reply.club_no, true};
}

TournamentTable TableOf(const packets::P_MTT_Registration_Poker_Chip_RES& reply) {
    return {reply.si_no, reply.quick_enter_gs_no, reply.tour_no, reply.table_no, 0, true};
}

void KeepQuickEntry(std::shared_ptr<const packets::P_MTT_Registration_RES> reply) {
    Keep(TournamentManager::Instance()->mRegistTourInfo, std::move(reply));
}

void KeepQuickEntry(std::shared_ptr<const packets::P_MTT_Registration_Poker_Chip_RES> reply) {
    Keep(TournamentManager::Instance()->mRegistPokerChipTourInfo, std::move(reply));
}

void UseQuickEntry(bool he_knows) {
    // Both slots may be due at once, and each looks for a place of its own.
    Use(TournamentManager::Instance()->mRegistTourInfo, he_knows);
    Use(TournamentManager::Instance()->mRegistPokerChipTourInfo, he_knows);
}

// Leaves both slots as they are, so the popup can ask again on later frames.
bool HasQuickEntry() {
    const auto model = TournamentManager::Instance();
    return IsDue(model->mRegistTourInfo) || IsDue(model->mRegistPokerChipTourInfo);
}

}  // namespace tournament
