#pragma once

namespace table {

// The player's own situation at a table, as the streaming views show it.
enum class LiveHandState { Wait, View, Sitout, ActionEnd, StageEnd };

}  // namespace table
