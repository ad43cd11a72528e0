/*
 * Presses the items in a table window's menus and checks which are greyed, ticked or absent, and
 * which requests reach the lobby. The tests begin with OpenTable, which connects the window and
 * plays a whole table to it. Play and Choose return once the window has handled the step, so an
 * expectation can follow directly. Heard removes what it returns, so a later at(0) finds only a
 * message that came in since the last call for that type.
 */
#include "net/packets/game/seating.h"
#include "pc/desktop/table_layouts.h"
#include "pc/link/messages/all_tables.h"
#include "pc/link/messages/lifetime.h"
#include "pc/link/messages/lobby_data.h"
#include "pc/link/messages/windows.h"
#include "pc/window/menus/table_menu_item.h"
#include "table/model/player_pref_key.h"
#include "table/model/table_common.h"
#include "tests/pc/client/stub_lobby.h"

namespace pc {
namespace {

using namespace packets;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Not;
using testing::SizeIs;

class MenusTest : public StubLobbyTest {
protected:
    TableMenuItem& Item(const char* name) { return *Find(name).Get<TableMenuItem>(); }
    // _uint_actSeatState is SD_SITOUT both ways: _byte_isAddAction says whether that state is
    // added or taken away, and _uint_curSeatState is what the seat is left in.
    void SetSitout(bool out) {
        P_Seat_INFO info;
        info._byte_isAddAction = out;
        info._byte_seatIdx = kMySeat;
        info._uint_actSeatState = _e_seat_state_t::SD_SITOUT;
        info._uint_curSeatState = out ? _e_seat_state_t::SD_SITOUT : _e_seat_state_t::SD_SITDOWN;
        info._userData.userNo = kMe;
        Play(info);
        // Play lets next to no time pass for the window, so its clock is moved on here.
        world.StepFor(1);
    }
};

TEST_F(MenusTest, SitsOutAndComesBackEverywhere) {
    OpenTable({});
    Choose("_btnSitout");
    EXPECT_TRUE(Item("_itemComeback").IsDisable());
    Choose("_itemSitoutAll");
    EXPECT_TRUE(Heard<P_Seat_REQ>().at(0)._byte_isAdd);
    EXPECT_TRUE(Heard<P_Sitout_AllTable_REQ_PC>().at(0)._isCheck);
    EXPECT_FALSE(Shows("_itemSitout"));

    P_Seat_RES granted;
    granted._seatIdx = kMySeat;
    Play(granted);
    SetSitout(true);
    Choose("_btnSitout");
    EXPECT_TRUE(Item("_itemSitout").IsDisable() && Item("_itemSitout").IsCheckOn());
    EXPECT_TRUE(Item("_itemComebackAll").IsDisable());
    // One table sitting out is not enough for _itemComebackAll, which was still greyed above; this
    // notice about all tables enables it.
    Play(P_AllTable_Sitout_INFO_PC{true});
    Choose("_itemComebackAll");
    EXPECT_FALSE(Heard<P_Seat_REQ>().at(0)._byte_isAdd);
    EXPECT_THAT(Heard<P_Comeback_AllTable_REQ_PC>(), SizeIs(1));
}

TEST_F(MenusTest, TheServerMaySitThePlayerOutWhileHeLooks) {
    OpenTable({});
    Choose("_btnSitout");
    // The menu is opened once, before the loop, so the items have to change while it is on the
    // screen.
    for (const bool out : {true, false}) {
        SetSitout(out);
        EXPECT_EQ(Item("_itemSitout").IsDisable(), out);
        EXPECT_EQ(Item("_itemComeback").IsDisable(), !out);
    }
}

TEST_F(MenusTest, LeavingAfterTheHandIsASwitch) {
    OpenTable({.in_hand = true});
    table::PlayerPrefKey::SetPlayerPrefKey_MultiTableOpening(true);
    Choose("_btnClose");
    EXPECT_TRUE(Item("_itemMoveTable").IsDisable());
    // Set by a static call and not through a member of the fixture, so the test puts it back
    // itself.
    table::PlayerPrefKey::SetPlayerPrefKey_MultiTableOpening(false);
    // The item is pressed twice in the same open menu: the first press ticks it and sends true,
    // the second unticks it and sends false.
    for (const bool ticked : {true, false}) {
        Choose("_itemExitAfterHandEndAllTable");
        EXPECT_EQ(Heard<P_ExitAfterHandEnd_AllTable_REQ_PC>().at(0)._isCheck, ticked);
        EXPECT_EQ(Item("_itemExitAfterHandEnd").IsCheckOn(), ticked);
    }
    EXPECT_THAT(Heard<P_Close_REQ_PC>(), IsEmpty());
}

TEST_F(MenusTest, OfLeavingAndChangingAfterTheHandTheLastChoiceCounts) {
    OpenTable({.in_hand = true});
    const auto choose = [&](const char* item) {
        Choose("_btnClose");
        Choose(item);
    };
    // Leaving comes first in the pair, changing tables second. Choosing one clears the other, and
    // choosing the active one again leaves (false, false).
    const auto plans = [&] {
        return std::pair(Table()->mPcIsExitAfterHandEnd,
                         table::TableCommonFuction::MovesAfterHand(Table()->mGCKey));
    };
    choose("_itemMoveTable");
    EXPECT_EQ(plans(), std::pair(false, true));
    choose("_itemExitAfterHandEnd");
    EXPECT_EQ(plans(), std::pair(true, false));
    Choose("_itemMoveTable");  // that menu is still open
    EXPECT_EQ(plans(), std::pair(false, true));
    choose("_itemMoveTable");
    EXPECT_EQ(plans(), std::pair(false, false));
}

TEST_F(MenusTest, AllInOrFoldHasNothingForAllTables) {
    OpenTable({.game = _e_si_no::HO_AOF});
    Choose("_btnClose");
    EXPECT_TRUE(Shows("_itemExit"));
    EXPECT_FALSE(Shows("_itemExitAfterHandEndAllTable"));
    Choose("objDontTouch");
    Choose("_btnSitout");
    // What concerns all tables is absent from the closing menu but greyed in this one.
    EXPECT_TRUE(Item("_itemSitoutAll").IsDisable());
    EXPECT_FALSE(Item("_itemSitout").IsDisable());
}

TEST_F(MenusTest, ASavedLayoutIsAskedForByItsOwnNumber) {
    const auto before = std::filesystem::current_path();
    // Layout files go to the current directory, which belongs to the whole process, so the old one
    // is restored at the end.
    std::filesystem::current_path(folder.Path());
    host.table_windows = {{{1, handle}}};
    EXPECT_TRUE(GlobalFunctionPC::SaveTableLayout(2, "evening", false));
    OpenTable({.seated = false});
    Choose("_btnSorting");
    // The label counts from one: layout 2 is shown as 3, while the request below carries 2.
    EXPECT_THAT(TextOf("_itemLayoutSettings"), HasSubstr("3"));
    EXPECT_THAT(TextOf("_itemSortTile"), HasSubstr("No key"));
    Choose("_itemLayoutSettings");
    EXPECT_EQ(Heard<P_Table_Custom_Layout_REQ_TableToLobby_PC>().at(0)._layoutIndex, 2);

    // Connect sent an empty settings object, under which the item says "No key"; the text goes
    // once hotkeyonoff arrives as 0.
    Play(P_Setting_Change_RES_PC{kKey, R"({"hotkeyonoff":0})"});
    Choose("_btnSorting");
    EXPECT_THAT(TextOf("_itemSortTile"), Not(HasSubstr("No key")));
    Choose("_itemSortCascade");
    EXPECT_EQ(Heard<P_Table_Sort_REQ_PC>().at(0)._type, 2);
    std::filesystem::current_path(before);
}

}  // namespace
}  // namespace pc
