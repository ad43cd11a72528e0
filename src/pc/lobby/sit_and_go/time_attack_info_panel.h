#pragma once

#include "tournament/spin/lobby/time_attack_info_panel.h"

namespace pc {

// The same in the pick-and-go page, with a layout of its own.
class PickAndGoTimeAttackInfoPanel : public tournament::TimeAttackInfoPanel {
    EXPOSE(PickAndGoTimeAttackInfoPanel)
};

}  // namespace pc
