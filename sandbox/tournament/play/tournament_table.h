#pragma once

#include "sandbox/table/poker_table.h"
#include "sandbox/tournament/rules/tournament.h"

namespace sandbox {

class Floor;

// A table of a tournament at which cards are dealt. The books say who should sit here and with how many
// chips, and may change their mind at any time; the table follows them between hands.
class TournamentTable : public PokerTable {
public:
    TournamentTable(Floor& floor, int index, const Tables::Option& option);

    Floor& floor() const { return floor_; }
    Tournament& book() const { return book_; }
    int index() const { return index_; }  // as the books count
    bool IsAtRest() const { return at_rest_; }
    bool Holds(const Entry& entry) const { return SeatIndexOf(entry) >= 0; }
    bool HoldsClient() const;

    // Only at rest: takes the stacks from the books, deals with those who have none, and lets go of who is
    // out or belongs elsewhere.
    void FollowBooks();
    // At any time, if the seat is free.
    void Admit(Entry& entry);
    void Dismiss(const Entry& entry);
    using PokerTable::PlanHand;

    // 0 unless the table waits for the entry to rebuy or give up.
    int SecondsToRebuy(const Entry& entry) const;
    void DeclineRebuy(const Entry& entry);
    void SitOut(Seat& seat, bool sits_out);
    void OnBack(const Entry& entry);  // its client has come

    std::string Name() const override { return book_.terms.name; }
    int32_t TournamentNumber() const override { return book_.number; }
    void StandUp(Seat&) override {}  // leaving the table isn't leaving the tournament
    std::optional<Choice> ForcedMove(const Seat& seat) const override;
    void OnTurnMissed(Seat& seat) override;
    void BeforeResult(HandInPlay& play) override;

private:
    struct Place {
        Entry* entry = nullptr;
        int64_t brought = 0;  // into the hand
        int64_t lost = 0;     // the stack that the last hand began with
        Entry* beaten_by = nullptr;
        int rebuys = 0, add_ons = 0;  // whose chips lie on the table
        std::optional<Clock::Duration> decides_until;
        bool away = false;  // sits out for want of a client
    };

    Outcome OnOwnPacket(Watcher&, const Packet&) override { return Outcome::unknown; }
    void AddToEntry(packets::P_Table_Enter_Start_INFO& start) const override;
    void AddToOption(packets::P_Option_INFO& info) const override;
    void AddToData(packets::P_Table_Data_INFO& data) const override;
    void AskAgain(Watcher& watcher) const override;
    bool MayDeal() const override;
    bool IsDealtIn(const Seat&) const override { return true; }
    void BeforeHand() override;
    void BetweenHands() override;

    int SeatIndexOf(const Entry& entry) const;
    void TakeBlinds();
    void CountSitOut(Entry& entry);
    void TakeStack(Seat& seat, Place& place);
    bool StaysWithoutChips(Place& place);
    void KnockOutTheBroke();
    void Tell(const Seat& seat, bool adds, packets::_e_seat_state_t state) const;

    Floor& floor_;
    Tournament& book_;
    const int index_;
    std::vector<Place> places_;  // by seat
    bool at_rest_ = true;
    int round_ = 0;  // of the floor, in which it dealt its last hand
};

// Who gets the chips of an entry that forfeits: a neighbour, if there is one. Null when all others forfeit
// too.
Entry* HeirOf(Tournament& book, const Entry& entry);

}  // namespace sandbox
