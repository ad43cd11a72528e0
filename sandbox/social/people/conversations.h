#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "net/packets/shared/errors.h"
#include "sandbox/server/user.h"

namespace sandbox {

// What two users have written to each other.
struct Conversation {
    struct Message {
        int32_t number;
        int64_t from;
        std::string text;
        int64_t time;
        int64_t gold = 0;  // sent with it
    };
    // What only one of them has done.
    struct Side {
        int32_t read = 0;     // up to this number
        int32_t deleted = 0;  // the same
    };

    int32_t number = 0;
    int64_t one = 0, other = 0;
    std::vector<Message> messages;
    Side one_side, other_side;

    Side& Of(const User& user) { return user.number == one ? one_side : other_side; }
    int64_t PartnerOf(const User& user) const { return user.number == one ? other : one; }
    std::vector<const Message*> SeenBy(const User& user);
    int UnreadBy(const User& user);
};

Conversation& ConversationOf(User& user, int64_t partner);
// Those with messages, the latest first.
std::vector<Conversation*> ConversationsOf(User& user);

// Stores the message and tells the partner's client. A player of the house answers after a moment.
packets::_e_lcs_err_t Write(User& from, int64_t to, const std::string& text);

}  // namespace sandbox
