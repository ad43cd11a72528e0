#include "tournament/spin/wheels/spin_and_go_wheel.h"

namespace devtools {

// The wheel of the pick-and-go games, one animation after another.
class TestSpinAndGoWheel : public engine::Component {
public:
    using State = tournament::SpinAndGoWheel::State;
    void OnFirstRun() override { Play(State::Waiting); }
    void Play(State state) { spinWheel->DoTestStep(state); }

private:
    engine::Ref<tournament::SpinAndGoWheel> spinWheel;
    EXPOSE(TestSpinAndGoWheel, spinWheel, Play)
};

}  // namespace devtools
