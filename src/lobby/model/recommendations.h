#pragma once

#include <string>

#include "app/enums.h"
#include "net/packets/lobby/ring/lists.h"

// The games that the server recommends. Only they can be bookmarked.
namespace lobby {

using Recommendation = packets::P_RingGame_Recommend_Config_INFO::Reco_Data::Section_Data;

// The one that suits the player's gold, or null.
const Recommendation* RecommendedFor(packets::_e_si_no game, bool pick_and_go = false);
// Null when the configuration doesn't offer it, or the key is no number.
const Recommendation* FindRecommendation(app::BOOKMARK_KIND kind, std::string_view key);
// Sets or removes a bookmark, or tells the player why not. Answers whether it is set now.
bool ToggleBookmark(app::BOOKMARK_KIND kind, const std::string& key);

}  // namespace lobby
