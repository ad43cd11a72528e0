/*
 * Moves values over time, frame by frame, and chains such moves into sequences. Animate and
 * Sequence::StartLoop wrap each Tween in a RunningTween and hand it to the TweenRunner, which
 * advances its list in the Animate phase. A tween reads its start value in Begin, once its delay
 * is over, sets values through Apply and leaves through End. Stopping one only sets its over flag,
 * and Frame alone takes tweens off the list. A sequence is a group of tweens under one id, plus a
 * pause that spans the whole.
 */
#include "engine/anim/tween.h"

#include "engine/anim/property.h"
#include "engine/anim/tween_path.h"
#include "engine/base/log.h"
#include "engine/core/service.h"
#include "engine/data/random.h"

namespace engine {
namespace {

double Now(CallClock clock) {
    return clock == CallClock::Game ? World::Get().clock.GameTime() : World::Get().clock.RealTime();
}

// One tween under way.
class RunningTween {
public:
    RunningTween(uint64_t tween_id, Object& belongs_to, Object& object, Tween tween, TweenOptions options,
                 double begins)
        : id(tween_id),
          owner(belongs_to),
          target(object),
          what(std::move(tween)),
          how(std::move(options)),
          begin(begins) {
        // Number and Nothing leave the property empty, so Add never finds them overlapping and
        // they run beside anything.
        if (what.kind == Tween::Kind::Property) property = Property(object, what.property);
        if (what.kind == Tween::Kind::Wander) property = Property(object, "position");
        if (what.kind == Tween::Kind::Path || what.kind == Tween::Kind::Jump)
            property = Property(object, "world");
    }

    void Advance();
    void Finish();

    const uint64_t id;  // shared by the steps of a sequence
    const Ref<Object> owner, target;
    const Tween what;
    const TweenOptions how;
    const double begin;
    Property property;
    bool over = false;
    // A sequence with more loops to come begins the next one at this time.
    std::function<void(double)> again;

private:
    void Begin();
    float Distance() const;
    void Apply(float time);
    // Going back and forth an even number of times ends where it began, as with two loops; three
    // end at the far side.
    void ApplyEnd() { Apply(how.back_and_forth && how.loops % 2 == 0 ? 0.f : 1.f); }
    void End();

    bool begun_ = false;
    double length_ = 0;
    Numbers from_{}, to_{};
    std::optional<TweenPath> path_;
};

// Waits for the delay because earlier steps of a sequence may still change the value until then.
// The length comes last, as Distance needs to_ and path_.
void RunningTween::Begin() {
    begun_ = true;
    from_ = property.Get();
    to_ = what.to;
    if (what.added)
        for (size_t i = 0; i < to_.size(); ++i) to_[i] += from_[i];
    if (what.kind == Tween::Kind::Path) {
        std::vector<Vec2> points = what.points;
        points.insert(points.begin(), target->WorldPosition());
        path_.emplace(points, what.smooth);
    }
    // At a speed of 25, going from (0, 0) to (30, 40) is a distance of 50 and takes 2 seconds.
    length_ = how.speed > 0 ? Distance() / how.speed : how.seconds;
}

float RunningTween::Distance() const {
    if (path_) return path_->Length();
    if (what.kind == Tween::Kind::Number) return static_cast<float>(std::abs(what.last - what.first));
    float squares = 0;
    for (size_t i = 0; i < to_.size(); ++i) squares += (to_[i] - from_[i]) * (to_[i] - from_[i]);
    return std::sqrt(squares);
}

void RunningTween::Apply(float time) {
    const float share = how.ease.At(time);
    switch (what.kind) {
        case Tween::Kind::Nothing:
            break;
        case Tween::Kind::Property:
            property.Set(Mix(from_, to_, share));
            break;
        case Tween::Kind::Path: {
            const Vec2 place = path_->At(share);
            property.Set({place.x, place.y});
            break;
        }
        case Tween::Kind::Jump: {
            const float hop = std::fmod(share * static_cast<float>(what.hops), 1.f);
            Numbers place = Mix(from_, to_, share);
            // The arch is 0 at both ends of a hop and 1 in its middle: with two hops, a share of
            // 0.25 gives a hop of 0.5 and the full height. At a share of 1 fmod gives 0, so it
            // lands on to_.
            place[1] += what.height * 4 * hop * (1 - hop);
            property.Set(place);
            break;
        }
        case Tween::Kind::Wander: {
            const float place = share * static_cast<float>(what.hops);
            const auto seed = static_cast<uint32_t>(id);
            const auto away = [&](uint32_t axis) { return SmoothNoise(place, 2 * seed + axis, what.hops); };
            property.Set({from_[0] + what.to[0] * away(0), from_[1] + what.to[1] * away(1)});
            break;
        }
        case Tween::Kind::Number: {
            const double now = what.first + (what.last - what.first) * static_cast<double>(share);
            RunGuarded("tween", [&] { what.set(share == 1 ? what.last : now); });
            break;
        }
    }
    if (how.step) RunGuarded("tween", how.step);
}

void RunningTween::Advance() {
    if (over) return;
    if (!owner || !target) {
        over = true;
        return;
    }
    const bool stands_still = how.clock == CallClock::Game && World::Get().clock.GameStep() == 0;
    const double elapsed = Now(how.clock) - begin;
    // A paused game holds a tween that has begun, but a new one still gets its first values.
    if (elapsed < -Clock::kGrace || (begun_ && stands_still)) return;
    if (!begun_) Begin();

    const bool endless = how.loops == TweenOptions::kEndless;
    if (length_ <= 0 || (!endless && elapsed >= length_ * how.loops - Clock::kGrace)) {
        ApplyEnd();
        return End();
    }
    const double passes = std::max(elapsed, 0.0) / length_;
    const auto share = static_cast<float>(std::fmod(passes, 1));
    // With a length of 2, 2.5 seconds are 1.25 passes: the share is 0.25, and on the way back it
    // becomes 0.75.
    const bool backwards = how.back_and_forth && std::fmod(passes, 2) >= 1;
    Apply(backwards ? 1 - share : share);
}

void RunningTween::End() {
    if (std::exchange(over, true)) return;  // a setter or step callback stopped it
    // The next loop begins when this one was due to end, not when the frame came, so loops don't
    // drift. done has to wait for the last loop, which has no again.
    if (again) return again(begin + length_);
    if (how.done) RunGuarded("end of a tween", how.done);
}

// Jumps to the end and runs done. An endless tween has no end, so it stops where it is and done
// doesn't run.
void RunningTween::Finish() {
    if (over || !owner || !target) return;
    if (how.loops == TweenOptions::kEndless) {
        over = true;
        return;
    }
    // ApplyEnd needs from_, to_ and path_, even if the delay isn't over.
    if (!begun_) Begin();
    ApplyEnd();
    // Otherwise End would begin the sequence's next loop.
    again = nullptr;
    End();
}

class TweenRunner : public Component {
public:
    void OnCreated() override {
        World::Get().In(Phase::Animate, [self = Ref<TweenRunner>(this)] {
            if (self) self->Frame();
        });
        // A copy in the pool isn't destroyed, so the check in Advance wouldn't end its tweens.
        World::Get().pools.Returned.Add(this, [this](Object& copy) {
            Stop([&](const RunningTween& tween) { return tween.target && tween.target->IsBelow(copy); });
        });
    }

