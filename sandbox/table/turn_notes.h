#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace sandbox {

class PokerTable;

// Every turn of a real player, for a test that plays by keyboard and pointer and must know what became of
// them. "GET /turns?from=12" answers those from that one on, and the clock.
struct TurnNotes {
    struct Turn {
        int32_t table = 0;
        std::string name;         // the table's
        bool has_amount = false;  // he may bet or raise by more than one amount
        int64_t began = 0;        // milliseconds of the world's clock
        int64_t ended = 0;        // 0 while it runs
        std::string ended_by;     // "answer", "choice ahead" or "clock"
    };
    std::vector<Turn> turns;

    void Begin(const PokerTable& table, bool has_amount);
    void End(const PokerTable& table, std::string_view by);
};

}  // namespace sandbox
