// What the shared popups ask before they open a table. The tables' model, which stands above them, answers.
#pragma once

#include "net/packets/shared/enums.h"
#include "studio/hook.h"

namespace app {

// Whether that tournament, or with `tournament` 0 that table, is open already. With `tell` the player is told
// so. The PC lobby brings a tournament's window to the front instead.
inline studio::Hook<bool(packets::_e_si_no game, packets::int32 table, packets::int32 tournament, bool tell)>
    CheckOpenedTable{"TableCommonFuction.CheckOpenedTable"};

// The slot for one more table, or -1. With `tell` the player is then told of the limit.
inline studio::Hook<packets::int32(bool isMTT, bool tell)> GetEmptyTableIndex{
    "TableCommonFuction.GetEmptyTableIndex"};

}  // namespace app
