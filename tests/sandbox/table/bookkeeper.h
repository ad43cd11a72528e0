#pragma once

#include <map>

#include "net/packets/game/hand.h"
#include "net/packets/game/play.h"
#include "net/packets/game/seating.h"
#include "tests/sandbox/table/table_client.h"

namespace sandbox {

// Follows a table by what one client is told, with arithmetic of its own, and complains about everything that
// doesn't fit: the order of the packets, whose turn it is, every amount, and who wins what.
class Bookkeeper {
public:
    explicit Bookkeeper(int64_t user_number) : user_(user_number) {}
    void Take(const Arrived& packet);

    int64_t hand_number = 0;
    int hands = 0;
    int showdowns = 0;
    int run_outs = 0;  // all in before the river
    int side_pots = 0;

private:
    struct Seat {
        int64_t user = 0;
        int64_t chips = 0;
        int64_t bet = 0;   // in this betting round
        int64_t paid = 0;  // in this hand
        bool plays = false;
        bool folded = false;
        bool gone = false;  // stood up
        std::vector<uint16_t> cards;
    };
    struct Row;
    // Who has folded and left may be replaced before the hand is over. His seat stands so much further on.
    static constexpr int kReplaced = 9;
    Seat& DealtInAt(int index) {
        return seats_.at(seats_.contains(index + kReplaced) ? index + kReplaced : index);
    }

    void OnOption(const packets::P_Option_INFO& packet);
    void OnTable(const packets::P_Table_Data_INFO& packet);
    void OnSeat(const packets::P_Seat_INFO& packet);
    void OnBuyIn(const packets::P_Buyin_INFO& packet);
    void OnState(const packets::P_Table_State_INFO& packet);
    void OnNumber(const packets::P_Stage_Number_INFO& packet);
    void OnDealer(const packets::P_Dealer_Seat_INFO& packet);
    void OnSitPlay(const packets::P_Sit_Play_INFO& packet);
    void OnBlindSeat(const packets::P_Blind_Seat_INFO& packet);
    void OnAntes(const packets::P_Ante_INFO& packet);
    void OnBlind(const packets::P_Blind_INFO& packet);
    void OnCards(const packets::P_PCard_INFO& packet);
    void OnBoard(const packets::P_BCard_INFO& packet);
    void OnOwnHand(const packets::P_CardHand_INFO& packet);
    void OnTime(const packets::P_Time_INFO& packet);
    void OnOffer(const packets::P_Select_CMD& packet);
    void OnMove(const packets::P_Select_INFO& packet);
    void OnBets(const packets::P_ChipTable_INFO& packet);
    void OnOpenHand(const packets::P_PCard_Show_INFO& packet);
    void OnChances(const packets::P_Win_Prob_INFO& packet);
    void OnShow(const packets::P_Show_INFO& packet);
    void OnResult(const packets::P_Result_INFO& packet);

    void CheckHand(const packets::P_CardHand& hand, const Seat& seat) const;
    std::map<int, double> Shares() const;
    int NextAfter(int seat) const;
    int Contenders() const;
    int64_t HighestBet() const;
    void Pay(Seat& seat, int64_t chips, int64_t chips_left, int64_t pot_told);

    const int64_t user_;
    std::map<int, Seat> seats_;
    std::vector<uint16_t> board_;
    packets::_e_table_state_t state_{};
    uint32_t last_pid_ = 0;
    int64_t pot_ = 0;
    int64_t big_blind_ = 0;
    int64_t last_raise_ = 0;
    int dealer_ = -1;
    int acted_last_ = -1;
    int turn_ = -1;
    int blinds_to_come_ = 0;
    int opened_ = 0;
};

}  // namespace sandbox
