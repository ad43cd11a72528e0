#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <vector>

#include "net/packets/shared/enums.h"

namespace harness {
class Playthrough;
}

namespace impatient {

// Whenever the server takes money from the player's account.
class Payments {
public:
    explicit Payments(harness::Playthrough& play) : play_(play) {}
    void AfterFrame();

    std::vector<std::string> made;  // the requests of the same frame: the server takes the money at once

private:
    std::string NewRequests();

    harness::Playthrough& play_;
    std::map<packets::_e_currency, int64_t> balances_;
    std::map<uint32_t, int> asked_;
};

}  // namespace impatient
