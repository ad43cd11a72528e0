/*
 * Checks which popups greet a player in the lobby, in what order, and when they have to wait or
 * come again. A test hands a server's list to LobbyEntryPopups through Begin; Greetings then plays
 * the player, closing whatever Shown finds and returning the names in order of appearance. The
 * conditions lie in shared state: the clock, the stored preferences, the scene, the data manager's
 * lists, the offered product and whether the home page is in sight. Set them before the step they
 * should affect, since time passes only while the world is stepped.
 */
#include "app/game_ui_manager.h"
#include "app/lives.h"
#include "app/player_keys.h"
#include "engine/store/preferences.h"
#include "net/packets/game/players.h"
#include "net/session/network_manager.h"
#include "tests/commands/command_test.h"
#include "ui/lobby_entry/lobby_entry_popups.h"
#include "ui/openers/general.h"
#include "ui/openers/people.h"
#include "ui/openers/rewards.h"
#include "ui/openers/shop.h"
#include "ui/openers/stored_moments.h"

namespace ui {
namespace {

using packets::_s_popuplist_info;
using packets::popuplist;
using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;
using Step = LobbyEntryPopups::Step;

class LobbyEntryTest : public commands::CommandTest {
protected:
    // Preferences are emptied first, because what one test stores would change what the next one
    // shows. The date must be stored after that, or it would be wiped too.
    LobbyEntryTest() {
        engine::StoredPreferences().DeleteAll();
        At("2024-05-05 12:00");
        StoreMoment("show_promotion_webview_kr", *engine::ReadDate("2024-05-05"));
        home = canvas.AddChild("home").Add<Home>();
        app::GameUIManager::Instance()->SetLobby(home.Get());
    }

    // A lobby whose visibility a test can switch; popups may come only while in_sight is true.
    struct Home : app::LobbyScreen {
        bool IsHomeInSight() const override { return in_sight; }
        bool in_sight = true;
    };
    engine::Ref<Home> home;

    // Any item number gets a copy of product as it is at the moment of the call, so a test may
    // change product after the fixture is built.
    const decltype(GetOfferItemInfo)::Double shop = GetOfferItemInfo.Replace(
        [this](int32_t) { return std::make_shared<const packets::_s_shop_special_product_info>(product); });

    void At(const char* date) { world.clock.SetUtcTicks(engine::TicksSinceYear1(*engine::ReadDate(date))); }
    // Goes the way of a list from the server. Further calls don't start afresh: what they bring is
    // merged with what still waits or is open.
    void Begin(packets::List<_s_popuplist_info> list) {
        packets::P_PupUpList_RES news;
        news.data_list = std::move(list);
        LobbyEntryPopups::Add(news);
    }
    // Not the box about a server that doesn't answer, as this one never does.
    const PopupKind* Shown() {
        // When several are open, the first in the order of PopupKind::All() is returned, which
        // need not be the topmost.
        for (const PopupKind* kind : PopupKind::All())
            if (!(*kind == PopupType::CommonPopup) && Popups().GetInstantiatePopup(*kind)) return kind;
        return nullptr;
    }
    // The popups that come while the player closes each.
    commands::Names Greetings() {
        // Sixty rounds of half a second make 30 seconds of game time. Each round closes one popup
        // at most, and a round without any doesn't end the loop, so pauses between popups do no
        // harm. An empty result means that nothing came in all that time.
        commands::Names shown;
        for (int i = 0; i < 60; ++i) {
            world.StepFor(0.5);
            const PopupKind* const kind = Shown();
            if (!kind) continue;
            shown.push_back(kind->name);
            Popups().ClosePopup(*kind);
        }
        return shown;
    }

