// The result of a tournament: what a notice means, the steps that show it, and the ways out.
#include "client/command_line/sight.h"
#include "table/model/table_info.h"
#include "table/model/table_info_manager.h"
#include "table/screen/popup_kinds.h"
#include "table/screen/table_lookups.h"
#include "table/screen/table_popup_controller.h"
#include "tests/harness/play_test.h"
#include "tournament/result/prey_list.h"
#include "tournament/result/tournament_result_popup.h"

namespace tournament {
namespace {

using namespace packets;
using enum _e_currency;
using Step = TournamentResultPopup::AnimationType;
using Texts = std::vector<std::string>;

// By default a slot has a zero amount, so Notice(9) tells of a ninth place without any prize.
struct Slot {
    _e_currency type{};
    int64 amount = 0;
};

// Builds a notice from a rank and up to three prizes. Gold is given in hundredths, so 500'00 is
// shown as 500 gold, while chips and tickets are whole numbers. Both prizes share the name
// "Major", which is what the text of a ticket or of merchandise shows.
P_TGM_Reward_NOTI Notice(int32 rank, Slot first = {}, Slot second = {}, Slot added = {}) {
    P_TGM_Reward_NOTI notice;
    notice.rank = rank;
    notice.first_type = first.type;
    notice.first_amount = first.amount;
    notice.second_type = second.type;
    notice.second_amount = second.amount;
    notice.added_type = added.type;
    notice.added_amount = added.amount;
    notice.first_name = notice.second_name = "Major";
    return notice;
}

// At a ring game's table, which lets a test choose the notice.
class ResultTest : public harness::PlayTest {
protected:
    // The key can be read only once the table is entered, and the other helpers find the table's
    // popups by it. The script therefore waits for a widget of the table first.
    void SetUp() override {
        EnterLobby();
        Scenario("features off");
        Do("press enterGameButton\nexpect widget _btnEmptyState\nwait 2", "entering", 30);
        key_ = table::TableInfoManager::Instance()->GetTableInfo()->mGCKey;
    }
    engine::Ref<table::TablePopupController> Popups() {
        return table::TableCommonFuction::GetTablePopupController(key_);
    }
    // Shows the popup as the table would and keeps a reference to it in popup_. The ranking notice
    // is handed over in either case, but its list stays empty unless ranks_changed is set. Call it
    // before any helper that uses popup_.
    void Open(const P_TGM_Reward_NOTI& notice, bool ranks_changed = false, bool bounty = false) {
        const auto ranks = std::make_shared<P_GENERAL_Rank_Change_NOTI>();
        if (ranks_changed) ranks->rank_change_info_list = {{1, "Week", {}, 10, 7}};
        Popups()->ShowTournamentResultPopup(key_, 1, "Me", "avata_001", "KR",
                                            std::make_shared<P_TGM_Reward_NOTI>(notice), ranks, bounty);
        popup_ =
            Popups()->GetPopup(ui::PopupType::TournamentResult)->GetObject().Get<TournamentResultPopup>();
    }
    // Samples the animation step until the confirm button is seen, and notes a step only when it
    // differs from the last one noted. If the button does not come within 20 seconds, the test
    // fails but still gets the steps seen so far.
    std::vector<Step> StepsUntilButtons() {
        std::vector<Step> steps;
        EXPECT_TRUE(Until(
            [&] {
                if (steps.empty() || steps.back() != popup_->GetAnimationType())
                    steps.push_back(popup_->GetAnimationType());
                return Sees("_goConfirmButton");
            },
            20));
        return steps;
    }
    static Texts TextsOf(const ResultRewards& rewards) {
        Texts texts;
        for (const ResultReward& reward : rewards.list) texts.push_back(reward.text);
        return texts;
    }

