#include "benchmarks/bench.h"
#include "engine/core/world.h"

namespace engine {
namespace {

class Waiter : public Component {
public:
    bool done = false;
    Routine WaitLong() { co_await Seconds(1e9); }
    Routine WaitFor() {
        co_await Until([this] { return done; });
    }
    EXPOSE(Waiter)
};

// One frame in which 1,000 routines wait, half of them for a condition.
MEASURE("engine.routines_ms") {
    World world;
    for (int i = 0; i < 500; ++i) {
        Waiter& waiter = world.ServiceRoot().AddChild("waiter").Add<Waiter>();
        waiter.Start(waiter.WaitLong());
        waiter.Start(waiter.WaitFor());
    }
    constexpr int kFrames = 100;
    return bench::BestMs([&] {
               for (int i = 0; i < kFrames; ++i) world.Step(1 / 60.0);
           }) /
           kFrames;
}

}  // namespace
}  // namespace engine
