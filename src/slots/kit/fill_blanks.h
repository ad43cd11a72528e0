#pragma once

#include <string>

#include "slots/framework/base/types.h"

namespace slots {

class ReelGroup;

// After a player has come back, the empty cells of a link's board lie on the machine's own reels. Each
// becomes what its strip has there, or next.
void FillBlanks(const ReelGroup& group, const std::string& blank);

}  // namespace slots
