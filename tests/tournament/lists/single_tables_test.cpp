// Sit-and-goes and pick-and-goes among the phone's lists of games, and the older list of tournaments.
#include "engine/ui/layout.h"
#include "net/packets/lobby/tournament/sit_and_go.h"
#include "net/packets/lobby/tournament/snapshots.h"
#include "tests/tournament/lists/lists_test.h"
#include "tournament/lists/pages/tournament_list_container.h"
#include "tournament/lists/pick_and_go/spin_and_go_pages.h"
#include "tournament/lists/sit_and_go/sng_list_container.h"

namespace tournament {
namespace {

using namespace packets;

class SingleTablesTest : public ListsTest {
protected:
    template <class T>
    T& Block() {
        // Goes from a control in sight up to the block that holds it, so the list of games must be
        // on screen when this is called.
        return *client::FindInSight("_item_tag_My")->GetAbove<T>();
    }
    const std::vector<_s_list_info>& Games() { return Block<SNG_ListContainer>().ShownList().Games(); }
    engine::ListView& Rows() { return *client::FindInSight("loopListView")->Get<engine::ListView>(); }
    // The buy-in of the selected item, or 0 when none is selected.
    int64 Picked() {
        const auto toggle = client::FindInSight("_toggleGroup")->Get<engine::ToggleGroup>()->Selected();
        return toggle ? toggle->GetObject().GetAbove<lobby::gridItem_SpinAndGoListItem>()->GetBuyin() : 0;
    }
};

TEST_F(SingleTablesTest, TheWindowFollowsThePlayerAndThenRests) {
    Do("press tile_sng\nwait 2");
    ASSERT_EQ(Games().size(), 40u);
    // Reaching the last row makes the client ask for more, from 40 games up to 100. Ten turns are
    // the limit, so a list that stops growing fails the check below instead of looping for good.
    for (int i = 0; i < 10 && Games().size() < 100; ++i) {
        Rows().MoveTo(int(Games().size()) - 1);
        Wait(1);
    }
    ASSERT_EQ(Games().size(), 100u);
    EXPECT_TRUE(std::ranges::is_sorted(Games(), {}, &_s_list_info::buyin));
    Rows().MoveTo(99);
    Wait(3);
    // Counted once the last move has settled. With all 100 games loaded, the next 40 seconds must
    // bring no further request.
    const int asked = TimesAsked<P_SNG_List_Start_REQ>();
    Wait(40);
    EXPECT_EQ(TimesAsked<P_SNG_List_Start_REQ>(), asked);
    EXPECT_TRUE(Rows().RowAt(99)) << "pushes must not scroll";
}

TEST_F(SingleTablesTest, TheSubscriptionLastsWhileTheListIsShown) {
    Do("press tile_sng\nwait 1");
    EXPECT_EQ(Subscriptions(), 1u);
    Do("press _item_tag_My\nexpect text @no_activate_table");
    // The player's own tables need no subscription, so choosing them ends the one of the list
    // before.
    EXPECT_EQ(Subscriptions(), 0u);
    Do("press tab_mtt\nwait 1\npress tab_sng\nwait 1");
    EXPECT_EQ(Subscriptions(), 1u);

    // The heads sort the list in view, not that of the tab which was chosen last.
    Press("toggle_prize");
    EXPECT_TRUE(std::ranges::is_sorted(Games(), std::greater(), &_s_list_info::prize_pool));
    // After the cut the client must subscribe anew just once, and the order by prize must survive
    // the list being loaded again.
    Do("sandbox drop links\nexpect text @reconnect_done\nexpect no text @reconnect_done\nwait 1", "cut", 30);
    EXPECT_EQ(Subscriptions(), 1u);
    EXPECT_TRUE(std::ranges::is_sorted(Games(), std::greater(), &_s_list_info::prize_pool))
        << "the sort outlasts pushes";
    // Choosing a tag, unlike a push or a reconnection, puts the order back to buy-in.
    Do("press _item_tag_My\nwait 1\npress _item_tag_Normal\nwait 1");
    EXPECT_TRUE(std::ranges::is_sorted(Games(), {}, &_s_list_info::buyin));
    Do("press btn_Close\nwait 1");
    EXPECT_EQ(Subscriptions(), 0u);
}

TEST_F(SingleTablesTest, ARefusedListSaysSoAndComesAtTheNextTry) {
    // The refusal lacks "always" and so meets the first request alone. Pushes are silenced until
    // the failure has been seen, so that no row can come by that way.
    Scenario("reply SNG_List_Start code -1\nreply SNG_List_Change_INFO always never");
    Do("press tile_sng\nexpect text @ringlist_failed\nwait 0.5\ntry btn_single");
    Scenario("reply SNG_List_Change_INFO normal");
    Do("press btn_retryList\nexpect widget SitNGoTable_0");
}

TEST_F(SingleTablesTest, ThePlayersPickHoldsOverTheRecommendedChannel) {
    Do("press tile_png\nwait 1");
    EXPECT_EQ(Picked(), 1'000'000);
    // Picks the item worth 20,000,000 in place of the recommended 1,000,000. Leaving the tab,
    // coming back and pressing the button must not restore the recommendation.
    client::FindInSight("_toggleGroup")->Children()[3]->GetBelow<engine::Toggle>()->Set(true);
    Do("press tab_sng\nwait 1\npress tab_png\nwait 1\npress _btnRegist");
    EXPECT_EQ(Picked(), 20'000'000);
}

TEST_F(SingleTablesTest, WhatIsBeingBoughtStaysPicked) {
    const auto press_another = [] {
        client::FindInSight("_toggleGroup")->Children()[3]->GetBelow<engine::Toggle>()->Set(true);
    };
    Do("press tile_png\nwait 1\npress _btnRegist\nwait 1");
    // The refusal comes two seconds after the purchase is sent. The next pick is tried one second
    // in, while the answer is still open, and must have no effect; once the refusal is in, the
    // same pick works.
    Scenario("reply PNG_Buyin late 2 code -1");
    Do("press _goOKButton\nwait 1");
    press_another();  // where the popup's button was
    EXPECT_EQ(Picked(), 1'000'000);
    Do("press btn_single\ntry _btnOfferCancel\nwait 1");
    press_another();
    EXPECT_EQ(Picked(), 20'000'000) << "the first was refused";
}

TEST_F(SingleTablesTest, TheOlderListIsFilledAndEnded) {
    Open();
    // The popup only lends this list a parent. It holds no subscription itself, so 0 after hiding
    // means that the older list has ended its own.
    const auto list = engine::Layouts::Build<TournamentListContainer>(Popup().GetObject(), false);
    list->ShowList();
    Wait(1);
    EXPECT_TRUE(Sees("MTTTable_0"));
    list->HideList();
    Wait(0.5);
    EXPECT_EQ(Subscriptions(), 0u);
}

}  // namespace
}  // namespace tournament
