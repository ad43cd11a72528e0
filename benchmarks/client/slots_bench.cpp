// The slot machines on the real client: what it costs to open one, and to draw a big win. Both are the
// figures of the slowest machine.
#include <algorithm>
#include <span>

#include "benchmarks/bench.h"
#include "benchmarks/client/timed_play.h"
#include "slots/framework/info/slot_preset_list.h"

namespace bench {
namespace {

struct Cost {
    int machine;
    double enter_ms;  // the longest frame on the way: the one in which it is built and first shown
    double drawn_ms;  // the 99th percentile of the frames of a big win, from the press on
};

Cost Play(TimedPlay& play, int machine) {
    play.frames_ms.clear();
    play.Do("machine " + std::to_string(machine) +
                "\npatience 30\nexpect widget spinButton\nexpect no widget loadingScreen",
            "slots");
    const double enter_ms = *std::ranges::max_element(play.frames_ms);
    play.Do(
        "sandbox give poker_chip 20000\nwait 2\npress myCoin\npress _btnOK\nexpect no widget "
        "_sliderBuyIn\nwait 0.5\nsandbox slot big",
        "slots");
    play.frames_ms.clear();
    play.Do("press spinButton\nwait 7", "slots");
    const auto drawn = play.frames_ms.begin() + ptrdiff_t(play.frames_ms.size() * 99 / 100);
    std::ranges::nth_element(play.frames_ms, drawn);
    return {machine, enter_ms, *drawn};
}

// All machines that players see, one after the other.
const std::vector<Cost>& Costs() {
    static const std::vector<Cost> costs = [] {
        TimedPlay play(TimedPlay::Drawing::ByProcessor);
        std::vector<Cost> all;
        for (const slots::SlotPosterItem& machine : slots::SlotPresetList::Shared().FindShown())
            all.push_back(Play(play, machine.id));
        // What else the computer did meanwhile doesn't count: the slowest ones play again.
        std::ranges::sort(all, std::greater(), &Cost::drawn_ms);
        for (Cost& cost : std::span(all).first(6))
            cost.drawn_ms = std::min(cost.drawn_ms, Play(play, cost.machine).drawn_ms);
        return all;
    }();
    return costs;
}

MEASURE("slots.enter_ms") { return std::ranges::max(Costs(), {}, &Cost::enter_ms).enter_ms; }
MEASURE("slots.drawn_ms") { return std::ranges::max(Costs(), {}, &Cost::drawn_ms).drawn_ms; }

}  // namespace
}  // namespace bench
