#include "table/view/resume_shield.h"

#include "engine/core/object.h"
#include "engine/core/world.h"

namespace table {
namespace {

constexpr double kLongestWait = 5;  // for a server that doesn't send the table

double Now() { return engine::World::Get().clock.GameTime(); }

}  // namespace

void ResumeShield::OnResumed() {
    if (!IsActive()) return;
    returned_until_ = Now() + kLongestWait;
    Update();
}

void ResumeShield::OnTableSent() {
    returned_until_ = 0;
    Update();
}

void ResumeShield::OnCameByItself(double seconds) {
    came_until_ = Now() + seconds;
    Update();
}

void ResumeShield::OnHidden() {
    returned_until_ = came_until_ = 0;
    Update();
}

void ResumeShield::Update() { shield_->SetActive(Now() < std::max(returned_until_, came_until_)); }

}  // namespace table
