/*
 * Keeps the money of one account and fills the records that describe the account in packets. Each
 * currency has an amount and a sequence number; Add changes both together, and Balances copies
 * both out, so that clients can tell a newer amount from an older one.
 */
#include "sandbox/server/user.h"

#include <fmt/format.h>

namespace sandbox {

using packets::_e_currency;

// Each currency needs its entry here, because Add and Has use at(), which throws for a missing
// one. Gold is in hundredths: 100'000'000 is 1,000,000 gold.
User::User(World& world_, int64_t number_)
    : world(world_),
      number(number_),
      nickname(fmt::format("Player{}", number_)),
      balances_{{_e_currency::gold, {100'000'000}},
                {_e_currency::ticket, {}},
                {_e_currency::jewel, {1'000}},
                {_e_currency::poker_chip, {1'000'000}},
                {_e_currency::time_chip, {10}}} {}

bool User::Add(_e_currency currency, int64_t amount) {
    Balance& balance = balances_.at(currency);
    // Negative amounts take money away: from 10, -10 leaves 0 and -11 is refused. An amount of 0
    // succeeds and still raises the sequence.
    if (balance.amount + amount < 0) return false;
    balance.amount += amount;
    ++balance.sequence;
    return true;
}

packets::_s_balance User::Balances() const {
    const auto take = [this](_e_currency currency, auto& amount, int32_t& sequence) {
        // Casts to the type of the field being filled, as the record's amounts needn't share one.
        amount = std::decay_t<decltype(amount)>(Has(currency).amount);
        sequence = Has(currency).sequence;
    };
    packets::_s_balance all;
    take(_e_currency::gold, all.gold, all.gold_seq);
    take(_e_currency::ticket, all.ticket_cnt, all.ticket_cnt_seq);
    take(_e_currency::jewel, all.jewel, all.jewel_seq);
    take(_e_currency::poker_chip, all.poker_chip, all.poker_chip_seq);
    take(_e_currency::time_chip, all.time_chip, all.time_chip_seq);
    return all;
}

packets::P_User_Data User::Data() const {
    packets::P_User_Data data;
    data.userNo = number;
    data.userID = std::to_string(number);
    data.nickName = nickname;
    data.flag = country;
    data.userChip = Has(_e_currency::gold).amount;
    data.img_name = picture;
    data.frame_idx = frame;
    data.frame_lv = frame_level;
    return data;
}

}  // namespace sandbox
