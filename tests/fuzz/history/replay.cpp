/*
 * Runs both forms of unpacking on any bytes, once plain and once behind a block header and in
 * Base64.
 */
#include <cstdlib>

#include "engine/data/encoding.h"
#include "handhistory/model/replay_parser.h"

// The bytes as a whole text, and as the body of a stored block.
extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    const std::string bytes(data, data + size);
    // The header has 9 bytes: this one, then two lengths with the lowest byte first. For 300
    // bytes, 309 gives 35 01 00 00 in hex and 300 gives 2C 01 00 00.
    std::string block = "\x46";
    for (const size_t length : {size + 9, size})
        for (int i = 0; i < 4; ++i) block += char(length >> 8 * i);

    for (const std::string& text : {bytes, engine::ToBase64(block + bytes)}) {
        std::string error;
        handhistory::final_entrant entrants;
        handhistory::replay_parser::unpacking(text, 1, entrants, error);
        entrants.to_datatime();
        std::vector<handhistory::ReplayRecord> records;
        if (handhistory::replay_parser::unpacking(text, 1, 1, records, error) == records.empty())
            std::abort();
    }
    return 0;
}
