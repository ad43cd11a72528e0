// Paging through the hands that a table holds.
#include <gmock/gmock.h>

#include "app/account/account_manager.h"
#include "engine/platform/scripted.h"
#include "engine/ui/driver.h"
#include "engine/ui/layout.h"
#include "handhistory/table/sample_record.h"
#include "handhistory/table/table_history_popup.h"
#include "table/model/table_info.h"
#include "table/samples/popup_samples.h"
#include "table/screen/popup_kinds.h"
#include "table/screen/table_popup_controller.h"
#include "tests/harness/play_test.h"
#include "ui/popup/popup_controller.h"
#include "ui/popup/popup_manager.h"

namespace handhistory {
namespace {

// Sets up a lobby and a sample table, with a controller of its own for the table's popups. The
// tests feed records into table_ and read the popup by the names of its objects.
class TableHistoryTest : public harness::PlayTest {
protected:
    void SetUp() override {
        EnterLobby();
        table_ = table::OpenSampleTable();
        popups_ = engine::Layouts::Build<table::TablePopupController>(
            *ui::PopupManager::Instance()->GetPopupController()->GetObject().Parent());
    }

    // Both ends count. The records are made for the signed-in user.
    void EndHands(int first, int last) {
        for (int number = first; number <= last; ++number)
            table_->AddHandHistoryList(SampleRecord(number, app::AccountManager::Instance()->userNumber));
    }

    // The kind ends the layout's name and so picks the popup: "_new", "_new_pc", or the older one
    // with "". The table goes along as its key.
    void Open(const std::string& kind = "_new") {
        studio::QNVariant bag;
        bag.AppendString("Object_path", "popup_instantiate_fullscreen_HandHistory" + kind);
        popups_->OpenPopup(ui::PopupType::HandHistory, bag.AppendLong("gcKey", table_->mGCKey));
        Wait(1);
    }

    void Close() {
        Press("_buttonClose");
        Wait(1);
    }

    // The number of the hand that is shown after the press.
    std::string After(const std::string& button) {
        Press(button);
        return Screen().TextOf("_textHandNumber");
    }

