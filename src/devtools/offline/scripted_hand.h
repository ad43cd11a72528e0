#pragma once

#include <map>
#include <string>

#include "devtools/offline/fabricated_packets.h"
#include "net/packets/game/records.h"

namespace devtools {

// A whole hand, from the button to the pot, as a server would send it to a table of six. Seat 1 wins it with
// two pair. The table's sequencer takes care of the pace.
class ScriptedHand {
public:
    explicit ScriptedHand(const TestTableValues& values);
    void Push();

private:
    void SetState(packets::_e_table_state_t state);
    void Number(packets::P_Stage_Number_INFO::StageNo_t type);
    template <class P>
    P Pay(int seat, int64_t chips);  // what the others are told of it
    void PostBlind(int seat, packets::_e_select_flag flag, int64_t chips);
    void DealHands();
    void Deal(const std::string& cards);  // "Kd 7c 2h"
    void Act(int seat, packets::_e_select_flag flag, int64_t chips = 0);
    void EndRound();
    void ShowDown();

    std::map<int, int64_t> stacks_;
    std::map<int, int64_t> bets_;  // of this round
    int64_t pot_ = 0;
    int board_cards_ = 0;
};

}  // namespace devtools
