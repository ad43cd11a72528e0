#pragma once

#include "sandbox/server/game_server.h"
#include "sandbox/table/hand_in_play.h"
#include "sandbox/table/seating.h"

namespace sandbox {

// A hold'em table for money. Hands are dealt while somebody watches.
class RingTable : public Table {
public:
    RingTable(World& world, int32_t number, const Tables::Option& option);

    void OnEnter(Watcher& watcher, const packets::P_Connect_REQ& request) override;
    Outcome OnPacket(Watcher& watcher, const Packet& packet) override;
    void OnLeave(Watcher& watcher) override;
    void OnLost(Watcher& watcher) override;

    const Ring& ring() const { return ring_; }
    Seating& seating() { return seating_; }
    // None before the first one, and while there are too few players.
    HandInPlay* hand() { return hand_.get(); }
    int64_t Chips() const;  // all that lie on the table
    // The number of the last hand, as clients show it. The table's own number is in it.
    int64_t LastHand() const { return number_ * int64_t{1'000'000} + hands_; }

    // The client has shown the last hand's result, or never will.
    void OnResultShown(const Watcher& watcher);
    void SetInFront(const Watcher& watcher, bool in_front);
    // To a client that has dropped what it had.
    void SendTable(Watcher& watcher);

    int64_t ante = 0;  // of the hands to come; options have none

private:
    void SeatHousePlayers();
    void SendOption(Watcher& watcher) const;
    void SendTableData(Watcher& watcher);
    void CatchUp(Watcher& watcher) const;

    std::vector<Hand::Player> ReadyPlayers() const;
    void PlanHand();
    void StartHand();
    Deck NextDeck(const std::vector<Hand::Player>& players) const;
    void AfterHand();

    World& world_;
    const int32_t number_;
    const Tables::Option& option_;
    Ring ring_;
    Seating seating_{world_, ring_, option_, number_};
    std::unique_ptr<HandInPlay> hand_;
    int64_t hands_ = 0;
    int dealer_ = -1;
    Timer next_hand_;
};

// Tells the order of the cards of every hand, so that it can be dealt again.
uint64_t SeedOfHand(uint64_t world_seed, int64_t hand_number);

}  // namespace sandbox
