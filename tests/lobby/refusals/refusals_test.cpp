/*
 * Checks that lists the server refuses offer a button to try again and then fill. A table names
 * each list, the device, the question to refuse, the presses that lead there and the widgets to
 * look for, and a single test runs once per row. The refusal is set before the lobby is entered
 * and lifted before the retry, so the first load must fail and the second succeed.
 */
#include "tests/harness/play_test.h"

namespace lobby {
namespace {

// A list, and how to come to it.
struct List {
    const char* name;
    harness::Device device;
    const char* question;  // what the sandbox is told to refuse
    const char* open;      // presses, from the lobby on
    const char* came;      // is in sight once the rows are there
    // Last, so that rows of the table can leave it out when their list has the common button.
    const char* retry = "btn_retryList";
};
constexpr auto kPhone = harness::Device::kPhone, kPc = harness::Device::kPc;
constexpr List kLists[] = {
    {"Machines", kPhone, "reply SLOT_INFO_LIST", "press tile_slot", "root_poster"},
    {"MachinesOnPc", kPc, "reply SLOT_INFO_LIST", "press _btnTableList_slot", "root_poster"},
    {"Events", kPhone, "web /event", "press tile_live", "item_LiveEventMain_0_0", "_btnRetryEvents"},
    {"Cubes", kPhone, "reply Rake_Reward_TP_Info", "press menuHero\npress tabCube", "_objRightArrow"},
    {"PastCubes", kPhone, "reply Rake_Reward_TP_History",
     "press menuHero\npress tabCube\nwait 1\ntap 360 272", "_textAcheiveDate"},
    {"CubesOnPc", kPc, "reply Rake_Reward_TP_Info", "press _text_RakebackGrade_value", "_textTitleCubeGrade"},
    {"Achievements", kPhone, "reply User_Achievement", "press menuHero\npress tabAchievements\npress tabAll",
     "item_AchievementlInfo"},
    {"Coupons", kPhone, "reply VIP_User_Coupon_List", "press menuShop\npress tabVip\npress _btnCouponInfo",
     "CouponInfo_item"},
    {"Blinds", kPhone, "reply MTT_Blinds_Start",
     "press tile_mtt\npress Item_MTT_NormalInfo0/btn_info\npress tab_blinds", "Item_mtt_InfoPopup_Blind_0"},
    {"MissionsAtHome", kPc, "reply Get_User_Mission_PC_List", "wait 0.1", "_TextProgress"},
    {"Rankings", kPhone, "reply GENERAL_Event_Ranking_Exists_View_Time", "press menuRanking", "item_ranking0",
     "btn_DualType_Right"},
    {"RankingsOnPc", kPc, "reply GENERAL_Event_Ranking_Exists_View_Time", "press _btnRank", "item_ranking0",
     "btn_DualType_Right"},
};

class RefusalsTest : public harness::PlayTest, public testing::WithParamInterface<List> {
protected:
    RefusalsTest() : PlayTest(1, GetParam().device) {}
    // Puts the question before the answer, so a test changes the reply without knowing which list
    // it runs on.
    void Tell(const char* answer) { Scenario(std::string(GetParam().question) + " " + answer); }
};
// The name becomes part of the test's name, so it has to be unique and made of letters and digits.
INSTANTIATE_TEST_SUITE_P(, RefusalsTest, testing::ValuesIn(kLists),
                         [](const auto& one) { return std::string(one.param.name); });

TEST_P(RefusalsTest, SayWhatHappenedAndOfferToTryAgain) {
    // Pages fetched from the web fail with an HTTP status, the others with a code inside the
    // reply.
    const bool web = std::string_view(GetParam().question).starts_with("web");
    Tell(web ? "always status 500 {}" : "always code -1");
    EnterLobby();
    Do(GetParam().open);
    EXPECT_TRUE(Until([&] { return Sees(GetParam().retry); }, 12));
    // One more second, in which rows that came in spite of the refusal would show.
    Wait(1);
    EXPECT_FALSE(Sees(GetParam().came));
    Shot(GetParam().name);
    Tell("normal");
    Press(GetParam().retry);
    EXPECT_TRUE(Until([&] { return Sees(GetParam().came); }, 5));
    EXPECT_TRUE(Until([&] { return !Sees(GetParam().retry); }, 2));
}

}  // namespace
}  // namespace lobby
