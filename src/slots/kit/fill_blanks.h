#pragma once

#include <string>

#include "slots/framework/machine/types.h"

namespace slots {

class MachineItemGroup;
class ReelGroup;

// After a player has come back, the empty cells of a link's board lie on the machine's own reels. Each
// becomes what its strip has there.
void FillBlanks(const ReelGroup& group, const std::string& blank);

// Nor has he a board from before the feature. After it, any symbols from `first` to `last` lie there.
void FillUnsavedBoards(const MachineItemGroup& machines, int32 first, int32 last);

}  // namespace slots
