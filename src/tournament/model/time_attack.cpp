/*
 * Chooses a popup and formats time and progress for the time attack, with the spin-and-go manager
 * as the one source of its state, so nothing is kept here.
 */
#include "tournament/model/time_attack.h"

#include "app/text/durations.h"
#include "tournament/model/spin_and_go_manager.h"
#include "ui/openers/games.h"

namespace tournament {

bool HasOwnTimeAttack() {
    const int32 state = SpinAndGoManager::Instance()->_state;
    return state == SpinAndGoManager::Running || state == SpinAndGoManager::Completed;
}

void ShowTimeAttack() {
    if (HasOwnTimeAttack())
        ui::ShowSpinAndGoTimeAttackInfoPopup();
    else
        ui::ShowSpinAndGoTimeAttackListPopup();
}

std::string TimeAttackTimeLeft() {
    const std::string& end = SpinAndGoManager::Instance()->_endTime;
    return end.empty() ? "00:00:00" : app::GetLeftTimeStringByUTCTimeString(end);
}

float TimeAttackGauge(int64_t points, int64_t target) {
    constexpr float kLeastShown = 0.04f;
    // A target of 0 never reaches the division. 1 of 1000 points shows 0.04, 1500 of 1000 shows 1.
    if (points <= 0 || target <= 0) return 0;
    return std::clamp(float(points) / float(target), kLeastShown, 1.f);
}

}  // namespace tournament
