#include <stdexcept>

#include "benchmarks/bench.h"
#include "handeval/hand_evaluator.h"

namespace {

using namespace handeval;

constexpr int kSevenCardHands = 133'784'560;
constexpr int kPreflopHands = 2 * HandAnalysis::HO_MAX_COMBI_COUNT;

// By HandTypes_t, as combinatorics has them.
constexpr std::array<int64_t, 9> kHandsOfType{23'294'460, 58'627'800, 31'433'400, 6'461'620, 6'180'020,
                                              4'047'644,  3'473'184,  224'848,    41'584};

// Evaluates every seven-card hand, one by one.
void CountSevenCardHands() {
    const HandTables& tables = HandTables::Get();
    std::array<int64_t, kHandsOfType.size()> counts{};
    HandAnalysis::Hands(
        0, 0, 7, [&](const CardSum& hand) { ++counts[HandAnalysis::GET_HandType(tables.Value(hand))]; });
    if (counts != kHandsOfType) throw std::logic_error("handeval: wrong count of seven-card hands");
}

// The same loops, only combining the masks. They are summed up so that none can be left out.
void CombineSevenCardMasks() {
    std::array<CardMask, kCards> deck;
    for (int i = 0; i < kCards; ++i) deck[i] = MaskOf(i);
    uint64_t sum = 0;
    EachChoice<7>(std::span<const CardMask>(deck), CardMask{0}, [&](CardMask hand) { sum += hand; });
    bench::Keep(sum);
}

void HoldemBeforeTheFlop() {
    _s_odds_res res;
    // Ace and King of spade against the Twos of clover and diamond.
    if (!HandEvaluator::HO_Calc_Odds({{}, {{1, {39, 51}}, {2, {1, 14}}}, {}}, res))
        throw std::logic_error("handeval: win rates refused");
    bench::Keep(res.res_odd_list[0].win_rate);
}

}  // namespace

MEASURE("handeval.count_ratio") {
    return bench::BestMs(CountSevenCardHands) / bench::BestMs(CombineSevenCardMasks);
}

// Time per hand against that of the whole count.
MEASURE("handeval.preflop_pace") {
    const double per_hand = bench::BestMs(HoldemBeforeTheFlop) / kPreflopHands;
    return per_hand / (bench::BestMs(CountSevenCardHands) / kSevenCardHands);
}

MEASURE("handeval.tables_ms") {
    return bench::BestMs([] { bench::Keep(std::make_unique<HandTables>()); });
}
