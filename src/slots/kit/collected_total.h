#pragma once

#include <string>

#include "engine/ui/text.h"
#include "slots/framework/base/types.h"

namespace slots {

// What a feature has collected so far, on the plate below the reels: <CollectedTotal name="total"/>
class CollectedTotal : public engine::Component {
public:
    void Open(int64 coins = 0);
    void Close();
    void Add(int64 amount) { Add(amount, countingTime); }
    void Add(int64 amount, float seconds);  // counts up to it
    int64 Coins() const { return sum; }     // in the server's amounts
    // For what flies to it.
    engine::Vec2 Target() const { return GetObject().ToWorld().Apply(GetObject().Area().Centre()); }

private:
    float countingTime = 0.2f;
    std::string openSound = "slot_collect";
    engine::Ref<engine::Text> text;
    int64 sum = 0;
    EXPOSE(CollectedTotal, countingTime, openSound, text)
};

}  // namespace slots
