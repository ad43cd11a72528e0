#pragma once

#include <cstdint>

namespace sandbox {

// What the service refuses this request with when it could as well have granted it. 0: its reply has no code.
int32_t RefusalCode(uint32_t request);

}  // namespace sandbox
