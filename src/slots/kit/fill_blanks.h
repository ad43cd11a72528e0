#pragma once

#include <string>

namespace slots {

class ReelGroup;

// After a player has come back, the empty cells of a link's board lie on the machine's own reels. Each
// becomes what its strip has there.
void FillBlanks(const ReelGroup& group, const std::string& blank);

}  // namespace slots