    int64 key_ = 0;
    engine::Ref<TournamentResultPopup> popup_;
};

TEST_F(ResultTest, MoneyComesFirstAndNoPrizeIsLost) {
    // Each case pairs a notice with the lines expected from it. Gold or chips stand before a
    // ticket even when the ticket is the first prize. Equal currencies merge, so 500 gold and 100
    // added gold become "600 gold", whereas gold and chips keep a line each.
    const std::pair<P_TGM_Reward_NOTI, Texts> kCases[] = {
        {Notice(9), {}},
        {Notice(2, {ticket, 1}, {gold, 500'00}), {"500 gold", "Major X 1"}},
        {Notice(2, {ticket, 2}, {}, {poker_chip, 700}), {"700 chips", "Major X 2"}},
        {Notice(1, {gold, 500'00}, {}, {gold, 100'00}), {"600 gold"}},
        {Notice(1, {gold, 500'00}, {poker_chip, 30}), {"500 gold", "30 chips"}},
        {Notice(1, {merchandise, 1}), {"Major X 1"}},
    };
    for (const auto& [notice, texts] : kCases) {
        const ResultRewards rewards(notice, false);
        EXPECT_EQ(TextsOf(rewards), texts);
        EXPECT_EQ(rewards.isMoneyIn, !texts.empty());
    }

    // A bounty is the sum of both its parts, here 200 + 50 = 250 gold. It is listed only when the
    // second argument says that bounties count, and alone it does not make isMoneyIn true.
    P_TGM_Reward_NOTI hunter = Notice(20);
    hunter.bounty_type = gold;
    hunter.bounty_prize = 200'00;
    hunter.win_bounty_prize = 50'00;
    EXPECT_EQ(TextsOf({hunter, true}), Texts{"250 gold"});
    EXPECT_FALSE(ResultRewards(hunter, true).isMoneyIn);
    EXPECT_EQ(TextsOf({hunter, false}), Texts{});
    // Items follow the currency prizes, and their order isn't that of the notice: the second item,
    // of category 4, comes before the first, of category 1.
    hunter.first_type = ticket;
    hunter.first_amount = 1;
    hunter.item_category_1 = 1;
    hunter.item_name_1 = "Cup";
    hunter.item_category_2 = 4;
    hunter.item_name_2 = "Frame";
    EXPECT_EQ(TextsOf({hunter, true}), (Texts{"250 gold", "Major X 1", "Frame", "Cup"}));
    // The title of a live event's prize takes the place of the ticket and of both items, but the
    // bounty stays.
    hunter.is_live_event_prize = true;
    hunter.live_event_prize_title = "A seat";
    EXPECT_EQ(TextsOf({hunter, true}), (Texts{"250 gold", "A seat"}));

    // The old rank comes first and the new one second. An old rank of 0 means that there was none.
    // From 10 to 7 is a rise, and from 7 to 1,010 is a move of 1,010 - 7 = 1,003 places.
    EXPECT_EQ(MoveOf(0, 57).text, "NEW!");
    EXPECT_STREQ(MoveOf(10, 7).arrow, "arrow-up");
    EXPECT_EQ(MoveOf(7, 1'010).text, "1,003");
}

TEST_F(ResultTest, StepsFollowPrizeAndRankingAlsoInAPopupThatIsUsedAgain) {
    using enum TournamentResultPopup::AnimationType;
    // Step2 needs a prize and Step3 a changed ranking, independently of each other. Without a
    // prize, the first and last steps are the _Fail ones.
    const std::tuple<int64, bool, std::vector<Step>> kCases[] = {{500, true, {Step1, Step2, Step3, Step4}},
                                                                 {0, false, {Step1_Fail, Step4_Fail}},
                                                                 {0, true, {Step1_Fail, Step3, Step4_Fail}},
                                                                 {500, false, {Step1, Step2, Step4}}};
    for (const auto& [prize, ranks_changed, steps] : kCases) {
        Open(Notice(5, {gold, prize}), ranks_changed);
        // An exit asked for before the buttons are there must do nothing, or the steps checked
        // next would be cut short.
        popup_->OnClickExit();  // too early
        EXPECT_EQ(StepsUntilButtons(), steps);
        Press("_goObserveButton");
        Wait(1);
        EXPECT_FALSE(Popups()->IsShowPopup(ui::PopupType::TournamentResult));
    }
}

TEST_F(ResultTest, NeitherAStoppedClipNorHidingKeepsTheButtonsAway) {
    Open(Notice(1, {gold, 500'00}));
    Wait(0.5);
    // With its animator disabled, the first step's clip can't report its end, so the popup has to
    // reach Step4 without it.
    client::FindInSight("_animatorStep1")->Get<engine::Animator>()->SetEnabled(false);
    EXPECT_EQ(StepsUntilButtons().back(), Step::Step4);
    // The winner has no game left to observe, unlike the fifth place in the test above, who leaves
    // by this button.
    EXPECT_FALSE(Sees("_goObserveButton"));

    Open(Notice(1, {gold, 500'00}));
    Wait(3);
    // Hiding and showing again in the middle of the steps must not leave the popup stuck between
    // them.
    popup_->StandAside(true);
    popup_->StandAside(false);
    EXPECT_EQ(StepsUntilButtons().back(), Step::Step4);
    Press("_goConfirmButton");
    Do("expect widget enterGameButton");
}

TEST_F(ResultTest, ItCanBeLeftWhenTheTablesSessionHasEnded) {
    P_TGM_Reward_NOTI notice = Notice(7);
    Open(notice);
    Press("_goSkip");
    Do("expect widget _goObserveButton");
    // This is set before the relays are cut, so that the client already takes the tournament as
    // over when the session goes.
    table::TableCommonFuction::GetTableInfo(key_)->mTourIsEnd = true;
    CutRelays();
    Wait(3);
    EXPECT_FALSE(Sees("_goObserveButton"));
    Press("_goConfirmButton");
    Do("expect widget enterGameButton");
    // Leaving by the button has to remove the table as well, so its key finds nothing afterwards.
    EXPECT_FALSE(table::TableCommonFuction::GetTableInfo(key_));
}

TEST_F(ResultTest, PreysBeyondThirtyAreSummedUp) {
    P_TGM_Reward_NOTI notice = Notice(1, {poker_chip, 500});
    notice.bounty_type = poker_chip;
    // The list shows 30 preys and one row for the rest, 31 rows in all, although 32 were sent.
    // That last row, at index 30, says +15, as 45 - 30 = 15, and 150, as 450 - 30 × 10 = 150. The
    // headline names one prey and 44 others, and adds the first prize to the bounty: 500 + 450 =
    // 950 chips.
    notice.total_preys_count = 45;
    notice.bounty_prize = 450;
    notice.preys.assign(32, {1, "Prey", "avata_002", 10, 3, {}, "KR"});
    notice.winning_hand = "As Kd Ks 7c 2h Ah 9d 3c";
    Open(notice, false, true);
    Do("press _goSkip\nwait 1\nexpect text Prey [3] and 44 others\nexpect text 950 chips");
    EXPECT_FALSE(Sees("_goWinningHand"));
    const auto list = client::FindInSight("_preyPlayerListView")->Get<engine::ListView>();
    EXPECT_EQ(list->Count(), 31);
    list->MoveTo(30);
    Do("expect text +15\nexpect text 150");
}

TEST_F(ResultTest, ThePrizePopupShowsTheAddedPrizeAndLeaves) {
    // The second place in this popup shows the added prize, 1,234 jewels, and not the ticket that
    // the notice has as its second prize.
    Popups()->ShowTournamentPrizePopup(
        key_, 1, std::make_shared<P_TGM_Reward_NOTI>(Notice(5, {gold, 500'00}, {ticket, 1}, {jewel, 1'234})));
    Do("expect in _prizeFirst 500\nexpect in _prizeSecond 1,234\nexpect widget _goWatchingBtn\n"
       "press _btnLeavePrize\nexpect widget enterGameButton");
}

}  // namespace
}  // namespace tournament
