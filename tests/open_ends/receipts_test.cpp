#include <gtest/gtest.h>

#include <set>

#include "net/packets/core/declarations.h"
#include "net/session/receipt.h"
#include "net/session/request_rule.h"

// What the whole client receives: the rows of net/session/receive, and what its commands and requests wait
// for.
namespace session {
namespace {

using namespace packets;

TEST(Receipts, RowsFitThePacketsAndEachOther) {
    std::set<uint32> replies;  // that some request has a handler for
    for (const RequestRule& rule : AllRequestRules()) {
        EXPECT_TRUE(MakePacket(rule.packet, true)) << rule.name << " sends what servers don't read";
        if (rule.reply) {
            EXPECT_TRUE(FindReceipt(uint16(rule.reply >> 16), uint16(rule.reply))) << rule.name;
            replies.insert(rule.reply);
        }
    }
    std::set<uint32> ids;
    for (const Receipt& row : AllReceipts()) {
        EXPECT_TRUE(ids.insert(row.id).second) << row.Name() << " has another packet's place";
        if (row.start == Receipt::Start::never) continue;
        EXPECT_TRUE(MakePacket(row.packet, false)) << row.Name() << " can't be read";
        const bool is_for_handlers = row.start == Receipt::Start::empty || row.start == Receipt::Start::drop;
        if (is_for_handlers && row.Segment() >= kFirstLobbySegment) {
            EXPECT_TRUE(replies.contains(row.packet)) << "nobody ever takes " << row.Name();
        }
    }
}

// Where the id that a packet is declared with, or that of its neighbour, would mislead.
TEST(Receipts, OffsetsThatAreEasilyMistaken) {
    struct Case {
        uint16 segment, offset;
        const char* packet;  // none: nothing is known to arrive there
    };
    const Case cases[] = {
        {12, 3320, "P_Achievement_info"},
        {12, 3321, "P_Achievement_frame_info"},
        {12, 3400, "P_Jackpot_Prize_INFO"},
        {12, 3431, "P_AoF_Omaha_Jackpot_Prize_INFO"},
        {100, 1221, "P_InBox_Cnt_RES_V2"},
        {100, 1222, "P_Limit_Buy_Pay_RES"},
        {100, 1223, "P_InBox_Received_history_RES"},
        {100, 1224, "P_Lift_Limit_Buy_Pay_RES"},
        {100, 1225, "P_InBox_Gift_Read_RES"},
        {100, 9085, nullptr},
        {101, 1111, "P_MTT_InGame_Tables_Detail_RES"},
        {101, 1112, "P_MTT_InGame_Tables_Detail_RES"},
        {101, 2131, nullptr},
        {101, 2132, "P_Buyin_Ticket_Check_RES"},
    };
    for (const Case& one : cases) {
        const Receipt* row = FindReceipt(one.segment, one.offset);
        EXPECT_EQ(row ? row->Name() : "", one.packet ? one.packet : "") << one.segment << '/' << one.offset;
    }
}

}  // namespace
}  // namespace session
