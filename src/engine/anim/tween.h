#pragma once
#include <functional>
#include <string>
#include <vector>

#include "engine/anim/ease.h"
#include "engine/anim/key_line.h"
#include "engine/core/component.h"

// Changes of an object over time:
//
//     Animate(*mPanel, Tween::Scale(1), {.seconds = 0.3, .ease = Ease::OutBack});
//     Animate(*mPanel, Tween::Fade(0), {.seconds = 0.2, .done = [this] { Hide(); }});
//     co_await Animate(coin, Tween::World(pot), {.seconds = 0.5});
//
// They go on while the object is hidden, and end silently with it. A new one on the same numbers of an object
// replaces the older one, whose `done` then never comes. Callbacks may use what lives as long as the object;
// of anything else they capture a Ref.
namespace engine {

// An object, or that of a component.
struct Animated {
    Animated(Object& itself) : object(itself) {}
    Animated(Component& component) : object(component.GetObject()) {}
    Object& object;
};

// What is changed, and to what.
struct Tween {
    static Tween Position(Vec2 to) { return To("position", {to.x, to.y}); }
    static Tween X(float to) { return To("x", {to}); }
    static Tween Y(float to) { return To("y", {to}); }
    static Tween Local(Vec2 to) { return To("local", {to.x, to.y}); }
    static Tween LocalX(float to) { return To("local_x", {to}); }
    static Tween LocalY(float to) { return To("local_y", {to}); }
    static Tween World(Vec2 to) { return To("world", {to.x, to.y}); }
    static Tween Rotation(float degrees) { return To("rotation", {degrees}); }
    static Tween Tilt(float degrees) { return To("tilt", {degrees}); }
    static Tween Scale(Vec2 to) { return To("scale", {to.x, to.y}); }
    static Tween Scale(float to) { return Scale({to, to}); }
    static Tween Size(Vec2 to) { return To("size", {to.x, to.y}); }
    static Tween Fade(float opacity) { return To("opacity", {opacity}); }  // of an alpha group
    static Tween Tint(Color to) { return To("tint", {float(to.r), float(to.g), float(to.b), float(to.a)}); }
    static Tween Fill(float shown) { return To("shown", {shown}); }  // of a filled image
    // Any other property by its name: see Property.
    static Tween To(std::string property, Numbers to);
    // By so much, from wherever it is when the tween begins: Tween::Rotation(100).Added().
    Tween Added() &&;

    // Along points on the screen, from where the object is: straight, or in a smooth curve.
    static Tween Path(std::vector<Vec2> points, bool smooth = false);
    // To a point on the screen in so many hops, each this high.
    static Tween Jump(Vec2 to, float height, int hops = 1);

    // About where it is and back, in so many smooth turns that nobody can foresee. Endless loops join.
    static Tween Wander(Vec2 reach, int turns);

    // Any number, through a setter.
    static Tween Number(double from, double to, std::function<void(double)> set);
    // Nothing: for waiting.
    static Tween Pause() { return {}; }

    // All tweens of an object, with the sequences that belong to it. Stopping leaves things where they are,
    // without `done`; finishing jumps to the end with it, also for those still in their delay. Endless ones
    // just stop.
    static void StopAll(Animated target);
    static void FinishAll(Animated target);

    enum class Kind { Nothing, Property, Path, Jump, Wander, Number };
    Kind kind = Kind::Nothing;
    std::string property;
    Numbers to{};
    bool added = false;
    std::vector<Vec2> points;
    bool smooth = false;
    float height = 0;
    int hops = 1;  // or turns
    double first = 0, last = 0;
    std::function<void(double)> set;
};

struct TweenOptions {
    static constexpr int kEndless = -1;

    double seconds = 0;  // 0 acts inside the call
    double speed = 0;    // units a second, in place of the time
    double delay = 0;    // the start value is read after it
    Easing ease = {};
    int loops = 1;
    bool back_and_forth = false;  // every other loop runs backwards
    CallClock clock = CallClock::Game;
    std::function<void()> step = {};  // after each change
    // Exactly once, unless the tween is stopped or replaced, or its object goes.
    std::function<void()> done = {};
};

class TweenHandle {
public:
    TweenHandle() = default;
    explicit TweenHandle(uint64_t id) : id_(id) {}

    bool Running() const;
    void Stop() const;    // leaves things where they are, without `done`
    void Finish() const;  // jumps to the end, with `done`
    // For co_await.
    operator Wait() const {
        return Until([self = *this] { return !self.Running(); });
    }

private:
    uint64_t id_ = 0;
};

TweenHandle Animate(Animated target, Tween tween, TweenOptions options);

// Several tweens in a row or side by side, on one or more objects. It belongs to the one it is started on.
//
//     Sequence()
//         .Then(coin, Tween::Jump(place, 50), {.seconds = 0.15})
//         .With(coin, Tween::Rotation(100).Added(), {.seconds = 0.5})
//         .Call([this] { Hide(); })
//         .Start(coin);
class Sequence {
public:
    // After all that was added before; beside what was added last. Steps take `seconds`, not `speed`.
    Sequence& Then(Animated target, Tween tween, TweenOptions options);
    Sequence& With(Animated target, Tween tween, TweenOptions options);
    Sequence& Wait(double seconds);
    Sequence& Call(std::function<void()> call);

    // Of these options, a whole sequence knows delay, loops, clock and done.
    TweenHandle Start(Animated owner, TweenOptions options = {}) const;

private:
    struct Step {
        Ref<Object> object;
        Tween tween;
        TweenOptions options;
    };
    Sequence& Add(double at, Step step);
    void StartLoop(uint64_t id, Object& owner, const TweenOptions& options, double begin) const;

    std::vector<Step> steps_;
    double last_at_ = 0;  // seconds from the start
    double end_ = 0;
};

}  // namespace engine
