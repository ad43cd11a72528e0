// The names of the table's stored preferences.
#pragma once

namespace table::PlayerPrefKey {

constexpr const char* PLAYERPREF_KEY_RINGGAME_BETTING_ENTER_NO_ASK = "RingGameBettingEnterNoAsk";
constexpr const char* PLAYERPREF_KEY_TOURGAME_BETTING_ENTER_NO_ASK = "TourGameBettingEnterNoAsk";
constexpr const char* PLAYERPREF_KEY_AOFGAME_BETTING_ENTER_NO_ASK = "AofGameBettingEnterNoAsk";
constexpr const char* PLAYERPREF_KEY_MULTITABLE_OPENING = "MultiTableOpening";

// The PC program's lobby process is opening several tables, and more windows are to come.
bool IsPlayerPrefKey_MultiTableOpening();
void SetPlayerPrefKey_MultiTableOpening(bool isOpening);

}  // namespace table::PlayerPrefKey
