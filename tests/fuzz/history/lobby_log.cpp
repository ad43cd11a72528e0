/*
 * Reads hands from the fuzzer's bytes in two ways, first as JSON and then as a record that
 * RowMaker fills, and puts each result through CheckHand.
 */
#include "handhistory/model/lobby_reply.h"
#include "tests/fuzz/history/rows.h"

// The bytes as the service's reply, and as the rows of one hand.
extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    // With false for exceptions, bytes that are no JSON give a discarded value instead of a throw,
    // and ReadHandRecords has to take that too.
    for (const auto& record :
         handhistory::ReadHandRecords(engine::Json::parse(data, data + size, nullptr, false)))
        CheckHand(handhistory::ReadLobbyHand(record, 101, 1));

    RowMaker in(data, size);
    const int game_type = in.GameType();
    packets::_s_game_history_depth_2_data record{
        .datetime = in.Text(), .win_loss = in.Text(), .rit_cnt = in.User()};
    // Comes to an end because User takes a byte in each pass.
    while (in.remaining_bytes() > 0)
        record.datas.push_back({.user_no = in.User(),
                                .code_no = in.ConsumeIntegralInRange(0, 310),
                                .sub_code_no_1 = in.SubCode(),
                                .sub_code_no_2 = in.SubCode(),
                                .str_1 = in.Text(),
                                .str_2 = in.Text(),
                                .str_3 = in.Text(),
                                .str_4 = in.Text()});
    CheckHand(handhistory::ReadLobbyHand(record, game_type, 1));
    return 0;
}
