#pragma once

#include "net/packets/game/play.h"
#include "net/packets/game/seating.h"
#include "sandbox/server/game_server.h"
#include "sandbox/table/ring.h"

namespace sandbox {

class PokerTable;

// Who sits at a ring-game table, and with how many chips. Chips only move between a player's account and
// seat, and never during a hand that the player is in.
class Seating {
public:
    explicit Seating(PokerTable& table);

    void SeatHousePlayer(Seat& seat, const HousePlayer& player);

    void OnSeat(Watcher& watcher, const packets::P_Seat_REQ& request);
    void OnBuyIn(Watcher& watcher, const packets::P_Buyin_REQ& request);
    packets::_e_gcs_err_t OnOption(const Watcher& watcher, const packets::P_Change_User_Option_REQ& request);
    void StandUp(Seat& seat);
    void Free(Seat& seat);  // and pay out its player
    void OnLost(const User& user);

    // What waited for the end of the hand: chips, sitting out, standing up. Who has no chips is asked to buy
    // in.
    void AfterHand();
    // For a client that comes back.
    void AskAgain(Watcher& watcher) const;

private:
    packets::_e_gcs_err_t Check(const User& user, const packets::P_Seat_REQ& request) const;
    packets::_e_gcs_err_t Check(const Seat* seat, const packets::P_Buyin_REQ& request) const;
    void BuyIn(Seat& seat, int64_t chips);
    void AddChips(Seat& seat);
    void TellBuyIn(const Seat& seat, int64_t chips, packets::_e_gcs_err_t code) const;
    void AskToBuyIn(Seat& seat);
    packets::P_Buyin_CMD BuyInOffer(const Seat& seat) const;
    packets::P_CONN_LockList HeldSeat() const;
    void SitOut(Seat& seat);
    void SendAway(Seat& seat);

    PokerTable& table_;
    World& world_;
    Ring& ring_;
    const Tables::Option& option_;
    const int32_t table_number_;
    const packets::_e_currency currency_;
};

}  // namespace sandbox
