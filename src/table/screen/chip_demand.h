#pragma once

#include <functional>

#include "table/model/types.h"

namespace table {

// A player who sits without chips is asked for a buy-in, in a tournament for a rebuy, and has so many
// seconds. Whoever tries and gets none is asked again.
void AwaitChips(int64 gcKey);        // he has answered
void EndWaitForChips(int64 gcKey);   // so has the server
void AskForChipsAgain(int64 gcKey);  // while there is time, and once he has read why

// Asks when no box is open any more: the question would keep out of sight why he was refused.
void AskOnceRead(int64 gcKey, std::function<void()> ask);

}  // namespace table
