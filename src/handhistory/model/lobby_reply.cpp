/*
 * Copies a JSON reply into the packet structures that the lobby's log reader takes, first the
 * fields of a hand and then its rows. Both levels keep their items in a member named "list", so
 * ListIn serves both. Numbers are made from the member's text, so they take the same way as the
 * texts.
 */
#include "handhistory/model/lobby_reply.h"

#include "engine/data/numbers.h"

namespace handhistory {
namespace {

using engine::Json;
using engine::MemberText;
using packets::int32;

template <class Number = int32>
Number MemberNumber(const Json& json, const char* member) {
    return engine::NumberOr0<Number>(MemberText(json, member));
}

const Json& ListIn(const Json& json) {
    // Static, so that the reference returned for a missing list stays valid while the caller loops
    // over it.
    static const Json kNone = Json::array();
    const auto list = json.find("list");
    return list != json.end() && list->is_array() ? *list : kNone;
}

packets::_s_game_history_depth_3_data ReadLogRow(const Json& json, int32 hand_no) {
    // The number is handed down from the hand, not looked up in the row's JSON.
    return {.stage_no = hand_no,
            .user_no = MemberNumber<packets::int64>(json, "ui_no"),
            .code_no = MemberNumber(json, "c_no"),
            .sub_code_no_1 = MemberNumber(json, "cs_no1"),
            .sub_code_no_2 = MemberNumber(json, "cs_no2"),
            .str_1 = MemberText(json, "str1"),
            .str_2 = MemberText(json, "str2"),
            .str_3 = MemberText(json, "str3"),
            .str_4 = MemberText(json, "str4")};
}

}  // namespace

std::vector<packets::_s_game_history_depth_2_data> ReadHandRecords(const Json& reply) {
    std::vector<packets::_s_game_history_depth_2_data> records;
    for (const Json& json : ListIn(reply)) {
        auto& record = records.emplace_back();
        // Has to be read before the rows, which copy it. "handno" wins if both members are there.
        record.hand_no = MemberNumber(json, json.contains("handno") ? "handno" : "stage");
        record.datetime = MemberText(json, "dt");
        record.win_loss = MemberText(json, "winloss");
        record.rit_cnt = MemberNumber(json, "rit_cnt");
        record.channel_name = MemberText(json, "channel_name");
        record.bbc_action = MemberNumber(json, "bbc_action");
        for (const Json& row : ListIn(json)) record.datas.push_back(ReadLogRow(row, record.hand_no));
    }
    return records;
}

}  // namespace handhistory
