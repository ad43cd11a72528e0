#pragma once

#include <functional>

#include "table/model/types.h"

namespace table {

// Chips for a seat are paid for once: from the press until the server has said what becomes of them.
// Meanwhile nobody is asked for any, as what asks may have been sent before the answer.
//
// But who has lost all in a tournament is out if he doesn't pay in time, and a request may get lost. So he is
// asked again after half of that time. He can't pay twice: a rebuy is refused to whoever has chips by then.
bool AwaitChips(int64 gcKey);  // he pays for some. False: some are on their way, so send nothing
bool AwaitsChips(int64 gcKey);
void OnRebuyDemanded(int64 gcKey);  // he has lost all, maybe while some are on their way
void EndWaitForChips(int64 gcKey);  // the server has answered

// A player who sits without chips is asked for a buy-in, in a tournament for a rebuy, and has so many
// seconds. Whoever tries and is refused is asked again, while there is time, and once he has read why.
void AskForChipsAgain(int64 gcKey);

// Asks when no box is open any more: the question would keep out of sight why he was refused.
void AskOnceRead(int64 gcKey, std::function<void()> ask);

}  // namespace table
