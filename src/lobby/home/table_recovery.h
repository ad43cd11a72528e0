#pragma once

namespace lobby {

// Rejoins the tables at which the player was still sitting when they logged in. More than can be open at
// once, the player chooses from. Each list is used once.
void RejoinTables();

}  // namespace lobby
