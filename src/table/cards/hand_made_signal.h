#pragma once

#include "app/signal_manager.h"
#include "table/model/types.h"

namespace table {

// Whether the signal UpdateHandMade is meant for that table.
inline bool IsHandMadeFor(const studio::QNVariant& vParam, int64 gcKey) {
    return vParam.GetLong("gckey") == 0 || vParam.GetLong("gckey") == gcKey;
}

}  // namespace table
