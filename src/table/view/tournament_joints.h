// What a table's screen asks about tournaments, beyond its own record.
#pragma once

#include "net/packets/shared/enums.h"
#include "table/model/types.h"

namespace table {

constexpr bool IsMultiTable(packets::tour::_e_tour_type type) {
    using enum packets::tour::_e_tour_type;
    return type == mtt_game || type == mtt_game_poker_chip;
}

}  // namespace table
