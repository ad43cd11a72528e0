// Sit-and-go and pick-and-go are played at one table, and have the same four streams in packets of their own.
// Here the twins become one, so that no page needs to tell them apart.
#pragma once

#include <optional>

#include "net/packets/lobby/shared/tournament_detail.h"
#include "net/packets/lobby/shared/tournament_results.h"
#include "studio/variant.h"

namespace tournament {

using packets::int32;
using packets::int64;

struct SingleTable {
    int32 tournament = -1;
    int32 table = -1;
    packets::tour::_e_tour_type type = packets::tour::_e_tour_type::sng_game;
    int32 game_option = 0;
    bool of_club = false;
    bool at_table = false;  // it is looked at from its table, where level and big blind are known

    bool IsPickAndGo() const { return type == packets::tour::_e_tour_type::png_game; }
    bool HasStreams() const;

    // The detail and the prizes always go together.
    void StartDetailAndPrizes() const;
    void EndDetailAndPrizes() const;
    void StartRanking() const;
    void EndRanking() const;
    void AskForBlinds() const;

    // What a signal's bag says about this game, if anything.
    struct Detail : packets::P_SNG_Detail_Info {
        int32 rank = 0;  // the player's
    };
    std::optional<Detail> DetailIn(const studio::QNVariant& bag) const;
    std::optional<packets::List<packets::_s_prize_info>> PrizesIn(const studio::QNVariant& bag) const;
    std::optional<packets::List<packets::P_MTT_InGame_Rank_Change>> RankingIn(
        const studio::QNVariant& bag) const;
    // Each level once, and no breaks.
    std::optional<packets::List<packets::_s_blind>> LevelsIn(const studio::QNVariant& bag) const;
};

}  // namespace tournament
