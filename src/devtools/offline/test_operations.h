// What a developer can do to the table with key 1, or to a running client from a debugger, beside putting in
// packets. Without that table they do nothing.
#pragma once

#include <string_view>

#include "app/enums.h"
#include "engine/core/routine.h"
#include "net/packets/game/tournament.h"

namespace devtools {

// --- Parts of the table, filled with made-up values
void CardOpenTest();
void Betting();
void SpinAndGoUI();
void SpinWheel();
void TournamentResult();  // each call shows the next of the three layouts
void SpinAndGoRefund();
void TimeAttack();  // one that has run out
engine::Routine DoAutoSwitchTableTest();

// --- The session
void EnterTest();  // opens a hold'em table
void Logout();     // as if the link had been lost
// Of all texts. Nothing happens, and it answers false, when that one is stored already or unknown.
bool ChangeLanguage(app::Language& stored, app::Language wanted);

// Those about the table, by name. False: there is none of that name.
bool DoTestOperation(std::string_view name);

std::shared_ptr<packets::P_TGM_Reward_NOTI> SampleReward();

}  // namespace devtools
