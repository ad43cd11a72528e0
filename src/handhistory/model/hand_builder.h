#pragma once

#include <string_view>

#include "handhistory/model/hand.h"
#include "net/packets/game/hand_history.h"

namespace handhistory {

using Log = packets::_e_game_log_code;
using Sub = packets::_e_game_log_subcode;

// What the readers of both dialects do alike.
class HandBuilder {
protected:
    HandBuilder(int64 number, int32 game_type, int64 viewer);

    ActionUserInfo* Player(int64 user_no);
    // The player that is there already, or a new one. Null for a row about nobody, and at a full table.
    ActionUserInfo* Seat(int64 user_no, std::string_view nickname);

    // Answers false for a sub-code that marks no street, showdown or end.
    bool PassMarker(Sub marker, std::string_view board, int64 pot);
    // Into the street that runs, if one does.
    void AddAction(const Action& action);
    void AddCareDecision(int64 user_no, bool accepted, std::string_view percent);
    void AddToShowdown(int64 user_no);
    void AddRunWin(size_t run, const Run::Win& win);
    Run& RunAt(size_t run);
    void AddBadBeatShare(Log code, int64 user_no, std::string_view amount);
    void ReadStakes(std::string_view stakes);
    void ReadLabels(std::string_view entries);
    Cards ReadCards(std::string_view text, size_t most);

    // For the amounts that come in hundredths where gold is at stake.
    int64 WholeUnits(int64 amount) const;
    static void Add(int64& sum, int64 amount);  // stops short of an overflow
    static bool IsBadBeatShare(Log code);
    static int32 TimeChipsIn(std::string_view count);

    Hand Finish();

    Hand hand_;
    BettingRound* round_ = nullptr;
    bool in_showdown_ = false;
    int64 antes_ = 0;  // in hundredths
};

}  // namespace handhistory
