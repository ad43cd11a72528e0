/*
 * Leads a pick-and-go from its start to its first hand, one step for each call of Advance. Spin
 * tells the table the multiple and sets a deadline; at the smallest multiple AskToFlip then opens
 * a vote, otherwise Finish follows directly. The deadline until_ serves first the spin and then
 * the vote, and either can end sooner: once every player has seen the spin, or soon after the last
 * vote. Finish settles whether the players flip and pays the insurance.
 */
#include "sandbox/tournament/play/wheel.h"

#include <algorithm>

#include "net/packets/lobby/tournament/pick_and_go.h"
#include "sandbox/server/world.h"
#include "sandbox/table/bank.h"
#include "sandbox/tournament/play/tournament_table.h"
#include "sandbox/tournament/schedule/entrants.h"
#include "sandbox/tournament/schedule/programme.h"

namespace sandbox {

using namespace packets;

namespace {

constexpr int64_t kSecondsToSpin = 18, kSecondsToVote = 8, kSecondsToSeeVotes = 2;
constexpr int kHouseFlipsPercent = 80;
constexpr int kSmallestAnnounced = 25;

void AnnounceMultiple(World& world, const Tournament& book) {
    P_PNG_Multiple_INFO news;
    news.multiple = book.terms.multiple;
    news.gs_no = news.tour_no = book.number;
    news.table_no = TableNumberOf(book);
    for (const Entry& entry : book.entries())
        news.list_data.push_back(
            {.user_no = entry.user->number, .img_name = entry.user->picture, .flag = entry.user->country});
    for (const auto& [number, user] : world.users())
        if (user.lobby) user.lobby->Send(news);
}

}  // namespace

// A spectator may be the first to come to a game that has long been running.
Wheel::Wheel(Tournament& book) : book_(book), phase_(book.Played() > 0 ? Phase::Over : Phase::Matching) {}

// Relies on kMultiples beginning with its smallest multiple.
bool Wheel::IsSmallest() const { return book_.terms.multiple == kMultiples[0].times; }

void Wheel::Advance(TournamentTable& table) {
    // House players have no client to report that the wheel was shown, so only the others are
    // waited for.
    const auto has_seen = [&](const Seat& seat) { return seat.house || shown_.contains(seat.user); };
    const bool is_late = book_.now() >= until_;
    if (phase_ == Phase::Matching) {
        Spin(table);
    } else if (phase_ == Phase::Spinning && (is_late || std::ranges::all_of(table.ring().seats, has_seen))) {
        IsSmallest() ? AskToFlip(table) : Finish(table);
    } else if (phase_ == Phase::Voting && is_late) {
        Finish(table);
    } else if (phase_ == Phase::Voting) {
        // One house player votes per call, so the house's answers arrive one after another and not
        // all at once.
        for (const Seat& seat : table.ring().seats)
            if (seat.house && MayVote(*seat.user))
                return Vote(table, *seat.user, table.HouseAgrees(kHouseFlipsPercent));
    }
}

void Wheel::Spin(TournamentTable& table) {
    phase_ = Phase::Spinning;
    until_ = book_.now() + kSecondsToSpin;
    // Played() leaves rested time out, so the spin doesn't use up the first blind level.
    book_.Rest(kSecondsToSpin);
    table.ring().ToAll(SpinInfo());
    if (book_.terms.multiple >= kSmallestAnnounced) AnnounceMultiple(table.world(), book_);
}

void Wheel::AskToFlip(TournamentTable& table) {
    phase_ = Phase::Voting;
    until_ = book_.now() + kSecondsToVote;
    for (const Seat& seat : table.ring().seats) table.ring().ToPlayer(seat, FlipOffer());
}

bool Wheel::MayVote(const User& user) const {
    return phase_ == Phase::Voting && book_.LastEntryOf(user) && !votes_.contains(&user);
}

// Callers check MayVote first: a second vote would overwrite the first here.
void Wheel::Vote(TournamentTable& table, const User& user, bool agrees) {
    votes_[&user] = agrees;
    P_TGM_PNG_AorF_INFO info;
    info.user_no = user.number;
    info.yes_or_no = agrees;
    table.ring().ToAll(info);
    // With the last vote in, the deadline moves to two seconds from now, which leaves time to see
    // the result.
    if (votes_.size() == book_.entries().size()) until_ = book_.now() + kSecondsToSeeVotes;
}

// The insurance pays a buy-in back when the multiple is the smallest.
void Wheel::Finish(TournamentTable& table) {
    phase_ = Phase::Over;
    // Everyone must agree: with three seats, two votes for it and one missing make no flip.
    flips_ = std::ranges::count_if(votes_, [](const auto& vote) { return vote.second; }) == book_.terms.seats;
    for (const Ring::Client& client : table.ring().clients) table.SendTable(*client.watcher);
    for (const Entry& entry : book_.entries()) {
        if (!entry.stake.insured || !IsSmallest()) continue;
        PayPrize(*entry.user, book_.terms.currency, book_.terms.buy_in);
        P_TGM_PNG_Refund_INFO info;
        info.tour_no = book_.number;
        info.table_no = table.number();
        info.refund = book_.terms.buy_in;
        info.seq = entry.user->Has(book_.terms.currency).sequence;
        // An entry's seat is used as the index into the ring's seats, so both must keep the same
        // numbering.
        table.ring().ToPlayer(table.ring().seats[size_t(entry.seat)], info);
    }
}

P_TGM_PNG_Spin_INFO Wheel::SpinInfo() const {
    P_TGM_PNG_Spin_INFO info;
    info.multiple = book_.terms.multiple;
    info.jackpot_multiple = JackpotMultiple(book_.terms.buy_in);
    info.is_jackpot = info.multiple == info.jackpot_multiple;
    // Splits the multiple into thirds whose sum is exact: 25 gives 27/3 = 9, 26/3 = 8 and 25/3 =
    // 8.
    info.seat_no1_multiple = (info.multiple + 2) / 3;
    info.seat_no2_multiple = (info.multiple + 1) / 3;
    info.seat_no3_multiple = info.multiple / 3;
    info.reward = book_.Pool();
    info.start_chip = book_.terms.chips;
    return info;
}

P_TGM_PNG_AorF_CMD Wheel::FlipOffer() const {
    P_TGM_PNG_AorF_CMD offer;
    offer.tour_no = book_.number;
    offer.table_no = TableNumberOf(book_);
    return offer;
}

void Wheel::Describe(P_Table_Data_INFO& data) const {
    data.png_is_start = IsOver() || (book_.HasStarted() && !book_.IsRunning());
    data.png_option_no = book_.terms.option;
    data.png_buyin = book_.terms.buy_in;
    data.png_jackpot_multiple = JackpotMultiple(book_.terms.buy_in);
    // Holds the multiple and the prize back until the spin is done. The comparison depends on the
    // order of the phases in the enum.
    if (phase_ < Phase::Voting) return;
    data.png_multiple = book_.terms.multiple;
    data.png_total_prize = book_.Pool();
}

// Repeats whatever still waits for this watcher: the spin while it runs, or the offer if the user
// hasn't voted yet.
void Wheel::AskAgain(Watcher& watcher) const {
    if (phase_ == Phase::Spinning) watcher.Send(SpinInfo());
    if (MayVote(watcher.user)) watcher.Send(FlipOffer());
}

}  // namespace sandbox
