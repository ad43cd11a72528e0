// Two thumbs that press, slide and lift off at random.
#pragma once
#include <random>

#include "engine/ui/button.h"
#include "engine/ui/testing.h"

namespace harness {

class TwoThumbs {
public:
    explicit TwoThumbs(engine::TestScreen& screen, unsigned seed = 1) : screen_(screen), dice_(seed) {}

    // One thing that one of them does. `name` says what a press would cost at this moment. `named` is, before
    // a thumb lifts off, what that was as it came down.
    template <class Name>
    void Act(const Name& name, int64_t& named) {
        const size_t thumb = dice_() % 2;
        std::optional<Hold>& hold = holds_[thumb];
        if (!hold) {
            const std::vector<Vec2> places = Places();
            if (places.empty()) return;
            hold = Hold{places[dice_() % places.size()], name()};
            Feed(thumb, PointerEvent::Kind::Press, hold->at);
        } else if (dice_() % 3 == 0) {
            hold->at = hold->at + Vec2{float(dice_() % 160) - 80, float(dice_() % 60) - 30};
            Feed(thumb, PointerEvent::Kind::Move, hold->at);
        } else {
            const Hold was = *std::exchange(hold, std::nullopt);
            named = was.named;
            Feed(thumb, PointerEvent::Kind::Release, was.at);
        }
    }
    double Pause() { return 0.02 + double(dice_() % 40) / 100; }

private:
    using Vec2 = engine::Vec2;
    using PointerEvent = engine::PointerEvent;
    struct Hold {
        Vec2 at;
        int64_t named;
    };
    // Of all that a press would reach, in pixels from the upper left corner.
    std::vector<Vec2> Places() const {
        std::vector<Vec2> places;
        for (const auto& control : screen_.canvas.GetAllBelow<engine::Control>()) {
            const engine::Object& object = control->GetObject();
            const Vec2 middle = object.ToWorld().Apply(object.Area().Centre()),
                       screen = screen_.world.ScreenSize();
            const auto hit = screen_.ui.input.HitTest(middle);
            if (hit && hit->IsBelow(object))
                places.push_back({middle.x + screen.x / 2, screen.y / 2 - middle.y});
        }
        return places;
    }
    void Feed(size_t thumb, PointerEvent::Kind kind, Vec2 at) {
        PointerEvent event{kind, at};
        event.finger = int64_t(thumb);
        screen_.ui.input.Feed(event);
    }

    engine::TestScreen& screen_;
    std::mt19937 dice_;
    std::array<std::optional<Hold>, 2> holds_;
};

}  // namespace harness
