// The mouse as his hand moves it: in steps, while things change below it.
#include "client/command_line/sight.h"
#include "engine/ui/toggle.h"
#include "sandbox/server/world.h"
#include "sandbox/table/turn_notes.h"
#include "table/input/action_button.h"
#include "tests/harness/play_test.h"
#include "tests/harness/windows/table_windows.h"

namespace pc {
namespace {

using engine::Vec2;
using Pointer = engine::PointerEvent::Kind;

// He plays until the clock stands where a test wants it, and then moves the pointer by pixels, one
// event in each frame.
class HandOnTheMouse : public harness::PcPlayTest {
protected:
    // Plays until he is in a turn that the clock ends by a check, as a fold would leave nothing to choose.
    void AwaitEndOfCheck(double seconds_left) {
        constexpr double kTurn = 15;
        // The button may be out of sight, and then this is no turn for a check.
        const auto may_check = [] {
            const engine::Object* button = client::FindInSight("call/_actionBtns");
            return button && button->Get<table::ActionButton>()->GetButtonFlag() ==
                                 packets::_e_select_flag::CO_BTN_CHECK;
        };
        // Asking has an effect: as long as he can't check, each try presses an action button, so
        // that the hands go on.
        const auto plays_on = [&] {
            if (Window(1)->Ask(may_check)) return true;
            Do("try call/_actionBtns");
            return false;
        };
        ASSERT_TRUE(Until(plays_on, 300));
        // The clock counts milliseconds, the wait seconds. With 0.3 s to be left and 2 s of the
        // turn gone, he waits 15 - 0.3 - 2 = 12.7 s.
        const int64_t began = Sandbox().parts.Get<sandbox::TurnNotes>().turns.back().began;
        Wait(kTurn - seconds_left - double(Sandbox().clock.Now().count() - began) / 1000);
    }
    Vec2 PlaceOf(const std::string& name) {
        // This runs in the window, so the name goes along as an argument. It must be in sight
        // there.
        const auto place = [](const std::string& name) {
            return client::PixelOf(*client::FindInSight(name));
        };
        return Window(1)->Ask(place, name);
    }
    void Feed(Pointer kind, Vec2 at) {
        const auto feed = [](Pointer kind, Vec2 at) {
            engine::Ui::Get().input.Feed({.kind = kind, .position = at});
        };
        Window(1)->Ask(feed, kind, at);
        Frame();
    }
};

TEST_F(HandOnTheMouse, GoesFromTheSliderToRaiseAsHisTimeRunsOut) {
    constexpr int kSteps = 15;  // one in each frame
    EnterLobby();
    Do("sandbox features off\npatience 60\npress _btnTableList_holdem\npress _btn_enterGroup\nwindow 1\n"
       "until _btnOK\n try _btnEmptyState\n wait 0.5\nend\npress _btnOK");
    for (const double too_late : {0.05, 0.1, 0.15, 0.2}) {
        // The way takes kSteps frames, and he sets out with `too_late` less than that on the
        // clock, so he arrives after the turn has ended. If 15 frames took 0.5 s, he would start
        // with 0.3 s left for 0.2.
        AwaitEndOfCheck(double(kSteps) / kFramesPerSecond - too_late);
        // Both are looked up before he moves, as the turn's controls may be gone when he arrives.
        const Vec2 slider = PlaceOf("_stackSlider"), raise = PlaceOf("_confirmBtn");
        // From 1 to kSteps, so that the last step lies exactly on the button.
        for (int step = 1; step <= kSteps; ++step)
            Feed(Pointer::Move, slider + (raise - slider) * (1.f * step / kSteps));
        Feed(Pointer::Press, raise);
        Feed(Pointer::Release, raise);
        Do("expect widget _toggleAllin");
        // Once the turn is over, this toggle is in sight. The late click must not have ticked it.
        const auto is_ticked = [] {
            return client::FindInSight("_toggleAllin")->Get<engine::Toggle>()->On();
        };
        ASSERT_FALSE(Window(1)->Ask(is_ticked)) << "he clicked " << too_late << " s too late";
    }
}

}  // namespace
}  // namespace pc
