/*
 * Stores the flag for opening several tables as an integer, where true is written as 1 and any
 * number but 1 reads as false.
 */
#include "table/model/player_pref_key.h"

#include "engine/store/preferences.h"

namespace table::PlayerPrefKey {

bool IsPlayerPrefKey_MultiTableOpening() {
    return engine::StoredPreferences().GetInteger(PLAYERPREF_KEY_MULTITABLE_OPENING) == 1;
}

void SetPlayerPrefKey_MultiTableOpening(bool isOpening) {
    engine::StoredPreferences().SetInteger(PLAYERPREF_KEY_MULTITABLE_OPENING, isOpening);
}

}  // namespace table::PlayerPrefKey
