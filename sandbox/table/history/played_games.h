#pragma once

#include <memory>

#include "net/packets/lobby/shared/account.h"
#include "sandbox/table/history/played_hand.h"

namespace sandbox {

// A tournament, or one day's hands at one table.
struct PlayedGame {
    packets::_s_game_history_data record;
    std::vector<std::shared_ptr<const PlayedHand>> hands;  // the oldest first
    bool loses_a_log = false;                              // its newest hand comes without rows
};

// Of the user: the games at this world's tables, the oldest first.
struct PlayedGames {
    std::vector<PlayedGame> games;
};

// In a tournament the game is one that still runs, until somebody gives its record a rank.
void FileHand(User& user, const std::shared_ptr<const PlayedHand>& hand);

// Those that every user has played before the world began, the newest first. More than a page of them lie
// within half a day.
std::vector<PlayedGame>& EarlierGames(User& user);

// The record of a game that begins with this hand. `index` tells it from the user's others.
packets::_s_game_history_data RecordOfGame(const HandSetting& first, int32_t index);
void AddHand(PlayedGame& game, const User& user, const std::shared_ptr<const PlayedHand>& hand);

}  // namespace sandbox
