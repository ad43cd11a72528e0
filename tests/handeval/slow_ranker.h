#pragma once

#include <cstdint>
#include <vector>

// A second, slow and obvious way to tell what cards are worth, to compare the evaluator with.
// Cards are card values; results are HandAnalysis values.
namespace slow {

uint32_t Best(const std::vector<int>& cards);
uint32_t BestOmaha(const std::vector<int>& pocket, const std::vector<int>& board);

// Every way to choose `count` of these cards.
std::vector<std::vector<int>> Choices(const std::vector<int>& cards, size_t count);

}  // namespace slow
