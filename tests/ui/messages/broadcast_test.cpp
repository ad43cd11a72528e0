// Banners about what happens elsewhere.
#include "app/game_ui_manager.h"
#include "app/open_tables.h"
#include "app/player_keys.h"
#include "app/text/message_box.h"
#include "engine/store/preferences.h"
#include "net/session/network_manager.h"
#include "table/model/table_info_manager.h"
#include "tests/ui/messages/messages_test_screen.h"
#include "ui/messages/broadcast_toast.h"

namespace ui {
namespace {

using packets::_e_currency;
using testing::HasSubstr;
using testing::IsEmpty;

class BroadcastTest : public MessagesTest {
protected:
    // The ID is part of the key under which the badge totals are stored, so it has to match the
    // one in Totals.
    BroadcastTest() { app::PlayerKeys::userID = "1001"; }
    // After 0.6 seconds the banner is on the screen, but its prize is still counting up. A record
    // that gives no banner leaves the toast root empty.
    void Show(const std::any& record) {
        Popups().ShowBroadcastToast(record, 2.5);
        world.StepFor(0.6);
    }
    // Works for both winner packets because they share these three fields. The markup in the
    // nickname shows whether a player's name is printed literally.
    template <class Record>
    void ShowWinner(_e_currency currency, int64_t prize) {
        Record winner;
        winner.nickname = "<size=90>Kim</size>";
        winner.prize_currency = currency;
        winner.prize = prize;
        Show(winner);
    }
    // Asking for a table that has no entry yet creates one, which the tests that count tables rely
    // on.
    packets::List<packets::_s_achievement_badge_data>& Badges(int64_t table) {
        return Data().list_AchievementBadgeData[table];
    }
    std::string Totals() { return engine::StoredPreferences().GetText("BadgeTotalList1001"); }
    size_t Cells() { return Find("_trPanelrRoot").ChildCount(); }
};

TEST_F(BroadcastTest, AJackpotCrossesTheScreen) {
    ShowWinner<packets::P_RingGame_Bad_Beat_Jackpot_Winner_Prize_INFO>(_e_currency::gold, 123456);
    EXPECT_TRUE(Shows("_broadcastToast_bbj"));
    EXPECT_FALSE(Shows("_broadcastToast_aof"));
    EXPECT_EQ(TextOf("_text_jackpotUserName"), "<size=90>Kim</size>");
    // If the size tag were obeyed, the text would be higher than 60.
    EXPECT_LT(Find("_text_jackpotUserName").Get<engine::Text>()->PreferredSize().y, 60);  // literal
    EXPECT_EQ(Find("_img_currencyIcon").Get<engine::Image>()->SpriteName(), "coin");
    // The counter is caught on its way up: three digits, so still below 1,234.
    EXPECT_THAT(TextOf("_textcounter_Prize"), testing::MatchesRegex("[1-9][0-9][0-9]")) << "still counting";
    world.StepFor(1);
    // Gold is shown in hundreds of the amount sent, without the rest: 123456 becomes 1,234. The
    // chips further down are shown in full, as 123,456.
    EXPECT_EQ(TextOf("_textcounter_Prize"), "1,234");
    EXPECT_NEAR(Find("BroadcastToast/objRoot").AnchoredPosition().x, 0, 1);
    // It leaves to the left, after 3.8 seconds in all, and is removed from the root shortly
    // afterwards.
    world.StepFor(2.2);  // it leaves
    EXPECT_LT(Find("BroadcastToast/objRoot").AnchoredPosition().x, -100);
    world.StepFor(0.4);
    EXPECT_EQ(Popups().GetToastPopupRoot()->ChildCount(), 0u);

    ShowWinner<packets::P_RingGame_Jackpot_Winner_Prize_INFO>(_e_currency::poker_chip, 123456);
    world.StepFor(1);
    EXPECT_TRUE(Shows("_broadcastToast_aof"));
    EXPECT_EQ(TextOf("_textcounter_Prize"), "123,456");
}

TEST_F(BroadcastTest, AHiddenOneMakesRoomForTheNext) {
    ShowWinner<packets::P_RingGame_Jackpot_Winner_Prize_INFO>(_e_currency::gold, 1);
    Popups().ShowToastPopup("next");
    // Only the banner goes, and the waiting toast takes its place at once, without a step of the
    // world. The second call finds no banner and must leave that toast alone.
    Popups().ForceHideBroadcastToast();
    EXPECT_EQ(Popups().GetToastPopupRoot()->ChildCount(), 1u);
    EXPECT_TRUE(ShowsText("next"));
    Popups().ForceHideBroadcastToast();  // concerns banners only
    EXPECT_TRUE(ShowsText("next"));
}

TEST_F(BroadcastTest, BadgesOfAllTablesAreAddedToTheTotals) {
    engine::StoredPreferences().SetText(
        "BadgeTotalList1001",
        R"({"target":[{"achievement_no":1,"badge_cnt":5,"badge_total_cnt":9},{"achievement_no":2,"badge_cnt":3,"badge_total_cnt":3}]})");
    // Badge 1 comes from two tables, 2 and 3, so the banner shows one cell with x5 and a second
    // cell for badge 4. The stored count grows from 5 to 10. The overall total is not summed: the
    // 14 sent by table 8 replaces the 9, and badge 4, sent without one, gets 0. Badge 2 got
    // nothing new and stays as it was.
    Badges(7) = {{.achievement_no = 1, .badge_cnt = 2}, {.achievement_no = 4, .badge_cnt = 1}};
    Badges(8) = {{.achievement_no = 1, .badge_cnt = 3, .badge_total_cnt = 14}};
    Show(Badge_BroadcastToastInfo{});
    EXPECT_EQ(Cells(), 2u);
    EXPECT_TRUE(ShowsText("x5"));
    // The counted badges are taken out, or the next banner would add them to the totals again.
    EXPECT_THAT(Data().list_AchievementBadgeData, IsEmpty());
    const std::string totals = Totals();
    EXPECT_EQ(totals, R"({"target":[{"achievement_no":1,"badge_cnt":10,"badge_total_cnt":14},)"
                      R"({"achievement_no":2,"badge_cnt":3,"badge_total_cnt":3},)"
                      R"({"achievement_no":4,"badge_cnt":1,"badge_total_cnt":0}]})");

    world.StepFor(5);
    Show(Badge_BroadcastToastInfo{});  // nothing new
    EXPECT_EQ(Popups().GetToastPopupRoot()->ChildCount(), 0u);
    EXPECT_EQ(Totals(), totals);
}

TEST_F(BroadcastTest, ABannerTakesOnlyTheBadgesThatItShows) {
    Badges(7) = {{.achievement_no = 1, .badge_cnt = 2}};
    Badges(8) = {{.achievement_no = 2, .badge_cnt = 2}};
    // This banner brings its own achievements, so the badges of both tables stay where they are.
    Show(Badge_BroadcastToastInfo{.list_rank_achievement_data = {{.achievement_no = 5, .bedge_cnt = 1}}});
    EXPECT_EQ(Data().list_AchievementBadgeData.size(), 2u);
    world.StepFor(5);
    // With a key only that table's badges are taken: table 8 goes and table 7 stays.
    Show(Badge_BroadcastToastInfo{.gcKey = 8});
    EXPECT_EQ(Data().list_AchievementBadgeData.size(), 1u);

    world.StepFor(5);
    scene = SceneType::GameRoom;
    // At a table, a badge banner without a key shows nothing, and so it may not use up the badges
    // of table 7 either.
    Show(Badge_BroadcastToastInfo{});
    EXPECT_EQ(Data().list_AchievementBadgeData.size(), 1u);
    EXPECT_EQ(Popups().GetToastPopupRoot()->ChildCount(), 0u);
}

class Lobby : public app::LobbyScreen {
public:
    std::vector<int64_t> tabs;

private:
    void OnClick_HeroButton(int64_t tab) { tabs.push_back(tab); }
    // Makes the private handler callable by its name, which is how a tap on the banner reaches the
    // lobby.
    EXPOSE(Lobby, OnClick_HeroButton)
};

TEST_F(BroadcastTest, ATapOnTheBadgesLeadsToTheProfile) {
    auto& lobby = canvas.AddChild("lobby").Add<Lobby>();
    app::GameUIManager::Instance()->SetLobby(&lobby);
    Badges(7) = {{.achievement_no = 1, .badge_cnt = 2}};
    Show(Badge_BroadcastToastInfo{});
    Press("_broadcastToast_badge");
    // The tap asks for tab 1 once, and also takes the banner away at once.
    EXPECT_EQ(lobby.tabs, std::vector<int64_t>{1});
    EXPECT_EQ(Popups().GetToastPopupRoot()->ChildCount(), 0u);
}

TEST_F(BroadcastTest, ATapOpensTheTableOfAHighMultiplier) {
    packets::P_PNG_Multiple_INFO info;
    info.multiple = 500;
    info.gs_no = 3;
    info.tour_no = 44;
    info.list_data.resize(2);
    Show(info);
    EXPECT_THAT(TextOf("_textNotice"), HasSubstr("500"));
    EXPECT_FALSE(Shows("_goWatchDisableButton"));
    Press("btn_watch");
    // The watched table is opened under index 1, with the tournament and server numbers of the
    // banner.
    const auto* table = session::NetworkManager::Instance()->tables.GetTableDataInfo(1);
    ASSERT_TRUE(table);
    EXPECT_EQ(table->_tournamentNumber, 44);
    EXPECT_EQ(table->_gsNo, 3);
    world.StepFor(5);

    int boxes = 0;
    // Counts the message boxes that are asked for.
    app::MessageBox::Wanted().Add(&canvas, [&](const app::MessageBox&) { ++boxes; });
    auto& places = *table::TableInfoManager::Instance();
    // Reserves free places until none is left and the index turns negative, so that the next tap
    // runs into the limit.
    for (int place; (place = places.GetEmptyTableIndex()) >= 0;) places.AddReserveTableIndex(place);
    Show(info);
    Press("btn_watch");
    Press("btn_watch");
    EXPECT_EQ(boxes, 1) << "tells of the limit once";
}

TEST_F(BroadcastTest, ATapIsRepeatedAfterTwoSecondsUnlessTheTableIsOpen) {
    int taps = 0;
    bool open = false;
    // The check is also made without telling the player, just to learn whether the table is open.
    // Only calls with tell set come from a tap, and only those are counted.
    const auto tables = app::CheckOpenedTable.Replace([&](auto, int, int, bool tell) {
        taps += tell;
        return open;
    });
    Show(packets::P_PNG_Multiple_INFO{});
    Press("btn_watch");
    // The second press comes 1.5 seconds after the first and is ignored; the third comes after 2.1
    // seconds and counts.
    world.StepFor(1.5);
    Press("btn_watch");
    EXPECT_EQ(taps, 1);
    world.StepFor(0.6);
    Press("btn_watch");
    EXPECT_EQ(taps, 2);

    world.StepFor(5);
    open = true;
    Show(packets::P_PNG_Multiple_INFO{});
    EXPECT_TRUE(Shows("_goWatchDisableButton"));
    // Calls the handler directly, past the disabled button, so the banner itself must refuse while
    // the table is open.
    Find("_broadcastToast_png").Perform("OnClick");
    EXPECT_EQ(taps, 2);
}

TEST_F(BroadcastTest, ThePcProgramShowsTheMultipliersPicture) {
    // A multiplier of 200 has a picture of its own in the lobby, while 75 falls back to the common
    // one. The role also decides under which anchor the effect is placed.
    const struct {
        session::Role role;
        int multiple;
        const char *picture, *anchor;
    } rows[] = {{session::Role::lobby, 200, "Png_Ingame_InfoIcon_Coupon_200_Pc", "_tmPCLobby"},
                {session::Role::table, 75, "coupon", "_tmMobileInGame"}};
    int asked_for = 0;
    const auto lobby =
        AskLobbyToOpenTable.Replace([&](auto, int, int tournament, int) { asked_for = tournament; });
    for (const auto& row : rows) {
        // Lets the banner of the row before leave, so that the lookups by name find the new one.
        world.StepFor(5);
        app::ProcessRole::Set(row.role);
        packets::P_PNG_Multiple_INFO info;
        info.multiple = row.multiple;
        info.tour_no = 44;
        Show(info);
        EXPECT_FALSE(Shows("_goPlayers"));
        EXPECT_EQ(Find("_multipleImage").Get<engine::Image>()->SpriteName(), row.picture);
        EXPECT_EQ(Find("_goFX").Parent()->Name(), row.anchor);
    }
    // The role is now that of the last row, a table, so the press doesn't open anything itself but
    // asks the lobby for tournament 44.
    Press("btn_watch");
    EXPECT_EQ(asked_for, 44);
}

}  // namespace
}  // namespace ui
