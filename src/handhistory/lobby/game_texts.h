// What is said about a played game.
#pragma once

#include <string>

#include "net/packets/lobby/shared/account.h"

namespace handhistory {

using GameRecord = packets::_s_game_history_data;

bool IsRingGame(const GameRecord& game);
std::string KindText(const GameRecord& game);
// What follows the name in a row: the blinds, or the multiple of a pick-and-go.
std::string StakeText(const GameRecord& game);
std::string RankText(const GameRecord& game, const char* running_term);
// Above the game's hands.
std::string TitleText(const GameRecord& game);

struct GameResult {
    enum class Tone { Nothing, Won, Lost };

    std::string text;
    Tone tone = Tone::Nothing;
    std::string bounty;  // how prize and bounties add up; often empty
};
GameResult ResultOf(const GameRecord& game);

}  // namespace handhistory
