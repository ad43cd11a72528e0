// What the inbox says about gifts. Most come with a code in place of words, so that every player reads them
// in the own language.
#pragma once

#include <string>

#include "engine/draw/sprite.h"
#include "net/packets/lobby/shared/account.h"

namespace social {

struct GiftText {
    std::string title;  // what it is and how much
    std::string body;
    packets::_e_currency currency{};  // some codes know better than the gift
    std::string end_date;             // UTC; empty: no limit
    packets::int64 sender = 0;        // the player who has sent it, if one has
};
GiftText TextOf(const packets::_s_inbox_gitf_info& gift);

// "50K Gold", "Sunday ticket x 2"
std::string GetGiftTitle(packets::_e_currency currency, const std::string& name, packets::int64 count);
engine::Sprite GiftIcon(packets::_e_currency currency, const std::string& name, packets::int64 count);

}  // namespace social
