#pragma once
#include "engine/base/log.h"

namespace engine {

// Lines of a lower kind aren't written; listeners still hear of them. At first all are.
void SetLeastWritten(LogKind kind);

}  // namespace engine
