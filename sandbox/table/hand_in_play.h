#pragma once

#include <random>

#include "sandbox/table/betting.h"
#include "sandbox/table/ring.h"

namespace sandbox {

class World;

// One hand at a table: asks its players, keeps their time, and tells everybody what happens.
//
// Each step is a function that sends what belongs to it and names the next one: Then(pause, &DealCards). What
// special tables have in addition, such as a straddle or several boards, is a step between two others.
class HandInPlay {
public:
    // `number` is what clients show. `on_end` is called once they have shown the result.
    HandInPlay(World& world, Ring& ring, Hand hand, int dealer, int64_t number, std::function<void()> on_end);

    void Start();
    bool IsShown() const { return state_ == packets::_e_table_state_t::CO_STATE_END; }
    int64_t Pot() const;  // chips that are no longer at the seats; 0 after the result

    void OnBlind(Watcher& watcher, const packets::P_Blind_REQ& request);
    void OnSelect(Watcher& watcher, const packets::P_Select_REQ& request);
    // The client has shown the result, or never will.
    void OnResultShown(const Watcher& watcher);
    // Doesn't wait for a player who has stood up.
    void SkipLeavers();

    // For a client that comes in the middle: the table, and then what its player is asked.
    void Describe(packets::P_Table_Data_INFO& table, const Seat* own) const;
    void AskAgain(Watcher& watcher) const;

private:
    using Step = void (HandInPlay::*)();
    void Then(Clock::Duration pause, Step step);
    void SetState(packets::_e_table_state_t state);

    void SendAntes();
    void AskForBlinds();
    void PayBlind();
    void DealCards();
    void StartTurn();
    void Act(const Choice& choice);
    void EndRound();
    void OpenHands();
    void NextStreet();
    void SendResult(const packets::P_Show_INFO& shown);
    void End();

    Seat& SeatOf(const Hand::Player& player) const { return ring_.seats[size_t(player.seat)]; }
    packets::P_Blind_CMD BlindOf(const Hand::Player& player) const;
    Choice HouseChoice(const Seat& seat);
    packets::P_Time_Data TurnTime() const;
    int FirstToShow() const;
    void OfferAhead();
    void SendMadeHands() const;
    void KeepChips();  // at the seats, as they are now

    World& world_;
    Ring& ring_;
    const int dealer_;
    const int64_t number_;
    const std::function<void()> on_end_;
    Hand hand_;
    std::mt19937_64 random_;  // of the house players

    packets::_e_table_state_t state_{};
    std::vector<const Hand::Player*> owing_;  // who still has to pay a blind
    int asked_ = -1;                          // the seat whose turn runs
    Clock::Duration turn_ends_{0};
    std::vector<int64_t> paid_before_;                   // by each player before this betting round
    std::map<int, packets::_e_select_flag> last_moves_;  // by seat
    std::map<int, packets::RevBtn_t> offered_ahead_;     // by seat
    int last_raiser_ = -1;                               // shows first
    bool open_ = false;                                  // nobody can bet any more, so the hands lie open
    std::vector<const Watcher*> showing_;                // the clients that have to show the result
    Timer timer_;
};

}  // namespace sandbox
