// The texts of a final table: MessagePack values in one QuickLZ block, in Base64.
#pragma once

#include <string_view>

#include "handhistory/model/replay_records.h"

// Neither throws. `error` is "success", unless there is more to say than the false result.
namespace handhistory::replay_parser {

// The text that is filed under the hand number 0. `entrant` gets what could be read, also after a failure.
bool unpacking(std::string_view text, uint32_t tourney_id, final_entrant& entrant, std::string& error);
// One hand. `records` is empty after a failure, and a hand without records is one.
bool unpacking(std::string_view text, uint32_t tourney_id, uint64_t stage_no,
               std::vector<ReplayRecord>& records, std::string& error);

}  // namespace handhistory::replay_parser
