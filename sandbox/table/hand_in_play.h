#pragma once

#include <memory>
#include <random>
#include <set>

#include "sandbox/table/betting.h"
#include "sandbox/table/hand_notes.h"
#include "sandbox/table/plans.h"
#include "sandbox/table/ring.h"

namespace sandbox {

class Feature;
class PokerTable;
class World;

// One hand at a table: asks its players, keeps their time, and tells everybody what happens.
//
// Each step is a function that sends what belongs to it and names the next one: Then(pause, &DealCards).
// Between some steps lie named points, at which the table's features have their say: see Feature.
class HandInPlay {
public:
    struct Deed {
        int seat;
        Hand::Street street;
        packets::_e_select_flag flag;
        int64_t added;
    };

    // `on_end` is called once clients have shown the result.
    HandInPlay(PokerTable& table, Hand hand, const Cast& cast, std::function<void()> on_end);

    void Start();

    Hand& hand() { return hand_; }
    const Hand& hand() const { return hand_; }
    int64_t number() const { return number_; }  // as clients show it
    const std::vector<Deed>& deeds() const { return deeds_; }
    const Cast& cast() const { return cast_; }
    bool Wishes(Wish wish) const { return cast_.wish == wish; }
    Seat& SeatOf(const Hand::Player& player) const;
    // The player has folded and goes: the seat is free, and the hand remembers who sat there.
    void LetGo(const Seat& seat);
    // After the result, a seat may be empty or somebody else's.
    bool StillSits(const Hand::Player& player) const;
    const Hand::Player* PlayerOf(const User& user) const;  // null unless dealt in, and still sitting

    bool IsPosting() const { return !owing_.empty(); }
    bool IsDealt() const { return state_ >= packets::_e_table_state_t::CO_STATE_BET_FIRST; }
    bool IsShown() const { return state_ == packets::_e_table_state_t::CO_STATE_END; }
    bool LiesOpen(const Hand::Player& player) const { return open_.contains(player.seat); }
    int Asked() const { return asked_; }                     // the seat whose turn runs, or -1
    Clock::Duration TurnEnds() const { return turn_ends_; }  // without the added time
    int64_t Pot() const;                // chips that are no longer at the seats; 0 after the result
    uint16_t ChanceOf(int seat) const;  // while the hands lie open

    // For features
    void Hold() { held_ = true; }
    void Resume(Clock::Duration pause);
    void KeepChips();  // at the seats, as they are in the hand now
    // Makes the running turn longer. Answers how much of all such time is left.
    std::chrono::seconds AddTime(std::chrono::seconds time);
    int boards = 1;            // that the open hands are run out on
    bool cared_for = false;    // an offer was taken that rules out the others
    bool auto_settle = false;  // chips are taken off the table after the result
    HandNotes notes;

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
    static constexpr std::chrono::seconds kTurn{15};

    using Step = void (HandInPlay::*)();
    using Point = void (Feature::*)(HandInPlay&);
    void Then(Clock::Duration pause, Step step);
    void Reach(Point point, Step next);  // goes on once no feature holds the hand
    void PassPoint();
    void Tell(Point point);  // where features can't hold it
    void SetState(packets::_e_table_state_t state);

    void SendAntes();
    void AskForBlinds();
    void PayBlind();
    void DealCards();
    void StartTurn();
    void WaitForMove();
    void Act(const Choice& choice);
    void EndRound();
    void OpenHands();
    void MakeOffers();
    void RunOut();
    void NextStreet();
    void SendResult(const packets::P_Show_INFO& shown);
    void End();

    packets::P_Blind_CMD BlindOf(const Hand::Player& player) const;
    Choice HouseChoice(const Seat& seat);
    packets::P_Time_Data TurnTime() const;
    int FirstToShow() const;
    void OfferAhead();
    void SendMadeHands() const;

    PokerTable& table_;
    World& world_;
    Ring& ring_;
    const int dealer_;
    const int64_t number_;
    const Cast cast_;
    const std::vector<Feature*> features_;
    const std::function<void()> on_end_;
    Hand hand_;
    std::mt19937_64 random_;            // of the house players
    std::map<int, const User*> users_;  // who was dealt in, by seat
    std::map<int, std::unique_ptr<Seat>> gone_;

    packets::_e_table_state_t state_{};
    std::vector<const Hand::Player*> owing_;  // who still has to pay a blind
    int asked_ = -1;
    Clock::Duration turn_ends_{0};        // without the added time
    std::chrono::seconds added_time_{0};  // to this turn
    std::vector<int64_t> paid_before_;    // by each player before this betting round
    std::vector<Deed> deeds_;
    std::map<int, packets::RevBtn_t> offered_ahead_;  // by seat
    int last_raiser_ = -1;                            // shows first
    std::set<int> open_;                              // the seats whose cards everybody has seen
    packets::P_Win_Prob_INFO chances_;
    std::vector<const Watcher*> showing_;  // the clients that have to show the result

    Point point_ = nullptr;
    size_t next_feature_ = 0;
    Step after_point_ = nullptr;
    bool held_ = false;
    Timer timer_;
};

}  // namespace sandbox
