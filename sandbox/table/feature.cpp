/*
 * Gathers the feature kinds that global FeatureKind objects register, and builds for a table the
 * ones played there. The map is sorted by FeatureOrder, so the features of a table come out in the
 * order in which they are called.
 */
#include "sandbox/table/feature.h"

#include <map>

#include "sandbox/table/poker_table.h"

namespace sandbox {
namespace {

struct Row {
    Games games;
    FeatureKind::Make make;
};

// A local static exists before its first use, whichever file's global kinds are constructed first.
std::multimap<FeatureOrder, Row>& Rows() {
    static std::multimap<FeatureOrder, Row> rows;
    return rows;
}

bool IsPlayedAt(Games games, const PokerTable& table) {
    if (games == Games::All) return true;
    if (table.currency() == packets::_e_currency::tq_chip) return false;
    const bool all_in_or_fold = table.rules().limit == Hand::Limit::AllInOrFold;
    // Betting makes the right side false, so it fits the tables that are not all-in-or-fold.
    return games == Games::Ring || all_in_or_fold == (games == Games::AllInOrFold);
}

}  // namespace

FeatureKind::FeatureKind(FeatureOrder order, Games games, Make make) {
    Rows().insert({order, {games, make}});
}

std::vector<std::unique_ptr<Feature>> FeaturesFor(PokerTable& table) {
    std::vector<std::unique_ptr<Feature>> features;
    for (const auto& [order, row] : Rows())
        if (IsPlayedAt(row.games, table)) features.push_back(row.make(table));
    return features;
}

}  // namespace sandbox
