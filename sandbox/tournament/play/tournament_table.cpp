/*
 * Runs a tournament's table on top of PokerTable, while the books decide who sits where and with
 * how many chips. Each seat has a Place of the same index, which links it to its entry. BeforeHand
 * sets the blinds and marks absent clients, BeforeResult notes who beat whom, and BetweenHands
 * books the chips won and lost and then calls the floor. FollowBooks goes the other way: it
 * settles forfeits and knockouts, then takes stacks from the books and dismisses who doesn't
 * belong. Results have to be booked before that, or TakeStack would undo the hand.
 */
#include "sandbox/tournament/play/tournament_table.h"

#include <algorithm>

#include "net/packets/game/rebuy_and_addon.h"
#include "sandbox/server/world.h"
#include "sandbox/table/house_players.h"
#include "sandbox/table/scenes.h"
#include "sandbox/tournament/play/floor.h"
#include "sandbox/tournament/schedule/entrants.h"
#include "sandbox/tournament/schedule/inhabitants.h"

namespace sandbox {

using namespace packets;
using namespace std::chrono_literals;

namespace {

constexpr auto kTimeToRebuy = 20s;
constexpr int kHouseBuysPercent = 50;

// The first winner of the last pot that the seat had a part in.
int SeatThatBeat(const Hand& hand, int seat) {
    // A seat that had a part in no pot gets itself back; KnockOutTheBroke then finds that winner
    // without chips and looks for an heir.
    int winner = seat;
    for (const Hand::Pot& pot : hand.Pots())
        if (std::ranges::count(pot.seats, seat) > 0) winner = pot.shares.front().seat;
    return winner;
}

}  // namespace

// The first candidate is kept until one from the same table turns up. Of several neighbours, the
// last in the order of StillIn gets the chips.
Entry* HeirOf(Tournament& book, const Entry& entry) {
    Entry* heir = nullptr;
    for (Entry* other : book.StillIn())
        if (other != &entry && !other->forfeits && other->stack > 0 && (!heir || other->table == entry.table))
            heir = other;
    return heir;
}

// The ring belongs to the base class, which is built first, so places_ can take its size from it.
// From then on a seat's index is valid for both.
TournamentTable::TournamentTable(Floor& floor, int index, const Tables::Option& option)
    : PokerTable(floor.world(), TableNumberOf(floor.book(), index), option, _e_currency::tq_chip),
      floor_(floor),
      book_(floor.book()),
      index_(index),
      places_(ring().seats.size()) {
    TakeBlinds();
}

int TournamentTable::SeatIndexOf(const Entry& entry) const {
    const auto found = std::ranges::find(places_, &entry, &Place::entry);
    return found == places_.end() ? -1 : int(found - places_.begin());
}

bool TournamentTable::HoldsClient() const {
    return std::ranges::any_of(ring().seats, [](const Seat& seat) { return seat.user && !seat.house; });
}

// What a client is shown

void TournamentTable::AddToEntry(P_Table_Enter_Start_INFO& start) const {
    start.tournament_id = book_.number;
    start.isTourStart = book_.HasStarted();
    if (floor_.IsMoving()) start.type = _e_table_enter_type::move_table;
}

void TournamentTable::AddToOption(P_Option_INFO& info) const {
    info.tour_type = book_.terms.Type();
    info.game_option_no = book_.terms.option;
    info.is_p_bounty = book_.terms.bounty;
}

void TournamentTable::AddToData(P_Table_Data_INFO& data) const {
    data.is_p_bounty = book_.terms.bounty;
    for (auto& seat : data.seatDataList) {
        // Counts on the list naming only taken seats: Admit sets the entry together with the
        // seat's user, and Dismiss clears both.
        const Entry& entry = *places_[seat.byte_seatIdx].entry;
        seat.player_title_bounty_chip = seat.userData.player_title_bounty_chip = entry.bounty;
        seat.is_png_insurance = entry.stake.insured;
    }
    if (const Wheel* wheel = floor_.wheel()) wheel->Describe(data);
}

void TournamentTable::AskAgain(Watcher& watcher) const { floor_.CatchUp(watcher); }

void TournamentTable::Tell(const Seat& seat, bool adds, _e_seat_state_t state) const {
    ring().Tell(seat, adds, state, places_[size_t(seat.index)].entry->bounty);
}

// Seats

void TournamentTable::Admit(Entry& entry) {
    Seat& seat = ring().seats[size_t(entry.seat)];
    if (seat.user) return;
    // Starts with what the books say now, so that TakeStack announces only what is bought later
    // and BetweenHands books only what is won or lost from here on.
    places_[size_t(entry.seat)] = {
        .entry = &entry, .brought = entry.stack, .rebuys = entry.rebuys, .add_ons = entry.add_ons};
    seat.user = entry.user;
    seat.chips = entry.stack;
    seat.sits_out = entry.sits_out;
    if (IsInhabitant(*entry.user))
        seat.house = &HousePlayers()[size_t(entry.user->number) % HousePlayers().size()];
    // Tell reads the bounty from the place, so the place has to be filled first.
    Tell(seat, true, _e_seat_state_t::SD_SITDOWN);
    for (Feature* feature : Features()) feature->OnSeated(seat);
}

void TournamentTable::Dismiss(const Entry& entry) {
    const int index = SeatIndexOf(entry);
    if (index < 0) return;
    Seat& seat = ring().seats[size_t(index)];
    seat.left = true;
    // Told while seat and place are still filled, as Tell needs the entry's bounty. Both are wiped
    // afterwards, and the index is put back because it is the way from the seat to its place.
    Tell(seat, false, _e_seat_state_t::SD_SITDOWN);
    seat = Seat{};
    seat.index = int8(index);
    places_[size_t(index)] = {};
}

void TournamentTable::SitOut(Seat& seat, bool sits_out) {
    // Whoever sits out or returns by choice is no longer merely away, so OnBack won't overrule
    // that choice. BeforeHand sets the flag again after its own call.
    places_[size_t(seat.index)].away = false;
    places_[size_t(seat.index)].entry->sits_out = sits_out;
    if (std::exchange(seat.sits_out, sits_out) != sits_out) Tell(seat, sits_out, _e_seat_state_t::SD_SITOUT);
}

void TournamentTable::OnBack(const Entry& entry) {
    const int index = SeatIndexOf(entry);
    if (index >= 0 && places_[size_t(index)].away) SitOut(ring().seats[size_t(index)], false);
}

// Hands

bool TournamentTable::MayDeal() const {
    const auto decides = [](const Place& place) { return place.decides_until.has_value(); };
    // On the bubble a table deals one hand in each round of the floor, then waits for the next
    // round.
    if (book_.IsOnBubble() && round_ == floor_.Round()) return false;
    // A table also waits while someone has a rebuy to decide. An expired time still counts as
    // waiting until KnockOutTheBroke has dealt with it.
    return floor_.Deals() && index_ <= book_.TableCount() && (!ring().clients.empty() || HoldsClient()) &&
           std::ranges::none_of(places_, decides);
}

void TournamentTable::TakeBlinds() {
    const Blinds blinds = BlindsAt(book_.Level());
    stakes = {blinds.small, blinds.big, blinds.ante};
}

void TournamentTable::BeforeHand() {
    at_rest_ = false;
    round_ = floor_.Round();
    TakeBlinds();
    floor_.TellLevel(*this);
    for (Seat& seat : ring().seats) {
        seat.owes_blind = false;
        if (std::exchange(seat.sits_out_next, false)) SitOut(seat, true);
        if (!seat.user || seat.house || seat.sits_out || ring().IsHere(seat)) continue;
        // An absent client sits out at this table only. SitOut has marked the entry as sitting out
        // and cleared away, so both are corrected below: OnBack can then end the absence, and
        // another table would admit the entry as playing.
        SitOut(seat, true);
        places_[size_t(seat.index)].away = true;
        places_[size_t(seat.index)].entry->sits_out = false;
    }
}

// Who sits out is dealt in and pays the blinds like everybody else.
std::optional<Choice> TournamentTable::ForcedMove(const Seat& seat) const {
    if (floor_.wheel() && floor_.wheel()->Flips()) return Choice{Hand::Move::Raise, seat.chips};
    return PokerTable::ForcedMove(seat);
}

// Clients show bounties changing hands together with the result, so they are told ahead of the books.
void TournamentTable::BeforeResult(HandInPlay& play) {
    std::map<int, int64> bounties;
    for (const Hand::Player& player : play.hand().Players()) {
        Place& place = places_[size_t(player.seat)];
        place.entry->last_cards = CardsText(player.cards) + " " + CardsText(play.hand().Board());
        place.entry->most = std::max(place.entry->most, place.brought);
        place.entry->least = std::min(place.entry->least, place.brought);
        if (player.Chips() > 0) continue;
        const int winner = SeatThatBeat(play.hand(), player.seat);
        place.beaten_by = places_[size_t(winner)].entry;
        const Entry& loser = *place.entry;
        // The bounty moves only if the loser is really going out: not with chips bought during the
        // hand, nor with a rebuy left.
        if (!loser.bounty || loser.stack > place.brought || book_.RebuysLeft(loser) > 0) continue;
        // Half is paid out, rounded down, and the rest raises the winner's own bounty: of 101, 50
        // are paid and 51 added. The sum starts from the winner's present bounty, so 100 becomes
        // 202 after two such losers.
        bounties.try_emplace(winner, place.beaten_by->bounty).first->second +=
            loser.bounty - loser.bounty / 2;
        bounties[player.seat] = 0;
        play.notes.prizes.push_back({winner, _e_game_log_code::bounty_winner, loser.bounty / 2});
    }
    P_TGM_Bounty_Chip_Info info;
    info.table_no = number();
    for (const auto& [seat, bounty] : bounties)
        info.list_data.push_back({int8(seat), places_[size_t(seat)].entry->user->number, bounty});
    if (!bounties.empty()) ring().ToAll(info);
}

// Only the difference is booked: the books may have chips that were bought during the hand.
void TournamentTable::BetweenHands() {
    // Set before the floor is called, so that it finds the table at rest.
    at_rest_ = true;
    for (const Seat& seat : ring().seats) {
        Place& place = places_[size_t(seat.index)];
        if (!place.entry) continue;
        if (seat.sits_out) CountSitOut(*place.entry);
        // Brought 1000, ended with 1500, and rebought 1000 meanwhile: the books go from 2000 to
        // 2500, where copying the seat's chips would lose the rebuy.
        if (book_.IsRunning()) place.entry->stack += seat.chips - place.brought;
        // Has to follow the booking, which needs the old value. With brought equal to the chips
        // again, the same result can't be booked twice.
        place.lost = std::exchange(place.brought, seat.chips);
    }
    floor_.Arrange();
}

void TournamentTable::OnTurnMissed(Seat& seat) {
    if (book_.Level() <= book_.terms.sit_out_level) seat.sits_out_next = true;
}

// Who sits out for too long loses all chips.
void TournamentTable::CountSitOut(Entry& entry) {
    // Hands are counted only up to level sit_out_level; after that, sitting out costs no more than
    // the blinds. The forfeit itself is carried out in FollowBooks.
    if (book_.Level() <= book_.terms.sit_out_level && ++entry.sat_out >= kHandsToSitOut)
        entry.forfeits = true;
}

// Between the hands

void TournamentTable::FollowBooks() {
    for (Place& place : places_) {
        if (!place.entry || !book_.IsRunning()) continue;
        Entry& entry = *place.entry;
        // Chosen by number, so an inhabitant decides the same way each time.
        if (IsInhabitant(*entry.user) && entry.user->number % 2 == 0) book_.AddOn(entry);
        if (Entry* heir = entry.forfeits ? HeirOf(book_, entry) : nullptr) {
            // With its stack gone, the entry counts as broke in KnockOutTheBroke below, and the
            // heir as the one who beat it. Without an heir it keeps its chips.
            book_.MoveChips(entry, *heir, entry.stack);
            place.beaten_by = heir;
        }
    }
    // Has to come before the stacks are taken, since it may book a rebuy or put an entry out, and
    // the loop below acts on either.
    KnockOutTheBroke();
    for (Seat& seat : ring().seats) {
        Place& place = places_[size_t(seat.index)];
        if (!place.entry) continue;
        const Entry& entry = *place.entry;
        const bool moves = book_.IsRunning() && (entry.table != index_ || entry.seat != seat.index);
        if (entry.IsIn()) TakeStack(seat, place);
        // TakeStack comes first, so that a rebuy is still announced here before the player moves.
        // An entry without chips that is still deciding stays, even if the books have it
        // elsewhere.
        if (!entry.IsIn() || (moves && entry.stack > 0)) Dismiss(entry);
    }
}

// Of two who lose everything in one hand, the one who began it with more gets the better place.
void TournamentTable::KnockOutTheBroke() {
    std::vector<Place*> broke;
    for (Place& place : places_) {
        const bool is_broke = place.entry && place.entry->IsIn() && place.entry->stack == 0;
        if (is_broke && book_.IsRunning() && !StaysWithoutChips(place))
            broke.push_back(&place);
        else if (!is_broke || !book_.IsRunning())
            place.decides_until.reset();
        // Cleared only now, because StaysWithoutChips still asks for it.
        if (place.entry) place.entry->forfeits = false;
    }
    // Who is knocked out first gets the worse place: a player who began with 500 goes before one
    // who began with 1200. Equals go in the order of their seats.
    std::ranges::stable_sort(broke, {}, &Place::lost);
    for (Place* place : broke) {
        Entry* winner = place->beaten_by;
        // The winner may have gone out or lost everything since, and then an heir takes the part.
        // If nobody else has chips, nobody is knocked out.
        if (!winner || !winner->IsIn() || winner->stack == 0) winner = HeirOf(book_, *place->entry);
        if (winner && book_.IsRunning()) book_.KnockOut(*place->entry, *winner);
    }
}

// Inhabitants rebuy at once or not at all. A client has its time, even while its link is cut.
bool TournamentTable::StaysWithoutChips(Place& place) {
    Entry& entry = *place.entry;
    if (book_.RebuysLeft(entry) == 0) return false;
    if (IsInhabitant(*entry.user))
        return !entry.forfeits && int(Draw(100)) < kHouseBuysPercent && book_.Rebuy(entry, 1);
    // Set on the first call only, so later calls don't prolong the time.
    if (!place.decides_until) place.decides_until = world().clock.Now() + kTimeToRebuy;
    return world().clock.Now() < *place.decides_until;
}

void TournamentTable::TakeStack(Seat& seat, Place& place) {
    const Entry& entry = *place.entry;
    if (entry.stack == seat.chips) return;
    // What was brought has to change along with the chips, or BetweenHands would book the purchase
    // as winnings.
    const int64 before = std::exchange(seat.chips, place.brought = entry.stack);
    const int rebuys = entry.rebuys - std::exchange(place.rebuys, entry.rebuys);
    const int add_ons = entry.add_ons - std::exchange(place.add_ons, entry.add_ons);
    if (rebuys > 0) {
        P_TGM_Rebuy_INFO info;
        info.seatIdx = seat.index;
        // With chips still in front of the player it was a rebuy during play. Otherwise the number
        // bought at once serves as the type.
        info.rebuy_ty = before > 0 ? _e_mtt_rebuy_type::play_rebuy_single : _e_mtt_rebuy_type(rebuys);
        info.add_chip = rebuys * book_.terms.chips;
        info.user_chip = seat.chips;
        info.used_currency = rebuys * book_.terms.buy_in;
        ring().ToAll(info);
    } else if (add_ons > 0) {
        P_TGM_Addon_INFO info;
        info.seatIdx = seat.index;
        info.change_chip = book_.terms.AddOnChips();
        info.user_chip = seat.chips;
        ring().ToAll(info);
    } else {
        P_Buyin_INFO info;  // a scenario has moved chips
        info.seat = seat.index;
        info.userChip = seat.chips;
        ring().ToAll(info);
    }
}

int TournamentTable::SecondsToRebuy(const Entry& entry) const {
    const int index = SeatIndexOf(entry);
    if (index < 0 || !places_[size_t(index)].decides_until) return 0;
    return SecondsUntil(*places_[size_t(index)].decides_until);
}

void TournamentTable::DeclineRebuy(const Entry& entry) {
    // The entry isn't knocked out here: its time just ends now, and the next FollowBooks acts on
    // that. Clearing the time instead would start a new one.
    if (SecondsToRebuy(entry) > 0) places_[size_t(SeatIndexOf(entry))].decides_until = world().clock.Now();
}

}  // namespace sandbox
