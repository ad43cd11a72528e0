#pragma once

#include <string>

namespace app {

// Who is logged in, as the ends of stored keys say it: two accounts on one device share nothing. The login
// sets both.
struct PlayerKeys {
    inline static std::string userID;
    inline static std::string UID;
};

}  // namespace app
