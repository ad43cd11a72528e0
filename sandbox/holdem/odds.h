#pragma once

#include <cstdint>
#include <vector>

// What hands are worth, and what they may still become. Four hole cards are an Omaha hand.
namespace sandbox {

using Cards = std::vector<int>;

// By HandAnalysis; larger is better. An Omaha hand is exactly two hole cards and three of the board; before
// the flop it is its best two.
uint32_t ValueOf(const Cards& hole, const Cards& board);

// Each hand's share of the boards that can still come, in hundredths of a percent. Omaha before the flop is
// sampled, the same way every time.
std::vector<int> Chances(const std::vector<Cards>& hands, const Cards& board, const Cards& dead = {});

// The next cards after which the leading hand is no longer the only best one.
struct Outs {
    Cards lose;
    Cards chop;
    std::vector<int> of_rival;  // how many of them put each rival on top
};
Outs OutsAgainst(const Cards& leader, const std::vector<Cards>& rivals, const Cards& board,
                 const Cards& dead);

}  // namespace sandbox
