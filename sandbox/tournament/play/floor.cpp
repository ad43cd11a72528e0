/*
 * Keeps the tables, seats and clients of one tournament in line with its books, and sees that each
 * result reaches its player. A request answered here ends in Arrange, which lets resting tables
 * follow the books, then seats players, leads clients to their seats and tells results, in that
 * order. Finished entries wait in owed_ until a client has had the result at a table or the lobby
 * has told it. Tables open on demand and are closed by a timer, outside the call that emptied
 * them.
 */
#include "sandbox/tournament/play/floor.h"

#include <algorithm>

#include "engine/data/text_pattern.h"
#include "net/packets/lobby/tournament/registration.h"
#include "sandbox/lobby/wording.h"
#include "sandbox/server/world.h"
#include "sandbox/tournament/play/table_packets.h"
#include "sandbox/tournament/play/tournament_table.h"
#include "sandbox/tournament/schedule/entrants.h"
#include "sandbox/tournament/schedule/inhabitants.h"

namespace sandbox {

using namespace packets;
using namespace std::chrono_literals;

namespace {

constexpr int64_t kCountdown = 10, kCountdownAtOneTable = 2;  // seconds from the start to the first hand
constexpr int64_t kFinalTableIsNewFor = 60;
constexpr int64_t kSecondsOfRound = 25;
constexpr int64_t kSecondsToChangeSession = 3;  // of a client that has entered again
constexpr int64_t kSecondsToComeBack = 60;
constexpr int64_t kResultsWait = 86'400;
constexpr auto kResultInFlight = 20s;  // a link that breaks so soon may take it, or its window, unread
constexpr uint32_t kNoRingOption = UINT32_MAX;

Tables::Option OptionOf(const TournamentTerms& terms) {
    return {._gameOptionNo = kNoRingOption,
            ._si_no = terms.Game(),
            ._gameLimitTy = terms.omaha ? _e_game_limit::pot_limit : _e_game_limit::no_limit,
            ._gameOptionTy = _e_game_option::normal,
            ._minPlayerCnt = 2,
            ._maxPlayerCnt = uint8(terms.seats)};
}

}  // namespace

Floor::Floor(World& world, Tournament& book) : world_(world), book_(book), option_(OptionOf(book.terms)) {
    if (book.terms.kind == TournamentTerms::Kind::PickAndGo) wheel_.emplace(book);
}

// The watcher must be a guest here, as the search result is used unchecked. Guests are told apart
// by the watcher's address, so two sessions of one user stay separate.
Guest& Floor::GuestOf(const Watcher& watcher) {
    return *std::ranges::find_if(guests_, [&](const Guest& guest) { return &guest.watcher == &watcher; });
}

Guest* Floor::Follower(const Entry& entry) {
    const auto found = std::ranges::find(guests_, &entry, &Guest::entry);
    return found == guests_.end() ? nullptr : &*found;
}

// The raw pointer is taken before the table goes to the world, which owns it from then on.
TournamentTable& Floor::TableAt(int index) {
    TournamentTable*& table = tables_[index];
    if (table) return *table;
    auto made = std::make_unique<TournamentTable>(*this, index, option_);
    table = made.get();
    world_.tables.Add(table->number(), option_, std::move(made));
    return *table;
}

// Asks the tables and not entry.table: a player can still sit at the old table when the books
// already name another.
TournamentTable* Floor::TableOf(const Entry& entry) const {
    for (const auto& [index, table] : tables_)
        if (table->Holds(entry)) return table;
    return nullptr;
}

// The player's table changes, so the seat is filed under the first.
int32_t Floor::HeldSeatKey() const { return TableNumberOf(book_, 1); }

// Stops at 0. With a start at 1000 and several tables, time 1004 gives 1000 + 10 - 1004 = 6, and
// time 1015 gives 0.
int Floor::SecondsToFirstHand() const {
    const int64_t countdown = book_.terms.IsSingleTable() ? kCountdownAtOneTable : kCountdown;
    return int(std::max<int64_t>(book_.start() + countdown - book_.now(), 0));
}

bool Floor::HasBegun() const {
    return book_.HasStarted() && (wheel_ ? wheel_->IsOver() : SecondsToFirstHand() == 0);
}

// Arrange moves last_with_tables_ forward as long as there are several tables, so this is true
// then too, and for 60 seconds after.
bool Floor::FinalTableIsNew() const { return book_.now() - last_with_tables_ < kFinalTableIsNewFor; }

// Coming and going

// A player is led to their own seat, whichever table they ask for, unless another session is there already.
void Floor::OnEnter(Watcher& watcher, const P_Connect_REQ& request) {
    Entry* own = book_.LastEntryOf(watcher.user);
    const bool plays = own && own->IsIn() && (book_.IsRunning() || !book_.HasStarted());
    // The entry counts only if no guest follows it yet and it is still in play or owed a result.
    // Otherwise the client comes as a spectator.
    if (own && (Follower(*own) || !(plays || owed_.contains(own)))) own = nullptr;

    // An entry at table 0 has none yet, so the request decides. A number outside 1 to TableCount
    // becomes the first table.
    int index = own && own->table ? own->table : TableInTournament(request.tableNo);
    if (index < 1 || index > book_.TableCount()) index = 1;
    TournamentTable* seated = own ? TableOf(*own) : nullptr;
    TournamentTable& table = seated ? *seated : TableAt(index);
    // Inhabitants are admitted only where a table is already open, so TableAt has to come before
    // this.
    SeatEverybody();
    if (own) table.OnBack(*own);

    // The guest is listed with its table before the table hears of it, so GuestOf works from
    // inside table.OnEnter.
    Guest& guest = guests_.emplace_back(watcher);
    guest.entry = own;
    guest.table = &table;
    table.OnEnter(watcher, request);
    Arrange();
}

Outcome Floor::OnPacket(Watcher& watcher, const Packet& packet) {
    const Outcome outcome = Answers<Floor, Watcher>::Run(packet, *this, watcher);
    if (outcome == Outcome::unknown) return GuestOf(watcher).table->OnPacket(watcher, packet);
    Arrange();
    return outcome;
}

void Floor::OnLeave(Watcher& watcher) {
    Guest& guest = GuestOf(watcher);
    // A client that leaves properly after the result was sent has had it. The entry is then
    // cleared before OnLost, which would otherwise file it as cut off and make the lobby wait.
    if (guest.entry && guest.result_sent) Settle(*guest.entry);
    cut_off_.erase(std::exchange(guest.entry, nullptr));
    OnLost(watcher);
}

// The guest goes first: the table may end its hand, and must not find the client when it does.
void Floor::OnLost(Watcher& watcher) {
    TournamentTable& table = *GuestOf(watcher).table;
    if (const Entry* entry = GuestOf(watcher).entry) cut_off_.insert(entry);
    guests_.remove_if([&](const Guest& guest) { return &guest.watcher == &watcher; });
    table.OnLost(watcher);
}

void Floor::CatchUp(Watcher& watcher) {
    Guest& guest = GuestOf(watcher);
    guest.Forget();
    guest.TellNews();
    if (wheel_) wheel_->AskAgain(watcher);
}

void Floor::TellLevel(const TournamentTable& table) {
    for (Guest& guest : guests_)
        if (guest.table == &table) guest.TellLevel();
}

// Keeping to the books

void Floor::Arrange() {
    if (book_.TableCount() > 1) last_with_tables_ = book_.now();
    // With six seats, the sixth entrant brings the start to now; with five the start set before
    // stands.
    if (book_.terms.IsSingleTable() && book_.Remaining() == book_.terms.seats) book_.StartAt(book_.now());
    // A table in the middle of a hand is left alone and catches up on a later pass.
    for (const auto& [index, table] : tables_)
        if (table->IsAtRest()) table->FollowBooks();
    // Has to come before Lead, which moves a player only to a table that already holds their seat.
    SeatEverybody();
    if (wheel_ && book_.IsRunning() && tables_.contains(1)) wheel_->Advance(*tables_.at(1));
    for (Guest& guest : guests_) {
        Lead(guest);
        TellResult(guest);
        guest.TellNews();
    }
    // The round changes before the tables plan their hands, so they all plan with the same number.
    BeginRound();
    for (const auto& [index, table] : tables_) table->PlanHand();
    TellResultsInLobby();
    // Not at once: the table or the client that goes may be the one who calls.
    tidying_.Start(world_.clock, 0s, [this] { TidyUp(); });
}

// The tables that are left to the clock need their time too.
void Floor::BeginRound() {
    const auto rests = [](const auto& open) { return open.second->IsAtRest(); };
    // A round that began at 500 lasts until 525 even if all tables rest sooner. A table still in a
    // hand at 525 holds back the next one.
    if (!book_.IsOnBubble() || book_.now() < round_lasts_until_ || !std::ranges::all_of(tables_, rests))
        return;
    ++round_;
    round_lasts_until_ = book_.now() + kSecondsOfRound;
}

void Floor::SeatEverybody() {
    if (book_.HasStarted() && !book_.IsRunning()) return;
    const std::vector<Entry*> in = book_.StillIn();
    // Two passes are needed: this one opens the tables of clients, and an inhabitant earlier in
    // the list may belong at a table that a later client opens.
    for (const Entry* entry : in) {
        if (IsInhabitant(*entry->user)) continue;
        TableAt(entry->table);
        // The insertion succeeds once for an entry, so a client isn't called again on each pass.
        if (called_.insert(entry).second) Call(*entry);
        const auto held = entry->user->held_seats.find(HeldSeatKey());
        if (held != entry->user->held_seats.end()) held->second.tableNo = TableNumberOf(book_, entry->table);
    }
    for (Entry* entry : in) {
        const auto table = tables_.find(entry->table);
        // Someone still at their old table counts as being at the cards, but is admitted to the
        // new one only after the old has let them go.
        const bool sits = TableOf(*entry) != nullptr;
        entry->at_cards = sits || table != tables_.end();
        if (entry->at_cards && !sits) table->second->Admit(*entry);
    }
}

void Floor::Call(const Entry& entry) {
    const TournamentTerms& terms = book_.terms;
    // Outside poker chips the price is divided by 100, and the remainder is dropped: 2550 is shown
    // as 25.
    const int64_t price = terms.Price() / (terms.ForPokerChips() ? 1 : 100);
    entry.user->held_seats[HeldSeatKey()] = {.si_no = terms.Game(),
                                             .gs_no = book_.number,
                                             .tourNo = book_.number,
                                             .tableNo = TableNumberOf(book_, entry.table),
                                             .clubName = Say(*entry.user, terms.name),
                                             .stake = engine::NumberText(price, "#,0"),
                                             .time_start = book_.start(),
                                             .tour_type = terms.Type(),
                                             .png_option_no = wheel_ ? terms.option : 0};
    if (entry.since > book_.start()) return;  // the reply to a late registration has shown the way
    P_MTT_Tour_Enter_CMD call;
    call.tour_type = terms.Type();
    call.tour_no = call.gs_no = book_.number;
    call.table_no = TableNumberOf(book_, entry.table);
    call.si_no = terms.Game();
    call.is_baro_enter = terms.IsSingleTable();
    call.tour_name = Say(*entry.user, terms.name);
    entry.user->Send(call);
}

// A player follows their seat. A spectator whose table is broken goes to the first.
void Floor::Lead(Guest& guest) {
    if (!book_.IsRunning()) return;
    Entry* own = book_.LastEntryOf(guest.watcher.user);
    const bool is_unattended = own && own->IsIn() && !Follower(*own);
    // The user is in again, but no client follows the new entry. An entry made at 100 is taken
    // over from 103 on, once a table holds it.
    if (is_unattended && book_.now() - own->since >= kSecondsToChangeSession && TableOf(*own)) {
        guest.entry = own;
        // The mark belongs to the former entry. If it stayed, TellResult would take the new
        // entry's result for sent.
        guest.result_sent.reset();
        TableOf(*own)->OnBack(*own);
        return Move(guest, *TableOf(*own));
    }
    if (guest.entry && guest.entry->IsIn()) {
        TournamentTable* table = TableOf(*guest.entry);
        if (table && table != guest.table) Move(guest, *table);
    } else if (guest.table->index() > book_.TableCount() && guest.table->IsAtRest() &&
               !owed_.contains(guest.entry)) {
        // The guest's table is no longer in the books and has finished. The first table is opened
        // and filled before the guest gets there; a player who is owed a result stays until they
        // have had it.
        TableAt(1);
        SeatEverybody();
        Move(guest, TableAt(1));
    }
}

void Floor::Move(Guest& guest, TournamentTable& table) {
    guest.Notify(tour::e_notice_type::table_move);
    // The guest points to the new table before anything else happens, so GuestOf answers with it
    // during OnEnter. Whether the client is in front must be read before it leaves the old ring.
    Ring& left = std::exchange(guest.table, &table)->ring();
    const bool in_front = left.IsInFront(guest.watcher);
    left.Remove(guest.watcher);
    moving_ = true;
    table.OnEnter(guest.watcher, {});
    table.SetInFront(guest.watcher, in_front);
    moving_ = false;
}

// A player who has been moved to a table that they were watching would see their seat twice.
void Floor::TidyUp() {
    const auto is_second_look = [this](const Guest& guest) {
        const Entry* own = book_.LastEntryOf(guest.watcher.user);
        const Guest* playing = own && own->IsIn() ? Follower(*own) : nullptr;
        return playing && playing != &guest && playing->table == guest.table;
    };
    // At most one session is closed in a pass. Another waits for the next Arrange, which starts
    // the timer again.
    if (const auto second = std::ranges::find_if(guests_, is_second_look); second != guests_.end())
        second->watcher.Close();

    // Inhabitants' seats alone don't keep a table open. The world owns the table, so it isn't
    // touched after Remove.
    std::erase_if(tables_, [this](const auto& open) {
        const TournamentTable& table = *open.second;
        if (table.hand() || !table.ring().clients.empty() || table.HoldsClient()) return false;
        world_.tables.Remove(table.number());
        return true;
    });
}

// Results

void Floor::OnDone(Entry& entry) {
    // The value is the time from which the lobby may tell the result. An entry done at 200 is due
    // at 200, or at 260 if its link broke, so that the client can come back for it.
    owed_[&entry] = book_.now() + (cut_off_.contains(&entry) ? kSecondsToComeBack : 0);
    TellResultsInLobby();
}

void Floor::TellResultsInLobby() {
    // Loops over a copy, because Settle erases from owed_.
    for (const auto& [entry, until] : std::map(owed_)) {
        // Each pass pushes the time on while a client is at a table or the user has no lobby, so
        // the 60 seconds count from when that ends.
        if (Follower(*entry) || !entry->user->lobby) {
            owed_[entry] = book_.now() + kSecondsToComeBack;
        } else if (book_.now() >= until) {
            TellOfResult(book_, *entry);
            Settle(*entry);
        }
    }
}

void Floor::TellResult(Guest& guest) {
    // A spectator's null entry is never owed, so an entry is certain below.
    if (!owed_.contains(guest.entry)) return;
    // After a long sleep a client logs in anew, and drops what has come meanwhile.
    if (!guest.table->ring().IsInFront(guest.watcher)) return;
    // The result stays owed for 20 seconds after it was sent. If the link breaks before that, a
    // returning client is a new guest without this mark and gets it again.
    if (guest.result_sent) {
        if (world_.clock.Now() - *guest.result_sent >= kResultInFlight) Settle(*guest.entry);
        return;
    }
    if (guest.table->Holds(*guest.entry) && !guest.table->IsAtRest()) return;
    guest.result_sent = world_.clock.Now();
    guest.watcher.Send(RewardOf(book_, *guest.entry));
    guest.watcher.Send(ClimbOf(*guest.entry));  // clients show the result when this comes
    guest.watcher.user.Send(RegistrationsOf(guest.watcher.user));
}

void Floor::Settle(Entry& entry) {
    owed_.erase(&entry);
    // All entries of a user here share one key, so settling an earlier entry must not give up the
    // seat of a later one.
    if (book_.LastEntryOf(*entry.user) == &entry) entry.user->held_seats.erase(HeldSeatKey());
}

void Floor::OnGone(const Entry& entry) {
    for (const auto& [index, table] : tables_) table->Dismiss(entry);
    // The guest isn't sent away, but goes on as a spectator.
    if (Guest* guest = Follower(entry)) guest->entry = nullptr;
    called_.erase(&entry);
    cut_off_.erase(&entry);
    entry.user->held_seats.erase(HeldSeatKey());
}

bool Floor::Close() {
    // Unclaimed results hold the floor for a day: with an end at 1000 it can close from 87,400 on.
    // A guest holds it without limit.
    if (!guests_.empty() || (!owed_.empty() && book_.now() < book_.end() + kResultsWait)) return false;
    while (!owed_.empty()) Settle(*owed_.begin()->first);
    // The map is emptied before the tables go, so a call back into the floor meanwhile finds none
    // of them.
    for (const auto& [index, table] : std::exchange(tables_, {})) world_.tables.Remove(table->number());
    return true;
}

}  // namespace sandbox
