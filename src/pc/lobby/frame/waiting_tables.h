#pragma once

namespace pc {

// For players who have tables come to the front by themselves: the one that has waited longest for him, of
// those that he hasn't seen since. Never over a table where he is deciding.
void BringWaitingTable();

}  // namespace pc
