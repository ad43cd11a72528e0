#pragma once

#include "net/packets/core/types.h"

namespace session {

// Who in the PC program waits for the answer to a follow, a block or a chat message: nobody (-1), the lobby
// process itself (0), or the window with this key.
inline packets::int64 SendFollowGCKey = -1;
inline packets::int64 SendBlockGCKey = -1;
inline packets::int64 SendChatGCKey = -1;

}  // namespace session
