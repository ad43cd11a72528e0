// What all views of the player's time attack share. Its state is SpinAndGoManager's.
#pragma once

#include <cstdint>
#include <string>

namespace tournament {

bool HasOwnTimeAttack();  // it runs, or its reward waits
void ShowTimeAttack();    // the popup of that one, or else the offers
std::string TimeAttackTimeLeft();
// How full a gauge is, from 0 to 1. The first points can be seen, however few they are.
float TimeAttackGauge(int64_t points, int64_t target);

}  // namespace tournament
