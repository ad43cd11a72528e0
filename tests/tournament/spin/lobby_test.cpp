/*
 * Checks what the lobby offers around pick-and-goes: the buy-in popup, the time attack, the board
 * of top spinners and the announcements of high multiples. Most tests make the sandbox delay,
 * refuse or withhold a reply, or push a message, and then compare the screen with the model, the
 * gold and the number of requests. The expected charges rest on the fixture's starting purse and
 * on the buy-in picked there.
 */
#include "engine/lists/list_view.h"
#include "engine/ui/input_field.h"
#include "tests/tournament/spin/spin_test.h"

namespace tournament {
namespace {

using namespace packets;

class SpinLobbyTest : public SpinTest {
protected:
    // This and Board look the widget up anew at each call and dereference it, so the popup that
    // holds it has to be open.
    static engine::InputField& Count() {
        return *client::FindInSight("inputFieldTableCount")->Get<engine::InputField>();
    }
    static engine::ListView& Board() {
        return *client::FindInSight("_loopList_Main")->Get<engine::ListView>();
    }
    // Raises the event of reaching the bottom directly, without dragging, then leaves half a
    // second for the next page to arrive.
    void PullAtTheEnd() {
        Board().BoundaryReached.Raise(engine::Edge::Bottom);
        Wait(0.5);
    }
};

TEST_F(SpinLobbyTest, WhatIsShownIsChargedOnce) {
    const int64 before = Gold();
    Tap("_btnRegist");
    // Two games cost 2 × 10,000, and insurance doubles that to 40,000. Tickets then pay for the
    // games but not for the insurance, which leaves 20,000 in gold and takes two tickets.
    Tap("_btnMoreGames");
    Tap("_activeToggleInsuarance");
    EXPECT_EQ(Says("_textCharge"), "40,000");
    Tap("_activeToggleTicket");
    EXPECT_EQ(Says("_textCharge"), "20,000");
    EXPECT_EQ(Says("_textTickets"), "× 2");
    Count().Set("4");
    EXPECT_FALSE(Sees("_goOKButton")) << "there are three tickets";
    Count().Set("2");

    const int64 tickets = Player().Has(_e_currency::ticket).amount;
    // The reply is held back while the button is tried 70 times, 0.05 seconds apart, which is
    // about 3.5 seconds. Still, one request may go out and one charge be made.
    Scenario("reply PNG_Buyin late 3");
    Do("press _goOKButton\nrepeat 70\ntry _goOKButton\nwait 0.05\nend");
    EXPECT_EQ(Asked<P_PNG_Buyin_REQ>(), 1);
    EXPECT_EQ(before - Gold(), 2 * kBuyin);
    EXPECT_EQ(tickets - Player().Has(_e_currency::ticket).amount, 2);
}

TEST_F(SpinLobbyTest, TheNumberOfGamesStaysWithinTheFreeTables) {
    // The charge is 10,000 for each game. A typed 0 is raised to 1 and 9 is lowered to 4, but an
    // empty field stays empty, charges nothing and hides the button.
    Tap("_btnRegist");
    for (const auto& [typed, charge] :
         {std::pair{"3", "30,000"}, {"", "0"}, {"0", "10,000"}, {"9", "40,000"}}) {
        Count().Set(typed);
        EXPECT_EQ(Says("_textCharge"), charge) << typed;
        EXPECT_EQ(Sees("_goOKButton"), *typed != 0) << typed;
    }
    Tap("_btnMoreGames");
    EXPECT_EQ(Count().Get(), "4");
}

TEST_F(SpinLobbyTest, ATicketThatIsNotThereIsNotSentAndInsuranceNeedsGold) {
    // The option of 500,000 must be in the list, as the result is used unchecked. The guest's
    // 1,000,000 covers two such games, but not their insurance as well. One insured game costs
    // 500,000 + 500,000, which leaves exactly 0.
    const auto option = std::ranges::find(Model().GetSpinAndGoList(), 500'000'00, &_s_png_data::buyin);
    ui::ShowSpinAndGoBuyinPopup(option->buyin, option->png_option_no, true);
    Wait(1);
    EXPECT_TRUE(Sees("_textRestrictTicket"));
    Tap("_btnMoreGames");
    EXPECT_TRUE(Sees("_goOKButton"));
    Tap("_activeToggleInsuarance");
    EXPECT_FALSE(Sees("_goOKButton"));
    Tap("_btnFewerGames");
    Tap("_goOKButton");
    EXPECT_EQ(Gold(), 0);
}

TEST_F(SpinLobbyTest, ATimeAttackPaysItsRewardOnlyWhenTheServerDoes) {
    Tap("_goReady");
    Tap("_btn_startTimeAttack");
    Scenario("points 60");
    Tap("_goProgress");
    ASSERT_EQ(Model()._state, SpinAndGoManager::Completed);

    const int64 before = Gold();
    // A refused reward must change no balance and leave the button in place, so that the second
    // tap can still collect the 30,000.
    Scenario("reply PNG_Time_Attack_Reward code -1");
    Tap("_btn_timeAttack");
    Tap("btn_single");
    EXPECT_EQ(BalanceDifference(), "");
    Tap("_btn_timeAttack");
    EXPECT_EQ(Gold() - before, 30'000'00);
    EXPECT_EQ(BalanceDifference(), "");
    EXPECT_FALSE(Sees("_btn_timeAttack"));
}

// Naming the one that runs gives it up.
TEST_F(SpinLobbyTest, ATimeAttackWhoseStartIsntAnsweredRunsOn) {
    Tap("_goReady");
    // With both replies withheld, the client can't learn that the server has started the time
    // attack.
    Scenario("reply PNG_Time_Attack_Start never\nreply PNG_Time_Attack_Info always never");
    Tap("_btn_startTimeAttack");
    Wait(25);
    Scenario("reply PNG_Time_Attack_Info normal");
    ASSERT_NE(Model()._state, SpinAndGoManager::Running) << "nothing has told of it";
    Tap("_goReady");
    Press("_btn_startTimeAttack");
    Wait(12);
    EXPECT_EQ(Model()._state, SpinAndGoManager::Running);
    // The count covers both presses, so the second one found the running time attack by asking for
    // its state, and sent no new start.
    EXPECT_EQ(Asked<P_PNG_Time_Attack_Start_REQ>(), 1);
}

TEST_F(SpinLobbyTest, ATimeAttackThatHasEndedIsAskedForNowAndThen) {
    Scenario(R"(reply PNG_Time_Attack_Info always {"time_attack_info":{"time_attack_unique_no":1,"state":1,)"
             R"("end_time":"2020-01-01 00:00:00"}})");
    // The reply tells of a running state whose end has long passed. The client must ask again at a
    // measured pace, 6 times in 60 seconds, instead of at once after each reply.
    Model().NetworkProcessTimeAttackInfo();
    Wait(2);
    const int asked = Asked<P_PNG_Time_Attack_Info_REQ>();
    Wait(60);
    EXPECT_EQ(Asked<P_PNG_Time_Attack_Info_REQ>() - asked, 6);
}

TEST_F(SpinLobbyTest, TopSpinnersAreAskedForOnceAndPagedToTheirEnd) {
    ui::ShowSpinAndGoTopSpinerPopup(2);
    Wait(1);
    EXPECT_EQ(Asked<P_PNG_Top_Spiner_REQ>(), 1);
    EXPECT_FALSE(Sees("_buttonNext"));
    const int first_page = Board().Count();
    // Twelve pulls are meant to be more than there are pages. One more must then send no request.
    for (int pull = 0; pull < 12; ++pull) PullAtTheEnd();
    EXPECT_GT(Board().Count(), first_page);
    const int asked = Asked<P_PNG_Top_Spiner_REQ>();
    PullAtTheEnd();
    EXPECT_EQ(Asked<P_PNG_Top_Spiner_REQ>(), asked);

    std::set<int32> games;
    // An insertion fails for a number already in the set, so this shows that no game came twice
    // across the pages. The set is used again below to show that the other list shares none of
    // them.
    for (const auto& game : Model().GetTopSpinerTotalList()) EXPECT_TRUE(games.insert(game.tour_no).second);
    Tap("_buttonPrev");
    EXPECT_TRUE(Sees("_buttonNext"));
    ASSERT_GT(Board().Count(), 0);
    for (const auto& game : Model().GetTopSpinerTotalList()) EXPECT_FALSE(games.contains(game.tour_no));
}

TEST_F(SpinLobbyTest, LiveGamesStandByMultipleAndThenByPrize) {
    // Game 2 leads by its multiple of 20 although it has no reward. Games 3 and 1 tie at 10, so
    // 900 goes before 500.
    Scenario(R"(push PNG_Top_Spiner_Live_INFO {"datas":[{"tour_no":1,"mutiple":10,"total_reward":500},)"
             R"({"tour_no":2,"mutiple":20},{"tour_no":3,"mutiple":10,"total_reward":900}]})");
    Wait(0.5);
    std::vector<int32> order;
    for (const auto& game : Model().GetTopSpinerTotalList()) order.push_back(game.tour_no);
    EXPECT_EQ(order, (std::vector{2, 3, 1}));
}

TEST_F(SpinLobbyTest, OnlyOthersHighMultiplesAreAnnounced) {
    const auto announce = [&](int64 player) {
        Scenario(fmt::format(
            R"(push PNG_Multiple_INFO {{"multiple":100,"table_no":7,"list_data":[{{"user_no":{}}}]}})",
            player));
        return Comes("btn_watch", 2);
    };
    // The player's own number goes first, as a popup left from the other case would be mistaken
    // for an announcement.
    EXPECT_FALSE(announce(Player().number));
    EXPECT_TRUE(announce(5));
}

}  // namespace
}  // namespace tournament
