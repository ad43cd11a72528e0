// Hands for those who draw the screens, and for tests. The viewer is user 1.
#pragma once

#include "handhistory/model/hand.h"

namespace handhistory {

enum class SampleHand { AllIn, RunTwice, BadBeatJackpot, AllInOrFold };

Hand MakeSampleHand(SampleHand which);
// Gives the open screens the portraits of their players, as a server would.
void SendSamplePortraits();

}  // namespace handhistory
