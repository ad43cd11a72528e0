/*
 * Follows the ways from a table list to an open table and checks both ends: how many windows the
 * client has, and which sandbox tables hold a client. The single ways are the group button, a
 * row's own button, picking a table and the free channel; another test opens several at once.
 * Expected options and tables are noted before the press that enters, because later steps may
 * change the selection or the order of the list.
 */
#include "engine/ui/layout.h"
#include "lobby/lists/rings/open_multi_table_popup.h"
#include "lobby/lists/rings/ring_game_list_page.h"
#include "tests/pc/tables/lists_test.h"

namespace pc {
namespace {

class PcEnteringTest : public PcListsTest {
protected:
    // The sandbox's tables that a client of ours has entered.
    std::vector<const sandbox::PokerTable*> Entered() {
        std::vector<const sandbox::PokerTable*> tables;
        for (const auto& [number, entry] : Sandbox().tables.All())
            if (const auto* table = sandbox::FindTable(Sandbox(), number); !table->ring().clients.empty())
                tables.push_back(table);
        return tables;
    }
};

TEST_F(PcEnteringTest, TheButtonEntersTheSelectedGroupOnceAlsoAfterSorting) {
    Click(Row(1));
    // Noted before sorting. The rows move afterwards, but the selected group must stay the one
    // that is entered.
    const int32_t option = Selected();
    Click("toggle_blind");
    Press("_btn_enterGroup");
    // A second click goes straight to the button. It must open nothing more, and the long wait
    // gives a second window time to appear.
    Screen().Find("_btn_enterGroup").Get<engine::Button>()->Click();
    Wait(8);
    EXPECT_EQ(WindowCount(), 1);
    ASSERT_EQ(Entered().size(), 1u);
    EXPECT_EQ(Entered()[0]->option()._gameOptionNo, uint32_t(option));
}

TEST_F(PcEnteringTest, ARowEntersItsOwnGroup) {
    // Read from the list's data at the same place that Row(2) names, and before the press, while
    // the selection still is the starting point.
    const int32_t option = List().Groups()[IndexOf(Selected()) + 2].game_option_No;
    Press(Row(2) + "/obj_btn_SelectEnter");
    Wait(3);
    EXPECT_EQ(WindowCount(), 1);
    ASSERT_EQ(Entered().size(), 1u);
    EXPECT_EQ(Entered()[0]->option()._gameOptionNo, uint32_t(option));
}

TEST_F(PcEnteringTest, ForPokerChipsThePlayerPicksATableWhichOpensOnlyOnce) {
    Click("_toggle_PokerChipType");
    const int32_t option = List().Groups()[IndexOf(Selected()) + 3].game_option_No;
    // With poker chips the same button just selects the group and opens no window; the player has
    // to choose a table below.
    Click(Row(3) + "/obj_btn_SelectEnter");
    EXPECT_EQ(Selected(), option);
    EXPECT_EQ(WindowCount(), 0);

    Click("table_list_info1/_btn_open");
    const int32_t table = OpenTable();
    Press("_btn_enter");
    Wait(3);
    ASSERT_EQ(Entered().size(), 1u);
    EXPECT_EQ(Entered()[0]->number(), table);

    GoToLobby();
    // The table is open already, so entering it again must add neither a window nor a client.
    Press("_btn_enter");
    Wait(3);
    EXPECT_EQ(WindowCount(), 1);
    EXPECT_EQ(Entered()[0]->ring().clients.size(), 1u);
}

TEST_F(PcEnteringTest, SeveralTablesOpenUpToTheLimit) {
    // A row of the phone's list asks no question here.
    const auto row = engine::Layouts::Build<lobby::Item_RingGameList>(Host().GetObject(), true);
    row->UpdateInfo(*List().Selected(), {});
    row->GetObject().Find("obj_btn_SelectEnter")->Get<engine::Button>()->Click();
    row->GetObject().SetActive(false);
    Wait(3);
    ASSERT_EQ(WindowCount(), 1);

    GoToLobby();
    Click("_btn_randEnter");
    // One window is open and the limit is eight, which leaves seven more. After six presses the
    // plus button must not take another.
    for (int i = 0; i < 6; ++i) Press("_btn_plus");
    EXPECT_FALSE(client::CanBePressed(Screen().Find("_btn_plus")));
    Press("_btn_confirm");
    // Seven tables are entered, so the test polls for up to 45 seconds instead of waiting a fixed
    // time.
    ASSERT_TRUE(Until([&] { return WindowCount() == 8; }, 45)) << WindowCount();
    Wait(1);
    EXPECT_EQ(Entered().size(), 8u);
    for (const auto* table : Entered()) EXPECT_EQ(table->option()._gameOptionNo, uint32_t(Selected()));

    GoToLobby();
    lobby::ShowOpenMultiTablePopup(*List().Selected());
    Wait(1);
    const auto popup = Screen().Find("_btn_confirm").GetAbove<lobby::OpenMultiTablePopup>();
    // With eight windows open nothing is left to offer. The check then replaces the popup with a
    // message that has a single button.
    EXPECT_EQ(popup->OpenTableCount(), 0);
    popup->CheckMaxTable();
    Wait(1);
    EXPECT_TRUE(Sees("btn_single"));
    EXPECT_FALSE(Sees("_btn_confirm"));
}

TEST_F(PcEnteringTest, ATableOfTheFreeChannelOpensAfterTheServerHasCheckedIt) {
    Click("_toggle_PokerChipType");
    // The last table shown, so a call that ignored the number and took the first one would be
    // noticed when the list has several.
    const int32_t table = ShownTables().back();
    lobby::EnterFreeChannelTable(List().GetSi_No(), Selected(), table);
    Wait(3);
    EXPECT_EQ(WindowCount(), 1);
    ASSERT_EQ(Entered().size(), 1u);
    EXPECT_EQ(Entered()[0]->number(), table);
}

}  // namespace
}  // namespace pc
