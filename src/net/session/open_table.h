#pragma once

#include "net/packets/core/types.h"
#include "net/packets/shared/enums.h"

namespace session {

// The table numbers of all open tables, as requests for a table name them.
packets::List<packets::int32> GetTableNumberList();

}  // namespace session
