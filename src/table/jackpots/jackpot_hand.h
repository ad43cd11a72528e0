// A hand in which a jackpot was won, as the records of the hand history tell it.
#pragma once

#include <string>
#include <vector>

#include "engine/data/json.h"
#include "net/packets/shared/enums.h"
#include "table/model/types.h"

namespace table {

enum class BBJSTATE { none = 0, winner1 = 250, opponent = 251, rest_of_player = 252, winner2 = 999 };

struct JackpotUserInfo {
    int64 userNumber = 0;
    std::string nickname;
    int32 seat = -1;
    std::vector<uint16> holeCards;
    packets::_e_client_label label{};
    std::string nation;

    // --- In a bad beat
    BBJSTATE state = BBJSTATE::none;
    std::string madeHand;
    bool wonPot = false;
};

struct JackpotHand {
    enum class Kind { AllInOrFold, BadBeat };

    // `list` is the member of that name in the service's reply. A bad beat can have several winners:
    // `subject` is the user number of the one that the hand is shown for.
    static JackpotHand Read(const engine::Json& list, Kind kind, int64 subject = 0);

    // Turned so that the winner has place 0. -1 for a player who has none in a ring of that size.
    int32 DisplaySeat(const JackpotUserInfo& player, int32 seatCount) const;
    // Whether that hole card played no part in the jackpot.
    bool IsDimmed(const JackpotUserInfo& player, size_t card) const;
    const JackpotUserInfo* Find(int64 userNumber) const;

    Kind kind{};
    std::string handNumber, title;
    std::vector<uint16> board;  // of the first run
    std::vector<JackpotUserInfo> players;
    int64 winner = -1;
    std::string winnerName;
    int64 prize = 0;  // in whole units
};

}  // namespace table
