#include "handeval/hand_analysis.h"

#include <algorithm>

namespace handeval {

uint32_t HandAnalysis::get_om_combinations(const std::vector<CardSum>& pockets,
                                           const std::vector<CardSum>& boards) {
    const HandTables& tables = HandTables::Get();
    uint32_t best = 0;
    for (const CardSum& pocket : pockets) {
        for (const CardSum& board : boards) best = std::max(best, tables.Value(pocket + board));
    }
    return best;
}

}  // namespace handeval
