#pragma once

#include <string>

#include "sandbox/server/refusal_code.h"
#include "sandbox/server/replies.h"

namespace impatient {

// What goes wrong with one request.
struct Mishap {
    std::string name;
    std::string line;        // of a scenario; {} is the request
    std::string again = {};  // the same, while he is still asked about the first one

    bool CanMeet(const std::string& request) const {  // a few replies have no code
        return !line.starts_with("refuse") || sandbox::RefusalCode(sandbox::PacketByName(request, true)) != 0;
    }
};

inline const Mishap kMishaps[] = {
    {"refused", "refuse {}"},
    {"refused-always", "refuse always {}"},
    {"unanswered", "reply {} never"},
    {"late", "reply {} late 6"},
    {"session-lost", "when {} drop relays"},
    {"link-lost", "when {} drop links"},
    {"both-lost", "when {} drop relays", "drop links"},
};

}  // namespace impatient
