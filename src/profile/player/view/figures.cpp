/*
 * Draws captioned values and percentage rings, and turns counts into whole percentages.
 * StatisticsBlock deals its data out to the widgets of the layout in order and hides the rest;
 * data beyond the number of widgets is dropped.
 */
#include "profile/player/view/figures.h"

#include <cmath>
#include <numeric>

#include "engine/draw/styles.h"

namespace profile {

void StatLine::Set(const char* term, const std::string& value) {
    _caption->SetTerm(term);
    _value->Set(value);
}

void PercentRing::Set(const char* term, int percent) {
    if (percent < 0 || percent > 100) percent = 0;
    _caption->SetTerm(term);
    // The note's term is derived from the caption's: "profile_vpip" leads to "profile_vpip_note".
    if (_note) _note->SetTerm(std::string(term) + "_note");
    _value->Set(fmt::format("{}%", percent));
    _value->SetColor(engine::Styles::Color(percent > 0 ? "ivory" : "dim"));
    _gauge->SetShown(float(percent) / 100);
}

void StatisticsBlock::ShowLines(const std::vector<Line>& lines) {
    for (size_t i = 0; i < _lines.size(); ++i) {
        _lines[i]->Show(i < lines.size());
        if (i < lines.size()) _lines[i]->Set(lines[i].term, lines[i].value);
    }
}

void StatisticsBlock::ShowPercents(std::initializer_list<Percent> percents) {
    if (_gauges.empty()) return;
    // The grid is looked up on the parent of the first ring, so the rings must sit directly in it.
    const auto grid = _gauges.front()->GetObject().Parent()->Get<engine::Grid>();
    grid->Show(percents.size() != 0);
    // Four rings fit one row; six make two rows of three.
    grid->SetColumns(percents.size() == 4 ? 4 : 3);
    auto next = percents.begin();
    for (const auto& gauge : _gauges) {
        gauge->Show(next != percents.end());
        if (next == percents.end()) continue;
        gauge->Set(next->term, next->value);
        ++next;
    }
}

std::vector<int> SharesOf(const std::vector<int>& counts) {
    const int total = std::accumulate(counts.begin(), counts.end(), 0);
    std::vector<int> shares(counts.size());
    // Also keeps an empty list away from shares.back() below.
    if (total < 1) return shares;
    // Halves go to the even number.
    for (size_t i = 0; i < counts.size(); ++i)
        shares[i] = int(std::nearbyint(double(float(counts[i]) / float(total) * 100)));

    const int excess = std::accumulate(shares.begin(), shares.end(), 0) - 100;
    // Six counts of 1 round to 17 each, 102 in all, and the last becomes 15. Three counts of 1
    // give 99, and the last becomes 34.
    if (excess < 0 || shares.back() >= std::max(excess, 1)) {
        shares.back() -= excess;
    } else if (excess > 0) {
        // Counts 4, 1, 1, 0 round to 67, 17, 17, 0. The last can't give 1 away, so 67 becomes 66.
        // If several share the largest value, the sum stays above 100, so that equal counts keep
        // equal shares.
        const auto largest = std::max_element(shares.begin(), shares.end());
        if (std::count(shares.begin(), shares.end(), *largest) == 1) *largest -= excess;
    }
    return shares;
}

}  // namespace profile