    uint64_t NewId() { return ++last_id_; }

    void Add(const std::shared_ptr<RunningTween>& tween) {
        // The newest tween of a value wins, and the older one stops where it is without done.
        // Steps of one sequence are added together, before their delays are over, so they must not
        // stop each other.
        for (const auto& other : running_)
            if (other->id != tween->id && other->property.Overlaps(tween->property)) other->over = true;
        running_.push_back(tween);
    }

    template <class Test>
    bool Any(Test test) const {
        return std::any_of(running_.begin(), running_.end(),
                           [&](const auto& tween) { return !tween->over && test(*tween); });
    }
    template <class Test>
    void Stop(Test test) {
        for (const auto& tween : running_)
            if (test(*tween)) tween->over = true;
    }
    template <class Test>
    void Finish(Test test) {
        // done may add to running_, which would break a walk over it. In the order of the list,
        // each later step of a sequence begins from where the earlier ones ended.
        const auto now = running_;  // not what their ends start
        for (const auto& tween : now)
            if (test(*tween)) tween->Finish();
    }

private:
    void Frame() {
        // Callbacks may add tweens and move the list's storage, so it goes by index and asks for
        // the size anew; those added are advanced in this frame too.
        for (size_t i = 0; i < running_.size(); ++i) std::shared_ptr(running_[i])->Advance();
        std::erase_if(running_, [](const auto& tween) { return tween->over; });
    }

