/*
 * Turns its object by full rounds and a number of slices, along an easing drawn at random from the
 * named ones. The whole way is fixed at the start, so later changes to the slice count for the
 * next spin only.
 */
#include "ui/widgets/motion/spin_wheel.h"

#include "engine/data/random.h"

namespace ui {

void SpinWheel::StartWheel(int index, OnAnimationEnd callback) {
    spin_.Stop();
    // Without prizes the slice is 0, which avoids a division by zero.
    const float slice = prizes > 0 ? static_cast<float>(360 / prizes) : 0;
    const float start = GetObject().Rotation();
    // From rotation 0, with item 2 of 8 and 3 seconds, this is 1080 + 90 = 1170 degrees.
    const float turn = playTime * 360 + slice * static_cast<float>(itemNumber) - start;
    const float way = _direction == Direction::Right ? -turn : turn;

    std::vector<engine::Easing> curves;
    std::istringstream names(animationCurves);
    for (std::string name; names >> name;) ParseSetting(name, curves.emplace_back());
    const auto choice = static_cast<size_t>(engine::RandomInteger(0, std::ssize(curves)));
    const engine::Easing curve = curves.empty() ? engine::Easing() : curves[choice];
    const auto set = [this, start, way](double part) {
        // speed scales only the parts before the end; the end is the whole way, whatever speed is.
        const float share = part < 1 ? static_cast<float>(part) * speed : 1;
        GetObject().SetRotation(start + way * share);
    };
    spin_ = Animate(*this, engine::Tween::Number(0, 1, set),
                    {.seconds = playTime, .ease = curve, .done = [index, callback] {
                         if (callback) callback(index);
                     }});
}

}  // namespace ui
