#pragma once

#include <array>

#include "engine/data/json.h"
#include "sandbox/table/hand_in_play.h"

namespace sandbox {

struct HandSetting {
    int64_t number;
    int64_t time;  // UTC
    int32_t table_number;
    std::string table_name;
    packets::_e_si_no kind;
    packets::_e_currency currency;  // tq_chip in a tournament
    Hand::Stakes stakes;
    int dealer;
    int32_t tournament = 0;  // its hands are one game, at whichever table

    bool IsTournament() const { return currency == packets::_e_currency::tq_chip; }
    bool IsForPokerChips() const {
        using enum packets::_e_si_no;
        return currency == packets::_e_currency::poker_chip || kind == HO_TOURNEY_SECOND ||
               kind == OM_TOURNEY_SECOND;
    }
};

// A hand that is over, in the order in which every log tells it.
struct PlayedHand : HandSetting {
    struct Player : Hand::Player {
        int64_t start = 0;  // the stack before the ante
        int64_t won = 0;
        packets::_e_game_log_subcode position{};
        // For the caller to fill
        const User* user = nullptr;
        bool shown = false;
        int64_t care = 0;

        int64_t Gain() const { return won + granted - paid; }
    };
    struct Step {
        int seat;
        packets::_e_select_flag flag;  // none for a straddle
        int64_t chips;
        int64_t stack;  // after it
        int time_chips = 0;
    };
    struct Round {
        Cards board;
        int64_t pot;  // at its start
        std::vector<Step> steps;
        std::optional<Step> uncalled;
    };

    PlayedHand(const HandSetting& setting, const Hand& hand, const std::vector<HandInPlay::Deed>& deeds,
               HandNotes notes);

    const Player& At(int seat) const;
    int64_t PrizeOf(int seat, packets::_e_game_log_code kind) const;

    // --- As logs write things
    std::string Money(int64_t chips) const;  // gold in whole units and their fraction
    std::string StakesText() const;
    std::string LabelsText() const;
    std::string CardsFor(const User& viewer, const Player& player) const;
    // The hand's name and its leading card; neither where the viewer didn't see it.
    std::pair<packets::_e_game_log_subcode, std::string> MadeFor(const User& viewer, const Player& player,
                                                                 const Cards& board) const;

    std::vector<Player> players;  // from the small blind on
    std::vector<Step> antes, blinds;
    std::vector<Round> rounds;  // those that were dealt
    std::vector<Hand::Run> runs;
    HandNotes notes;
};

inline constexpr std::array kStreetMarkers{
    packets::_e_game_log_subcode::table_state_bet_first, packets::_e_game_log_subcode::table_state_bet_second,
    packets::_e_game_log_subcode::table_state_bet_third, packets::_e_game_log_subcode::table_state_bet_last};

// The web service's numbers have 32 bits, so it cuts the longer hand numbers of a tournament's tables.
inline constexpr int64_t kLobbyHandNumbers = 2'000'000'000;

// The two dialects, as that user is shown the hand.
packets::P_Hnd_Hst_Data TableLogOf(const PlayedHand& hand, const User& viewer);
engine::Json LobbyLogOf(const PlayedHand& hand, const User& viewer);

// Plays a hand without a table. Each player moves like the house player of that seat's number. `stacks` has
// one for each user, and is left as the hand leaves it.
PlayedHand PlayAlone(const HandSetting& setting, const std::vector<const User*>& users,
                     std::vector<int64_t>& stacks, uint64_t seed);

}  // namespace sandbox
