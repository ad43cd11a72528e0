#pragma once

#include <string>

#include "lobby/home/widgets/links/link.h"

// The lists of games that players choose a table from.
namespace lobby {

// What a server's number for a kind of game means: a kind of tournament below 100, a kind of table above.
LinkType LinkTypeConverter(int code);
// Whether that game is switched on.
bool IsOffered(LinkType game);

// `focused`: the list begins at what suits the player's gold. `tag` filters it. False: there is no such list.
bool OpenGameList(LinkType game, bool focused, const std::string& tag = {});
// By the server's number.
bool OpenGameList(int code);

// The list of pick and go, with the question whether to buy in.
void EnterPickAndGo(int32_t option, int64_t buy_in);

}  // namespace lobby
