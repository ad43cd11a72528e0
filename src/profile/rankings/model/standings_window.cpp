#include "profile/rankings/model/standings_window.h"

#include <algorithm>

namespace rankings {

using packets::uint32;

namespace {

constexpr uint32 kBefore = 50;     // rows that are loaded before the one in question
constexpr uint32 kFirstPage = 80;  // up to here the first page has enough behind it

uint32 Before(uint32 rank) { return rank > kBefore ? rank - kBefore : 0; }

}  // namespace

StandingsWindow::Start StandingsWindow::StartFor(uint32 own_rank) {
    if (own_rank > kFirstPage) return {Before(own_rank), int(kBefore) - 4};
    return {0, own_rank > 4 ? int(own_rank) - 4 : 0};
}

StandingsWindow::Start StandingsWindow::JumpTo(uint32 own_rank) const {
    const uint32 top = std::max(own_rank > 4 ? own_rank - 4 : 1, first_rank_);
    return {own_rank > kFirstPage ? Before(own_rank) : 0, int(top)};
}

// Rows that would leave a gap to the others take their place: rank 451 must not stand right below rank 100.
void StandingsWindow::Merge(const packets::List<Row>& page) {
    more_behind_ = page.size() >= kPage;
    std::vector<Row> merged;
    std::ranges::copy_if(page, std::back_inserter(merged),
                         [this](const Row& row) { return row.rank >= first_rank_; });
    if (merged.empty()) return;
    std::ranges::stable_sort(merged, {}, &Row::rank);
    const bool touches = !rows_.empty() && merged.front().rank <= rows_.back().rank + 1 &&
                         merged.back().rank + 1 >= rows_.front().rank;
    if (touches) merged.insert(merged.end(), rows_.begin(), rows_.end());
    std::ranges::stable_sort(merged, {}, &Row::rank);  // the new row of a rank stays before the old one
    const auto same = [](const Row& a, const Row& b) { return a.rank == b.rank; };
    merged.erase(std::unique(merged.begin(), merged.end(), same), merged.end());
    rows_ = std::move(merged);
}

std::optional<uint32> StandingsWindow::After(size_t first_shown, size_t last_shown) const {
    if (last_shown >= rows_.size()) return {};
    if (last_shown + 1 == rows_.size())
        return more_behind_ ? std::optional(Before(rows_[last_shown].rank)) : std::nullopt;
    const uint32 first = rows_[first_shown].rank;
    if (first_shown > 0) return first;
    // The very first rows are only renewed where they are the leaders.
    return first == first_rank_ && first_rank_ > 1 ? std::nullopt : std::optional(Before(first));
}

int StandingsWindow::IndexOf(uint32 rank) const {
    return int(std::ranges::lower_bound(rows_, rank, {}, &Row::rank) - rows_.begin());
}

}  // namespace rankings
