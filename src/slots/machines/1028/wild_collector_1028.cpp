/*
 * Marks a wild's cell as used, sends a flight to the pot and raises OnArrived when it lands.
 * Collect doesn't ask CanCollect itself, so a caller that may meet a cell twice has to do so
 * first.
 */
#include "slots/machines/1028/wild_collector_1028.h"

namespace slots::machine1028 {

// The further out the reel, the rounder the way.
void WildCollector1028::Collect(engine::Vec2 symbolPos, engine::Vec2 pot, int32 col, int32 row) {
    collected.insert({col, row});
    const bool isOuter = col == 0 || col == 4, isMiddle = col == 2;
    const Flight flight{.min = isOuter    ? 0.7f
                               : isMiddle ? -0.3f
                                          : 0.4f,
                        .max = isOuter    ? 1
                               : isMiddle ? 0.3f
                                          : 0.6f};
    effects->Fly(symbolPos, pot, flight, [this] { OnArrived.Raise(); });
}

}  // namespace slots::machine1028
