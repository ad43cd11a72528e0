/*
 * Opens the developers' test screens as scenes, presses their keys and checks the table record,
 * the objects on the screen or the popups that result. Time passes only when a test steps the
 * world, so a hand or an animation moves on by a known number of frames. The table tests read the
 * record that the screens keep under one fixed key.
 */
#include <gtest/gtest.h>

#include "app/process_role.h"
#include "devtools/offline/test_protocol_manager.h"
#include "devtools/popups/test_popup.h"
#include "engine/platform/scripted.h"
#include "engine/ui/testing.h"
#include "engine/ui/toggle.h"
#include "table/model/table_common.h"
#include "table/model/table_info.h"
#include "table/screen/holdem_game_table.h"
#include "table/screen/table_lookups.h"
#include "table/seats/player_seat.h"

namespace devtools {
namespace {

class TestScreensTest : public testing::Test, protected engine::TestScreen {
protected:
    TestScreensTest() { app::ProcessRole::Set(session::Role::phone); }
    void Open(const std::string& screen) {
        // A failed assertion leaves only this method, and the calling test goes on with its next
        // line.
        ASSERT_TRUE(world.LoadScene(screen));
        Pass(1);
    }
    void Pass(double seconds) {
        // Twenty frames a second: 0.3 seconds make 6. Rounding keeps a product just below a whole
        // number from losing a frame.
        for (int frame = 0; frame < std::lround(seconds * 20); ++frame) world.Step(0.05);
    }
    static table::TableInfo& Record() {
        // Looked up on each call, so that a test which swaps the ring never holds on to the old
        // record.
        return *table::TableCommonFuction::GetTableInfo(TestTableValues::kGCKey);
    }

    engine::ScriptedDevice device;
};

TEST_F(TestScreensTest, ATablePlaysAHandWithoutAServer) {
    Open("TestProtocolManager");
    // Ends the test if seats are missing, since seat 4 is read next.
    ASSERT_EQ(Record().GetPlayerCount(), 6);
    EXPECT_EQ(Record().mSeatInfoList[4]->mUserInfo->_nickName, "테스트플레이어4");
    EXPECT_EQ(Record().GetCommunityCards(0).size(), 3u);
    Press("Play a hand");
    Pass(30);
    // Exact amounts can be expected because the hand always runs the same way.
    EXPECT_EQ(Record().GetMySeatInfo()->mUserInfo->_chips, 23'900);
    EXPECT_EQ(Record().GetSeatInfoByRealSeatIndex(4)->mUserInfo->_chips, 16'300);
}

TEST_F(TestScreensTest, AnotherRingTakesThePlaceOfTheFirst) {
    Open("TestPlayerSeat");
    Press("Nine seats");
    Press("Omaha");
    Press("Open cards");
    Pass(2);
    EXPECT_EQ(Record().GetPlayerCount(), 9);
    const auto seat = table::TableCommonFuction::GetPlayerSeat(TestTableValues::kGCKey, 0);
    EXPECT_EQ(seat->_playerHoleCards->ShownCards().size(), 4u);
    size_t tables = 0;
    // Counts through all roots, so a first ring left behind anywhere would make it 2.
    for (engine::Object* root : world.Roots()) tables += root->GetAllBelow<table::HoldemGameTable>().size();
    EXPECT_EQ(tables, 1u);
}

// An error in the log fails it.
TEST_F(TestScreensTest, EveryKeyDoesSomethingSound) {
    for (const char* screen : {"TestProtocolManager", "TestPlayerSeat", "TestTournamentResult",
                               "TestSpinAndGoWheel", "TestCard", "SpineCardTest", "SpineTest"}) {
        SCOPED_TRACE(screen);
        Open(screen);
        // Collected before any is pressed, because pressing may change the objects being walked
        // through.
        std::vector<engine::Ref<engine::Control>> keys;
        for (engine::Object* root : world.Roots())
            for (const auto& key : root->GetAllBelow<engine::Control>())
                if (key->Style() == "dev-key") keys.push_back(key);
        // Without keys the loop below would pass without testing anything.
        EXPECT_GE(keys.size(), 2u);
        for (const auto& key : keys) {
            SCOPED_TRACE(key->GetObject().Name());
            if (const auto button = key->GetObject().Get<engine::Button>()) button->Click();
            if (const auto toggle = key->GetObject().Get<engine::Toggle>()) toggle->Set(!toggle->On());
            Pass(0.3);
        }
        // Lets whatever the last keys started run out while errors still count for this screen.
        Pass(5);
    }
}

TEST_F(TestScreensTest, PopupsOpenOneAfterAnotherFromOneList) {
    // A count of 1 rules out both a sample without a scene and two scenes of the same name.
    const std::vector<std::string> samples = engine::World::SceneNames();
    for (const auto& [operation, sample] : TestPopup::Rows())
        EXPECT_EQ(std::ranges::count(samples, sample), 1) << operation << " opens " << sample;
    Open("TestPopup");
    for (const char* popup : {"BlockPopup", "CommunityPopup", "SitoutPopup"}) {
        Press(popup);
        Pass(0.5);
        EXPECT_FALSE(Shows("search"));
        Press("back");
        EXPECT_TRUE(Shows("search"));
    }
    // Small letters find VipInfoPopup, so the search ignores case.
    Type("vip", "search");
    EXPECT_FALSE(Shows("BlockPopup"));
    EXPECT_TRUE(Shows("VipInfoPopup"));
}

}  // namespace
}  // namespace devtools
