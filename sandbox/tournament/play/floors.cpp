/*
 * Opens a floor for a tournament once a client needs one, and finds it again by the tournament's
 * number. A connecting client gets there through Open, while Advance opens a floor by itself as
 * soon as a real player is in. When an entry is done, its badge, history and missions are written
 * first, and then the result goes to the floor, or straight to the lobby if there is none. Floors
 * must be reached through Of, which sets the world that the other methods use.
 */
#include "sandbox/tournament/play/floors.h"

#include "sandbox/lobby/game_servers.h"
#include "sandbox/lobby/wording.h"
#include "sandbox/missions/missions.h"
#include "sandbox/profile/player/profiles.h"
#include "sandbox/profile/rankings/boards.h"
#include "sandbox/server/world.h"
#include "sandbox/table/bank.h"
#include "sandbox/table/history/played_games.h"
#include "sandbox/tournament/answers/records.h"
#include "sandbox/tournament/play/floor.h"
#include "sandbox/tournament/play/table_packets.h"
#include "sandbox/tournament/schedule/entrants.h"
#include "sandbox/tournament/schedule/inhabitants.h"
#include "sandbox/tournament/schedule/schedule.h"
#include "sandbox/tournament/schedule/time_attack.h"

namespace sandbox {
namespace {

const TableDoor floors_door([](World& world, int port, int32_t table) -> Table* {
    // Without a table number the port itself names the tournament, so numbers up to
    // kGameServerPort can't be one.
    const int32_t tournament = table ? TournamentOfTable(table) : port;
    return tournament > kGameServerPort ? Floors::Of(world).Open(tournament) : nullptr;
});

// Players of a single-table tournament wait at the table for its start, so it has one while
// entries are open. Larger ones have tables only while they run.
bool HasTables(const Tournament& tournament) {
    return tournament.IsRunning() || (tournament.terms.IsSingleTable() && tournament.TakesEntries());
}

bool IsClientsEntry(const Entry& entry) { return entry.IsIn() && !IsInhabitant(*entry.user); }

void Honour(Entry& entry) {
    constexpr int kChampion = 2, kPlaces = 6;
    if (entry.place == 1) {
        entry.badge = kChampion;
        entry.frame = AddBadge(*entry.user, kChampion).new_frame;
    }
    // A winner without a prize keeps the badge given above, but doesn't climb.
    if (entry.prize == Prize()) return;
    entry.climbed = kPlaces;
    entry.user->world.parts.Get<RankingMoves>().count += kPlaces;
}

// The hand history has had the game as a running one since its first hand.
void FileResult(const Tournament& tournament, const Entry& entry) {
    const TournamentTerms& terms = tournament.terms;
    for (PlayedGame& game : entry.user->parts.Get<PlayedGames>().games) {
        packets::_s_game_history_data& record = game.record;
        // A rank of -1 marks a game that is still running. Setting the rank closes the record, so
        // a later entry of the same user doesn't overwrite the result of an earlier one.
        if (record.num_1 != tournament.number || record.rank != -1) continue;
        record.game_type = int32_t(terms.Type());
        record.rank = PlaceSoFar(tournament, entry);
        record.winloss = entry.prize.money;
        record.str_info = TicketName(entry.prize.ticket);
        if (!record.str_info.empty()) record.currency = TicketsFor(record.currency);
        record.is_bounty_tour = terms.bounty;
        record.bounty_winloss = entry.bounties_won;
        record.png_multiple = terms.multiple;
        record.png_insurance = entry.stake.insured;
    }
}

// The beginners' road counts each prize of a scheduled tournament, the other missions only the first place.
void CountForMissions(const Tournament& tournament, const Entry& entry) {
    using Rule = packets::_e_mission_rule;
    constexpr Rule kWhere[] = {Rule::mtt, Rule::sng, Rule::PNG};  // by TournamentTerms::Kind
    const Rule where = kWhere[size_t(tournament.terms.kind)];
    const bool paid = entry.prize.money > 0 || entry.prize.ticket;
    const bool won = entry.place == 1;
    Advance(*entry.user, where, kPlayTournaments);
    AdvanceRoad(*entry.user, where, kPlayTournaments, 1, 0);
    if (won) Advance(*entry.user, where, kWinTournaments);
    if (won || (paid && !tournament.terms.IsSingleTable()))
        AdvanceRoad(*entry.user, where, kWinTournaments, 1, 0);
}

}  // namespace

Floors::Floors() = default;
Floors::~Floors() = default;

Floors& Floors::Of(World& world) {
    Floors& floors = world.parts.Get<Floors>();
    floors.world_ = &world;
    return floors;
}

Floor* Floors::Find(const Tournament& tournament) const {
    const auto found = floors_.find(tournament.number);
    return found == floors_.end() ? nullptr : found->second.get();
}

Floor& Floors::Get(Tournament& tournament) {
    auto& floor = floors_[tournament.number];
    // The floor keeps a reference to the tournament, so it has to be released before the
    // tournament goes.
    if (!floor) floor = std::make_unique<Floor>(*world_, tournament);
    return *floor;
}

Floor* Floors::Open(int32_t number) {
    Tournament* tournament = Schedule::Of(*world_).Find(number);
    if (!tournament) return nullptr;
    // A tournament without tables is still reached if its floor exists, so clients can come for
    // their results after the end. No new floor is made for it.
    return HasTables(*tournament) ? &Get(*tournament) : Find(*tournament);
}

void Floors::Advance(Tournament& tournament) {
    if (Floor* floor = Find(tournament)) return floor->Arrange();
    // With only inhabitants in, no floor is made and the tournament is left to the clock.
    if (HasTables(tournament) && std::ranges::any_of(tournament.entries(), IsClientsEntry))
        Get(tournament).Arrange();
}

void Floors::OnDone(Tournament& tournament, Entry& entry) {
    User& user = *entry.user;
    // Inhabitants have no client to tell, and nothing is recorded for them.
    if (IsInhabitant(user)) return;
    if (tournament.terms.kind == TournamentTerms::Kind::PickAndGo)
        user.parts.Get<TimeAttack>().Score(tournament.terms.buy_in, entry.place, tournament.now());
    if (entry.prize.ticket) TellOfBalance(user, packets::_e_currency::ticket);
    if (tournament.terms.honours) Honour(entry);
    FileResult(tournament, entry);
    CountForMissions(tournament, entry);
    Floor* floor = Find(tournament);
    // Comes last because the result is made from the entry, which Honour may just have changed.
    floor ? floor->OnDone(entry) : TellOfResult(tournament, entry);
}

void Floors::OnGone(const Tournament& tournament, const Entry& entry) {
    if (Floor* floor = Find(tournament)) floor->OnGone(entry);
}

bool Floors::Release(const Tournament& tournament) {
    // False means that a client is still here or a result is still waiting, so the caller has to
    // ask again later. A tournament that never had a floor is released at once.
    if (Floor* floor = Find(tournament); floor && !floor->Close()) return false;
    floors_.erase(tournament.number);
    return true;
}

}  // namespace sandbox
