#pragma once

#include "net/packets/shared/enums.h"
#include "studio/hook.h"

namespace session {

// The server is asked for that balance; none stands for all.
inline studio::Hook<void(packets::_e_currency)> BalanceAsked{"BalanceQuestions.OnAsked"};

}  // namespace session
