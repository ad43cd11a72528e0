#pragma once

#include "app/signal_manager.h"
#include "table/model/types.h"

namespace table {

// Every open table hears the signal UpdateHandMade, so a table sends its key along: its board and its number
// of open cards mean nothing at the others.
inline void AnnounceHandMade(int64 gcKey, int32 boardIndex, int32 communityOpenCount, float delay) {
    app::SignalManager::Instance()->Emit(app::ESignal::UpdateHandMade, "boardindex", boardIndex,
                                         "communityopencount", communityOpenCount, "delaytime",
                                         int32(delay * 1000), "gckey", gcKey);
}

// A signal without a key is meant for all tables.
inline bool IsHandMadeFor(const studio::QNVariant& vParam, int64 gcKey) {
    return !vParam.IsExistKey("gckey") || vParam.GetLong("gckey") == gcKey;
}

}  // namespace table
