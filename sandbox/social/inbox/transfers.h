#pragma once

#include <cstdint>
#include <vector>

#include "net/packets/shared/enums.h"

namespace sandbox {

class User;

// Money that went from player to player. Each of them keeps a record.
struct TransferRecord {
    int64_t partner;
    packets::_e_currency currency;
    int64_t amount;  // as it travels: gold in hundredths
    int64_t fee;     // paid by the sender, on top
    int64_t time;    // UTC seconds
    bool sent;       // else received
};
const std::vector<TransferRecord>& TransfersOf(User& user);  // the newest first

}  // namespace sandbox
