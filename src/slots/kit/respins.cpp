/*
 * Plays respins in a loop that waits for each spin of the grid to end before the next may begin.
 * The cells held before and after a spin are compared, and a gain refills the counter.
 */
#include "slots/kit/respins.h"

#include "slots/framework/base/sound/sound_system.h"

namespace slots {

engine::Routine PlayRespins(LinkGrid& grid, RespinCounter& respins,
                            std::function<LinkGrid::Landing(int32 respin)> landing,
                            std::function<engine::Routine(int32 landed)> between,
                            std::function<bool()> isComplete) {
    const auto goes_on = [&] {
        return respins.Left() > 0 && !grid.IsFull() && !(isComplete && isComplete());
    };
    // With 3 respins and nothing landing, the counter goes 2, 1, 0 and the loop ends after the
    // third.
    for (int32 respin = 1; goes_on(); ++respin) {
        const size_t before = grid.HeldCells().size();
        respins.Use();
        SoundSystem::PlayEffect("slot_spin");
        co_await grid.Spin(landing(respin));
        const int32 landed = int32(grid.HeldCells().size() - before);
        if (landed > 0) respins.Refill();
        if (between) co_await between(landed);
    }
}

}  // namespace slots
