// What greets new players, and what asks those who leave.
#include "app/game_ui_manager.h"
#include "app/player_keys.h"
#include "app/text/program.h"
#include "commands/lobby/settings_calls.h"
#include "engine/content/terms.h"
#include "lobby/welcome/new_user_welcome_popup_new.h"
#include "lobby/welcome/tutorial_popup.h"
#include "net/packets/lobby/system/inbox.h"
#include "tests/lobby/home/lobby_test.h"

namespace lobby {
namespace {

using engine::Terms;

// --- The welcome

class WelcomeTest : public LobbyTest {
protected:
    // The lobby has to be open first, because the buttons of the welcome lead into it.
    WelcomeTest() { Open(); }
    // Starts from the popup's usual values and adds the path of the form to load, so one helper
    // serves both forms. The popup is looked up anew, which makes the member point to the latest
    // one.
    void Show(std::string coin, const char* path = "Lobby/NewUserWelcomePopup_global") {
        auto bag = ui::ShowNewUserPopup.Bag(std::move(coin), "", "3");
        bag.AppendString("Object_path", path);
        ui::OpenFromRow(ui::PopupType::NewUserWelcome, std::move(bag));
        popup = Popups().Find<NewUserWelcomePopup>();
    }
    engine::Ref<NewUserWelcomePopup> popup;
};

TEST_F(WelcomeTest, TheGiftsAppearOneAfterAnother) {
    Show("150000000");
    const auto items = [&] {
        int shown = 0;
        // Returning false lets the walk go on. It has to reach all the items, as the count rises
        // to five.
        popup->GetObject().Walk([&](engine::Object& object) {
            shown += object.Name() == "_goItem" && object.Active();
            return false;
        });
        return shown;
    };
    EXPECT_EQ(items(), 0);
    // Times since the opening, not pauses: the loop steps by the differences, 3.4, then 1.6, then
    // 1 second at a time. One more gift must be visible at each of them.
    const double ends[] = {3.4, 5, 6, 7, 8};
    double now = 0;
    for (int i = 0; i < 5; ++i) {
        world.StepFor(ends[i] - now);
        now = ends[i];
        EXPECT_EQ(items(), i + 1) << now;
    }
    // The amount arrives in hundredths: 150000000 / 100 = 1500000, shown as 1.5M.
    EXPECT_EQ(TextOf("_textFirstCoin"), "1.5M gold");
    EXPECT_EQ(TextOf("_textUserName"), "Welcome, Kim!");
    // An amount that is not a number counts as 0. The text is looked up below the new popup,
    // because the test has not closed the first one.
    Show("many");
    EXPECT_EQ(popup->GetObject().Find("_textFirstCoin")->Get<engine::Text>()->Get(), "0 gold");
}

TEST_F(WelcomeTest, TheServersListOpensItOnce) {
    P_PupUpList_RES reply;
    auto& entry = reply.data_list.emplace_back();
    entry.type = popuplist::new_user_package_reward;
    // For this type of entry the nickname field carries the amount of gold, and allin_cnt the
    // number of refills.
    entry.nickname = "150000000";
    entry.allin_cnt = "3";
    Receive(reply);
    world.StepFor(9);
    EXPECT_EQ(TextOf("_textFirstCoin"), "1.5M gold");
    EXPECT_EQ(TextOf("_textRefillCount"), "3 free refills when your gold runs out");
    Popups().Find<NewUserWelcomePopup>()->Perform("OnClickClose");
    // Long enough to show that the same entry does not bring the popup back after it was closed.
    world.StepFor(5);
    EXPECT_FALSE(IsOpen(ui::PopupType::NewUserWelcome));
}

TEST_F(WelcomeTest, EachStepClosesItAndLeadsSomewhereOnce) {
    Show("1");
    popup->Perform("OnClickTournament");
    EXPECT_TRUE(IsOpen(ui::PopupType::MTT_ListPopup));
    // No time has passed since the first button, so the popup still exists while it closes. A
    // second button must not open a second place.
    popup->Perform("OnClickQuickStartHoldem");
    EXPECT_FALSE(IsOpen(ui::PopupType::MultiTablePopup)) << "it is closing already";
    world.StepFor(1);
    EXPECT_FALSE(IsOpen(ui::PopupType::NewUserWelcome));

    Show("1");
    popup->Perform("OnClickQuickStartHoldem");
    EXPECT_TRUE(IsOpen(ui::PopupType::MultiTablePopup));
    world.StepFor(1);

    Show("1");
    popup->Perform("OnClickSharkRoadMission");
    EXPECT_EQ(lobby->LobbyType(), LobbyBase::E_LOBBY_TYPE::MISSION);
}

TEST_F(WelcomeTest, TheOtherFormGoesStraightToATable) {
    auto& family = Data().RecommendOptions.emplace_back();
    family.si_no = _e_si_no::HO_NORMAL;
    auto& section = family.sectionDataList.emplace_back();
    section.game_option_No = 5;
    section.range_max_chip = 1'000'000;
    Connect();
    // Takes away what connecting has sent, so that the check below sees the quick start's
    // messages.
    Sent();
    Show("1", "Lobby/NewUserWelcomePopup");
    popup->Perform("OnClickQuickStartHoldem");
    EXPECT_THAT(Sent(), Contains("RingGame_GS_Info_REQ"));
}

// --- Quitting

TEST_F(LobbyTest, TheAnswerToSigningInByItselfIsKeptAtOnce) {
    // Reads the preferences afresh at each call. The toggle must write its answer at once, without
    // waiting for the player to confirm or quit.
    const auto stored = [] { return engine::StoredPreferences().GetInteger("PC_KeepLogin_Global"); };
    ui::ShowGameEndPopup(true);
    world.StepFor(1);
    EXPECT_TRUE(Shows("_go_table"));
    EXPECT_FALSE(Shows("_go_notable"));
    Press("_toggle_autologin");
    EXPECT_EQ(stored(), 1);
    Press("_toggle_autologin");
    EXPECT_EQ(stored(), 0);
    EXPECT_FALSE(world.QuitRequested());
    // Opening the popup and using its toggle request nothing; the quit comes with this call.
    EXPECT_TRUE(commands::EndGame());
    EXPECT_TRUE(world.QuitRequested());
}

// --- The tour

struct OlderLobby : TouredLobby {
    Page page = Page::Home;
    Page ShownPage() const override { return page; }
    // Notes the page without showing anything, so a test can read where the tour has led.
    void GoTo(Page wanted) override { page = wanted; }
    EXPOSE(OlderLobby)
};

class TourTest : public LobbyTest {
protected:
    TourTest() {
        app::PlayerKeys::userID = "1001";
        app::ThisRun::isFirstRegistUser = true;
        older = canvas.AddChild("older").Add<OlderLobby>();
        app::GameUIManager::Instance()->SetLobbyControllerUI(older.Get());
    }
    // The flag outlives the fixture, and would otherwise stay set for later tests when the tour
    // was not finished.
    ~TourTest() override { app::ThisRun::isFirstRegistUser = false; }
    void Show(ui::TutorialType type, int page = 12) {
        ui::ShowTutorialPopup(type, page);
        world.StepFor(1);
    }
    // The popup is found again for each tap, so it must still be open before the last one. Three
    // seconds let a step settle before the next tap.
    void Tap(int times) {
        for (int i = 0; i < times; ++i) {
            Popups().Find<TutorialPopup>()->Perform("OnClick_Background");
            world.StepFor(3);
        }
    }
    engine::Ref<OlderLobby> older;
};

TEST_F(TourTest, LeadsThroughTheLobbyOnce) {
    Show(ui::TutorialType::Tutorial);
    EXPECT_TRUE(Shows("page_Start"));
    Tap(1);
    EXPECT_TRUE(ShowsText(Terms::Text("tutorial_profile")));
    EXPECT_FALSE(Shows("btn_Left"));
    // Seven taps in all lead from the start page to the filter on the table list, six more to the
    // end page back at home, and one last tap closes the tour.
    Tap(6);
    EXPECT_EQ(older->page, TouredLobby::Page::TableList);
    EXPECT_TRUE(ShowsText(Terms::Text("tutorial_filter")));
    EXPECT_TRUE(Shows("btn_Left"));
    Tap(6);
    EXPECT_EQ(older->page, TouredLobby::Page::Home);
    EXPECT_TRUE(Shows("popup_End"));
    Tap(1);
    EXPECT_FALSE(IsOpen(ui::PopupType::TutorialPopup));

    // The finished tour has cleared the flag, so asking for it again opens nothing.
    Show(ui::TutorialType::Tutorial);
    EXPECT_FALSE(IsOpen(ui::PopupType::TutorialPopup));
    EXPECT_FALSE(app::ThisRun::isFirstRegistUser);
}

TEST_F(TourTest, WhoDoesNotSkipGoesOnWhereTheyWere) {
    Show(ui::TutorialType::Tutorial);
    Tap(2);
    // Two taps led to the text about balances. Skipping hides it behind a question, and cancelling
    // must return to this same text, not to the start or the next one.
    Popups().Find<TutorialPopup>()->GetObject().GetBelow<ui::SnapTextBox>()->Perform("OnClick_Skip");
    world.StepFor(1);
    EXPECT_TRUE(Shows("popup_Skip"));
    EXPECT_FALSE(ShowsText(Terms::Text("tutorial_balances")));
    Popups().Find<TutorialPopup>()->Perform("OnClick_SkipCancel");
    world.StepFor(1);
    EXPECT_FALSE(Shows("popup_Skip"));
    EXPECT_TRUE(ShowsText(Terms::Text("tutorial_balances")));
}

TEST_F(TourTest, TheClubsPages) {
    Show(ui::TutorialType::ClubDetail, 2);
    EXPECT_EQ(TextOf("text_ClubDetailContext"), Terms::Text("tutorial__club_counter"));
    // The key ends in 2, the number passed to Show, and 1001, the user's ID from the fixture, so
    // the note of having seen the page is kept per player.
    EXPECT_TRUE(engine::StoredPreferences().Has("FIRST_CLUB_DETAIL_21001"));
    Tap(1);
    EXPECT_FALSE(IsOpen(ui::PopupType::TutorialPopup));
    Show(ui::TutorialType::Club);
    // Three taps reach the text about creating a game, which is the last: the fourth closes the
    // tour.
    Tap(3);
    EXPECT_TRUE(ShowsText(Terms::Text("tutorial__club_creategame")));
    Tap(1);
    EXPECT_FALSE(IsOpen(ui::PopupType::TutorialPopup));
}

}  // namespace
}  // namespace lobby
