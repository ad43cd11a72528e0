#include "table/input/resume_shield.h"

#include "engine/core/object.h"
#include "engine/core/world.h"
#include "engine/ui/ui.h"
#include "table/model/table_window.h"

namespace table {
namespace {

constexpr double kLongestWait = 5;  // for a server that doesn't send the table

double Now() { return engine::World::Get().clock.GameTime(); }

}  // namespace

// Also for a table that lies behind: it may come forward before it has been sent.
void ResumeShield::OnResumed() {
    returned_until_ = Now() + kLongestWait;
    if (IsActive()) Update();
}

void ResumeShield::OnTableSent() {
    returned_until_ = 0;
    if (IsActive()) Update();
}

bool ResumeShield::IsUp() const { return Now() < returned_until_; }
void ResumeShield::OnFrame() { Update(); }

void ResumeShield::OnHidden() {
    if (Window) engine::Ui::Get().input.takes_keys = true;
}

void ResumeShield::Update() {
    shield_->SetActive(IsUp());
    if (Window) engine::Ui::Get().input.takes_keys = !IsUp();
}

}  // namespace table
