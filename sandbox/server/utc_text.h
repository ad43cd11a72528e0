#pragma once

#include <string>

#include "engine/data/dates.h"

namespace sandbox {

// As the service writes a moment, which it knows in Unix seconds.
inline std::string UtcText(int64_t utc) {
    return engine::DateText(engine::FromUnixSeconds(utc), "yyyy-MM-dd HH:mm:ss");
}

}  // namespace sandbox
