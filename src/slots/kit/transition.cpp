#include "slots/kit/transition.h"

#include "engine/anim/animator.h"

namespace slots {

static void MakeOnce(const std::shared_ptr<std::function<void()>>& change) {
    if (change && *change) std::exchange(*change, nullptr)();
}

engine::Routine Transition::Play(const std::string& clip, float seconds, std::function<void()> change) {
    Commit();  // of one that was cut short
    pending = std::make_shared<std::function<void()>>(std::move(change));
    GetObject().SetActive(true);
    if (const auto animator = GetObject().Get<engine::Animator>()) animator->Play(clip);
    return Finish(this, seconds, pending);
}

// It belongs to whoever waits, so it ends in time even when the transition is hidden.
engine::Routine Transition::Finish(engine::Ref<Transition> self, float seconds, Change change) {
    if (seconds > 0) co_await engine::Seconds(seconds);
    MakeOnce(change);
    const auto animator = self ? self->GetObject().Get<engine::Animator>() : engine::Ref<engine::Animator>();
    if (self && (!animator || animator->StateTime() >= 1)) self->GetObject().SetActive(false);
}

void Transition::Commit() { MakeOnce(pending); }

void Transition::OnAnimationEnd() {
    Commit();
    GetObject().SetActive(false);
}

}  // namespace slots
