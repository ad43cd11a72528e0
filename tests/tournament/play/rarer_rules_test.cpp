// What only some tournaments have.
#include "sandbox/profile/player/profiles.h"
#include "table/modes/tournament_hand_for_hand_ui.h"
#include "tests/tournament/play/entrant.h"

namespace tournament {
namespace {

namespace Popup = ui::PopupType;

// As the tests derive from Entrant, the random player acts only inside Play. Between those calls
// he misses his turns.
class RarerRules : public testing::Test, public Entrant {
protected:
    RarerRules() { player.habits.calls_down = true; }

    void PlayAHand() {
        const int hands = referee->hands;
        ASSERT_TRUE(Play("a hand", [&] { return referee->hands > hands; }));
    }
    int64_t Gold() { return Player().Has(packets::_e_currency::gold).amount; }
};

TEST_F(RarerRules, HandsSatOutAreCountedAndThenEndIt) {
    Enter("12 sitouts late 0 stack 100000");
    PlayAHand();
    referee->compares = false;                           // the turns of who sits out aren't shown
    Do("expect text Hands sat out: 2", "waiting", 300);  // turns that are missed lead there
    Shot("sit-outs");
    // Until, unlike Play, leaves his hands off, so he goes on missing turns until the fifth hand
    // sat out ends his entry.
    ASSERT_TRUE(Until([&] { return !Mine().IsIn(); }, 300));
    EXPECT_EQ(Mine().sat_out, 5);
    ASSERT_TRUE(PlayUntilItShows(Popup::TournamentResult));
    LeaveResult();
}

TEST_F(RarerRules, TheBubbleIsPlayedHandForHandAndPaysTheBuyIn) {
    // At three seats a table, the four who remain need two tables, so there is another table to
    // wait for. Going out now means fourth place, the last one before the money.
    Enter("12 seats 3 bubble late 0 level 600 stack 100000");
    PlayAHand();
    Scenario("house quick\ntournament it remain 4");
    ASSERT_TRUE(Play("hand for hand", [&] { return Table()->mTourIsHandForHand; }));
    EXPECT_EQ(Books().TableCount(), 2);
    PlayAHand();
    // The notice exists below the table's view only while he waits for the other table, so finding
    // the object is the test for the wait.
    const auto waits = [] {
        return bool(table::OpenTables()[0].view->GetObject().GetBelow<table::TournamentHandForHandUI>());
    };
    ASSERT_TRUE(Play("the wait", waits, 100));
    Wait(1);
    Shot("hand-for-hand");
    // Taken from the sandbox's clock, the time on which the server plays its hands.
    const auto began = Sandbox().clock.Now();
    PlayAHand();  // the other table needs its time too, however quick this one is
    PlayAHand();
    ASSERT_TRUE(Books().IsOnBubble());
    EXPECT_GE(Sandbox().clock.Now() - began, std::chrono::seconds(25));
    const int64_t gold = Gold();
    Scenario("tournament it bust");
    ASSERT_TRUE(PlayUntilItShows(Popup::TournamentResult));
    EXPECT_EQ(Mine().place, 4);
    // Fourth place gets back exactly the buy_in, which needn't be all that the entry cost.
    EXPECT_EQ(Gold(), gold + Books().terms.buy_in);
    Press("_goSkip");
    Do("wait 2");
    Shot("bubble-protected");
    LeaveResult();
}

TEST_F(RarerRules, ADoubleAddOnCostsAndBringsTwice) {
    Enter("12 addons level 20 late 1 stack 100000");
    ASSERT_TRUE(Play(
        "the break", [&] { return Table()->mTourIsBreakTime; }, 200));
    Press("_btnAddOn");
    Wait(0.6);
    Shot("double-add-on");
    // Read in the break, with the popup open but nothing confirmed, so the purchase alone makes
    // the difference: twice the chips for twice the buy_in.
    const int64_t gold = Gold(), stack = Seat()->mUserInfo->_chips;
    Press("_btnConfirm");
    Wait(2);
    EXPECT_EQ(Seat()->mUserInfo->_chips, stack + 2 * Books().terms.AddOnChips());
    EXPECT_EQ(Gold(), gold - 2 * Books().terms.buy_in);
    EXPECT_EQ(BalanceDifference(), "");
    EXPECT_FALSE(Sees("_btnAddOn"));
}

TEST_F(RarerRules, AWinnerGetsHonoursAndClimbs) {
    Enter("12 honours late 0 stack 100000");
    PlayAHand();
    Scenario("tournament it remain 1");
    ASSERT_TRUE(PlayUntilItShows(Popup::TournamentResult));
    // The button may take a while to appear after the popup, so it gets up to 60 seconds before
    // the picture is taken.
    ASSERT_TRUE(Until([&] { return Sees("_goConfirmButton"); }, 60));
    Shot("honours");
    // The badge must be in the player's lasting profile on the server, not just on the result's
    // screen.
    EXPECT_GT(Player().parts.Get<sandbox::ProfileBook>().badges[Mine().badge], 0);
    Do("expect text Champion's badge");
    LeaveResult();
}

}  // namespace
}  // namespace tournament
