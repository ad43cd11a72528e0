#pragma once

#include <optional>

#include "net/packets/lobby/shared/rankings.h"

namespace rankings {

// The loaded part of a ranking: one row for each rank, in their order and without a gap. The server is asked
// for a hundred rows at a time, around what the player looks at.
class StandingsWindow {
public:
    using Row = packets::_s_general_rank_info;
    static constexpr packets::uint16 kPage = 100;

    // Where the leaders stand apart, the rows begin with rank 4.
    explicit StandingsWindow(bool leaders_apart = false) : first_rank_(leaders_apart ? 4 : 1) {}

    // How to begin: so many rows are skipped, and that row of the reply goes to the top.
    struct Start {
        packets::uint32 skipped;
        int top;
    };
    static Start StartFor(packets::uint32 own_rank);
    // How to go to the own rank later: the rank at the top stands a few above it.
    Start JumpTo(packets::uint32 own_rank) const;

    void Merge(const packets::List<Row>& page);
    // Which rows to ask for when the list has come to rest, showing these of its own. None at its end.
    std::optional<packets::uint32> After(size_t first_shown, size_t last_shown) const;

    const std::vector<Row>& Rows() const { return rows_; }
    int IndexOf(packets::uint32 rank) const;  // or of the next one there is

private:
    packets::uint32 first_rank_;
    std::vector<Row> rows_;
    bool more_behind_ = false;  // the last page was full
};

}  // namespace rankings
