/*
 * Moves a coin through a chain of tweens in which each step starts the next when it is done: along
 * the path, then a hop with a turn, then out of sight. DoScale puts a swelling before it. Play
 * resets the coin first, and hiding the component breaks the chain.
 */
#include "ui/widgets/motion/coin_acquire_effect.h"

#include "engine/anim/tween.h"

namespace ui {

using engine::Tween;
using engine::Vec2;

void CoinAcquireEffect::Play() {
    if (!coin || _path.size() < 2) return;
    // Stopped first, so that the steps of an earlier run don't pull at the coin along with the new
    // ones.
    Tween::StopAll(*coin);
    coin->SetWorldPosition(_path[0]->WorldPosition());
    // An earlier run leaves the coin at the narrow width that DoJump ends with.
    coin->SetScale(1);
    coin->SetActive(true);
    DoMove();
}

void CoinAcquireEffect::DoScale() {
    if (!coin || _path.size() < 2) return;
    coin->SetScale(1);
    Animate(*coin, Tween::Scale(_toScale),
            {.seconds = 0.5, .ease = engine::Ease::Punch, .done = [this] { DoMove(); }});
}

void CoinAcquireEffect::DoMove() {
    std::vector<Vec2> points;
    // The places are read now, before the delay of 2 seconds; points that move later aren't
    // followed.
    for (const engine::Ref<engine::Object>& point : _path) points.push_back(point->WorldPosition());
    Animate(*coin, Tween::Path(std::move(points)),
            {.seconds = 0.5, .delay = 2, .ease = engine::Ease::OutQuad, .done = [this] { DoJump(); }});
}

void CoinAcquireEffect::DoJump() {
    constexpr float kJump = 50;        // layout units
    constexpr float kEdgeOn = -0.17f;  // the width of a coin that is turned by 100 degrees
    const Vec2 place = coin->WorldPosition();
    // Hop and turn begin together. The hop lands where it began after 0.15 seconds, and the coin
    // goes off when the turn ends at 0.5.
    engine::Sequence()
        .Then(*coin, Tween::Jump(place, kJump * coin->Parent()->ToWorld().d), {.seconds = 0.15})
        .With(*coin, Tween::Scale({kEdgeOn, 1}), {.seconds = 0.5})
        .Call([this] { coin->SetActive(false); })
        .Start(*coin);
}

void CoinAcquireEffect::OnHidden() {
    if (coin) Tween::StopAll(*coin);
}

}  // namespace ui
