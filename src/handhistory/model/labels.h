#pragma once

#include <string>
#include <string_view>

#include "net/packets/shared/enums.h"

namespace handhistory {

// Finds a user in entries such as "177:3:KR", with anything between them. What the entry lacks stays as it
// is.
void ReadLabel(std::string_view entries, packets::int64 user_no, packets::_e_client_label& label,
               std::string& nation);

}  // namespace handhistory
