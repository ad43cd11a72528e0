/*
 * Checks how the manager hands out table slots, finds tables by their different numbers and keeps
 * the history of hands. The manager is a singleton whose answers depend on the process role: a
 * phone holds up to four tables, a table window has one, and the lobby asks its host. The fixture
 * starts as a phone and gives its tables numbers that follow from the slot.
 */
#include "table/model/table_info_manager.h"

#include <gtest/gtest.h>

#include "app/config/game_config.h"
#include "app/process_role.h"
#include "table/model/table_info.h"
#include "tests/net/session/recording_host.h"

namespace table {
namespace {

using session::Role;

class TableInfoManagerTest : public testing::Test {
protected:
    TableInfoManagerTest() { SetRole(Role::phone); }
    // The configuration outlives the test, so the limit that one test lowers is put back here.
    ~TableInfoManagerTest() override { app::GameConfig::Current().handHistoryMaxCount = 50; }

    void SetRole(Role role) {
        app::ProcessRole::Set(role);
        host.SetRole(role);
    }
    // The factors keep the numbers apart: slot 2 has key 2, table number 200 and tournament 2000,
    // so a lookup by the wrong one finds nothing.
    void Open(int32 index, bool seated = false) {
        const auto table = std::make_shared<TableInfo>();
        table->mIndex = index;
        table->mGCKey = index;
        table->mNumber = packets::uint32(index * 100);
        table->mTourIndex = index * 1000;
        if (seated) table->AddSeatInfo(std::make_shared<SeatInfo>(SeatInfo{.mIsMySeat = true}));
        tables.AddTableInfo(table);
    }

    engine::World world;
    session::RecordingHost host;
    TableInfoManager& tables = *TableInfoManager::Instance();
};

TEST_F(TableInfoManagerTest, ANewTableGetsTheLowestFreeSlot) {
    EXPECT_EQ(tables.GetEmptyTableIndex(), 1);
    Open(1);
    Open(3);
    tables.AddReserveTableIndex(2);
    // Reserving twice counts once, as a single removal frees the slot again.
    tables.AddReserveTableIndex(2);
    EXPECT_EQ(tables.GetEmptyTableIndex(), 4);
    tables.RemoveReserveTableIndex(2);
    EXPECT_EQ(tables.GetEmptyTableIndex(), 2);
    // The replacement lasts as long as this object, to the end of the test. That is why 4 comes
    // back after the clearing too, where 1 would be the lowest.
    const auto list = TableToReplace.Replace([] { return 4; });
    EXPECT_EQ(tables.GetEmptyTableIndex(), 4);

    Open(2);
    // Three tables are open and the last slot is reserved. IsTableFull counts the reservation,
    // while IsExistTableFull counts open tables alone.
    tables.AddReserveTableIndex(4);
    EXPECT_TRUE(tables.IsTableFull());
    EXPECT_FALSE(tables.IsExistTableFull());
    EXPECT_EQ(tables.GetEmptyTableIndex(), -1);
    Open(4);
    Open(5);
    EXPECT_EQ(tables.GetTableCount(), 4) << "the fifth is one too many for a phone";
    tables.ClearTableInfo();
    EXPECT_EQ(tables.GetEmptyTableIndex(), 4);
}

TEST_F(TableInfoManagerTest, TablesAreFoundByWhateverIsKnownOfThem) {
    EXPECT_EQ(tables.GetTableInfo(), nullptr);
    EXPECT_EQ(tables.GetMySeatTableNumbur(), 0);
    Open(1);
    Open(2, true);
    EXPECT_EQ(tables.GetTableInfoByGCKey(2)->mNumber, 200u);
    EXPECT_EQ(tables.GetTableInfoByTableNumber(200)->mIndex, 2);
    EXPECT_EQ(tables.GetTableInfoByTableNumber(-1), nullptr);
    EXPECT_EQ(tables.GetGCKeyByTourNumber(2000), 2);
    EXPECT_EQ(tables.GetGCKeyByTourNumber(3000), 0);
    EXPECT_EQ(tables.GetMySeatTableNumbur(), 200);
    EXPECT_EQ(session::TableSlots->TableNumbers(), (packets::List<int32>{100, 200}));
    EXPECT_EQ(tables.RemoveTableInfo(9), -1);

    SetRole(Role::table);
    EXPECT_EQ(tables.GetTableInfoByGCKey(77)->mIndex, 1) << "a window has one table";
    SetRole(Role::lobby);
    host.window_tables = {5, 6};
    EXPECT_EQ(session::TableSlots->TableNumbers(), host.window_tables);
}

TEST_F(TableInfoManagerTest, HandsAreKeptInOrderAndTheOldestGo) {
    app::GameConfig::Current().handHistoryMaxCount = 3;
    // After 9 the list is 2, 5, 9 and full. The second 5 adds nothing, and 7 goes in between 5 and
    // 9 and pushes out the 2.
    for (const int64 number : {5, 0, 2, 9, 5, 7}) {
        packets::P_Hnd_Hst_Data hand;
        hand.stage_no = number;
        tables.AddHandHistoryList(1, hand);
    }
    std::vector<int64> kept;
    for (const auto& hand : *tables.GetHandHistoryList(1)) kept.push_back(hand.stage_no);
    EXPECT_EQ(kept, (std::vector<int64>{5, 7, 9}));
    EXPECT_EQ(tables.GetHandHistoryList(2), nullptr);
}

}  // namespace
}  // namespace table
