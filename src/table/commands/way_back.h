#pragma once

#include "net/session/session_host.h"

namespace table {

// A table has gone without the player's doing: its session was lost, or its window has died. The same for
// phone and PC.
void OfferWayBack(session::TableDataInfo way, session::Loss loss);

}  // namespace table
