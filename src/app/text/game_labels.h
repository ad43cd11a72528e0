#pragma once

#include <string>
#include <string_view>

#include "app/enums.h"
#include "app/rake_back_change.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "net/packets/shared/enums.h"

namespace packets {
struct _s_popuplist_info;
}

// Names of games, missions and rewards, and what a list says while it is empty.
namespace app {

using packets::_e_si_no;
using packets::int32;
using packets::int64;

// --- Games
std::string GetGameTypeString(packets::_e_game_limit limit);                          // "NLH"
std::string GetGameTypebyLog(_e_si_no game, packets::tour::_e_tour_type tournament);  // "nlh", for the log
// "NLH/SNG" in the game's colour. Only sit-and-go tournaments have a table number.
void SetGameTypeString(engine::Ref<engine::Text> text, _e_si_no game, int table_number);
// The same as pictures. The second one names a tournament's kind of poker.
void SetGameTypeImage(engine::Ref<engine::Image> first, engine::Ref<engine::Image> second, _e_si_no game,
                      packets::tour::_e_tour_type tournament);

// --- Missions, with the sums and hands that the server says
std::string GetMissionString(int32 mission, std::string_view rule, int64 property1, int64 property2,
                             int64 property3);
std::string GetSharkRoadMissionString(int day, bool hard);

// --- Rake-back
std::string GetRakeRewardNoToString(int32 reward);  // 52 is the second chest of gold
// What the player reached since the last look, from the lobby's list of popups.
RakeBack_Change_Info Make_Rakeback_Change_Info(const packets::List<packets::_s_popuplist_info>& changes);

// --- Lists
void SetState_Loading(LOADING_STATE state, engine::Ref<engine::Text> text);

// The slot machines that wear the season's skin, while it is on.
bool IsEventTargetSlot(int slot, bool season);

}  // namespace app
