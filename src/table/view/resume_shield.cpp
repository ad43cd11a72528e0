#include "table/view/resume_shield.h"

#include "engine/core/object.h"
#include "engine/core/world.h"

namespace table {

constexpr double kLongestWait = 5;

void ResumeShield::OnResumed() {
    if (IsActive()) Raise(kLongestWait);
}

void ResumeShield::Raise(double seconds) {
    const double until = engine::World::Get().clock.GameTime() + seconds;
    if (IsUp() && until <= until_) return;
    until_ = until;
    shield_->SetActive(true);
    limit_.Restart(*this, LowerAfter(seconds));
}

engine::Routine ResumeShield::LowerAfter(double seconds) {
    co_await engine::Seconds(seconds);
    shield_->SetActive(false);
}

void ResumeShield::Lower() {
    limit_.Stop();
    shield_->SetActive(false);
}

}  // namespace table
