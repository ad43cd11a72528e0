/*
 * Checks where the lobby's buttons, links and replies lead, and what each page is handed on the
 * way. The tests on NavigationTest put counting doubles in place of most pages, then compare the
 * page shown, its parameter bag and how often it was shown. The tests on ShellTest run with the
 * real pages and look at the header, the home view, timers, streaming, music and signing in again.
 * Replies are scripted before the action that asks for them, and waits let answers and timers run.
 */
#include <list>

#include "app/account/account_manager.h"
#include "app/game_setting_manager.h"
#include "app/settings/change_setting.h"
#include "app/streaming_mode.h"
#include "engine/store/preferences.h"
#include "lobby/home/widgets/links/lobby_link_navigator.h"
#include "missions/rakeback/rake_back_pages.h"
#include "net/session/network_manager.h"
#include "pc/lobby/shell/lobby_hooks.h"
#include "pc/lobby/shell/pc_lobby_rakeback.h"
#include "pc/lobby/tables/pc_page_table_list.h"
#include "sandbox/server/user.h"
#include "tests/pc/shell/shell_test.h"
#include "ui/openers/shop.h"
#include "ui/openers/tables.h"

namespace pc {
namespace {

using Kind = E_PCLOBBY_TYPE;
using Game = PCPage_TableList::E_TABLELIST_PAGE;
using Bag = std::map<std::string, int>;

// Counts how often it is shown, which tells a page that was opened again from one that merely
// changed its content.
struct CountingPage : BasePage {
    int showings = 0;
    void OnShown() override { ++showings; }
};

// All pages but the table lists are doubles, so that the test sees what they are given.
class NavigationTest : public ShellTest {
protected:
    // The doubles have to be in place before the lobby makes its pages. The constructor is early
    // enough, since the test framework calls SetUp, which enters the lobby, after it.
    NavigationTest() {
        for (int kind = int(Kind::LIVEEVENT); kind < int(Kind::MAX); ++kind)
            doubles_.emplace_back(MakerOf(Kind(kind)), [this, kind](engine::Object& parent) {
                // Each maker files its page under its own kind when the lobby calls it. The tests
                // read the entries without a check, so they count on the page having been made.
                pages_[Kind(kind)] = parent.AddChild("page", false).Add<CountingPage>();
                return engine::Ref<BasePage>(pages_[Kind(kind)].Get());
            });
    }
    Game ShownGame() { return Below<PCPage_TableList>().GetCurPage(); }

