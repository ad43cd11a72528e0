#pragma once

#include "net/packets/core/types.h"
#include "net/packets/shared/enums.h"

namespace session {

// What the session knows of an open table. The table's model derives from it.
class OpenTable {
public:
    packets::int32 mIndex = 0;  // its slot, counted from 1; the key of its relay session as well
    packets::int64 mGCKey = 0;
    packets::uint32 mNumber = 0;  // at the game server
    packets::_e_si_no mSiNumber{};
    packets::int32 mTourIndex = 0;  // the number of its tournament, or 0

    virtual ~OpenTable() = default;
    virtual bool IsMyPlayerInTable() const = 0;
};

// The numbers of all open tables, as requests for another one name them.
packets::List<packets::int32> GetTableNumberList();

}  // namespace session
