#pragma once

#include <string>
#include <vector>

#include "net/packets/shared/enums.h"

namespace sandbox {

constexpr int kHandsToSitOut = 5;

// All that is announced about a tournament, apart from its time. Gold is in hundredths.
struct TournamentTerms {
    enum class Kind { Scheduled, SitAndGo, PickAndGo };
    enum class Pay { Money, MoneyOrTicket, Ticket, NamedTicket, Qualified };
    using Speed = packets::_e_bliend_up_speed;

    std::string name, memo;
    Kind kind = Kind::Scheduled;
    int32_t option = 0;  // of a sit-and-go or pick-and-go: the same in all its games
    bool omaha = false;
    packets::_e_currency currency = packets::_e_currency::gold;

    Pay pay = Pay::Money;
    int64_t buy_in = 0, fee = 0;
    int32_t ticket = 0;  // the one that pays for an entry
    int64_t guarantee = 0;
    int32_t prize_ticket = 0;  // of a satellite
    bool bounty = false;       // half of the buy-in stands on the player's head
    int multiple = 0;          // of a pick-and-go: the pool in buy-ins

    Speed speed = Speed::normal;
    int level_seconds = 0;  // 0: as the speed says, and with the hourly breaks
    int64_t chips = 20'000;
    int late_levels = 0;
    int re_entries = 0;
    bool double_entry = false;  // two buy-ins for twice the chips
    int rebuys = 0, add_ons = 0;
    int sit_out_level = 0;           // up to this one, who sits out kHandsToSitOut is out
    bool bubble_protection = false;  // the first place without a prize gets its buy-in back, from the winner
    bool honours = false;            // the winner gets a badge too, and who is paid climbs in the rankings
    int stop_level = 0;  // of a first day: play stops before this level, and goes on in the next stage

    int seats = 9;  // at a table
    int min_players = 6, max_players = 500;
    int field = 0;                      // how many inhabitants enter
    int64_t opens_before = 7 * 86'400;  // seconds from the opening of registration to the start

    std::vector<int32_t> tags;
    int featured = 0;  // 1 to 3: bronze, silver, gold

    int64_t Price() const { return buy_in + fee; }
    int64_t Bounty() const { return bounty ? buy_in / 2 : 0; }
    bool ForPokerChips() const { return currency == packets::_e_currency::poker_chip; }
    bool IsSingleTable() const { return kind != Kind::Scheduled; }
    bool RestsHourly() const { return !IsSingleTable() && level_seconds == 0; }
    int64_t AddOnChips() const { return chips * 3 / 2; }
    bool HasStages() const { return stop_level != 0 || pay == Pay::Qualified; }
    packets::_e_si_no Game() const;
    packets::tour::_e_tour_type Type() const;
};

}  // namespace sandbox
