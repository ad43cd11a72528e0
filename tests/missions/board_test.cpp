/*
 * Plays the mission page and the beginners' road against the sandbox, a simulated server, and
 * compares what the player sees, what the client's models hold and how much gold he has. Scenario
 * scripts how the server answers or moves missions on, Do and Press work the page, and
 * MissionBoard and BeginnersRoad are also called directly where a press would be too slow or would
 * hide the result. The waits are matched to the scripted delays: a shorter or longer one often
 * decides whether two requests overlap, so change them together.
 */
#include "app/account/account_manager.h"
#include "app/lives.h"
#include "missions/model/beginners_road.h"
#include "missions/model/mission_board.h"
#include "sandbox/missions/missions.h"
#include "sandbox/server/world.h"
#include "tests/harness/play_test.h"
#include "ui/openers/rewards.h"

namespace missions {
namespace {

// The constructor runs before each test, so each begins in the lobby with two daily rewards ready
// to be collected, those of missions 1 and 2.
class BoardTest : public harness::PlayTest {
protected:
    BoardTest() {
        EnterLobby();
        Scenario("missions advance NLH 1001 50");  // two daily missions
    }
    void Open() {
        Press("menuMission");
        Wait(1.5);
    }
    // Looks the track up in the board at each call, so a check after a wait sees the present state
    // and not an earlier one.
    static const MissionTrack& Daily() { return MissionBoard::Instance()->Get(_e_mission_type::daily); }
    // The three sizes differ, so a list that was filed under another kind, or is missing, shows up
    // here.
    static void ExpectAllLists() {
        for (const auto& [type, size] : {std::pair(_e_mission_type::daily, 5u),
                                         {_e_mission_type::weekly, 3u},
                                         {_e_mission_type::special, 2u}})
            EXPECT_EQ(MissionBoard::Instance()->Get(type).missions.size(), size);
    }
    int64_t Gold() { return Player().Has(packets::_e_currency::gold).amount; }
};

TEST_F(BoardTest, EachRewardComesOnceHoweverRepliesOverlap) {
    Open();
    const int64_t before = Gold();
    EXPECT_EQ(Daily().missions.at(0).number, 1);
    Scenario("reply Mission_Reward_Collect always late 1");
    // With replies a second late, all five calls are made before the first answer. Missions 1 and
    // 2 begin; asking for either again is turned down while its reply is pending, and mission 3
    // has no reward yet. The gold below is therefore 500'000 + 2'000'000, each counted once.
    for (const auto& [number, begins] : {std::pair(1, true), {1, false}, {2, true}, {3, false}, {2, false}})
        EXPECT_EQ(MissionBoard::Instance()->Collect(_e_mission_type::daily, number), begins) << number;
    Wait(3);
    EXPECT_EQ(Gold() - before, 500'000 + 2'000'000);
    EXPECT_EQ(BalanceDifference(), "");
    EXPECT_EQ(Daily().Count(_e_mission_clear_type::complete), 2);
    EXPECT_FALSE(Sees("_getButton"));
    // Moves the remaining three daily missions to their goals, so that the button for all of them
    // completes the list and the prize for the whole list becomes available.
    Scenario("missions advance PLO 1001 20\nmissions advance AOF 1002 5\nmissions advance NLH 1005 5000000");
    Do("press menuLobby\nwait 1\npress menuMission\nwait 1.5\npress _allbtnObj\nwait 2.5");
    EXPECT_TRUE(Daily().IsComplete());
    const int64_t without_prize = Gold();
    // The second press comes 0.2 seconds after the first, and still the prize of 5'000'000 is paid
    // once.
    Do("press _btn\nwait 0.2\npress _btn\nwait 3");
    EXPECT_EQ(Gold() - without_prize, 5'000'000);
    EXPECT_TRUE(Daily().IsPrizeCollected());
}

TEST_F(BoardTest, ARefusedCollectionCanBeTriedAgain) {
    Open();
    // The refusal holds for one reply; the same button, pressed again, gets a normal answer.
    Scenario("reply Mission_Reward_Collect code -9100");
    Do("press mission0/_getButton\nwait 0.5\npress btn_single\nwait 0.5");
    EXPECT_FALSE(MissionBoard::Instance()->IsCollecting());
    Do("press mission0/_getButton\nwait 1");
    EXPECT_EQ(Daily().Count(_e_mission_clear_type::complete), 1);
}

TEST_F(BoardTest, APeriodThatEndsReloadsOnce) {
    Scenario("missions end 5");
    Open();
    EXPECT_TRUE(Until([&] { return Sees("btn_single"); }, 10));
    Press("btn_single");
    Wait(2);
    EXPECT_EQ(Daily().Count(_e_mission_clear_type::enable_reward), 0);
    EXPECT_EQ(Daily().missions.size(), 5u);
    // Nothing follows the one load.
    int lists = 0;
    // Added after the reload has been seen, so any count from here on is a load too many. An ended
    // period that kept triggering loads would show up within the 20 seconds.
    MissionBoard::Instance()->Changed.Add(MissionBoard::Instance().Get(), [&] { ++lists; });
    Wait(20);
    EXPECT_FALSE(Sees("btn_single"));
    EXPECT_EQ(lists, 0);
}

TEST_F(BoardTest, MissingListsCanBeAskedForAgain) {
    Scenario("reply Mission_List code -2004");
    Press("menuMission");
    Do("wait 1\ntry btn_single\nwait 0.5\npress _btnRetry\nwait 1.5");
    EXPECT_EQ(Daily().missions.size(), 5u);
}

TEST_F(BoardTest, EachListStaysWithItsKindWhenATableReportsAMission) {
    Open();
    Scenario("reply Mission_List always late 0.5");
    MissionBoard::Instance()->Load();
    // At 0.7 seconds the first load has had time for a reply that is 0.5 seconds late, but the
    // second load may still meet replies meant for the first.
    Wait(0.7);
    MissionBoard::Instance()->Load();
    Wait(5);
    ExpectAllLists();
}

TEST_F(BoardTest, APageThatIsOpenedAgainDoesntTakeTheOldRepliesForItsOwn) {
    Scenario("reply Mission_List always late 0.5");
    // The page is left after 0.2 seconds, before the replies that take 0.5, and they arrive while
    // it is closed.
    Do("press menuMission\nwait 0.2\npress menuLobby\nwait 1\npress menuMission\nwait 4");
    ExpectAllLists();
}

TEST_F(BoardTest, ItOpensOnTheTabThatWasAskedFor) {
    using enum ui::enums::MissionListPopup::E_MISSION_TAP_TYPE;
    // Each tab is paired with something to look for on it, so opening on another tab fails the
    // expectation.
    for (const auto& [tab, sight] :
         {std::pair(SPECIAL, "text Video Freeroll"), {SHARKROAD, "widget btn_StartSharkRoad"}}) {
        ui::ShowMissionListPopup(tab);
        Do(std::string("expect ") + sight + "\nwait 1\npress _btnBack\nwait 1");
    }
}

TEST_F(BoardTest, TicketsHaveTheirNameInThePlayersLanguage) {
    Do("language KO\nwait 1");
    ui::ShowMissionListPopup(ui::enums::MissionListPopup::E_MISSION_TAP_TYPE::SPECIAL);
    Do("expect text 영상 프리롤");
}

TEST_F(BoardTest, ListsOutliveALostLinkButNotTheirPlayer) {
    Open();
    Press("menuLobby");
    CutLink();
    Wait(12);
    EXPECT_EQ(Daily().missions.size(), 5u);
    // The lists are gone as soon as Raise returns: nothing is waited for before the next check.
    app::PlayerGone.Raise();
    EXPECT_TRUE(Daily().missions.empty());
}

TEST_F(BoardTest, ALostQuestionCostsTheNextOneNothing) {
    Scenario("reply Mission_List never");
    Open();
    EXPECT_TRUE(Until([&] { return Sees("_btnRetry"); }, 12));
    Do("press _btnRetry\nwait 2");
    ExpectAllLists();

    // The answer comes after 12 seconds, but the board has given up by 11 and lets mission 2
    // begin. The late answer for mission 1 then arrives in the middle of the second collection and
    // must not upset it or the balance. The load at the end shows both as collected.
    Scenario("reply Mission_Reward_Collect late 12");
    EXPECT_TRUE(MissionBoard::Instance()->Collect(_e_mission_type::daily, 1));
    Wait(11);
    EXPECT_FALSE(MissionBoard::Instance()->IsCollecting());
    EXPECT_TRUE(MissionBoard::Instance()->Collect(_e_mission_type::daily, 2));
    Wait(4);
    EXPECT_EQ(BalanceDifference(), "");
    MissionBoard::Instance()->Load();
    Wait(2);
    EXPECT_EQ(Daily().Count(_e_mission_clear_type::complete), 2);
}

TEST_F(BoardTest, ThePageComesBackAfterALostLink) {
    Open();
    CutLink();
    Wait(12);
    // This moves the mission on in the sandbox alone. The client still counts two rewards until
    // the page is opened anew and asks for the lists, then three.
    Scenario("missions advance PLO 1001 20");
    EXPECT_EQ(Daily().Count(_e_mission_clear_type::enable_reward), 2);
    Do("press menuLobby\nwait 1\npress menuMission\nwait 2");
    EXPECT_EQ(Daily().Count(_e_mission_clear_type::enable_reward), 3);
}

// The device's clock is ahead, or the server takes its time.
TEST_F(BoardTest, ALateServerIsAskedAgainUntilItHasTheNewMissions) {
    // Every reply names an end four seconds from now by the sandbox's clock, so once that has
    // passed, each reload brings a period that is already over.
    const int64_t end = Sandbox().clock.Utc() + 4;
    Scenario(fmt::format(R"(reply Mission_List always {{"end_date": {}}})", end));
    Open();
    EXPECT_TRUE(Until([&] { return Sees("btn_single"); }, 10));
    int lists = 0;
    MissionBoard::Instance()->Changed.Add(MissionBoard::Instance().Get(), [&] { ++lists; });
    Press("btn_single");
    Wait(20);
    // Fewer than 40 changes in 20 seconds, that is less than two a second: asking again must not
    // turn into a flood.
    EXPECT_LT(lists, 40) << "seldom";
    EXPECT_FALSE(Sees("btn_single")) << "the player is told once";
    Scenario("reply Mission_List normal");
    EXPECT_TRUE(Until([&] { return Daily().End() > end; }, 40));
}

TEST_F(BoardTest, ARewardWhoseAnswerIsLostShowsInTheBalance) {
    Open();
    Scenario("reply Mission_Reward_Collect never");
    Press("mission0/_getButton");
    Wait(12);
    EXPECT_EQ(BalanceDifference(), "");

    // The beginners' road's, too, and its button works on.
    Do("try btn_DualType_Right\nwait 5\npress missions_tab_road\nwait 1\npress btn_StartSharkRoad\n"
       "press _btn_Confirm\nwait 2");
    Scenario("reply Mission_Shark_Reward code -2001");
    Do("press obj_DayRewardbtn_Type\nwait 1\ntry btn_single\nwait 1");
    // Neither the reward nor the list that could tell of it is answered, so the gold has to reach
    // the client by another way.
    Scenario("reply Mission_Shark_Reward never\nreply Mission_Shark_List never");
    const int64_t before = Gold();
    Press("obj_DayRewardbtn_Type");
    Wait(25);
    EXPECT_GT(Gold(), before);
    EXPECT_EQ(BalanceDifference(), "");
    const auto road = BeginnersRoad::Instance();
    // Collect returning true shows that the unanswered request no longer blocks a new one.
    EXPECT_TRUE(road->Collect(road->Info().today_login_mission_));
}

TEST_F(BoardTest, TheRoadPaysWhatIsPressedWhileAnotherRewardComes) {
    Open();
    Do("press missions_tab_road\nwait 1\npress btn_StartSharkRoad\npress _btn_Confirm\nwait 2");
    Scenario("missions advance NLH 1001 50");
    BeginnersRoad::Ask();
    Wait(1);
    const auto road = BeginnersRoad::Instance();
    const int waiting = road->CountWaiting();
    // With fewer than two rewards waiting, the presses below couldn't overlap and the test would
    // prove nothing.
    ASSERT_GT(waiting, 1);
    Scenario("reply Mission_Shark_Reward always late 1");
    // The second press comes 0.2 seconds into a reply that takes one, and the button for all
    // rewards follows at once. None of these presses may be lost or paid twice.
    Do("press obj_DayRewardbtn_Type\nwait 0.2\npress obj_DayRewardbtn_Type\npress obj_AllRewardbtn\nwait 4");
    EXPECT_EQ(road->CountWaiting(), 0);
    EXPECT_EQ(BalanceDifference(), "");
}

}  // namespace
}  // namespace missions
