// What the detail view says about a hand, and the picture that it saves.
#include <gmock/gmock.h>

#include "engine/base/main_queue.h"
#include "engine/content/background.h"
#include "engine/platform/scripted.h"
#include "engine/ui/driver.h"
#include "handhistory/detail/hand_of_game.h"
#include "handhistory/rows/sample_hands.h"
#include "handhistory/rows/showdown_rows.h"
#include "table/cards/card_base.h"
#include "tests/harness/play_test.h"

namespace handhistory {
namespace {

using testing::AllOf;
using testing::HasSubstr;
using testing::Not;

// Each test starts in the lobby and opens hands in the detail popup through Open, then reads the
// popup's texts by the names of its parts. State that the popup keeps, such as the big blind
// toggle, carries over from one Open to the next, and several tests depend on that.
class HandDetailTest : public harness::PlayTest {
protected:
    void SetUp() override { EnterLobby(); }

    void Open(Hand hand, bool bounty = false) {
        ShowHandHistoryDetailPopup({std::make_shared<const Hand>(std::move(hand)), "Velvet",
                                    packets::_e_si_no::HO_NORMAL, packets::_e_currency::gold, 0, bounty});
        Wait(1);
    }
    std::string Summary() { return Screen().TextOf("_itemSummary"); }
    std::string Streets() { return Screen().TextOf("_streets"); }

    // Counts only cards that show a valid card, so slots that exist but were left blank don't add
    // to the number.
    int FacesIn(std::string_view name) {
        const auto cards = Screen().Find(name).GetAllBelow<table::CardBase>();
        return int(std::ranges::count_if(cards, [](const auto& card) { return card->IsVaild(); }));
    }

