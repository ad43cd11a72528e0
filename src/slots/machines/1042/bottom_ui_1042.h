#pragma once

#include "slots/kit/collected_total.h"

namespace slots::machine1042 {

// Below the reels while a large piñata is open: how many prizes it may hold, and what they bring.
class BottomUI1042 : public CollectedTotal {
public:
    void SetNum(int32 count);  // opens it at 0
    // What they have brought goes back into the piñata.
    void Empty(float seconds) { Add(-Coins(), seconds); }

private:
    engine::Ref<engine::Text> titleObject;
    EXPOSE(BottomUI1042, titleObject)
};

}  // namespace slots::machine1042
