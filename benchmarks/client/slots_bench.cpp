// A slot machine on the real client: what it costs to open one, and to draw a big win.
#include <algorithm>

#include "benchmarks/bench.h"
#include "benchmarks/client/timed_play.h"

namespace bench {
namespace {

void EnterMachine(TimedPlay& play) {
    play.frames_ms.clear();
    play.Do("machine 1008\npatience 30\nexpect widget spinButton\nexpect no widget loadingScreen", "slots");
}

// The longest frame on the way: the one in which the machine is built and first shown.
MEASURE("slots.enter_ms") {
    TimedPlay play(TimedPlay::Drawing::ByProcessor);
    EnterMachine(play);
    return *std::max_element(play.frames_ms.begin(), play.frames_ms.end());
}

// The 99th percentile of the drawn frames, from the press to the end of the coins.
MEASURE("slots.drawn_ms") {
    TimedPlay play(TimedPlay::Drawing::ByProcessor);
    EnterMachine(play);
    play.Do("wait 1\npress myCoin\npress _btnOK\nexpect no widget _sliderBuyIn\nwait 1\nsandbox slot big", "slots");
    play.frames_ms.clear();
    play.Do("press spinButton\nwait 9", "slots");
    std::sort(play.frames_ms.begin(), play.frames_ms.end());
    return play.frames_ms[play.frames_ms.size() * 99 / 100];
}

}  // namespace
}  // namespace bench