    // Takes the place of the device's album: `saved` maps names to the files' bytes, and `saves`
    // set to false makes saving fail.
    engine::ScriptedGallery gallery_;
};

// One popup shows them all, so what a hand leaves behind would be seen in the next.
TEST_F(HandDetailTest, TheSummaryTellsHowItWentForTheViewer) {
    // The order matters: a hand with "(care)" and a made hand is followed by ones without, so text
    // left behind would show. A fold that cost chips counts as "Lose"; only a fold for nothing
    // says "Fold".
    const struct {
        bool won, folded, cared_for;
        int64 change;
        const char *word, *amount, *made;
    } cases[] = {{true, false, true, 900, "Win", "900 (care)", "Flush (A)"},
                 {true, false, false, 900, "Win", "900", "Flush (A)"},
                 {false, false, true, -900, "Lose", "-900", ""},
                 {false, true, false, -100, "Lose", "-100", ""},
                 {false, true, false, 0, "Fold", "0", ""},
                 {false, false, false, 0, "Lose", "0", ""}};
    for (const auto& one : cases) {
        Hand hand = MakeSampleHand(SampleHand::AllIn);
        hand.players[0].won = one.won;
        hand.players[0].folded = one.folded;
        hand.players[0].change = one.change;
        hand.viewer_was_cared_for = one.cared_for;
        Open(hand);
        const auto text = [&](const char* name) {
            return Screen().Find("_itemSummary").Find(name)->Get<engine::Text>()->Get();
        };
        EXPECT_EQ(text("_textWinLose"), one.word);
        EXPECT_EQ(text("_textChangeMoney"), one.amount);
        EXPECT_EQ(text("_textJokbo"), one.made);
    }
}

TEST_F(HandDetailTest, EachKindOfPrizeShowsOnlyWhereItWasWon) {
    Open(MakeSampleHand(SampleHand::AllInOrFold));
    EXPECT_THAT(Summary(), AllOf(HasSubstr("Bingo"), HasSubstr("1.2M")));
    EXPECT_THAT(Streets(), AllOf(HasSubstr("Bingo"), HasSubstr("1.2M")));

    // From here on each hand must also be free of the marks of an earlier one: no bingo after the
    // bingo hand, no 428K after the bad beat, no runs after the hand that was run twice.
    Open(MakeSampleHand(SampleHand::BadBeatJackpot));
    EXPECT_THAT(Summary(), AllOf(HasSubstr("2.1M"), Not(HasSubstr("Bingo"))));
    EXPECT_THAT(Streets(),
                AllOf(HasSubstr("4.2M"), HasSubstr("2.1M"), HasSubstr("428K"), Not(HasSubstr("Bingo"))));

    Open(MakeSampleHand(SampleHand::RunTwice));
    EXPECT_THAT(Summary(), AllOf(HasSubstr("Won with Flush"), HasSubstr("Run 2"), Not(HasSubstr("Run 3"))));
    EXPECT_THAT(Streets(), AllOf(HasSubstr("20.3K"), Not(HasSubstr("428K"))));

    Hand hand = MakeSampleHand(SampleHand::AllIn);
    hand.players[0].bounty = 777;
    Open(hand, true);
    EXPECT_THAT(Summary(), AllOf(HasSubstr("777"), Not(HasSubstr("Run 1"))));
    EXPECT_THAT(Streets(), AllOf(HasSubstr("777"), HasSubstr("Premium"), Not(HasSubstr("Run 1"))));
}

TEST_F(HandDetailTest, WhoWinsUnopposedShowsNoCards) {
    Hand hand = MakeSampleHand(SampleHand::AllIn);
    Open(hand);
    // Two open hands of two cards make four faces among the win rates and four at the showdown,
    // and the board adds five.
    EXPECT_EQ(FacesIn("_streets"), 4 + 4 + 5) << "win rates, showdown and board";
    // A showdown of one player means that the others gave up, so only the board's five faces may
    // remain.
    hand.showdown = {1};
    Open(hand);
    EXPECT_EQ(FacesIn("_streets"), 5);
    EXPECT_THAT(Streets(), Not(HasSubstr("Flush")));
}

TEST_F(HandDetailTest, BigBlindsHoldForPotsAndRowsOfLaterHandsToo) {
    Open(MakeSampleHand(SampleHand::AllIn));
    const std::string in_chips = Streets();
    Press("_toggleBB");
    Open(MakeSampleHand(SampleHand::AllIn));
    // The big blind is 200, so 40.6K becomes 40,600 / 200 = 203BB. The toggle was pressed before
    // this hand was opened, so the popup has to apply it to new rows too.
    EXPECT_THAT(Streets(), AllOf(HasSubstr("203BB"), HasSubstr("15.5BB"), Not(HasSubstr("40.6K"))));
    EXPECT_THAT(Summary(), HasSubstr("103BB"));
    // Switching back must restore the very same text, and it also leaves the popup in chips.
    Press("_toggleBB");
    EXPECT_EQ(Streets(), in_chips);
}

TEST_F(HandDetailTest, RowsDoNotWaitForPortraits) {
    // The reply with the portraits is held back longer than Open waits, so the rows are read while
    // no picture has come.
    Scenario("reply User_Img_RES always late 3");
    Open(MakeSampleHand(SampleHand::AllIn));
    EXPECT_THAT(Streets(), HasSubstr("Sable"));
    const auto portrait = Screen().Find("_streets").GetBelow<ui::PlayerPortrait>();
    EXPECT_EQ(portrait->GetImageName(), "");
    SendSamplePortraits();
    EXPECT_EQ(portrait->GetImageName(), "avata_02") << "the small blind's";
}

TEST_F(HandDetailTest, WinRatesThatComeLateAreThoseOfTheHandThatIsShown) {
    // Lets the rates be worked out off the main thread, so they arrive through the main queue
    // after the popup is up. It is switched back below, or the tests that follow would run this
    // way too.
    engine::KeepBackgroundOnMain(false);
    Open(MakeSampleHand(SampleHand::AllIn));
    EXPECT_TRUE(engine::DrainMainQueueUntil([&] { return Streets().find("25.56%") != std::string::npos; }));
    engine::KeepBackgroundOnMain(true);

    // Two hands that have no win rates: in one a single player reaches the showdown, in the other
    // a player's cards are unknown.
    Hand folded = MakeSampleHand(SampleHand::AllIn), mucked = folded;
    folded.showdown = {1};
    mucked.players[2].cards.clear();
    for (const Hand& next : {folded, mucked}) {
        // There is no wait before the next hand opens, so rates meant for this one would land in
        // the other if they weren't tied to their hand.
        ShowHandHistoryDetailPopup({std::make_shared<const Hand>(MakeSampleHand(SampleHand::AllIn))});
        Open(next);
        EXPECT_THAT(Streets(), Not(HasSubstr("25.56%")));
    }
}

TEST_F(HandDetailTest, ATournamentsPictureIsNamedByItsBuyInWhichCannotLeaveTheAlbum) {
    for (const auto& [game_type, buy_in, start] : {std::tuple{1, "60K", "KRV/SNG_60K_#84210336_"},
                                                   {3, "5K", "KRV/PNG_5Kx4_#"},
                                                   {2, "", "KRV/MTT_100_200_#"},
                                                   {1, "/../..\\x", "KRV/SNG__.._.._x_#"}}) {
        // The file's name is made from these fields, so a buy-in could carry path separators:
        // slashes and backslashes become underscores, and "/../..\x" ends up as "_.._.._x".
        // Without a buy-in the blinds are used, and the multiple of 4 shows only for game type 3.
        Hand hand = MakeSampleHand(SampleHand::AllIn);
        hand.game_type = game_type;
        hand.buy_in = buy_in;
        ShowHandHistoryDetailPopup({std::make_shared<const Hand>(hand), "Cup", packets::_e_si_no::HO_TOURNEY,
                                    packets::_e_currency::gold, 4});
        Wait(1);
        // Pictures of earlier rounds would otherwise stay in the map and spoil the count and
        // begin()->first.
        gallery_.saved.clear();
        Press("_btnDownload");
        ASSERT_EQ(gallery_.saved.size(), 1u);
        EXPECT_THAT(gallery_.saved.begin()->first, testing::StartsWith(start));
    }
}

TEST_F(HandDetailTest, ThePictureHoldsTheWholeHandAndAFailureIsTold) {
    Hand hand = MakeSampleHand(SampleHand::AllIn);
    // Thirty calls make the rows far taller than the popup can show at once, so a picture of the
    // visible part alone would be too low.
    hand.rounds[0].actions.resize(30, {1, Action::Kind::Call, 200});
    Open(hand);
    Press("_btnDownload");
    Wait(0.2);
    EXPECT_TRUE(Screen().ShowsText("The picture was saved."));
    ASSERT_EQ(gallery_.saved.size(), 1u);
    const auto& [name, png] = *gallery_.saved.begin();
    // The local zone can shift the day, hour and minute of the sample's time but not its seconds,
    // so only the 45 is fixed.
    EXPECT_THAT(name, testing::MatchesRegex("KRV/NLH_C100_C200_#84210336_2025-03-1._[0-9]{4}45.png"));
    // A PNG keeps its width in bytes 16 to 19 and its height in 20 to 23, the highest byte first.
    // The lower two of each are enough up to 65,535.
    EXPECT_EQ(uint8_t(png.at(18)) << 8 | uint8_t(png.at(19)), 720) << "the width";
    const int height = uint8_t(png.at(22)) << 8 | uint8_t(png.at(23));
    EXPECT_GT(height, Screen().Find("_streets").Size().y);
    EXPECT_GT(height, 2 * 1280);

    gallery_.saves = false;
    Press("_btnDownload");
    Wait(0.2);
    EXPECT_TRUE(Screen().ShowsText("The picture couldn't be saved."));
    // The message has to go away by itself, without a press.
    Wait(2);
    EXPECT_FALSE(Sees("_textSaveInfo"));
}

TEST_F(HandDetailTest, AJackpotThatWasNotWonOpensNoHand) {
    Hand hand = MakeSampleHand(SampleHand::AllInOrFold);
    // The prize is taken away but the hand stays an all-in-or-fold one, so the button is still
    // there to press and must answer with a message.
    hand.players[0].jackpot = 0;
    Open(hand);
    Press("_ObjAOF");
    EXPECT_TRUE(Until([&] { return Screen().ShowsText("No jackpot was won in this hand."); }, 2));
}

}  // namespace
}  // namespace handhistory
