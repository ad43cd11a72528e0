/*
 * Sends one low-priority entry to the game log for each switch that is turned, with the user's
 * number.
 */
#include "pc/lobby/streaming/broadcast_log.h"

#include "app/account/account_manager.h"
#include "platform_sdk/log/ov_log.h"

namespace pc {

// Turning Cover off sends mode 2 and status 0. The numbers come from the enum, so reordering it
// would change what is logged.
void LogBroadcast(BroadcastSwitch which, bool on) {
    orvane::OVLog::SendGameLog("option", "broadcast", orvane::EventLevel::VeryLow,
                               {{"broadcast_mode", int(which)},
                                {"broadcast_status", int(on)},
                                {"table_session_no", 0},
                                {"user_id", app::AccountManager::Instance()->userNumber}});
}

}  // namespace pc