    std::vector<std::shared_ptr<RunningTween>> running_;
    uint64_t last_id_ = 0;
    EXPOSE(TweenRunner)
};

auto WithId(uint64_t id) {
    return [id](const RunningTween& tween) { return tween.id == id; };
}
auto Of(const Object& object) {
    return [&object](const RunningTween& tween) { return tween.owner == &object || tween.target == &object; };
}

}  // namespace

Tween Tween::To(std::string property, Numbers to) {
    Tween tween;
    tween.kind = Kind::Property;
    tween.property = std::move(property);
    tween.to = to;
    return tween;
}

Tween Tween::Added() && {
    added = true;
    return std::move(*this);
}

Tween Tween::Path(std::vector<Vec2> points, bool smooth) {
    Tween tween;
    tween.kind = Kind::Path;
    tween.points = std::move(points);
    tween.smooth = smooth;
    return tween;
}

Tween Tween::Jump(Vec2 to, float height, int hops) {
    Tween tween;
    tween.kind = Kind::Jump;
    tween.to = {to.x, to.y};
    tween.height = height;
    tween.hops = hops;
    return tween;
}

Tween Tween::Wander(Vec2 reach, int turns) {
    Tween tween;
    tween.kind = Kind::Wander;
    tween.to = {reach.x, reach.y};
    tween.hops = std::max(turns, 2);
    return tween;
}

Tween Tween::Number(double from, double to, std::function<void(double)> set) {
    Tween tween;
    tween.kind = Kind::Number;
    tween.first = from;
    tween.last = to;
    tween.set = std::move(set);
    return tween;
}

void Tween::StopAll(Animated target) {
    if (Service<TweenRunner>::Exists()) Service<TweenRunner>::Get()->Stop(Of(target.object));
}
void Tween::FinishAll(Animated target) {
    if (Service<TweenRunner>::Exists()) Service<TweenRunner>::Get()->Finish(Of(target.object));
}

TweenHandle Animate(Animated target, Tween tween, TweenOptions options) {
    Object& object = target.object;
    if (object.Destroyed()) {  // a widget that the layout left out: who waits for the end goes on
        if (options.done) RunGuarded("end of a tween", options.done);
        return {};
    }
    const Ref<TweenRunner> runner = Service<TweenRunner>::Get();
    if (!runner) return {};  // the program is quitting
    const double begin = Now(options.clock) + options.delay;
    const auto running = std::make_shared<RunningTween>(runner->NewId(), object, object, std::move(tween),
                                                        std::move(options), begin);
    runner->Add(running);
    // Without a delay the first values show at once, and a tween of no length is then over before
    // the handle is returned.
    running->Advance();
    return TweenHandle(running->id);
}

Sequence& Sequence::Then(Animated target, Tween tween, TweenOptions options) {
    return Add(end_, {target.object, std::move(tween), std::move(options)});
}
Sequence& Sequence::With(Animated target, Tween tween, TweenOptions options) {
    // last_at_ is where the step before was put, its own delay not counted. After a Then of 1
    // second from 0, a With of 2 seconds also starts at 0 and the next Then at 2.
    return Add(last_at_, {target.object, std::move(tween), std::move(options)});
}
Sequence& Sequence::Wait(double seconds) { return Add(end_, {{}, Tween::Pause(), {.seconds = seconds}}); }
Sequence& Sequence::Call(std::function<void()> call) {
    return Add(end_, {{}, Tween::Pause(), {.done = std::move(call)}});
}

Sequence& Sequence::Add(double at, Step step) {
    const TweenOptions& options = step.options;
    last_at_ = at;
    // At 1, with a delay of 0.5 and three loops of 2 seconds, the end is 7.5. This comes before
    // the next line because options refers to step.options, and at would count twice.
    end_ = std::max(end_, at + options.delay + options.seconds * std::max(options.loops, 1));
    step.options.delay += at;
    steps_.push_back(std::move(step));
    return *this;
}

TweenHandle Sequence::Start(Animated owner, TweenOptions options) const {
    const Ref<TweenRunner> runner = Service<TweenRunner>::Get();
    if (!runner || owner.object.Destroyed()) return {};
    const uint64_t id = runner->NewId();
    const double begin = Now(options.clock) + options.delay;
    StartLoop(id, owner.object, options, begin);
    return TweenHandle(id);
}

// All steps start now, each with its own delay, and so does a pause as long as the whole.
void Sequence::StartLoop(uint64_t id, Object& owner, const TweenOptions& options, double begin) const {
    const Ref<TweenRunner> runner = Service<TweenRunner>::Get();
    std::vector<std::shared_ptr<RunningTween>> tweens;
    const auto add = [&](Object& object, const Tween& tween, TweenOptions how) {
        how.clock = options.clock;
        const double at = begin + how.delay;
        tweens.push_back(std::make_shared<RunningTween>(id, owner, object, tween, std::move(how), at));
        runner->Add(tweens.back());
    };
    for (const Step& step : steps_) {
        Object* object = step.tween.kind == Tween::Kind::Nothing ? &owner : step.object.Get();
        if (object) add(*object, step.tween, step.options);
    }
    const bool endless = options.loops == TweenOptions::kEndless;
    add(owner, Tween::Pause(), {.seconds = end_, .done = endless ? nullptr : options.done});
    // With no length each loop would start the next from within itself, without end when endless,
    // so again needs a length. It holds copies, as the Sequence may be gone by then.
    if ((endless || options.loops > 1) && end_ > 0)
        tweens.back()->again = [=, self = *this, whole = Ref<Object>(owner)](double at) {
            TweenOptions rest = options;
            if (!endless) rest.loops--;
            self.StartLoop(id, *whole, rest, at);
        };
    // The pause was added last, so steps that end at the same moment do so before options.done
    // runs.
    for (const auto& tween : tweens) tween->Advance();
}

bool TweenHandle::Running() const {
    return id_ && Service<TweenRunner>::Exists() && Service<TweenRunner>::Get()->Any(WithId(id_));
}
void TweenHandle::Stop() const {
    if (Running()) Service<TweenRunner>::Get()->Stop(WithId(id_));
}
void TweenHandle::Finish() const {
    if (Running()) Service<TweenRunner>::Get()->Finish(WithId(id_));
}

}  // namespace engine