    packets::_s_shop_special_product_info product;
};

TEST_F(LobbyEntryTest, EachWaitsUntilTheOneBeforeIsClosed) {
    // The entries stand in exactly the reverse of the expected order, so the order has to come
    // from the steps and not from the list. The two transfers are equal and still both appear, as
    // each is a payment of its own. The nickname that isn't a number must not stop the VIP popup
    // either.
    Begin({{.type = popuplist::shark_road_mission},
           {.type = popuplist::shark_road_special_product, .balance = 1},
           {.type = popuplist::shark_road_special_product, .balance = 2},
           {.type = popuplist::allin_guard},
           {.type = popuplist::allin_reward_info},
           {.type = popuplist::vip_level_change, .balance = 3, .nickname = "no number"},
           {.type = popuplist::vip_reward},
           {.type = popuplist::package_event},
           {.type = popuplist::premium_daily_reward},
           {.type = popuplist::daily_money},
           {.type = popuplist::first_purchase},
           {.type = popuplist::attendance_reward},
           {.type = popuplist::ranking_board},
           {.type = popuplist::daily_bonus},
           {.type = popuplist::gold_transfer},
           {.type = popuplist::gold_transfer},
           {.type = popuplist::new_user_package_reward}});
    EXPECT_THAT(Greetings(),
                ElementsAre("NewUserWelcome", "TransferNotice", "TransferNotice", "DailyBonus",
                            "RankingRewardPopup", "LobbyRakeBackResult_Popup", "SpecialOffer_Starter",
                            "SpecialOffer_DailyBonus", "SpecialOffer_DailyBonus", "SpecialOffer_PackageEvent",
                            "VIPCurGrade", "VIPChangeGrade", "AllinMoney", "SpecialOffer_AllinGuard",
                            "SharkRoadOfferPopup", "SharkRoadOfferPopup", "SharkRoadNew_UserPopup"));
    // Nothing may be left behind, or it would come up on the next visit to the lobby.
    EXPECT_THAT(Data()._lobbyPopupInfoList, IsEmpty());
}

TEST_F(LobbyEntryTest, TheNextWaitsUntilTheCollectedBonusHasBeenSeen) {
    Begin({{.type = popuplist::daily_bonus}, {.type = popuplist::vip_reward}});
    world.StepFor(1);
    ASSERT_EQ(Shown(), &PopupType::DailyBonus);
    // The bonus closes and its result opens with no time between them. If only the closing of the
    // bonus counted, the VIP popup would come over the result; five seconds later the result must
    // still be the one shown.
    Popups().ClosePopup(PopupType::DailyBonus);
    ShowDailyBonusResultPopup(packets::_e_currency::gold, 100);
    world.StepFor(5);
    EXPECT_EQ(Shown(), &PopupType::DailyBonusResult);
    EXPECT_THAT(Greetings(), ElementsAre("DailyBonusResult", "VIPCurGrade"));
}

// The server lists it anew on each link, and by then it may be the next day's.
TEST_F(LobbyEntryTest, ABonusLeftOpenOverMidnightIsOfferedOnce) {
    // Gives the day of the open bonus, or 0 if there is none.
    const auto shown_day = [&] {
        const auto popup = Popups().GetInstantiatePopup(PopupType::DailyBonus);
        return popup ? popup->GetParam().GetInt("daycount") : 0;
    };
    Begin({{.type = popuplist::daily_bonus, .balance = 1}});
    world.StepFor(1);
    EXPECT_EQ(shown_day(), 1);
    // The bonus of day 1 is still open when day 2 arrives. It has to change to day 2 in place,
    // without waiting for the player to close the old one.
    Begin({{.type = popuplist::daily_bonus, .balance = 2}});
    world.StepFor(2);
    EXPECT_EQ(shown_day(), 2);

    Popups().ClosePopup(PopupType::DailyBonus);
    ShowDailyBonusResultPopup(packets::_e_currency::gold, 100);
    world.StepFor(1);
    Begin({{.type = popuplist::daily_bonus, .balance = 3}});  // from before it was collected
    EXPECT_THAT(Greetings(), ElementsAre("DailyBonusResult"));
}

// Steps that find something to show, but then show nothing.
TEST_F(LobbyEntryTest, WhatOpensNothingDoesntStopTheOthers) {
    product.product_type = packets::_e_special_product_type::daily_money;
    StoreMoment("show_daily_kr", *engine::ReadDate("2024-05-09"));  // hidden for some days
    app::PlayerKeys::UID.clear();
    engine::StoredPreferences().SetText("show_allinmoney_end", "no date");
    Data().list_achievementsData = {{.achievement_no = 4}};
    // Achievement 4 is in both lists, but without a frame level, so there is no frame to collect.
    Data().list_schedule_Rank_achievementData = {{.achievement_no = 4}};  // a badge without a frame
    Sent();
    // The first two entries open nothing under the conditions above. The third proves that a step
    // which shows nothing hands on to the next one and doesn't wait for a popup to close.
    Begin({{.type = popuplist::daily_money},
           {.type = popuplist::allin_reward_end},
           {.type = popuplist::vip_reward}});
    EXPECT_THAT(Greetings(), ElementsAre("VIPCurGrade"));
    EXPECT_THAT(Sent(), Contains("Mission_Shark_List_REQ"));
}

TEST_F(LobbyEntryTest, TheEndOfTheAllinRewardIsToldOnceADayUnlessItsOfferIsOpen) {
    // Tells whether the same news, with the given end of the offer, brings up any popup within the
    // time of Greetings.
    const auto tells = [&](const char* offer_ends) {
        Begin({{.type = popuplist::allin_reward_end, .allin_cnt = "9", .tmp_1 = offer_ends}});
        return !Greetings().empty();
    };
    // The clock stands at May 5. The first news is told, and the second is not, as that day has
    // had its message; an end date of May 6 doesn't help while product is no allin offer. Once it
    // is one, an end of May 6 means that the offer is open and the message comes again. An end of
    // May 4 has passed, and "soon" can't be read, so both count as no open offer.
    EXPECT_TRUE(tells(""));
    EXPECT_FALSE(tells("2024-05-06"));
    product.product_type = packets::_e_special_product_type::allin_offer;
    EXPECT_TRUE(tells("2024-05-06"));
    EXPECT_FALSE(tells("2024-05-04"));
    EXPECT_FALSE(tells("soon"));
    // Exactly a year later only the year differs, so comparing day and month alone would wrongly
    // find it told already.
    At("2025-05-05 12:00");
    EXPECT_TRUE(tells(""));
}

// A table closes what is open, and so the player hasn't read it.
TEST_F(LobbyEntryTest, WhatATableHasClosedComesAgain) {
    Begin({{.type = popuplist::ranking_board}, {.type = popuplist::vip_reward}});
    world.StepFor(2);
    // Greetings now closes the popup outside the lobby, as a table would, so it doesn't count as
    // read. The VIP popup waits as well. Back in the lobby the first comes again, then the VIP
    // one, and after that nothing is left.
    scene = SceneType::GameRoom;
    EXPECT_THAT(Greetings(), ElementsAre("RankingRewardPopup"));
    scene = SceneType::Lobby;
    EXPECT_THAT(Greetings(), ElementsAre("RankingRewardPopup", "VIPCurGrade"));
    EXPECT_THAT(Greetings(), IsEmpty());
}

// So does the way back from a lost link.
TEST_F(LobbyEntryTest, WhatALostLinkHasClosedComesAgain) {
    Begin({{.type = popuplist::ranking_board}});
    world.StepFor(2);
    // The order matters: a popup closed between the loss of the link and the signing out counts as
    // closed by the program, so it is shown once more, and only once.
    session::WayBack::Instance()->OnLinkLost();
    world.StepFor(2);
    Popups().ClosePopup(PopupType::RankingRewardPopup);
    session::WayBack::Instance()->OnSignedOut();
    EXPECT_THAT(Greetings(), ElementsAre("RankingRewardPopup"));
    EXPECT_THAT(Greetings(), IsEmpty());
}

// The server lists an offer with each gift and on each link, as long as it can be bought.
TEST_F(LobbyEntryTest, AnOfferThatThePlayerHasClosedDoesntComeAgain) {
    // Sends the same two entries each time, so a difference between the results can come only from
    // what was remembered.
    const auto offered = [&] {
        Begin({{.type = popuplist::allin_guard}, {.type = popuplist::vip_reward}});
        return Greetings();
    };
    // Closing the offer makes it stay away from the second list, while the VIP reward comes with
    // each list.
    EXPECT_THAT(offered(), ElementsAre("VIPCurGrade", "SpecialOffer_AllinGuard"));
    EXPECT_THAT(offered(), ElementsAre("VIPCurGrade"));
    // What was closed is remembered for one player only; when that player has gone, the offer
    // comes up again.
    app::PlayerGone.Raise();
    EXPECT_THAT(offered(), Contains("SpecialOffer_AllinGuard"));
}

TEST_F(LobbyEntryTest, NoneLiesOverAnotherPage) {
    // The entry must be kept and not dropped: it appears later without a new list, as soon as the
    // home page is in sight.
    home->in_sight = false;
    Begin({{.type = popuplist::vip_reward}});
    EXPECT_THAT(Greetings(), IsEmpty());
    home->in_sight = true;
    EXPECT_THAT(Greetings(), ElementsAre("VIPCurGrade"));
}

// The server tells most of it once, and the rest with each list.
TEST_F(LobbyEntryTest, WhatArrivesMeanwhileJoinsWhatWaits) {
    // While the first ranking is open, the second list arrives. Both equal gifts are added and so
    // is the ranking with another balance, but the grade that already waits is not doubled. The
    // five popups are therefore ranking 1, two gifts, ranking 2 and one grade.
    const _s_popuplist_info gift{.type = popuplist::gold_transfer, .balance = 100},
        grade{.type = popuplist::vip_reward};
    Begin({grade, {.type = popuplist::ranking_board, .balance = 1}});
    world.StepFor(2);
    ASSERT_EQ(Shown(), &PopupType::RankingRewardPopup);
    Begin({gift, gift, grade, {.type = popuplist::ranking_board, .balance = 2}});
    EXPECT_THAT(Greetings(), ElementsAre("RankingRewardPopup", "TransferNotice", "TransferNotice",
                                         "RankingRewardPopup", "VIPCurGrade"));

    // Three VIP entries make two popups here: the one that is open when the last list arrives, and
    // a single one after it.
    Begin({grade, {.type = popuplist::vip_reward, .balance = 1}});
    world.StepFor(2);
    ASSERT_EQ(Shown(), &PopupType::VIPCurGrade);
    Begin({{.type = popuplist::vip_reward, .balance = 2}});
    EXPECT_THAT(Greetings(), ElementsAre("VIPCurGrade", "VIPCurGrade"));
}

TEST_F(LobbyEntryTest, ARankingsFrameCostsNoOtherNews) {
    Data().list_achievementsData = {{.achievement_no = 4}};
    // With a frame level the achievement does have a frame to collect. That popup comes first, and
    // the ranking that it belongs to must still follow.
    Data().list_schedule_Rank_achievementData = {{.achievement_no = 4, .frame_lv = 1}};
    Begin({{.type = popuplist::ranking_board}, {.type = popuplist::vip_reward}});
    EXPECT_THAT(Greetings(), ElementsAre("FrameCollect", "RankingRewardPopup", "VIPCurGrade"));
}

TEST_F(LobbyEntryTest, NewFramesAreCollected) {
    // Indexing is enough to add an empty entry under key 0, and its mere presence brings the
    // popup.
    Data().list_AchievementFrameData[0];
    // Even an empty list starts the steps, as new frames come from the game's data and not from
    // the list.
    Begin({});
    EXPECT_THAT(Greetings(), ElementsAre("FrameCollect"));
    Data().list_achievementsData = {{.achievement_no = 4}};
    Data().list_schedule_Rank_achievementData = {{.achievement_no = 4, .frame_lv = 1}, {.achievement_no = 5}};
    // Starts at the achievement step directly, with no list from the server.
    Popups().ShowEnterLobbyPopup(Step::Achievement);
    world.StepFor(0.5);
    const auto* const frames = Popups()
                                   .GetInstantiatePopup(PopupType::FrameCollect)
                                   ->GetParam()
                                   .GetObject<RankAchievements>("rank_achievement_data");
    ASSERT_TRUE(frames);
    // Achievement 5 is missing from list_achievementsData and has no frame level, so only
    // achievement 4 is handed to the popup.
    EXPECT_EQ(frames->size(), 1u);
}

}  // namespace
}  // namespace ui
