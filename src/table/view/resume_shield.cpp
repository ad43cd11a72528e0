/*
 * Keeps two deadlines in game time and holds the shield up until the later one has passed. Each
 * event moves or clears a deadline and then calls Update, which passes the result to the shield
 * object and, in a window, to the key input.
 */
#include "table/view/resume_shield.h"

#include "engine/core/object.h"
#include "engine/core/world.h"
#include "engine/ui/ui.h"
#include "table/model/table_window.h"

namespace table {
namespace {

constexpr double kLongestWait = 5;   // for a server that doesn't send the table
constexpr double kRestOfKeys = 0.1;  // a held key seems to be let go between two repeats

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

bool ResumeShield::IsUp() const { return Now() < std::max(returned_until_, came_until_); }

void ResumeShield::OnFrame() {
    // Prolongs only a wait that still runs: with 0.03 s left, a key in use moves its end to 0.1 s
    // from now.
    if (Window && Now() < came_until_ && engine::Ui::Get().input.KeysInUse())
        came_until_ = std::max(came_until_, Now() + kRestOfKeys);
    Update();
}

void ResumeShield::OnHidden() {
    returned_until_ = came_until_ = 0;
    Update();
}

void ResumeShield::Update() {
    shield_->SetActive(IsUp());
    if (Window) engine::Ui::Get().input.takes_keys = !IsUp();
}

}  // namespace table
