#pragma once

#include "net/packets/shared/enums.h"
#include "net/session/open_table.h"

namespace app {

// What the settings and keys need to know of an open table beyond the session. The table's model derives from
// it.
class PlayedTable : public session::OpenTable {
public:
    packets::tour::_e_tour_type mTourType{};
    bool mTourIsBountyTounament = false;

    // Wishes of the player, in the PC program.
    bool mPcIsExitAfterHandEnd = false;
    bool mPcIsExitAfterHandEndAllTable = false;
    bool mPcIsSitout = false;
    bool mPcIsSitoutAllTable = false;
};

}  // namespace app
