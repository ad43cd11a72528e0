#include "table/view/resume_shield.h"

#include "engine/core/object.h"

namespace table {

constexpr double kLongestWait = 5;

void ResumeShield::OnResumed() {
    if (!IsActive()) return;
    shield_->SetActive(true);
    limit_.Restart(*this, LowerAnyway());
}

engine::Routine ResumeShield::LowerAnyway() {
    co_await engine::Seconds(kLongestWait);
    shield_->SetActive(false);
}

void ResumeShield::Lower() {
    limit_.Stop();
    shield_->SetActive(false);
}

}  // namespace table