    table::TablePtr table_;
    engine::Ref<table::TablePopupController> popups_;
};

TEST_F(TableHistoryTest, HandsThatEndMeanwhileAreAddedAndMoveNothing) {
    Open();
    EXPECT_TRUE(Sees("_goNoDataUI"));
    EXPECT_EQ(Screen().TextOf("_textPageCount"), "0/0");
    // This hand ends while the popup is open, which has to notice it by itself within the wait.
    EndHands(1, 1);
    Wait(0.1);
    EXPECT_FALSE(Sees("_goNoDataUI"));
    EndHands(2, 50);
    Wait(0.1);
    EXPECT_EQ(Screen().TextOf("_textHandNumber"), "#1");
    EXPECT_EQ(Screen().TextOf("_textPageCount"), "1/50");

    EndHands(51, 53);  // the table forgets the first ones
    // The popup keeps the hands it has read: it counts 53 and still pages back to #1, though the
    // table holds just the last 50.
    EXPECT_EQ(After("_buttonRight"), "#2");
    EXPECT_EQ(After("_buttonLeft"), "#1");
    EXPECT_EQ(Screen().TextOf("_textPageCount"), "1/53");
    Wait(0.6);  // the slider is new
    Screen().Drag("_sliderStage", {600, 0});
    EXPECT_EQ(Screen().TextOf("_textHandNumber"), "#53");
    Close();

    Open();
    // A popup opened anew has the table's 50 hands and starts at the newest.
    EXPECT_EQ(Screen().TextOf("_textPageCount"), "50/50");
}

TEST_F(TableHistoryTest, TheRunningHandIsLeftOutButStaysWithTheTable) {
    EndHands(1, 2);
    // Hand 2 has a record, but counts as running while the table's number is 2, so one page is
    // left and no slider. At 3 it joins as the second page.
    table_->mHandNumber = 2;
    Open();
    EXPECT_EQ(Screen().TextOf("_textPageCount"), "1/1");
    EXPECT_FALSE(Sees("_sliderStage"));
    EXPECT_EQ(table_->mHandHistoryList.size(), 2u);
    table_->mHandNumber = 3;
    Wait(0.1);
    EXPECT_EQ(Screen().TextOf("_textPageCount"), "1/2");
}

TEST_F(TableHistoryTest, ABrokenHandSaysSoAndTheOthersShow) {
    EndHands(1, 1);
    // The popup opens at the newest hand, so the unreadable one shows first.
    table_->AddHandHistoryList({2, {{}}});
    Open();
    EXPECT_TRUE(Screen().ShowsText("The record of this hand can't be read."));
    EXPECT_FALSE(Screen().ShowsText("Sable"));
    EXPECT_EQ(After("_buttonLeft"), "#1");
    EXPECT_TRUE(Screen().ShowsText("Sable"));
    EXPECT_FALSE(Sees("_textNoHand") || Sees("_textBroken"));
}

TEST_F(TableHistoryTest, AWindowPagesByFives) {
    EndHands(1, 12);
    Open("_new_pc");
    // The pages are 1-5, 6-10 and 11-12, so the last one has no third button. Going back picks a
    // page's last hand (#10, #5), going forward its first (#6, #11). "hand2" is the second of
    // 6-10, so #7.
    EXPECT_EQ(Screen().TextOf("_textHandNumber"), "#12");
    EXPECT_FALSE(Sees("hand3") || Sees("_goRightBtn") || Sees("_goLastBtn"));
    EXPECT_EQ(After("_goLeftBtn"), "#10");
    EXPECT_EQ(After("hand2"), "#7");
    EXPECT_EQ(After("_goFirstBtn"), "#5");
    EXPECT_FALSE(Sees("_goLeftBtn") || Sees("_goFirstBtn"));
    EXPECT_EQ(After("_goRightBtn"), "#6");
    EXPECT_EQ(After("_goLastBtn"), "#11");
}

TEST_F(TableHistoryTest, TheOlderPopupShowsStreetsOnlyInDetail) {
    EndHands(1, 1);
    Open("");
    EXPECT_THAT(Screen().TextOf("_lines"), testing::HasSubstr("Flush"));
    EXPECT_FALSE(Screen().ShowsText("Pre-flop"));
    Press("_toggleDetail");
    EXPECT_TRUE(Screen().ShowsText("Pre-flop"));
}

TEST_F(TableHistoryTest, ASitAndGosPictureIsNamedByAllBuyInsAndTheLocalTime) {
    engine::ScriptedGallery gallery;
    table_->mSiNumber = packets::_e_si_no::HO_TOURNEY;
    table_->mTourType = packets::tour::_e_tour_type::sng_game;
    table_->mTourBuyinValue = 10'000'00;
    EndHands(7, 7);
    Open();
    Press("_btnDownload");
    // The expected time goes through ToLocal as well, so the test holds in any time zone. The 60K
    // in the name is six buy-ins of 10,000, which the table keeps in hundredths.
    const auto played = engine::ToLocal(*engine::ReadDate("2025-03-14 12:08:45"));
    ASSERT_EQ(gallery.saved.size(), 1u);
    EXPECT_EQ(gallery.saved.begin()->first,
              "KRV/SNG_60K_#7_" + engine::DateText(played, "yyyy-MM-dd_HHmmss") + ".png");
}

TEST_F(TableHistoryTest, TheTitleNamesTheGame) {
    using enum packets::tour::_e_tour_type;
    Hand hand;
    hand.small_blind = 1000;
    hand.big_blind = 2000;
    table_->mName = "Seoul";
    // Stays set for all the cases below, but shows up as "x5" in the Pick & Go title alone.
    table_->mSngMultiple = 5;
    EXPECT_EQ(HistoryTitle(*table_, hand), "Seoul(1K/2K)");
    // For png_game and sng_game a number at the end of the name is dropped. The first element
    // spells out std::tuple, so that the bare braces after it have a type to take.
    for (const auto& [type, name, title] : {std::tuple{png_game, "Daily 10", "Pick & Go Dailyx5"},
                                            {sng_game, "Turbo 100", "Turbo"},
                                            {sng_game, "Turbo", "Turbo"},
                                            {mtt_game, "Sunday Major", "Sunday Major"}}) {
        table_->mTourType = type;
        table_->mTourName = name;
        EXPECT_EQ(HistoryTitle(*table_, hand), title);
    }
}

}  // namespace
}  // namespace handhistory