    // Declared before the doubles, so it is destroyed after them: their makers write into this
    // map.
    std::map<Kind, engine::Ref<CountingPage>> pages_;
    // A list builds each double in place and never moves it, as a growing vector would.
    std::list<PageMaker::Double> doubles_;
};

TEST_F(NavigationTest, EachButtonShowsItsPageAloneWithItsBagAndOnlyOnce) {
    const struct {
        const char* button;
        Kind kind;
        // Holds just the keys to compare. An empty one means that nothing in the bag is checked,
        // not that the bag must be empty.
        Bag bag = {};
        // True for buttons that can be reached only after _btnETC has opened the menu.
        bool in_menu = false;
    } kCases[] = {{"_btnLiveEvent", Kind::LIVEEVENT},
                  {"_btnRank", Kind::RANKING, {{"type", -1}}},
                  {"_btnCoin", Kind::SHOP, {{"type", 2}}},
                  {"_btnMission", Kind::MISSION, {{"type", 1}}},
                  {"_btnDia", Kind::SHOP, {{"type", 1}}},
                  {"_btnNews", Kind::NEWSTV, {{"type", 0}}},
                  {"_btnHnadHistory", Kind::HANDHISTORY},
                  {"_btnProfile", Kind::PROFILE, {{"type", 0}}},
                  {"_btnInbox", Kind::INBOX, {{"pageIndex", 0}}, true},
                  {"_btnSocial", Kind::SOCIAL, {{"type", 0}}, true},
                  {"_btnSetting", Kind::SETTING, {}, true}};
    for (const auto& [button, kind, bag, in_menu] : kCases) {
        SCOPED_TRACE(button);
        // The shop comes up twice in the table, by way of coins and of diamonds, so showings are
        // compared with the count before the presses rather than with 1.
        const int before = pages_[kind]->showings;
        // The second press finds the page already shown and must not show it again.
        for (int press = 0; press < 2; ++press) {
            // The comma keeps both calls under the condition. The menu is opened anew for the
            // second press, since choosing an entry closes it.
            if (in_menu) Press("_btnETC"), Wait(0.4);
            Press(button);
            Wait(0.5);
        }
        EXPECT_EQ(Main().Kind(), kind);
        EXPECT_EQ(pages_[kind]->showings, before + 1);
        for (const auto& [other, page] : pages_) EXPECT_EQ(page->IsActive(), other == kind);
        for (const auto& [key, value] : bag) EXPECT_EQ(pages_[kind]->GetParam().GetInt(key), value);
        EXPECT_FALSE(Sees("panel_Menu"));
    }
    // Get_Page gives nothing for the hand history, even though its page was shown in the loop
    // above.
    EXPECT_FALSE(Main().Get_Page(Kind::HANDHISTORY));
}

TEST_F(NavigationTest, LiveEventsAreNewUntilTheirPageIsOpened) {
    const char* const kBadge = "_btnLiveEvent/_img_badge";
    EXPECT_TRUE(Sees(kBadge));
    Press("_btnLiveEvent");
    Wait(0.5);
    EXPECT_FALSE(Sees(kBadge));
    // The badge must stay away after a restart too, so the visit has to be remembered beyond the
    // running client.
    Restart();
    Enter();
    EXPECT_FALSE(Sees(kBadge));
}

TEST_F(NavigationTest, AShownPageChangesItsTabWithoutBeingShownAgain) {
    // Both hooks write into this one list, which therefore also shows their order. It is 64 bits
    // wide because achievement entries are.
    std::vector<int64_t> told;
    const auto tabs = GoToSettingTab.Replace([&](auto tab) { told.push_back(int(tab)); });
    const auto entries = ShowAchievementInfo.Replace([&](int64_t entry) { told.push_back(entry); });
    // The page is not shown yet, so the tab travels in its bag and the hook stays silent. The next
    // call finds the page open and reaches the hook with 1.
    Main().ShowSettingByType(PCLobbyMain::PCSETTING_TOGGLE_TYPE::HotKey);
    Main().ShowSettingByType(PCLobbyMain::PCSETTING_TOGGLE_TYPE::GamePlay);
    // Again the first call opens the page and the second one goes to the hook with 7. The first
    // number does not fit into 32 bits, so a narrowing on the way to the bag would show.
    Main().OnClick_AchievementsInfo(5'000'000'000);
    Main().OnClick_AchievementsInfo(7);
    EXPECT_EQ(told, (std::vector<int64_t>{1, 7}));
    EXPECT_EQ(pages_[Kind::PROFILE]->GetParam().GetLong("infonum"), 5'000'000'000);
    EXPECT_EQ(pages_[Kind::PROFILE]->showings, 1);
    Main().OnClick_Setting();
    EXPECT_EQ(pages_[Kind::SETTING]->GetParam().GetInt("type"), 4);  // it keeps its bag
}

TEST_F(NavigationTest, TheRankingOpensOnlyOnAGoodAnswerThatIsStillWanted) {
    const std::string reply = "reply GENERAL_Event_Ranking_Exists_View_Time ";
    // An error in the answer keeps the ranking closed and brings up a question with two buttons,
    // which has to be answered before the test goes on.
    Scenario(reply + R"({"err": -1})");
    Main().OnClick_Rank();
    Wait(0.5);
    EXPECT_NE(Main().Kind(), Kind::RANKING);
    Press("btn_DualType_Left");  // rather than to try again

    // The answer is two seconds late and the shop is opened meanwhile. The wait of three seconds
    // outlasts it, so a late answer that still opened the ranking would be seen.
    Scenario(reply + "late 2");
    Main().OnClick_Rank();
    Main().OnClick_Shop();
    Wait(3);
    EXPECT_EQ(Main().Kind(), Kind::SHOP);

    Scenario(reply + R"({"is_nlh_rake_race": false, "is_plo_rake_race": true, "is_event": false})");
    Press("_btnRank");
    Wait(0.5);
    // The bag's numbers do not repeat the reply's flags one by one: a PLO rake race alone gives
    // israke 0 and isevent 1.
    EXPECT_EQ(pages_[Kind::RANKING]->GetParam().GetInt("israke"), 0);
    EXPECT_EQ(pages_[Kind::RANKING]->GetParam().GetInt("isevent"), 1);
}

TEST_F(NavigationTest, OnlyTheShownGameIsMarked) {
    const auto marked = [&](const std::string& game) { return Sees("_btnTableList_" + game + "/_img_icon"); };
    Press("_btnTableList_holdem");
    Main().Focused_TableList_Omaha(7, PCLobbyMain::Currency::POKERCHIP);
    Wait(0.5);
    // Taken after the first focus has been used up. The page is switched off from here on, so the
    // bag of the next call stays readable.
    const studio::QNVariant& bag = NextBagOfTableList();
    Main().Focused_TableList_Omaha(8, PCLobbyMain::Currency::COIN);
    EXPECT_EQ(ShownGame(), Game::Omaha);
    EXPECT_EQ(bag.GetInt("plo_optionNo"), 8) << "a link leads to its table, also while Omaha is shown";
    EXPECT_TRUE(marked("plo"));
    EXPECT_FALSE(marked("holdem"));
    Press("_btnLobby");
    EXPECT_FALSE(marked("plo"));
    // Asks the object and not the page component, which NextBagOfTableList has switched off
    // already.
    EXPECT_FALSE(Below<PCPage_TableList>().GetObject().Active());
}

TEST_F(NavigationTest, LinksLeadToPagesInPlaceOfThePhonesPopups) {
    lobby::LobbyLinkNavigator::Instance()->Navigate(
        {lobby::Link::GameList, lobby::LinkType::NONE, "104", {}});
    EXPECT_EQ(ShownGame(), Game::AOF);
    lobby::LobbyLinkNavigator::Instance()->Navigate({lobby::Link::News, lobby::LinkType::NONE, "12", {}});
    EXPECT_EQ(pages_[Kind::NEWSTV]->GetParam().GetInt("news"), 12);
    ui::ShowLobbyShopPopup(PCLobbyMain::ShopTab::VIP);
    EXPECT_EQ(pages_[Kind::SHOP]->GetParam().GetInt("type"), 5);
    // The shop opener must have led to the page and left no popup behind.
    EXPECT_FALSE(ui::PopupManager::Instance()->IsShowInstantiatePopup());
    missions::ShowRakeBackPage(missions::RakeBackPages::HISTORY);
    EXPECT_EQ(pages_[Kind::RAKEBACK]->GetParam().GetInt("type"), 1);
}

TEST_F(ShellTest, WhoHasNothingLeftIsShownTheFreerollsInAnyLanguage) {
    for (const char* language : {"EN", "JP"}) {
        engine::Terms::SetLanguage(language);
        // Goes home first, so that the second language does not start on the list that the first
        // one left open.
        Main().OnClickLobby();
        Wait(1);
        lobby::LobbyLinkNavigator::Instance()->Navigate(
            {lobby::Link::Tournament, lobby::LinkType::MTT_TAG, engine::Terms::Text("filter_freeroll"), {}});
        Wait(1);
        // The tag is handed over in the words of the current language, so the filter must know it
        // in each. Row 0 without a row 1 means that exactly one tournament passed.
        EXPECT_TRUE(Sees("Item_MTT_TotalInfo_0") && Screen().ShowsText("Welcome Freeroll")) << language;
        EXPECT_FALSE(Sees("Item_MTT_TotalInfo_1")) << language;
    }
}

TEST_F(ShellTest, EachReturnHomeReplacesTheTimerOfTheGameList) {
    int requests = 0;
    // Replaced after the lobby was entered, so requests made on entering are not counted.
    const auto list = MakeGamelist.Replace([&] { ++requests; });
    for (int visit = 0; visit < 3; ++visit) {
        Press("_btnTableList_holdem");
        Press("_btnLobby");
    }
    // The player is home already, so this press must not ask again: three visits make three
    // requests.
    Press("_btnLobby");
    EXPECT_EQ(requests, 3);
    // Long enough for the timer to fire once. Timers left over from earlier visits would add
    // requests of their own and push the count past 4.
    Wait(95);
    EXPECT_EQ(requests, 4);
}

TEST_F(ShellTest, TheHeaderShowsLabelAndLinkAsTheProfileSays) {
    const auto say = [&](const std::string& fields) {
        Scenario("web /profile " + fields);
        Main().WebCall_GetUserInfos();
        Wait(0.3);
    };
    say(R"({"st": 3, "url": "", "frame_idx": 0, "frame_lv": 5})");
    // The level of 5 is not taken over when the frame index is 0.
    EXPECT_EQ(app::AccountManager::Instance()->frame_lv, 0);
    EXPECT_TRUE(Sees("_obj_Ambassador_me"));
    EXPECT_EQ(TextOf("_text_url"), "Ambassador");
    EXPECT_FALSE(Sees("_img_url"));
    say(R"({"result": 1, "st": 6})");
    EXPECT_TRUE(Sees("_obj_Ambassador_me"));
    // With this value both the label and the link go, although the label was still shown after the
    // reply before.
    say(R"({"st": 7})");
    EXPECT_FALSE(Sees("_obj_Ambassador_me") || Sees("_obj_url"));
}

TEST_F(ShellTest, TheRakebackBoxNamesTheLargestUnitThatIsLeft) {
    EXPECT_EQ(TextOf("_text_RakebackGradePercent_value"), "45%");
    // Units are cut down, so 29 h is 1 d and 7300 s is 2 h. Below a minute the text stays at 1 min
    // instead of falling to 0, and a negative rest has expired.
    const std::pair<double, const char*> kCases[] = {{29 * 3600, "1 d left"},
                                                     {7300, "2 h left"},
                                                     {130, "2 min left"},
                                                     {30, "1 min left"},
                                                     {-5, "Expired"}};
    for (const auto& [seconds, text] : kCases) EXPECT_EQ(RakebackTimeText(seconds), text);
}

TEST_F(ShellTest, BroadcastingStartsWithoutAQuestionForThoseWhoWantNone) {
    // Has to be stored before the press, which otherwise would ask first.
    engine::StoredPreferences().SetInteger("NoShow_LiveOnPopup", 1);
    Press("_btnLive");
    EXPECT_TRUE(app::StreamingMode::Instance()->IsStreamingMode());
    EXPECT_TRUE(Sees("_btnLiveResume"));
    // A new sign-in takes the popup away, but not the mode.
    ui::PopupManager::Instance()->ClosePopup(ui::PopupType::LobbyLive);
    Wait(1);
    Press("_btnLiveResume");
    Wait(0.5);
    EXPECT_TRUE(Sees("LobbyLivePopup"));
    app::StreamingMode::Instance()->SetStreamingMode(false);
    EXPECT_FALSE(Sees("_btnLiveResume"));
}

TEST_F(ShellTest, TheLoudspeakerShowsWhetherThereIsMusicAlsoAfterARefusal) {
    // Reads the sprite's name at each call, so two results can be compared across a change.
    const auto picture = [&] { return Screen().Find("_imgBgmOnOff").Get<engine::Image>()->SpriteName(); };
    const std::string before = picture();
    Scenario("reply Setting_Change code -2001");
    Press("_btnBGM");
    Wait(1);
    EXPECT_EQ(picture(), before);
    // Puts away the message about the refusal before the next request.
    Press("btn_single");
    Scenario("reply Setting_Change normal");
    // Asks for the opposite of the present setting, so the picture has to change whichever way it
    // began.
    app::RequestSettingChange("bgm_n", !app::GameSettingManager::Instance()->IsBGM_New());
    Wait(1);
    EXPECT_NE(picture(), before);
}

TEST_F(ShellTest, TheHomeViewKnowsTheCouponsAndFollowsTheLanguage) {
    EXPECT_TRUE(Screen().ShowsText("2/2"));
    EXPECT_TRUE(Screen().ShowsText("My badges"));
    engine::Terms::SetLanguage("KO");
    Wait(1);
    EXPECT_FALSE(Screen().ShowsText("My badges"));
}

TEST_F(ShellTest, AfterALostLinkTheHomeViewIsFilledAgain) {
    // Without this the test would prove nothing, as a mission that was never shown is also absent
    // at the end.
    ASSERT_TRUE(Screen().ShowsText("Daily mission"));
    // Set before the link is cut. The test asks for no refresh itself, so the mission can vanish
    // only if the view fetches its data again.
    Scenario(R"(reply Get_User_Mission_PC_List always {"list_data": []})");
    CutLink();
    EXPECT_TRUE(Until([&] { return !Screen().ShowsText("Daily mission"); }));
}

TEST_F(ShellTest, TheNextLoginGetsALobbyOfItsOwn) {
    const engine::Ref<PCLobbyMain> first = PCLobbyMain::Current();
    session::NetworkManager::Instance()->Logout(true);
    // The reference turns empty when the old lobby is gone. Entering earlier could find that lobby
    // instead of a new one.
    ASSERT_TRUE(Until([&] { return !first; }));
    Enter();
    EXPECT_EQ(TextOf("_textNickname"), Player().nickname);
    EXPECT_TRUE(Sees("_goEmptyList"));
}

}  // namespace
}  // namespace pc
