/*
 * Turns the target by frames in one routine, while a second one brings the speed to the wanted
 * value. Spin starts both; Stop only notes the sector and changes the state, on which Turn leaves
 * its loop and runs ComeToRest. Rest ends each run, also one that is cut short by hiding, and
 * calls the callback last.
 */
#include "slots/framework/effects/wheel/wheel.h"

#include <algorithm>
#include <numeric>

#include "engine/core/world.h"

namespace slots {

// Angles count clockwise from the right: the first sector is centred at the top, where the pointer is.
void Wheel::OnFilled() {
    sectors.clear();
    // A weight below 1 counts as 1, so that the sum can't be zero.
    for (const float weight : items) sectors.push_back({std::max(1.f, weight)});
    const float sum = std::accumulate(sectors.begin(), sectors.end(), 0.f,
                                      [](float all, const WheelItem& item) { return all + item.weight; });
    // Half of the first sector lies before the top: weights 1, 1, 2 make it 90 degrees wide, from
    // -135 to -45.
    float angle = sectors.empty() ? 0 : -90 - 180 * sectors[0].weight / sum;
    for (WheelItem& item : sectors) {
        item.startAngle = angle;
        angle += 360 * item.weight / sum;
        item.endAngle = angle;
        item.centerAngle = (item.startAngle + item.endAngle) / 2;
    }
}

int32 Wheel::Clamped(int32 index) const { return std::clamp<int32>(index, 0, int32(sectors.size()) - 1); }

float Wheel::PointerAngle(int32 index) const {
    // Rotation runs against the sectors' angles, so a centre at 0 needs a turn of 90 to reach the
    // top: 0 + 450 - 360. The first sector, at -90, gives 360 and not 0.
    const float angle = sectors.at(size_t(index)).centerAngle + 450;
    return angle > 360 ? angle - 360 : angle;
}

void Wheel::OnShown() {
    if (!target) target = GetObject();
    turned = target->Rotation();
}

void Wheel::OnHidden() {
    if (currentState != State::IdleState) Rest();
}

void Wheel::Rest() {
    // ComeToRest doesn't keep `turned` up to date, so it is set here. Without a Stop the wheel
    // stays where it was.
    if (currentState == State::EndState) turned = PointerAngle(stopIndex);
    if (target) target->SetRotation(turned);
    changeSpeed.Stop();
    currentSpeed = 0;
    currentState = State::IdleState;
    // Emptied before the call, so that it runs once and a callback set from within it isn't lost.
    if (const auto done = std::exchange(onStop, nullptr)) done();
}

void Wheel::Spin(float speed) {
    // A wheel that is on its way to its sector takes no new speed, as the run-out is worked out
    // from the present one.
    if (currentState == State::EndState || !IsActive()) return;
    if (currentState == State::IdleState) turning.Restart(*this, Turn());
    changeSpeed.Restart(*this, ChangeSpeed(SPEED_RANGE * std::clamp(speed, MIN_SPEED, MAX_SPEED)));
}

// The values replace those of the layout and hold for later calls of Spin(float) too.
void Wheel::Spin(const WheelVariation& variation) {
    speedChangeTime = variation.accelerateTime;
    speedChangeAnimation = variation.accelerateAnimation;
    decelerateSpinCount = variation.decelerateSpinCount;
    decelerateTime = variation.decelerateTime;
    decelerateAnimation = variation.decelerateAnimation;
    Spin(variation.speed);
}

void Wheel::Stop(int32 index, std::function<void()> done) {
    // Outside SpinState the call has no effect, and `done` is neither kept nor called.
    if (currentState != State::SpinState || sectors.empty()) return;
    stopIndex = Clamped(index);
    onStop = std::move(done);
    currentState = State::EndState;
}

void Wheel::GoTo(int32 index) {
    if (currentState != State::IdleState || sectors.empty()) return;
    turned = PointerAngle(Clamped(index));
    (target ? *target : GetObject()).SetRotation(turned);
}

engine::Routine Wheel::ChangeSpeed(float speed) {
    const float from = currentSpeed;
    // With a time of 0 the loop is skipped, which also avoids the division, and the speed holds at
    // once.
    for (float time = 0; time < speedChangeTime;) {
        time = std::min(speedChangeTime, time + engine::World::Get().clock.GameStep());
        currentSpeed = from + speedChangeAnimation.At(time / speedChangeTime) * (speed - from);
        co_await engine::NextFrame();
    }
    currentSpeed = speed;
}

engine::Routine Wheel::Turn() {
    currentState = State::SpinState;
    while (currentState == State::SpinState) {
        turned += engine::World::Get().clock.GameStep() * currentSpeed * DirectionValue();
        target->SetRotation(turned);
        co_await engine::NextFrame();
    }
    co_await ComeToRest();
    Rest();
}

engine::Routine Wheel::ComeToRest() {
    const engine::Clock& clock = engine::World::Get().clock;
    const float way = DirectionValue();
    // On to the sector, however far a frame takes it.
    float left = std::fmod((PointerAngle(stopIndex) - turned) * way, 360.f);
    // fmod keeps the sign, so a sector already passed gives a negative way. From 300 to 90 with
    // way 1: -210 becomes 150, and the stop lies at 450.
    if (left < 0) left += 360;
    const float stop = turned + left * way;
    while ((left -= clock.GameStep() * currentSpeed) > 0) {
        target->SetRotation(stop - left * way);
        co_await engine::NextFrame();
    }
    // The curve may begin at rest, but the wheel doesn't: what it has of its speed beyond the curve's fades.
    constexpr float kBegin = 0.01f;
    // Whole turns, so that the slow part ends on the same sector where it began: 2 make 720
    // degrees.
    const float turns = 360 * float(std::max(decelerateSpinCount, 1));
    // Both are slopes in shares of the way: 400 degrees a second for 2 seconds over 720 degrees
    // make 1.11. A curve that gives 0.0002 at 0.01 has 0.02 of its own, which leaves 1.09.
    const float rest = currentSpeed * decelerateTime / turns - decelerateAnimation.At(kBegin) / kBegin;
    const float drift = std::clamp(rest, 0.f, 2.f);  // more would carry it too far, and back
    for (float time = 0; time < decelerateTime;) {
        time = std::min(decelerateTime, time + clock.GameStep());
        const float share = time / decelerateTime, ahead = 1 - share;
        // The added term has slope 1 at the start and is 0 at both ends, so it carries the speed
        // over without moving the stop.
        const float done = decelerateAnimation.At(share) + drift * share * ahead * ahead;
        target->SetRotation(stop + done * turns * way);
        co_await engine::NextFrame();
    }
}

}  // namespace slots
