#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace harness {
class Parcel;
class Playthrough;
}  // namespace harness

namespace impatient {

// An open table, as the client has it.
struct OpenTable {
    int32_t number = 0;
    int32_t game = 0;  // the tournament, which moves its players, or else the number
    int32_t slot = 0;
    bool is_ring = false;
    bool has_chips = false;     // at the player's own seat
    bool gets_chips = false;    // there, after this hand. He has been told
    bool keeps_result = false;  // that he hasn't read
};
std::vector<OpenTable> OpenTables(harness::Playthrough& play);  // on a PC, in all windows

bool HasSeat(harness::Playthrough& play);  // wherever it is, as the server has it

// What client and server say differently of open tables, seats, chips and balances; empty where nothing.
std::string Difference(harness::Playthrough& play);

}  // namespace impatient
