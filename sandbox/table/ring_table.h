#pragma once

#include "sandbox/table/poker_table.h"
#include "sandbox/table/seating.h"

namespace sandbox {

// A table for money: players sit down and buy in as they like, and house players keep them company.
class RingTable : public PokerTable {
public:
    RingTable(World& world, int32_t number, const Tables::Option& option);

    Seating& seating() { return seating_; }
    void StandUp(Seat& seat) override { seating_.StandUp(seat); }
    void OnLeaverFolded(Seat& seat) override { seating_.Free(seat); }
    void OnEnter(Watcher& watcher, const packets::P_Connect_REQ& request) override;
    void OnLost(Watcher& watcher) override;

private:
    Outcome OnOwnPacket(Watcher& watcher, const Packet& packet) override;
    void AddToOption(packets::P_Option_INFO& info) const override;
    void AskAgain(Watcher& watcher) const override { seating_.AskAgain(watcher); }
    void BetweenHands() override { seating_.AfterHand(); }
    void OnDeserted() override;

    void SeatHousePlayers();
    void CloseIfUnused();

    Seating seating_{*this};
    Timer closing_;
};

}  // namespace sandbox
