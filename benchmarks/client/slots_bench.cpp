// The slot machines on the real client: what it costs to open one, and to draw a big win. Both are the figures
// of the slowest machine.
#include <algorithm>
#include <numeric>

#include "benchmarks/bench.h"
#include "benchmarks/client/timed_play.h"
#include "slots/framework/info/slot_preset_list.h"

namespace bench {
namespace {

double Longest(const TimedPlay& play) {
    return *std::max_element(play.frames_ms.begin(), play.frames_ms.end());
}

void EnterMachine(TimedPlay& play, int number) {
    play.frames_ms.clear();
    play.Do("machine " + std::to_string(number) +
                "\npatience 30\nexpect widget spinButton\nexpect no widget loadingScreen",
            "slots");
}

struct Cost {
    int machine;
    double enter_ms;  // the longest frame on the way: the one in which it is built and first shown
    double frame_ms;  // the mean one while it stands there
};

// All that players see, entered one after the other.
const std::vector<Cost>& CostOfEach() {
    static const std::vector<Cost> costs = [] {
        std::vector<Cost> each;
        TimedPlay play(TimedPlay::Drawing::ByProcessor);
        for (const slots::SlotPosterItem& machine : slots::SlotPresetList::Shared().FindShown()) {
            EnterMachine(play, machine.id);
            const double enter_ms = Longest(play);
            play.frames_ms.clear();
            play.Do("wait 0.5", "slots");
            const double sum = std::accumulate(play.frames_ms.begin(), play.frames_ms.end(), 0.0);
            each.push_back({machine.id, enter_ms, sum / double(play.frames_ms.size())});
        }
        return each;
    }();
    return costs;
}

MEASURE("slots.enter_ms") {
    return std::ranges::max(CostOfEach(), {}, &Cost::enter_ms).enter_ms;
}

// The 99th percentile of the drawn frames, from the press to the end of the coins.
double DrawnMs(int machine) {
    TimedPlay play(TimedPlay::Drawing::ByProcessor);
    EnterMachine(play, machine);
    play.Do("wait 1\npress myCoin\npress _btnOK\nexpect no widget _sliderBuyIn\nwait 1\nsandbox slot big", "slots");
    play.frames_ms.clear();
    play.Do("press spinButton\nwait 9", "slots");
    std::sort(play.frames_ms.begin(), play.frames_ms.end());
    return play.frames_ms[play.frames_ms.size() * 99 / 100];
}

// The three that cost most at rest have the most to draw in a win, too.
MEASURE("slots.drawn_ms") {
    std::vector<Cost> costs = CostOfEach();
    std::ranges::sort(costs, std::greater(), &Cost::frame_ms);
    double slowest = 0;
    for (size_t i = 0; i < 3; ++i) slowest = std::max(slowest, DrawnMs(costs.at(i).machine));
    return slowest;
}

}  // namespace
}  // namespace bench
