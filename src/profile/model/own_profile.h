// The signed-in player's own profile. The account holds it; this brings it up to date.
#pragma once

#include "engine/core/event.h"
#include "profile/model/profile_service.h"

namespace profile {

// Name, picture, flag, frame or loss limit is another one now.
inline engine::Event<> OwnProfileChanged;

// Tells everything that shows them: screens, tables, and the PC program's windows.
void TellOwnProfileChanged();

void StoreOwnSummary(const UserSummary& summary);

}  // namespace profile
