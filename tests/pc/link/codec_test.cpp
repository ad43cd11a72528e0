/*
 * Pins the bytes of chosen link messages and the reader's answer to malformed ones. Writing is
 * checked on the body alone, which begins after the four bytes of the type id; for reading, a body
 * given in hex gets the id of a named row in front. Numbers are little-endian, and blanks in the
 * hex are there for the eye. Packets go through WriteCopy with a key beside them, while records go
 * through Write and hold their key, if they have one, as a member.
 */
#include "pc/link/codec.h"

#include <gtest/gtest.h>

#include "net/packets/core/json.h"
#include "net/packets/game/hand.h"
#include "pc/link/messages/all_tables.h"
#include "pc/link/messages/lifetime.h"
#include "pc/link/messages/lobby_data.h"
#include "pc/link/messages/streaming.h"
#include "pc/link/messages/windows.h"
#include "tests/harness/log/errors.h"
#include "tests/net/transport/bytes.h"

namespace pc {
namespace {

using transport::FromHex;
using transport::ToHex;

// The number 7 in eight bytes. The blanks at both ends let it be joined to other hex.
const std::string kKey = " 0700000000000000 ";

// A row made of nothing but a name has the type id of the real one, which is then looked up. A
// misspelt name throws, so no test goes on with a null row.
const Row& Named(std::string_view name) {
    const Row* row = FindByTypeId(Row{name}.TypeId());
    if (!row) throw std::invalid_argument(std::string(name));
    return *row;
}

// A message that could not be written throws here, through value(), and fails the test.
std::string Body(const std::optional<Frame>& frame) { return ToHex(std::span(frame.value()).subspan(4)); }
std::string Hex(const std::string& spaced) { return ToHex(FromHex(spaced)); }

std::optional<Message> ReadBody(std::string_view name, const std::string& hex) {
    const Row& row = Named(name);
    // The eight zeros are four bytes of room, which the type id overwrites below.
    Frame frame = FromHex("00000000" + hex);
    const uint32 type_id = row.TypeId();
    std::memcpy(frame.data(), &type_id, sizeof type_id);
    return Read(frame, row.direction);
}

TEST(LinkCodec, OddCopiesHaveTheirBytes) {
    // Each case has a row's name, the packet's members and the expected body. In the first, one
    // list element gives the count 01000000, the position 01 and 515 = 0x0203 as 0302, and the key
    // follows.
    const std::tuple<const char*, const char*, std::string> cases[] = {
        {"P_BCard_INFO_PC", R"({"_list_bCardList": [{"_byte_posNum": 1, "_ushort_cardVal": 515}]})",
         "01000000 01 0302" + kKey},
        {"P_Buyin_Other_Limite_Check_RES_PC", R"({"errCd": -2, "other_limite_type": 3})",
         kKey + "feffffff 03"},
        {"P_Exit_Penalty_INFO_PC", R"({"nothing": 5})", kKey},
        {"P_Result_INFO_PC", R"({"potCount": 9, "auto_settle": 1})", "00000000 00000000 01 00000000" + kKey},
        {"P_Table_Enter_Start_INFO_PC", R"({"type": 1, "si_no": 65535})",
         "00 00 00 00000000 00000000 00 0100 01000000 ffff0000" + kKey},
        {"P_TGM_GameStart_NOTI_PC", R"({"tour_state": 12})", "00 00000000 0c000000 00" + kKey},
        {"P_Mission_Shark_Complete_NTF_PC", R"({"gc_key_": 3, "mission_difficulty_": 500, "step_": 2})",
         "0300000000000000 02000000 f4010000"},
        {"P_Set_Block_RES_PC", R"({"results": [{"target_user_no": 4, "err": 1}, {"target_user_no": 5}]})",
         kKey + "02000000 01000000 0400000000000000 00000000 0500000000000000"},
        {"P_RingGame_Jackpot_Winner_Prize_INFO_PC",
         R"({"channel_name": "abc", "user_no": 9, "user_label": 1, "prize_currency": 11, "prize": 2, "flag": "k"})",
         "0400616263 0100 0100 0b 0200000000000000 01 02006b"},
        {"P_Emoji_REQ_PC", R"({"emojiTy": 1, "emodiIdx": 258})", kKey + "0201 01"},
        {"P_Registration_REQ_PC",
         R"({"tournament_id": 1, "table_no": 2, "_cnt": 3, "_ticket": 4, "my_club_no": 5, "gps": {"latitude": 1.0}})",
         kKey + "01000000 02000000 05000000 03000000 04000000 00 000000000000f03f 0000000000000000"},
        {"P_MTT_Registration_Poker_Chip_REQ_PC", R"({"relay_start_time": -1, "relay_gc_key": 3})",
         "0300000000000000 00000000 00000000 00000000 00000000 ffffffff 00000000"},
        {"P_RingGame_Jackpot_Prize_Info_REQ_PC", "{}", ""},
    };
    for (const auto& [name, members, hex] : cases) {
        const Message message(Named(name));
        ASSERT_TRUE(FromJson(engine::Json::parse(members), packets::TypeOf<packets::Packet>::value,
                             message.Content()));
        // The key handed over is 7, yet bodies whose packet has gc_key_ or relay_gc_key begin with
        // that member's 3.
        EXPECT_EQ(Body(WriteCopy(*message.packet, 7, message.row->direction)), Hex(hex)) << name;
    }
}

TEST(LinkCodec, ABlindsTableStateIsNarrowerThanTheServers) {
    packets::P_Blind_REQ request;
    request._byte_betActionTy = packets::_e_bet_action::Auto;
    // The highest and the lowest bit are set, so a loss at either end would show in the expected
    // 01000080.
    request._uint_tableState = packets::_e_table_state_t(0x80000001);
    EXPECT_FALSE(WriteCopy(request, 7, Direction::kToLobby)) << "the blind itself is missing";
    request._rBlind.emplace()._long_betChip = 5;
    EXPECT_EQ(Body(WriteCopy(request, 7, Direction::kToLobby)),
              Hex(kKey + "03 01000080 00000000 0500000000000000 0000000000000000"));
    harness::ExpectError("21/1302 has no row in pc/link/copies");
    EXPECT_FALSE(WriteCopy(request, 7, Direction::kToWindow)) << "windows get no requests";
}

TEST(LinkCodec, RecordsHaveTheirBytes) {
    EXPECT_EQ(Body(Write(P_SAVE_TABLE_REQ_PC{})), "");
    // 1.5f is 0x3FC00000, hence 0000c03f.
    EXPECT_EQ(Body(Write(P_Table_Open_Delay_INFO_PC{1.5f})), "0000c03f");
    EXPECT_EQ(Body(Write(P_HotKey_Data_INFO_PC{{{9, {1, 2}}, {3, {4, 0}}}})),
              Hex("02000000 09000000 01000000 02000000 03000000 04000000 00000000"));
}

TEST(LinkCodec, ANullTextIsNotAnEmptyOne) {
    // After the key come one entry, its number 2 and three texts. A text's head is its length plus
    // one, so 0000 is null, 0100 is empty, and 0400 stands before the three letters of "abc".
    const std::string body = kKey + "01000000 02000000 03000000 0000 0100 0400616263";
    EXPECT_EQ(Body(Write(P_Chat_Bubble_String_INFO_PC{7, {{2, {LinkText(), "", "abc"}}}})), Hex(body));

    const Message message = ReadBody("P_Chat_Bubble_String_INFO_PC", body).value();
    EXPECT_FALSE(message.As<P_Table_Name_RES_PC>());
    const auto& texts = message.As<P_Chat_Bubble_String_INFO_PC>()->_chatBubbleStrings.at(0).value;
    EXPECT_TRUE(texts.at(0).IsNull());
    EXPECT_FALSE(texts.at(1).IsNull());
    EXPECT_EQ(texts.at(2), "abc");
}

TEST(LinkCodec, ATextMustFitItsHead) {
    // 65534 letters and the one that the head adds make 65535, the most that two bytes hold. One
    // letter more would wrap to 0, the head of a null text.
    const std::string longest(65534, 'x');
    const auto read = Read(Write(P_Table_Name_REQ_PC{7, longest}).value(), Direction::kToLobby);
    EXPECT_EQ(read.value().As<P_Table_Name_REQ_PC>()->_name, longest);
    EXPECT_FALSE(Write(P_Table_Name_REQ_PC{7, longest + 'x'}));
}

TEST(LinkCodec, RefusesUnknownTypesAndTheWrongDirection) {
    EXPECT_FALSE(Read(FromHex("01020304" + kKey), Direction::kToLobby));
    const Frame close = *Write(P_Force_Table_Close_RES_PC{7});
    EXPECT_TRUE(Read(close, Direction::kToWindow));
    EXPECT_FALSE(Read(close, Direction::kToLobby));
    // This type may travel both ways, so the direction refuses neither reading.
    const Frame both = *Write(P_RIT_OFF_NOTI{7});
    EXPECT_TRUE(Read(both, Direction::kToWindow) && Read(both, Direction::kToLobby));
}

TEST(LinkCodec, TrustsNoCountOrFlag) {
    // The count is 2147483647, with eight bytes behind it.
    EXPECT_FALSE(ReadBody("P_Streaming_Table_INFO_PC", kKey + "ffffff7f" + kKey));
    EXPECT_FALSE(ReadBody("P_Streaming_Table_INFO_PC", kKey + "02000000" + kKey));
    // The head promises 65534 letters, and two follow.
    EXPECT_FALSE(ReadBody("P_Table_Name_REQ_PC", kKey + "ffff 6162"));
    // The count is -1. The key is still found behind it, so the reader has taken up just the
    // count.
    EXPECT_EQ(ReadBody("P_BCard_INFO_PC", "ffffffff" + kKey).value().gcKey, 7) << "below 0 is an empty list";

    // A flag byte of 2 is read as true, and goes out again as 1.
    const Message flag = ReadBody("P_Sitout_AllTable_REQ_PC", "02").value();
    EXPECT_EQ(Body(Write(*flag.As<P_Sitout_AllTable_REQ_PC>())), "01");
}

}  // namespace
}  // namespace pc
