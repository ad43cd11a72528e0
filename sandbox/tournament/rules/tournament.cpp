/*
 * Runs one tournament from its announcement to its last prize. AdvanceTo brings in the time and
 * moves the state through registration, play and the end, while Enter, KnockOut and the purchases
 * change the entries in between. Places are paid only after registration has closed, because the
 * pool and the number of entries are final only then. A first day ends in a pause instead, and
 * hands its survivors with their chips to the last stage.
 */
#include "sandbox/tournament/rules/tournament.h"

#include <algorithm>

#include "sandbox/server/user.h"
#include "sandbox/table/bank.h"
#include "sandbox/tournament/rules/ticket_box.h"

namespace sandbox {

using packets::_e_lcs_err_t;

namespace {

constexpr int64_t kLastSecondsWithoutWithdrawal = 60;
constexpr int64_t kSecondsForAddOns = 60;

}  // namespace

Tournament::Tournament(int32_t number_, TournamentTerms terms_, int64_t start, int64_t now)
    : number(number_),
      terms(std::move(terms_)),
      now_(now),
      start_(start),
      opens_(start - terms.opens_before) {
    // A tournament created after its registration should have opened begins with it open.
    if (now_ >= opens_) state_ = State::reg;
}

void Tournament::AdvanceTo(int64_t utc) {
    now_ = utc;
    // The checks follow the order of the states, so one late call can both open registration and
    // start play.
    if (state_ == State::view && now_ >= opens_) state_ = State::reg;
    if (state_ == State::reg && now_ >= start_) Start();
    // A finished first day stays paused until the last stage is over.
    if (state_ == State::pause && stages.back()->IsOver()) state_ = State::end;
    if (!IsRunning()) return;
    if (!closed_ && now_ >= LateUntil()) {
        // When late registration first runs out in a tournament with add-ons, a break of 60
        // seconds comes instead of the closing. The exchange marks it as held, so the next time
        // registration closes.
        const bool add_ons_due = terms.add_ons > 0 && !std::exchange(had_add_on_break_, true);
        add_ons_due ? Rest(kSecondsForAddOns) : CloseRegistration();
    }
    if (terms.stop_level && Level() >= terms.stop_level) EndFirstDay();
}

void Tournament::StartAt(int64_t utc) {
    if (HasStarted()) return;
    start_ = utc;
    opens_ = std::min(opens_, now_);
    state_ = State::reg;
}

void Tournament::Start() {
    // With too few players the tournament doesn't start, and everyone gets their stake back.
    if (Remaining() < terms.min_players) return Cancel();
    state_ = State::play;
    Seat();
}

bool Tournament::TakesEntries() const {
    if (terms.pay == TournamentTerms::Pay::Qualified) return false;
    return state_ == State::reg || (IsRunning() && !closed_);
}

// Gives the first reason that applies, so the order of the checks decides which error the user
// sees.
_e_lcs_err_t Tournament::WhyNot(const User& user, int buy_ins) const {
    using enum _e_lcs_err_t;
    const Entry* last = LastEntryOf(user);
    if (buy_ins != 1 && buy_ins != 2) return common_invalid_parameter;
    if (IsOver()) return stop_End_tournaments;
    if (last && last->IsIn()) return already_buyin;
    if (terms.pay == TournamentTerms::Pay::Qualified) return not_have_satellite_ticket;
    if (!TakesEntries()) return HasStarted() ? end_rate_registation : not_time_buyin;
    // Entries count from 1: with two re-entries allowed, a third entry is accepted because 2 > 2
    // is false, and a fourth is refused.
    if (last && last->number > terms.re_entries) return tour_no_moe_re_entry;
    if (buy_ins == 2 && !terms.double_entry) return off_doublebuyin_option;
    return int(entries_.size()) < terms.max_players ? no_error : maximum_member_tournaments;
}

_e_lcs_err_t Tournament::Enter(User& user, const Stake& stake) {
    _e_lcs_err_t code = WhyNot(user, stake.buy_ins);
    // The charge comes after all other checks, and the entry is recorded only once it is paid.
    if (Succeeded(code)) code = Charge(user, terms, stake);
    if (!Succeeded(code)) return code;
    // Must be looked up before the new entry is added, or the search from the back would find that
    // one.
    const Entry* last = LastEntryOf(user);
    entries_.push_back({.user = &user,
                        .number = last ? last->number + 1 : 1,
                        .stake = stake,
                        .since = now_,
                        .stack = stake.buy_ins * terms.chips,
                        .bounty = stake.buy_ins * terms.Bounty()});
    if (IsRunning()) Seat();
    if (terms.IsSingleTable()) {
        Entry& entry = entries_.back();
        // The table is set only after the free seat is found. Otherwise the entry would see its
        // own seat as taken and the search would never end.
        const auto is_taken = [&](const Entry& other) { return other.table && other.seat == entry.seat; };
        while (std::ranges::any_of(entries_, is_taken)) ++entry.seat;
        entry.table = 1;
    }
    return code;
}

_e_lcs_err_t Tournament::Withdraw(User& user) {
    using enum _e_lcs_err_t;
    Entry* entry = LastEntryOf(user);
    // An entry without buy-ins came from a first day, so nothing was paid here that could be
    // returned.
    if (!entry || entry->stake.buy_ins == 0) return no_buyin_cancel;
    if (IsOver()) return stop_End_tournaments;
    if (HasStarted() || (!terms.IsSingleTable() && start_ - now_ < kLastSecondsWithoutWithdrawal))
        return tour_start_1minute;
    GiveBack(user, terms, entry->stake);
    // The listener is called while the entry still exists; it is removed just after.
    if (on_gone) on_gone(*this, *entry);
    entries_.remove_if([&](const Entry& other) { return other.user == &user; });
    return no_error;
}

void Tournament::Cancel() {
    if (HasStarted()) return;
    state_ = State::end;
    end_ = now_;
    cancelled_ = true;
    // Refunds and listeners need the entries, so the list is cleared last.
    for (const Entry& entry : entries_) GiveBack(*entry.user, terms, entry.stake);
    if (on_cancelled) on_cancelled(*this);
    if (on_gone)
        for (Entry& entry : entries_) on_gone(*this, entry);
    entries_.clear();
}

void Tournament::MoveChips(Entry& from, Entry& to, int64_t chips) {
    from.stack -= chips;
    to.stack += chips;
}

void Tournament::KnockOut(Entry& loser, Entry& winner) {
    MoveChips(loser, winner, loser.stack);
    // Counts upwards from the first player out; PayPlaces turns it into a place.
    loser.out_as = ++out_;
    loser.table = 0;

    // Half of a bounty is paid, and half goes on the winner's own head.
    const int64_t paid = loser.bounty / 2;
    // An odd bounty loses nothing: of 501, 250 is paid and 251 goes on the winner's head.
    winner.bounty += std::exchange(loser.bounty, 0) - paid;
    winner.bounties_won += paid;
    winner.preys.emplace_back(&loser, paid);
    PayPrize(*winner.user, terms.currency, paid);

    PayPlaces();
    if (on_done) on_done(*this, loser);
    if (Remaining() > 1) return Seat();
    // A first day left with one player has a survivor but no winner, so the prizes wait for the
    // last stage.
    terms.stop_level ? EndFirstDay() : Finish();
}

bool Tournament::Buy(Entry& entry, int count, int64_t chips) {
    // Only the buy-in is charged, without the fee and never with a ticket. A refused charge leaves
    // the stack as it was.
    if (!Succeeded(Charge(*entry.user, terms, {.money = count * terms.buy_in}))) return false;
    entry.stack += count * chips;
    return true;
}

bool Tournament::Rebuy(Entry& entry, int count) {
    if (count > RebuysLeft(entry) || !Buy(entry, count, terms.chips)) return false;
    entry.rebuys += count;
    return true;
}

bool Tournament::AddOn(Entry& entry) {
    // Buys all the add-ons still open at once: with 5'000 starting chips, two of them bring 2 *
    // 7'500 = 15'000.
    if (!MayAddOn(entry) || !Buy(entry, terms.add_ons - entry.add_ons, terms.AddOnChips())) return false;
    entry.add_ons = terms.add_ons;
    return true;
}

int Tournament::RebuysLeft(const Entry& entry) const {
    return IsRunning() && !closed_ && entry.IsIn() ? terms.rebuys - entry.rebuys : 0;
}

bool Tournament::MayAddOn(const Entry& entry) const {
    return IsRunning() && had_add_on_break_ && !closed_ && entry.IsIn() && entry.add_ons < terms.add_ons;
}

void Tournament::Rest(int64_t seconds) {
    rested_ += seconds;
    // A rest during another is added to its end: with one lasting until 130, 60 seconds more make
    // it 190.
    rest_ends_ = std::max(rest_ends_, now_) + seconds;
}

int Tournament::BreakLeft() const {
    if (!IsRunning() || terms.IsSingleTable()) return 0;
    // The longer of the two counts: what is left of a rest, or the time to the next full hour
    // during an hourly break.
    return int(std::max(rest_ends_ - now_, IsBreak(terms, now_) ? 3600 - now_ % 3600 : 0));
}

int64_t Tournament::Played() const {
    // Stands still during a rest. After 18 seconds of rest from 100, both 105 and 118 give 118 -
    // 18 = 100, and 120 gives 102.
    return SecondsPlayed(terms, start_, std::max(end_ ? end_ : now_, rest_ends_) - rested_);
}

void Tournament::CloseRegistration() {
    closed_ = true;
    // Pays those who went out during late registration, whose places weren't known until now.
    PayPlaces();
}

void Tournament::Finish() {
    Entry& winner = *StillIn().front();
    // Must come before the payment, since PayPlaces gives a player still in the first place only
    // when the tournament is over.
    state_ = State::end;
    end_ = now_;
    winner.table = 0;
    // Nobody is left to win the bounty on the winner's own head, so the winner collects it.
    winner.bounties_won += winner.bounty;
    PayPrize(*winner.user, terms.currency, std::exchange(winner.bounty, 0));
    CloseRegistration();
    if (on_done) on_done(*this, winner);
}

void Tournament::EndFirstDay() {
    state_ = State::pause;
    end_ = now_;
    CloseRegistration();
    for (Entry* survivor : StillIn()) {
        survivor->table = 0;
        stages.back()->Qualify(*survivor);
        if (on_done) on_done(*this, *survivor);
    }
}

// Who survives several first days plays on with all their chips.
void Tournament::Qualify(const Entry& survivor) {
    if (HasStarted()) return;
    const auto entry = std::ranges::find(entries_, survivor.user, &Entry::user);
    if (entry != entries_.end()) {
        entry->stack += survivor.stack;
    } else {
        // The stake stays empty, so BuyIns() doesn't count the survivor; Pool() takes in the money
        // from the first days instead.
        entries_.push_back({.user = survivor.user, .since = now_, .stack = survivor.stack});
    }
}

void Tournament::PayPlaces() {
    if (!closed_) return;
    const std::vector<Prize> prizes = Prizes();
    for (Entry& entry : entries_) {
        // A place once given is skipped, so repeated calls don't pay anyone twice.
        if (entry.place != 0 || (entry.IsIn() && !IsOver())) continue;
        // Of ten entries the first one out gets 10 + 1 - 1 = 10th place, and the ninth out gets
        // second.
        entry.place = entry.IsIn() ? 1 : int(entries_.size()) + 1 - entry.out_as;
        if (entry.place > int(prizes.size())) continue;
        entry.prize = prizes[size_t(entry.place - 1)];
        if (entry.prize.ticket) AddTickets(*entry.user, entry.prize.ticket, 1);
        PayPrize(*entry.user, terms.currency, entry.prize.money);
    }
}

// Breaks the tables that aren't needed, and moves as few players as it takes to even out the others.
void Tournament::Seat() {
    std::vector<std::vector<Entry*>> tables{size_t(TableCount())};
    std::vector<Entry*> standing;
    for (Entry* entry : StillIn()) {
        // Players without a table, or at one whose number is now too high, have to be placed anew.
        const bool sits = entry->table >= 1 && entry->table <= TableCount();
        (sits ? tables[size_t(entry->table - 1)] : standing).push_back(entry);
    }
    for (;;) {
        const auto [emptiest, fullest] = std::ranges::minmax_element(tables, {}, &std::vector<Entry*>::size);
        // Done when nobody stands and the tables differ by one player at most. Tables of 9 and 6
        // become 8 and 7 with a single move.
        if (standing.empty() && fullest->size() <= emptiest->size() + 1) return;
        std::vector<Entry*>& from = standing.empty() ? *fullest : standing;
        Entry* mover = from.back();
        from.pop_back();
        mover->table = int(emptiest - tables.begin()) + 1;
        // Takes the lowest free seat; the mover joins the table's list only afterwards, so the old
        // seat number doesn't count.
        mover->seat = 0;
        while (std::ranges::count(*emptiest, mover->seat, &Entry::seat) != 0) ++mover->seat;
        emptiest->push_back(mover);
    }
}

int Tournament::Level() const {
    // With levels of 60 seconds, 130 seconds played give 130 / 60 + 1 = 3.
    return int(std::min<int64_t>(Played() / LevelSeconds(terms) + 1, kLastLevel));
}

int Tournament::SecondsToNextLevel() const {
    return LevelSeconds(terms) - int(IsRunning() ? Played() % LevelSeconds(terms) : 0);
}

const Entry* Tournament::LastEntryOf(const User& user) const {
    // A user who re-entered has several entries, and searching from the back finds the latest.
    const auto found = std::ranges::find(entries_.rbegin(), entries_.rend(), &user, &Entry::user);
    return found == entries_.rend() ? nullptr : &*found;
}

Entry* Tournament::LastEntryOf(const User& user) {
    return const_cast<Entry*>(std::as_const(*this).LastEntryOf(user));
}

std::vector<Entry*> Tournament::StillIn() {
    std::vector<Entry*> in;
    for (Entry& entry : entries_)
        if (entry.IsIn()) in.push_back(&entry);
    return in;
}

std::vector<const Entry*> Tournament::Standings() const {
    std::vector<const Entry*> standings;
    for (const Entry& entry : entries_) standings.push_back(&entry);
    std::ranges::stable_sort(standings, std::greater(), [](const Entry* entry) {
        // Players still in come first, by stack. Those knocked out have no chips left, so the last
        // one out ranks highest among them.
        return std::tuple(entry->IsIn(), entry->stack, entry->out_as);
    });
    return standings;
}

const Entry* Tournament::Winner() const {
    const auto found = std::ranges::find(entries_, 1, &Entry::place);
    return found == entries_.end() ? nullptr : &*found;
}

int Tournament::BuyIns() const {
    int count = 0;
    for (const Entry& entry : entries_) count += entry.stake.buy_ins;
    return count;
}

int64_t Tournament::ChipsBought() const {
    int64_t chips = BuyIns() * terms.chips;
    for (const Entry& entry : entries_)
        chips += entry.rebuys * terms.chips + entry.add_ons * terms.AddOnChips();
    return chips;
}

int64_t Tournament::Pool() const {
    if (cancelled_) return 0;
    // The pool of a pick-and-go comes from its multiple, however much was paid in.
    if (terms.multiple) return terms.multiple * terms.buy_in;
    if (terms.IsSingleTable()) return terms.seats * terms.buy_in;
    // The part of the buy-in that stands as a bounty is paid at knock-outs, so it stays out of the
    // pool.
    int64_t pool = BuyIns() * (terms.buy_in - terms.Bounty());
    for (const Entry& entry : entries_) pool += (entry.rebuys + entry.add_ons) * terms.buy_in;
    // The last stage collects the pools of the first days. It skips itself, or the call would
    // never end.
    if (terms.pay == TournamentTerms::Pay::Qualified)
        for (const Tournament* stage : stages) pool += stage == this ? 0 : stage->Pool();
    return std::max(pool, terms.guarantee);
}

std::vector<Prize> Tournament::Prizes() const {
    // A first day has no prizes of its own; its pool counts in the last stage.
    if (terms.stop_level) return {};
    std::vector<Prize> prizes = SharePool(terms, Pool(), int(entries_.size()));
    if (!ProtectsBubble()) return prizes;
    // The extra place gets its buy-in from the winner's prize, so the sum of the prizes doesn't
    // change.
    prizes.front().money -= terms.buy_in;
    prizes.push_back({.money = terms.buy_in});
    return prizes;
}

// A small field has no bubble.
bool Tournament::ProtectsBubble() const {
    constexpr size_t kFewest = 6;
    return terms.bubble_protection && !terms.prize_ticket && entries_.size() >= kFewest;
}

bool Tournament::IsProtected(const Entry& entry) const {
    return ProtectsBubble() && entry.place == PaidPlaces() + 1;
}

// True when the next player out is the last without a regular prize, and more than one table is
// still playing.
bool Tournament::IsOnBubble() const { return closed_ && TableCount() > 1 && Remaining() == PaidPlaces() + 1; }

}  // namespace sandbox
