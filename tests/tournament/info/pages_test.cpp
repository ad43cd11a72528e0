// What the pages make of records that the sandbox's schedule doesn't hold.
#include "app/text/server_time.h"
#include "engine/ui/layout.h"
#include "engine/ui/ui_canvas.h"
#include "table/model/table_info.h"
#include "table/model/table_info_manager.h"
#include "tests/tournament/info/info_fixture.h"
#include "tournament/at_table/tournament_blinds_info_panel.h"
#include "tournament/at_table/tournament_info_popups.h"
#include "tournament/info/pages/mtt_info_page_blind.h"
#include "tournament/info/panels/mtt_sub_panel_achievement.h"
#include "tournament/model/tournament_manager.h"

namespace tournament {
namespace {

using namespace packets;
using app::SignalManager;

// WithDayEnd adds a row of level 0 where the day ends. Without a pause level the rows stay as they
// are. A pause at 2 gives 1, 0, 2, break, 3; a pause at 3 finds a break just before that level and
// puts the day's end in its place.
TEST(BlindRows, TheDayEndsBeforeThePauseLevelInPlaceOfABreak) {
    const List<_s_blind> levels{{.level = 1}, {.level = 2}, {.level = 2, .break_time = true}, {.level = 3}};
    const auto rows = [](const List<_s_blind>& from, int32 pause) {
        std::string text;
        // A row becomes one character, b for a break or the digit of its level, so this works up
        // to level 9.
        for (const _s_blind& row : WithDayEnd(from, pause))
            text += row.break_time ? 'b' : char('0' + row.level);
        return text;
    };
    EXPECT_EQ(rows(levels, 0), "12b3");
    EXPECT_EQ(rows(levels, 2), "102b3");
    EXPECT_EQ(rows(levels, 3), "1203");
    // Level 3 is cut off here, which leaves the break at the end. It is dropped, and no row for
    // the day's end takes its place.
    EXPECT_EQ(rows({levels.begin(), levels.end() - 1}, 3), "12") << "the break was the last row";
}

TEST(BreakSchedule, CountsAcrossTheHour) {
    const auto at = [](int minute) { return engine::FromUnixSeconds(12 * 3600 + minute * 60); };
    // A break from minute 55 that lasts 10 minutes reaches into the next hour, to minute 5. From
    // 12:58 the next one is 57 minutes away, at 13:55; at 12:02 the one that began at 11:55 has 3
    // minutes left, and at 12:06 none.
    const Breaks breaks{.minute = 55, .length = 10};
    EXPECT_EQ(breaks.SecondsToNext(at(40)), 15 * 60);
    EXPECT_EQ(breaks.SecondsToNext(at(58)), 57 * 60);
    EXPECT_EQ(breaks.SecondsLeft(at(2)), 3 * 60);
    EXPECT_EQ(breaks.SecondsLeft(at(6)), 0);
}

TEST_F(InfoPopupTest, WordsTheDetail) {
    using Detail = MTT_InfoPage_Info::Detail;
    struct Case {
        Detail detail;
        const char *widget, *text;
    };
    // Amounts are in hundredths: 400'00 and a fee of 40'00 are shown as 440. A progressive bounty
    // splits the buy-in of 800 into 400 + 400 and keeps the fee apart, while its two pools are
    // added up to 500. A rebuy without a price is hidden. The ticket named <b> gets a zero-width
    // space after its bracket, so that the text isn't taken for markup.
    const Case cases[] = {
        {{.buyin = 0, .buyin_fee = 100}, "_text_buyin", "Freeroll"},
        {{.is_multi_day_tour = true}, "_text_startingChips", "Carried over"},
        {{.game_type = 205}, "_text_gameType", "PLO"},
        {{.update_data = {.Current_Level = 2, .Blinds_up = 130}, .last_level = 3},
         "_text_blindLevelUp",
         "2 min 10 s"},
        {{.update_data = {.Current_Level = 3}, .last_level = 3},
         "_text_blindLevelUp",
         "No more: 3 is the last level"},
        {{.rebuy_chips = 3000, .rebuyin_gold = 400'00, .rebuyin_gold_fee = 40'00},
         "_text_rebuy",
         "3,000 chips for <color=#E0BB6A>440</color>, No limit"},
        {{.rebuy_chips = 3000}, "_text_rebuy", "(hidden)"},
        {{.addon_chips = 3000, .addon_gold = 400'00}, "_text_addon", "No limit"},
        {{.addon_cnt = 1, .addon_chips = 50, .is_holdem_pub = true, .addon_ticket_name = "<b>"},
         "_text_addon",
         "50 chips for <color=#E0BB6A><\u200bb></color>, up to 1×"},
        {{.update_data = {.is_p_bounty = true}, .buyin = 800'00, .buyin_fee = 80'00},
         "_text_bountyBuyin",
         "400 + 400 + 80"},
        {{.update_data = {.prize_pool = 300'00, .bounty_prize_pool = 200'00, .is_p_bounty = true}},
         "_text_totalPrize",
         "500"},
        {{.update_data = {.prize_pool = 300'00, .is_prize_ticket = true}}, "_text_totalPrize", "300"},
        {{.update_data = {.is_prize_ticket = true, .prize_ticket_name = "Major", .prize_ticket_cnt = 4}},
         "_text_totalPrize",
         "Major X4"},
        {{.live_event_payout = true, .prize_title = "A seat"}, "_text_totalPrize", "A seat"},
    };
    Open(kOpen);
    // A new reply for each case leaves the unnamed fields at their defaults, so nothing carries
    // over from the case before.
    for (const Case& one : cases) {
        P_MTT_KRV_Detail_Info_RES reply;
        reply.data = one.detail;
        Popup()->Page_Info()->SetDetailInfoRES(reply);
        // Looked up in the whole popup instead of in sight, since the page may be longer than its
        // view; a switched-off widget is then told apart by IsActive().
        const auto text = Popup()->GetObject().Find(one.widget)->Get<engine::Text>();
        EXPECT_EQ(text->IsActive() ? text->Get() : "(hidden)", one.text) << one.widget;
    }
}

TEST_F(InfoPopupTest, EntrantsShowAStackAPrizeOrThatTheyAreOut) {
    // The push goes straight into the client, because the schedule has no entrants with just these
    // records.
    Open(kOver, Panel::Entries);
    P_MTT_InGame_Ranking_Change_INFO push;
    push.tour_no = kOver;
    push.e_idx = 60;
    push.total_cnt = 3;
    // The divisor for the stack in big blinds: 2,500 / 100 gives the 25BB of the first row.
    push.cur_bb = 100;
    auto& rows = push._Ranking_Detail_Info._detail_ranking;
    rows = {{.user_name = "Ann", .ranking = 1, .stack = 2500, .entry_no = 3},
            {.user_name = "Bo", .ranking = 2},
            {.user_name = "Cy", .ranking = 3, .sit_out_block = true}};
    // Bo has no stack but a prize, so the prize items replace the chips. With 5 in the second
    // currency and 30 of added money, the second item shows the 30.
    rows[1].prize_data.curreny_1 = rows[1].prize_data.curreny_2 = _e_currency::gold;
    rows[1].prize_data.curreny_1_Cnt = 700'00;
    rows[1].prize_data.curreny_2_Cnt = 5'00;
    rows[1].prize_data.moneyAdd_Cnt = 30'00;
    SignalManager::Instance()->EmitGetTournamentEntryUpdate(push);
    Frame();
    EXPECT_EQ(List().Count(), 3);
    EXPECT_EQ(TextOf("Item_mtt_InfoPopup_Entry_0/_textChips"), "2,500 (25BB)");
    EXPECT_EQ(TextOf("Item_mtt_InfoPopup_Entry_0/_textReEntry"), "[3]");
    EXPECT_EQ(TextOf("Item_mtt_InfoPopup_Entry_1/_textChips"), "(hidden)");
    EXPECT_EQ(TextOf("Item_mtt_InfoPopup_Entry_1/_prizeItem1/_textPrize"), "700");
    EXPECT_EQ(TextOf("Item_mtt_InfoPopup_Entry_1/_prizeItem2/_textPrize"), "30");
    // Without stack and prize a row says that the player is out; sit_out_block adds the "away".
    EXPECT_EQ(TextOf("Item_mtt_InfoPopup_Entry_2/_textChips"), "Out (away)");
    Shot("06-entrants");

    // The same record with another number and a count of zero would empty the list if it were
    // accepted.
    push.tour_no = kOpen;
    push.total_cnt = 0;
    SignalManager::Instance()->EmitGetTournamentEntryUpdate(push);
    EXPECT_EQ(List().Count(), 3) << "another tournament's";
}

TEST_F(InfoPopupTest, PrizesKeepTheirPositionAndItemsAreGroupedByRank) {
    Open(kOver, Panel::Prize);
    P_MTT_Prize_Change_INFO push;
    push.tour_no = kOver;
    push.e_idx = 70;
    push.total_cnt = 50;
    push.prize_pool = 1;
    // Each rank gets its own row, which makes the list long enough to be scrolled.
    for (int32 rank = 1; rank <= 50; ++rank) push.datas.push_back({rank, rank, _e_currency::gold, 100});
    push.is_item = true;
    // The items arrive out of order and leave sorted by rank. The second cup for rank 1 repeats no
    // rank and carries the line, and an upper rank of 0 reads as "last paid".
    push.item_datas = {{11, 0, 99, "Pin"}, {1, 1, 1, "Cup"}, {1, 1, 2, "Cup"}};
    SignalManager::Instance()->EmitGetTournamentPrizeUpdate(push);
    List().MoveTo(30);
    // The same push again, now with the list moved: row 30 must still be there, so an update may
    // not throw the reader back to the top.
    SignalManager::Instance()->EmitGetTournamentPrizeUpdate(push);
    EXPECT_TRUE(List().RowAt(30));

    Press("_btn_achievement");
    const std::tuple<const char*, bool> rows[] = {{"#1", false}, {"", true}, {"#11-last paid", false}};
    for (int i = 0; i < 3; ++i) {
        const auto row = Popup()->GetObject().Find("item_subPanel_Achievement_" + std::to_string(i));
        EXPECT_EQ(row->Find("_text_rank")->Get<engine::Text>()->Get(), std::get<0>(rows[i]));
        EXPECT_EQ(row->Find("_line")->Get<engine::Surface>()->IsActive(), std::get<1>(rows[i]));
    }
    Shot("07-items");
}

TEST_F(InfoPopupTest, ATablesPanelIgnoresOtherTablesAndDoesNotOpenThePlayersOwn) {
    // The player has to be entered first, or there would be no entry to take the table number
    // from.
    Scenario("tournament 9004 enter");
    Open(kLate, Panel::Tables);
    const int own = Truth(kLate).LastEntryOf(Player())->table;
    // Tables count from 1 and rows from 0, so table n is row n - 1. It is scrolled to because a
    // row must be in view to be pressed.
    List().MoveTo(own - 1);
    Press("Item_mtt_InfoPopup_Table_" + std::to_string(own - 1));
    Wait(0.5);
    // An answer for the neighbouring table, as it may arrive after the player chose another. It
    // has no players in it and would empty the panel if it were applied.
    P_MTT_InGame_Tables_Detail_Change_INFO late;
    late.tour_no = kLate;
    late.table_no = own + 1;
    SignalManager::Instance()->EmitGetTournamentTableDetailUpdate(late);
    EXPECT_TRUE(Sees("Item_PlayerInfo_Table_1"));
    // The player already sits at this table, so the button reports an error instead of opening it
    // a second time.
    Do("press _btn_enter\nexpect text @common_open_table_error");
}

TEST_F(InfoPopupTest, TheBlindsPanelCountsDownByTheModel) {
    Open(kOpen);
    const auto panel = engine::Layouts::Build<TournamentBlindsInfoPanel>(Popup()->GetObject());
    pc::LinkTournamentInfo running{.tournamentID = 7};
    bool starts = true;
    // Hands the model a fresh copy of the tournament on each call, so changes to running count
    // from the next call on. The level lasts 600 s; begun 60 s ago and read after 2.5 s, it has
    // 537.5 s left, shown rounded up as 08 : 58.
    const auto shown = [&](int32 level, int started_ago) {
        running.blindCountingStartTime =
            engine::TicksSinceYear1(app::GetCurrentUTCTime() - std::chrono::seconds(started_ago));
        running.tounamentStartTime = starts ? running.blindCountingStartTime : 0;
        TournamentManager::Instance()->SetTournamentInfo({running});
        panel->Set(7, tour::_e_tour_type::mtt_game, false, level, 600, 50, 100, 0, 50, 100, 0, -1, 0);
        Wait(2.5);
        return TextOf("_textLevel") + ", " + TextOf("_textLeftTime");
    };
    EXPECT_EQ(shown(25, 60), "Level 25, 08 : 58");
    EXPECT_EQ(shown(26, 60), "Level 26, Last level");
    // 700 s are more than the level's 600, and the clock stops at zero instead of going negative.
    EXPECT_EQ(shown(3, 700), "Level 3, 00:00");
    // Level 0 with a start that lies ahead has neither a number nor a time.
    EXPECT_EQ(shown(0, -60), "Level -, --:--");
    starts = false;
    EXPECT_EQ(shown(1, 60), "Level 1, --:--") << "a sit-and-go that waits for players has a level, too";
    starts = true;
    running.isNextBreakTime = true;  // for add-ons, long before the schedule's
    EXPECT_EQ(shown(3, 60), "Level 3, 08 : 58");
    // By the schedule the break is half an hour away. The text counts the rest of the level
    // instead, because the model says that a break comes next.
    const int minute = (engine::PartsOf(app::GetCurrentTime()).minute + 30) % 60;
    panel->Set(7, tour::_e_tour_type::mtt_game, false, 3, 600, 50, 100, 0, 50, 100, 0, minute, 5);
    EXPECT_EQ(TextOf("_textBreakTime"), "(Break in 08 : 58)");
    running.isBreakTime = true;
    // Nothing has told the client yet how long this break lasts, so no time is shown.
    EXPECT_EQ(shown(3, 60), "Break, --:--");
    const auto seat = std::make_shared<table::TableInfo>();
    seat->mGCKey = 2;
    seat->mTourIndex = 7;
    // A break of 300 s that begins now has 297.5 s left after the wait, which rounds up to 04 :
    // 58.
    seat->mTourBreakStartTime = Client().clock.RealTime();
    seat->mTourBreakTimeSeconds = 300;
    table::TableInfoManager::Instance()->AddTableInfo(seat);
    EXPECT_EQ(shown(3, 60), "Break, 04 : 58") << "as the table was told: this break follows no schedule";
    // The break is still set, so this also shows that the end takes precedence over it.
    running.isTournamentEnd = true;
    EXPECT_EQ(shown(3, 60), "Level 3, Over");
}

TEST_F(InfoPopupTest, TheTablesPopupNeedsItsTableAndEndsItsStreams) {
    // The popup is built by hand on the lobby's canvas and not through the PopupManager, so
    // Popup() isn't the way to reach it.
    engine::Object& canvas = Screen().Find("tile_holdem").GetAbove<engine::UiCanvas>()->GetObject();
    const auto popup = engine::Layouts::Build<MTT_InfoPopup_InGame>(canvas);
    popup->SetParam(studio::QNVariant().AppendLong("gcKey", 2).AppendInt("TournamentIndex", kLate));
    // The key names a table that the client doesn't have yet, so the popup refuses to show. Once
    // the seat below is added under the same key, it opens.
    EXPECT_FALSE(popup->ShowPopup());

    const auto seat = std::make_shared<table::TableInfo>();
    seat->mGCKey = 2;
    seat->mTourIndex = kLate;
    table::TableInfoManager::Instance()->AddTableInfo(seat);
    TournamentManager::Instance()->SetTournamentInfo({{.tournamentID = kLate}});
    ASSERT_TRUE(popup->ShowPopup());
    Wait(5);
    EXPECT_EQ(TextOf("_textTitle"), "Deep Stack");
    EXPECT_TRUE(TextOf("_textLRTime").find("00:44:") != std::string::npos) << TextOf("_textLRTime");
    Shot("09-at-table");
    Turn("entrants");
    // The shown page's stream and the detail's.
    EXPECT_EQ(Subscribed().size(), 2u);
    // Destroyed without being closed first, as happens when its surroundings go; the streams must
    // end on this way, too.
    popup->GetObject().Destroy();
    Wait(0.5);
    EXPECT_EQ(Subscribed(), Streams{});
}

}  // namespace
}  // namespace tournament
