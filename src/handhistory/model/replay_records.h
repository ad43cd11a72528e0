// What the record of a final table holds. Fields stand in the order in which they are read.
#pragma once

#include <cstdint>
#include <string>
#include <variant>
#include <vector>

#include "engine/data/dates.h"

namespace handhistory {

// The values are the numbers in the data. Those from _table_info_ on also index kRecordKinds in
// the parser, so a new kind goes at the end and needs a row there and an alternative in
// ReplayRecord.
enum class e_packet_no : uint16_t {
    _invalid_,
    _final_entrant_,
    _table_info_,
    _bet_,
    _not_called_,
    _hole_cards_,
    _flop_,
    _turn_,
    _river_,
    _summary_,
    _state_info_,
    _rebuyin_,
    _showdown_,
};
// NameOf adds 1 to the index of the current language, so the order here, with _none_ at 0, has to
// match that index.
enum class e_language : uint8_t { _none_, _english_, _traditional_chinese_, _simplified_chinese_, _korea_ };
enum class e_state_info : uint8_t { _invalid_, _reconnect_, _disconnect_, _sit_out_, _sit_down_, _stand_ };

using CardBytes = std::vector<uint8_t>;

struct tourney_name {
    e_language language{};
    std::string name;
};
// In the player's language, else in English, else the first.
std::string NameOf(const std::vector<tourney_name>& names);

// The part that the records share. The timestamp is read ahead of a record's own fields, together
// with the packet number, so the Unpack overloads don't fill it.
struct packet_base {
    uint64_t timestamp = 0;  // Unix seconds

    engine::UtcTime to_datatime() const;
};

// Comes in a text of its own and is therefore no alternative of ReplayRecord.
struct final_entrant : packet_base {
    struct user_info {
        uint32_t chip = 0;
        std::string nick_name, img_name;
    };

    uint32_t tourney_id = 0;
    std::vector<tourney_name> tourney_names;
    uint64_t prize_pool = 0, small_blind = 0, big_blind = 0, ante = 0;
    std::vector<user_info> users;
    std::vector<uint64_t> stage_nos;
};

struct table_info : packet_base {
    struct user_info {
        uint8_t seat = 0;
        std::string nick_name, img_name;
        uint64_t chips = 0;
    };

    uint32_t tourney_id = 0;
    std::vector<tourney_name> tourney_names;
    uint64_t stage_no = 0;
    uint8_t max_seat = 0;
    uint64_t small_blind = 0, big_blind = 0, ante = 0;
    uint8_t dealer_seat = 0;
    std::vector<user_info> users;
};

struct bet : packet_base {
    uint8_t seat = 0;
    std::string nick_name;
    uint32_t bet_flag = 0;  // of _e_select_flag
    uint64_t bet_chips = 0, after_chips = 0;
};

struct not_called : packet_base {
    uint8_t seat = 0;
    std::string nick_name;
    uint64_t return_chips = 0, after_chips = 0;
};

// One shape for the players in hole_cards, flop, turn and river, so one reader serves them all.
struct street_user {
    uint8_t seat = 0;
    uint64_t chips = 0;
    std::string nick_name;
    // 4550 is 45.5 percent.
    uint32_t win_percent = 0;  // in hundredths of a percent
    CardBytes pocket_cards;
};

struct hole_cards : packet_base {
    std::vector<street_user> users;
};

struct flop : packet_base {
    CardBytes community_cards;  // the whole board so far
    std::vector<street_user> users;
};
// Separate types only so that the variant can tell the streets apart; fields and reader are those
// of flop.
struct turn : flop {};
struct river : flop {};

// The parser's error text calls this record "show".
struct summary : packet_base {
    struct user_info {
        uint8_t seat = 0;
        uint64_t payout = 0, after_chips = 0;
        std::string nick_name;
        CardBytes pocket_cards;
        uint32_t pkhand = 0;  // of _e_pkhand
    };

    std::vector<uint64_t> pots;
    uint64_t rake = 0;
    CardBytes community_cards;
    std::vector<user_info> users;
};

struct state_info : packet_base {
    uint8_t seat = 0;
    std::string nick_name, img_name;
    uint64_t chips = 0;
    // Until a value is read, this is _invalid_, the 0 of e_state_info.
    e_state_info state{};
};

struct rebuyin : packet_base {
    uint8_t seat = 0;
    std::string nick_name, img_name;
    uint64_t buyin_chips = 0, chips = 0;
};

struct showdown : packet_base {
    uint8_t seat = 0;
    std::string nick_name;
    uint32_t bet_flag = 0;
};

// One event of a hand. The kinds stand in the order of e_packet_no.
using ReplayRecord = std::variant<table_info, bet, not_called, hole_cards, flop, turn, river, summary,
                                  state_info, rebuyin, showdown>;

}  // namespace handhistory
