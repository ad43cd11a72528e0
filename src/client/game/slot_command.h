#pragma once

#include "client/command_line/script.h"

namespace client {

// "machine 1008" leaves the lobby for that slot machine, also for one that isn't in the list yet.
ScriptCommand SlotCommand();

}  // namespace client
