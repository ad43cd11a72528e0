/*
 * Builds one invented hand of two players as a flat list of rows, in the order of play: title,
 * blinds, all-in and call, streets, then the results on both boards. The helpers append to one
 * shared record, so the order of the calls is the order of the rows. Amounts, cards and results
 * are plain texts that nothing computes: a change to one must be carried through the others by
 * hand.
 */
#include "handhistory/table/sample_record.h"

namespace handhistory {

packets::P_Hnd_Hst_Data SampleRecord(packets::int64 number, packets::int64 me) {
    using enum packets::_e_game_log_code;
    using Sub = packets::_e_game_log_subcode;
    packets::P_Hnd_Hst_Data record{number};
    const auto row = [&](auto code, Sub first, Sub second, std::vector<std::string> texts,
                         packets::int64 user = 0) {
        // Pads with empty texts, so that the five reads below stay in range. A sixth text would be
        // dropped.
        texts.resize(5);
        record.data_list.push_back(
            {code, first, second, texts[0], texts[1], texts[2], texts[3], texts[4], "", "", "", user});
    };
    const auto mine = [&](auto code, Sub what, std::vector<std::string> texts) {
        // The name takes the first text, which leaves room for four from the caller.
        texts.insert(texts.begin(), "Marlowe Y");
        row(code, Sub::seat_pos_sb, what, texts, me);
    };
    const auto theirs = [&](auto code, Sub what, std::vector<std::string> texts) {
        texts.insert(texts.begin(), "Sable N");
        row(code, Sub::seat_pos_bb, what, texts, me + 1);
    };
    const char* const first = "9h 4h Qc 2s 7h";
    const char* const second = "5d Jc 3s 8d 2c";

    row(hnd_hst_card_title, {}, {}, {"2025-03-14 21:08:45", "100/200", "7"});
    mine(hnd_hst_card_detail, Sub::action_blind_sb, {"100"});
    theirs(hnd_hst_card_detail, Sub::action_blind_bb, {"200"});
    row(hnd_hst_card_table_state, Sub::table_state_bet_first, {}, {"", "", "300"});
    mine(hnd_hst_card_detail, Sub::action_allin, {"19,900"});
    theirs(hnd_hst_card_detail, Sub::action_call, {"19,800"});
    // Both players have put in 20,000 by now, 100 + 19,900 and 200 + 19,800, hence the 40,000.
    row(hnd_hst_card_table_state, Sub::table_state_bet_second, {}, {"9h 4h Qc", "", "40,000"});
    row(hnd_hst_card_table_state, Sub::table_state_bet_third, {}, {"9h 4h Qc", "2s", "40,000"});
    row(hnd_hst_card_table_state, Sub::table_state_bet_last, {}, {"9h 4h Qc 2s", "7h", "40,000"});
    row(hnd_hst_card_table_state, Sub::table_state_show, {}, {});
    // Ah Kh and three hearts of the first board make the flush. The second board helps neither
    // player, so there the pair of nines beats ace high.
    mine(hnd_hst_card_summary_rit_1, Sub::hand_flush, {"Ah Kh", first, "+10,000 2000000 0", "A"});
    theirs(hnd_hst_card_summary_rit_1, Sub::hand_three_card, {"9s 9d", first, "-10,000 0 0", "9"});
    mine(hnd_hst_card_summary_rit_2, Sub::hand_high_card, {"Ah Kh", second, "-10,000 0 0", "A"});
    theirs(hnd_hst_card_summary_rit_2, Sub::hand_one_pair, {"9s 9d", second, "+10,000 2000000 0", "9"});
    return record;
}

}  // namespace handhistory
