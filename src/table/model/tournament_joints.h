// What a table's screen asks about tournaments, beyond its own record.
#pragma once

#include <memory>

#include "net/packets/game/tournament.h"
#include "studio/hook.h"
#include "table/model/table_info.h"

namespace table {

constexpr bool IsMultiTable(packets::tour::_e_tour_type type) {
    using enum packets::tour::_e_tour_type;
    return type == mtt_game || type == mtt_game_poker_chip;
}

// What the player calls it. The tables of a large tournament have no names of their own.
inline const std::string& NameOf(const TableInfo& table) {
    return IsMultiTable(table.mTourType) ? table.mTourName : table.mName;
}

// On a phone: the player leaves a seat that plays on without them.
inline studio::Hook<void(const TableInfo&)> KeepSeatCall{"SeatCalls.Keep"};

// In the PC program's lobby process: a table's window is about to show this to the player.
inline studio::Hook<void(int64 gcKey, int32 tournament, std::shared_ptr<const packets::P_TGM_Reward_NOTI>)>
    NoteResultInWindow{"UnreadResults.Note"};

}  // namespace table
