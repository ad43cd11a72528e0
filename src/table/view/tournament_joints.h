// What a table's screen asks about tournaments, beyond its own record.
#pragma once

#include <optional>

#include "net/packets/shared/enums.h"
#include "studio/hook.h"
#include "table/model/types.h"

namespace table {

struct TournamentStatus {
    bool ended = false;
    bool on_break = false;
    bool in_the_money = false;
};

// By the tournament's number. Nothing for one that isn't known.
inline studio::Hook<std::optional<TournamentStatus>(int32)> StatusOfTournament{
    "TournamentManager.GetTournamentInfo"};
inline studio::Hook<void(int32)> EndTournamentBreak{"TournamentManager.SetBreak"};
inline studio::Hook<bool()> IsExistRakeRace{"TournamentManager.IsExistRakeRace"};
// What a pick-and-go has paid back at the table of that key. It is answered only once.
inline studio::Hook<int64(int64)> TakeSpinAndGoRefund{"SpinAndGoManager.GetRefund"};

constexpr bool IsMultiTable(packets::tour::_e_tour_type type) {
    using enum packets::tour::_e_tour_type;
    return type == mtt_game || type == mtt_game_poker_chip;
}

}  // namespace table
