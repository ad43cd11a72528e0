#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/core/component.h"

namespace slots {

// Covers the screen while a machine changes its look. The change is made exactly once: when the clip calls
// Commit, or at the latest when the time is over, whatever has become of the clip.
//
//     <SlotCurtain name="transition" picture="🐉" look="violet"/>
//     co_await transition->Play("In", 1, [this] { grid->Open(...); });
class Transition : public engine::Component {
public:
    // Ends after the time; what is left of the clip plays on, and hides the object in the end.
    engine::Routine Play(const std::string& clip, float seconds, std::function<void()> change);
    void Commit();
    void OnAnimationEnd();

private:
    using Change = std::shared_ptr<std::function<void()>>;
    static engine::Routine Finish(engine::Ref<Transition> self, float seconds, Change change);

    Change pending;
    EXPOSE(Transition, Commit, OnAnimationEnd)
};

}  // namespace slots
