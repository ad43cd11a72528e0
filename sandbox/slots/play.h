#pragma once

#include <deque>
#include <random>
#include <set>

#include "sandbox/server/clock.h"
#include "sandbox/server/user.h"
#include "sandbox/slots/machine.h"

namespace sandbox::slots {

constexpr int64 kCoinsOfPokerChip = 1'000;

// One player at one machine. What is in progress stays when the player leaves; the coins go along, but for
// what doesn't make a poker chip.
class Play {
public:
    Play(User& user, const Machine& machine);

    EnterData Entry() const;
    BetData SetBet(int64 total_bet);
    // A plain one at the bet that holds; any other bet is refused.
    P_SLOT_SPIN_REQ NewSpin() const;
    // Nothing: it can't be paid, or isn't on offer.
    std::optional<SpinData> TakeSpin(const P_SLOT_SPIN_REQ& request);
    std::optional<ChoiceData> Choose(const P_SLOT_CHOICE_REQ& request);
    std::optional<SpecialData> Act(const P_SLOT_SPECIAL_REQ& request);
    void Open();  // a new visit
    bool BuyIn(uint64 poker_chips);
    void CashOut();

    bool IsInFeature() const { return state_.IsInFeature(); }

    User& user;
    const Machine& machine;
    string uuid;  // of the present visit; none: the player has left
    int64 coins = 0;

private:
    void ChangeBet(int64 total_bet);
    void CountTime();
    List<int64> Jackpots(int64 bet) const;
    List<int64> AverageJackpots() const;
    int64 AverageBet() const { return machine.average_bet ? machine.average_bet(state_) : 0; }
    int64 BetOfSpin() const { return AverageBet() > 0 ? AverageBet() : state_.bet; }
    BuyData Offers() const;
    const Feature* ChooseFeature(const P_SLOT_SPIN_REQ& request, bool is_paid);

    State state_;
    Clock::Duration last_seen_;
    std::mt19937_64 random_;
};

// Of a player.
struct Plays {
    std::map<int32, Play> all;
    int32 last_machine = 0;

    Play* Find(int64 machine, std::string_view uuid);  // null: no visit of this name
};
Play& PlayAt(User& user, const Machine& machine);

// Of the world.
struct SlotHall {
    std::deque<std::string> next_features;                    // of the next spins, whoever spins
    std::map<int32, _e_un_proceed_msg_type> closed;           // machines, and why
    std::set<int32> on_list;                                  // none: all that are for players
    std::map<int32, std::vector<int32>> spins_since_jackpot;  // of each machine and grade
    int32 parts = 1;                   // that results come in; long ones always come in several
    P_SLOT_LOSS_LIMIT_RES loss_limit;  // of everybody
};

}  // namespace sandbox::slots
