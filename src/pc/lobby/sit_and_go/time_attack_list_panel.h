#pragma once

#include "tournament/spin/lobby/time_attack_list_panel.h"

namespace pc {

// The same in the pick-and-go page, with a layout of its own.
class PickAndGoTimeAttackListPanel : public tournament::TimeAttackListPanel {
    EXPOSE(PickAndGoTimeAttackListPanel)
};

}  // namespace pc
