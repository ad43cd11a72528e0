#pragma once

#include <optional>

#include "net/packets/shared/enums.h"
#include "studio/hook.h"

namespace app {

// What settings and keys need to know of an open table. Ask for it each time; don't keep it.
struct TableFacts {
    packets::int64 gc_key = 0;
    packets::_e_si_no game{};
    packets::tour::_e_tour_type tour_type{};
    bool bounty = false;
    bool seated = false;
    bool sits_out = false;
    bool sits_out_everywhere = false;
};

// Nothing when that table isn't open.
inline studio::Hook<std::optional<TableFacts>(packets::int64 gc_key)> AskTable{"TableInfoManager.AskTable"};

// A window of the PC program has one table, which any key finds.
inline std::optional<TableFacts> AskWindowTable() { return AskTable(0); }

}  // namespace app
