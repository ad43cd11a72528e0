#pragma once

#include <functional>
#include <list>

#include "sandbox/tournament/rules/levels.h"
#include "sandbox/tournament/rules/prizes.h"
#include "sandbox/tournament/rules/stake.h"

namespace sandbox {

// One buy-in of one player, from registration to prize. A re-entry is another.
struct Entry {
    User* user;
    int number = 1;  // among the player's entries
    Stake stake;
    int64_t since = 0;  // UTC

    int64_t stack = 0;
    int64_t most = 0, least = INT64_MAX;  // that it has begun a hand with
    int table = 0, seat = 0;              // tables count from 1; 0 is none
    int64_t bounty = 0, bounties_won = 0;
    int rebuys = 0, add_ons = 0;
    int sat_out = 0;                                      // hands, while the terms count them
    bool sits_out = false;                                // by their own doing: also at the next table
    std::vector<std::pair<const Entry*, int64_t>> preys;  // whom it has knocked out, and what that paid

    bool at_cards = false;   // its table deals real hands, so chance leaves it alone
    bool forfeits = false;   // a scenario wants it to lose its chips after the hand
    std::string last_cards;  // with the board: "As Kd 7c ..."

    int out_as = 0;  // 1: the first to be out; 0: still in
    int place = 0;   // known, and paid, once the entry is out and nobody can enter any more
    Prize prize;
    int badge = 0, frame = 0;  // an achievement that it has brought, and the level of that one's new frame
    int climbed = 0;           // places in the rankings

    bool IsIn() const { return out_as == 0; }
};

// The books of one tournament: who is in it, with how many chips, at which table, and who has won what. It
// deals no cards. Whoever plays it reports with MoveChips and KnockOut.
class Tournament {
public:
    using State = packets::tour::_e_state;  // view, reg, play, pause (a first day is over) or end

    Tournament(int32_t number, TournamentTerms terms, int64_t start, int64_t now);

    const int32_t number;
    const TournamentTerms terms;
    std::vector<Tournament*> stages;  // of a tournament of several days: all of them, the final last
    // An entry's play here is over: it is out, has won, or goes on in the next stage.
    std::function<void(Tournament&, Entry&)> on_done;
    // Called off. All stakes are back.
    std::function<void(Tournament&)> on_cancelled;

    // Withdrawn or called off: the entry is about to cease to exist.
    std::function<void(Tournament&, Entry&)> on_gone;

    // Opens registration, starts, and ends a first day, when their time has come.
    void AdvanceTo(int64_t utc);
    void StartAt(int64_t utc);  // only one that hasn't started

    packets::_e_lcs_err_t Enter(User& user, const Stake& stake);
    packets::_e_lcs_err_t Withdraw(User& user);
    void Cancel();

    void MoveChips(Entry& from, Entry& to, int64_t chips);
    // The winner gets the chips and the bounty. Tables are evened out, and the last one in has won.
    void KnockOut(Entry& loser, Entry& winner);
    // Each costs a buy-in without the fee, which goes into the pool. False when the money is lacking.
    bool Rebuy(Entry& entry, int count);
    bool AddOn(Entry& entry);                  // all that are left at once
    int RebuysLeft(const Entry& entry) const;  // none once registration has closed
    bool MayAddOn(const Entry& entry) const;   // in the break before it closes
    // Stops the levels' clock for so long.
    void Rest(int64_t seconds);
    void CloseRegistration();
    void EndFirstDay();

    State state() const { return state_; }
    bool HasStarted() const { return state_ != State::view && state_ != State::reg; }
    bool IsRunning() const { return state_ == State::play; }
    bool IsOver() const { return state_ == State::end; }
    bool cancelled() const { return cancelled_; }
    bool TakesEntries() const;
    bool IsClosed() const { return closed_; }
    bool IsOnBubble() const;  // the next one out is the last without a prize, and there are several tables
    bool IsProtected(const Entry& entry) const;  // it was out on the bubble, and got its buy-in back
    int BreakLeft() const;                       // in seconds; 0 outside a break

    int64_t now() const { return now_; }
    int64_t start() const { return start_; }
    int64_t end() const { return end_; }  // 0 until then
    int64_t OpensAt() const { return opens_; }
    int64_t LateUntil() const { return EndOfLevel(terms, start_, terms.late_levels) + rested_; }
    int64_t Played() const;
    int Level() const;
    int SecondsToNextLevel() const;

    const std::list<Entry>& entries() const { return entries_; }
    const Entry* LastEntryOf(const User& user) const;
    Entry* LastEntryOf(const User& user);
    std::vector<Entry*> StillIn();
    int Remaining() const { return int(entries_.size()) - out_; }
    int TableCount() const { return IsRunning() ? (Remaining() + terms.seats - 1) / terms.seats : 0; }
    // The largest stack first, the first one out last.
    std::vector<const Entry*> Standings() const;
    const Entry* Winner() const;

    int BuyIns() const;
    int64_t ChipsBought() const;
    int64_t Pool() const;  // without the bounties
    int64_t BountyPool() const { return BuyIns() * terms.Bounty(); }
    std::vector<Prize> Prizes() const;  // none on a first day
    int PaidPlaces() const { return int(Prizes().size()) - ProtectsBubble(); }

private:
    packets::_e_lcs_err_t WhyNot(const User& user, int buy_ins) const;
    bool ProtectsBubble() const;
    bool Buy(Entry& entry, int count, int64_t chips);
    void Start();
    void Finish();
    void Seat();
    void PayPlaces();
    void Qualify(const Entry& survivor);

    State state_ = State::view;
    int64_t now_, start_, opens_, end_ = 0;
    bool closed_ = false, cancelled_ = false, had_add_on_break_ = false;
    int64_t rested_ = 0, rest_ends_ = 0;
    std::list<Entry> entries_;
    int out_ = 0;
};

}  // namespace sandbox
