/*
 * Fills a packet of log rows from the fuzzer's bytes, reads it as a hand and puts that through
 * CheckHand.
 */
#include "net/packets/game/hand_history.h"
#include "tests/fuzz/history/rows.h"

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    using Sub = packets::_e_game_log_subcode;
    RowMaker in(data, size);
    const int game_type = in.GameType();
    packets::P_Hnd_Hst_Data record;
    while (in.remaining_bytes() > 0) {
        // The base and up to 3 above it: 1031 gives 1031 to 1034.
        const int code =
            in.PickValueInArray({250, 1001, 1011, 1021, 1031, 1035, 1111}) + in.ConsumeIntegralInRange(0, 3);
        // Braces evaluate from left to right, so the same bytes give the same row.
        record.data_list.push_back({packets::_e_game_log_code(code), Sub(in.SubCode()), Sub(in.SubCode()),
                                    in.Text(), in.Text(), in.Text(), in.Text(), in.Text(), in.Text(),
                                    in.Text(), in.Text(), in.User()});
    }
    CheckHand(handhistory::ReadTableHand(record, game_type, 1));
    return 0;
}
