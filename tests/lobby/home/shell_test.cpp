// The lobby's frame: header, bottom menu and red dots.
#include "app/inbox_counters.h"
#include "app/player_keys.h"
#include "lobby/model/slot_list.h"
#include "net/packets/lobby/ranking/general.h"
#include "net/packets/lobby/slot/slots.h"
#include "net/packets/lobby/system/lobby.h"
#include "net/packets/lobby/system/shop.h"
#include "tests/lobby/home/lobby_test.h"

namespace lobby {
namespace {

using Page = LobbyBase::E_LOBBY_TYPE;

TEST_F(LobbyTest, ItOpensWithTheHomePageAndAsksForWhatItShows) {
    // Connected before the lobby is built, since its questions go out as soon as it opens.
    Connect();
    lobby = engine::Layouts::Build<LobbyBase>(canvas);
    world.StepFor(1);
    EXPECT_THAT(Asked(), ElementsAre("Gold_Transfer_Before_REQ", "SLOT_INFO_LIST_REQ",
                                     "GENERAL_Event_Ranking_Exists_REQ", "Rake_Reward_TP_Info_REQ"));
    EXPECT_TRUE(IsOpen(ui::PopupType::LobbyMainPopup));
    // Forms() counts over all web requests since the start and never forgets, unlike Asked().
    EXPECT_EQ(Forms("p=2011"), 1);
    EXPECT_EQ(Forms("p=10&"), 1);

    // One question a minute: 130 seconds hold two of them.
    world.StepFor(130);
    EXPECT_THAT(Asked(), ElementsAre("InBox_Cnt_REQ_V2", "InBox_Cnt_REQ_V2"));

    // Off and on again, the minute begins anew.
    lobby->GetObject().SetActive(false);
    world.StepFor(70);
    EXPECT_THAT(Asked(), IsEmpty());
    lobby->GetObject().SetActive(true);
    // Less than a minute since the lobby was switched on. Had the old minute run on through the 70
    // seconds, the question would have been sent by now.
    world.StepFor(50);
    EXPECT_THAT(Asked(), Not(Contains("InBox_Cnt_REQ_V2")));
    // The second one was sent because the lobby was switched on again.
    EXPECT_EQ(Forms("p=2011"), 2);
}

TEST_F(LobbyTest, EachButtonOfTheBarOpensItsPage) {
    Open();
    // The popups don't agree on how they spell the key of their tab, "Type" or "type", so it
    // stands in the table. News and hero have no page of their own and leave the lobby at Unknown.
    const struct {
        BottomMenuType button;
        const ui::PopupKind& kind;
        const char* tab_key;
        Page page;
    } rows[] = {
        {BottomMenuType::Alarm, ui::PopupType::NewsListPopup, "Type", Page::Unknown},
        {BottomMenuType::Mission, ui::PopupType::MissionListPopup, "type", Page::MISSION},
        {BottomMenuType::Shop, ui::PopupType::LobbyShop, "Type", Page::SHOP},
        {BottomMenuType::Hero, ui::PopupType::HeroProfilePopup, "type", Page::Unknown},
    };
    for (const auto& row : rows) {
        SCOPED_TRACE(row.kind.name);
        lobby->SelectButton(row.button, 3);
        EXPECT_EQ(BagOf(row.kind).GetInt(row.tab_key), 3);
        EXPECT_EQ(lobby->LobbyType(), row.page);
        // Without this pause the next button would be ignored as a hasty press.
        world.StepFor(1);
    }
    lobby->SelectButton(BottomMenuType::Lobby);
    EXPECT_EQ(lobby->LobbyType(), Page::LOBBYMAIN);
}

TEST_F(LobbyTest, AHastySecondPressIsLost) {
    Open();
    lobby->OnClick_ShopButton();
    // No time has passed since the shop's button, so this press must be dropped, not kept for
    // later.
    lobby->OnClick_HeroButton(0);
    EXPECT_TRUE(IsOpen(ui::PopupType::LobbyShop));
    EXPECT_FALSE(IsOpen(ui::PopupType::HeroProfilePopup));
    EXPECT_EQ(lobby->LobbyType(), Page::Unknown);  // only the bar and its callers change it

    // Also when the lobby was switched off meanwhile.
    lobby->GetObject().SetActive(false);
    // The pause after a press must run out while the lobby is off as well; if it depended on the
    // lobby being active, the bar would stay dead afterwards.
    world.StepFor(1);
    lobby->GetObject().SetActive(true);
    lobby->OnClick_HeroButton(0);
    EXPECT_TRUE(IsOpen(ui::PopupType::HeroProfilePopup));

    // Who has just arrived hasn't pressed the bar.
    lobby->ArriveAtMainLobby();
    EXPECT_TRUE(IsOpen(ui::PopupType::LobbyMainPopup));
    // Pressed directly after the arrival: arriving opens the home page but must not start the
    // pause that a press does.
    lobby->OnClick_ShopButton();
    EXPECT_TRUE(IsOpen(ui::PopupType::LobbyShop));
}

// They were meant for the table that has just closed, and go on for longer than half a second.
TEST_F(LobbyTest, PressesInARowDoNothingOnArrival) {
    Open();
    // Presses at the place of the hero button on the screen, through the real input, so that
    // whatever guards the bar is part of the test. The loading cover has to go first because it
    // would take the press.
    const auto press = [this] {
        using enum engine::PointerEvent::Kind;
        constexpr engine::Vec2 kMenuHero{650, 1210};
        Popups().HideForceLoading();  // nobody answers here
        Shows("menuHero");            // lays the screen out
        ui.input.Feed(engine::PointerEvent{Press, kMenuHero});
        ui.input.Feed(engine::PointerEvent{Release, kMenuHero});
    };
    lobby->GetObject().SetActive(false);
    // The first press falls while the lobby is still off, as on a table that is closing.
    press();
    world.StepFor(0.2);
    lobby->GetObject().SetActive(true);
    // Six presses, 0.2 seconds apart, last 1.2 seconds. A pause of fixed length from the arrival
    // would be over by then and let a late one through, so each press has to prolong it.
    for (int i = 0; i < 6; ++i) {
        press();
        world.StepFor(0.2);
    }
    EXPECT_FALSE(IsOpen(ui::PopupType::HeroProfilePopup));
    // After a rest the bar must work again, or the guard would lock the player out.
    world.StepFor(0.5);
    press();
    EXPECT_TRUE(IsOpen(ui::PopupType::HeroProfilePopup));
}

TEST_F(LobbyTest, TheSelectedButtonClosesWhatLiesOverItsPage) {
    Open();
    // Kept for comparison: the page must be the same object afterwards, uncovered and not built
    // anew.
    const auto home = Popups().GetInstantiatePopup(ui::PopupType::LobbyMainPopup);
    ui::ShowLobbyHandHistoryPopup();
    world.StepFor(1);
    // Reading also takes the history's own question off the list, so the empty list at the end
    // speaks for the button alone.
    EXPECT_THAT(Asked(), testing::Contains("User_Last_PlayTime_REQ"));  // by the history itself
    lobby->SelectButton(BottomMenuType::Lobby);
    EXPECT_FALSE(IsOpen(ui::PopupType::LobbyHandHistory));
    EXPECT_EQ(Popups().GetInstantiatePopup(ui::PopupType::LobbyMainPopup), home);
    EXPECT_THAT(Asked(), IsEmpty());
}

TEST_F(LobbyTest, TheHomePageComesBackOnlyWhenAskedFor) {
    Open();
    lobby->OnClick_ShopButton();
    world.StepFor(1);
    EXPECT_FALSE(IsOpen(ui::PopupType::LobbyMainPopup));
    // Closing everything must not bring the home page back by itself, even two seconds later.
    Popups().CloseAllPopup();
    world.StepFor(2);
    EXPECT_FALSE(IsOpen(ui::PopupType::LobbyMainPopup));
    lobby->GotoMainLobby();
    world.StepFor(1);
    Popups().CloseAllPopup();
    // The lobby's button is already selected, but its page is closed. Going by the selection alone
    // would do nothing here.
    lobby->GotoMainLobby();  // whose button is still the selected one
    world.StepFor(1);
    EXPECT_TRUE(IsOpen(ui::PopupType::LobbyMainPopup));
    EXPECT_EQ(lobby->LobbyType(), Page::LOBBYMAIN);
    lobby->OnClick_ShopButton();
    EXPECT_TRUE(IsOpen(ui::PopupType::LobbyShop));
}

TEST_F(LobbyTest, TheRankingsOpenOnATabThatThereIs) {
    Open();
    // A tab that is missing gives way to another: 0 without a race becomes 1 if there is an event,
    // otherwise 2; 1 without an event becomes 0 if there is a race, otherwise 2. Tab 4 depends on
    // neither and stays.
    const struct {
        int wanted;
        bool race, event;
        int tab;
    } rows[] = {{0, true, true, 0},  {0, false, true, 1},  {0, false, false, 2}, {1, true, true, 1},
                {1, true, false, 0}, {1, false, false, 2}, {4, true, true, 4}};
    for (const auto& row : rows) {
        // The ranking button is still selected from the row before; it must be free for the click
        // to count as a new one.
        lobby->NonselectButton();
        lobby->OnRankingButtonClicked(row.wanted);
        EXPECT_THAT(Asked(), ElementsAre("GENERAL_Event_Ranking_Exists_View_Time_REQ"));
        P_GENERAL_Event_Ranking_Exists_View_Time_RES reply;
        reply.is_plo_rake_race = row.race;
        reply.is_event = row.event;
        Arrive(reply);
        world.StepFor(0.05);
        const auto bag = BagOf(ui::PopupType::PubPopup);
        EXPECT_EQ(bag.GetInt("type"), row.tab);
        EXPECT_EQ(ui::ReadInverted(bag, "israke"), row.race);
        // Closed before the next row, so that its bag can't be mistaken for the one that follows.
        Popups().ClosePopup(ui::PopupType::PubPopup);
        world.StepFor(1);
    }
    const auto lit = [&](const char* button) {
        return lobby->GetObject().Find(button)->Find("onUI")->Active();
    };
    lobby->NonselectButton();
    lobby->OnRankingButtonClicked(0);
    EXPECT_THAT(Asked(), ElementsAre("GENERAL_Event_Ranking_Exists_View_Time_REQ"));
    world.StepFor(1);
    EXPECT_TRUE(lit("menuRanking"));               // before there is an answer
    // The player moves on while the question is open. The late answer must neither open the
    // rankings nor move the light back.
    lobby->SelectButton(BottomMenuType::Mission);  // who has gone on isn't called back
    Arrive(P_GENERAL_Event_Ranking_Exists_View_Time_RES());
    world.StepFor(0.1);
    EXPECT_FALSE(IsOpen(ui::PopupType::PubPopup));
    EXPECT_TRUE(lit("menuMission"));
    EXPECT_FALSE(lit("menuRanking"));
}

TEST_F(LobbyTest, TheHeaderFollowsTheAccount) {
    Open();
    // Gold is kept in hundredths: 25,000,000 are 250,000.00, shown as "250K". Jewels are whole and
    // are written out.
    Account().SetCurrency(_e_currency::gold, 250'000'00);
    Account().SetCurrency(_e_currency::jewel, 12'345);
    // The header reads the account when it gets the signal, so changing the account has to come
    // first.
    app::SignalManager::Instance()->EmitUpdateGold();
    EXPECT_EQ(TextOf("_text_gold"), "250K");
    EXPECT_EQ(TextOf("_text_diamond"), "12,345");
    Account().userName = "Lee";
    app::SignalManager::Instance()->EmitUpdateNickname();
    EXPECT_EQ(TextOf("_text_name"), "Lee");
}

TEST_F(LobbyTest, WhatTheWebSaysOfFramesAndMessages) {
    // Set before Open(), because the lobby asks for both while it opens. A frame index of 0 means
    // no frame, so the level 3 beside it must not be taken over.
    http.Answer("/profile", R"({"result":0,"frame_idx":0,"frame_lv":3})");
    http.Answer("/msg", R"({"result":0,"new":3})");
    Open();
    EXPECT_EQ(Account().frame_lv, 0);
    EXPECT_EQ(Data()._friendMessageAlramCount, 3);
    EXPECT_TRUE(Shows("redDot"));

    // A result other than 0 is a failure: its 9 must not replace the 3 known from before.
    http.Answer("/msg", R"({"result":1,"new":9})");
    lobby->RefreshMessageCount();
    world.StepFor(1);
    EXPECT_EQ(Data()._friendMessageAlramCount, 3);
}

TEST_F(LobbyTest, SlotMachinesGoToTheHomePage) {
    Open();
    std::vector<size_t> told;
    SlotListCame.Add(&canvas, [&](const List<_s_slot_info>& machines) { told.push_back(machines.size()); });
    lobby->UpdateSlotList();
    P_SLOT_INFO_LIST_RES reply;
    reply.slot_infos.resize(2);
    Arrive(reply);
    EXPECT_THAT(told, ElementsAre(2));
    // The failed reply still carries two machines. The listener must not be called for it, so told
    // keeps its single entry, and the stored list ends up empty.
    reply.err = _e_lcs_err_t::common_server;
    Arrive(reply);
    EXPECT_THAT(told, ElementsAre(2));
    EXPECT_THAT(Data().SlotListInfo, IsEmpty());
}

class ReddotTest : public LobbyTest {
protected:
    ReddotTest() { Open(); }
    // Of which buttons of the bar, by their names.
    bool Dot(BottomMenuType type) {
        // Looks the button up by its type, since each one has a part called "redDot" and a search
        // from the lobby would find the dot of another button.
        for (const auto& button : lobby->GetObject().GetAllBelow<BottomMenuButton>())
            if (button->MenuType() == type) return button->GetObject().Find("redDot")->Active();
        // Also the result when the bar has no such button, so a check for false can't tell a dark
        // dot from a missing button.
        return false;
    }
    LobbyReddotController& Dots() { return *lobby->GetLobbyReddotController(); }
};

TEST_F(ReddotTest, MissionsAndRankings) {
    // A mission dot needs one of the cleared states, a ranking dot the special one. The mission
    // column goes on, off and on, so a dot that is lit but never put out would fail.
    const struct {
        _e_mission_btn mission;
        _e_ranking_btn ranking;
        bool mission_dot, ranking_dot;
    } rows[] = {{_e_mission_btn::normal_clear, _e_ranking_btn::special, true, true},
                {_e_mission_btn::special, _e_ranking_btn::normal, false, false},
                {_e_mission_btn::special_clear, _e_ranking_btn::none, true, false}};
    for (const auto& row : rows) {
        Receive(With(&P_Get_Lobby_Info_RES::mission_btn, row.mission, &P_Get_Lobby_Info_RES::ranking_btn,
                     row.ranking));
        EXPECT_EQ(Dot(BottomMenuType::Mission), row.mission_dot);
        EXPECT_EQ(Dot(BottomMenuType::Ranking), row.ranking_dot);
    }
}

TEST_F(ReddotTest, TheShopHasOffersThatThePlayerHasNotSeen) {
    // Builds the server's answer from product numbers. Product 6 is sent but marked as not shown,
    // so it must not count as an offer.
    const auto offer = [](List<int32> products) {
        P_Get_Shop_Special_UserInfo_List_RES reply;
        for (const int32 product : products) {
            auto& info = reply.list_data_user_special.emplace_back();
            info.product_num = product;
            info.show_enable = product != 6;  // not on show
        }
        return reply;
    };
    Dots().SetShopReddot();
    EXPECT_TRUE(Dot(BottomMenuType::Shop)) << "never been there";
    // The list of offers that the player has seen, as it is kept on the device.
    engine::StoredPreferences().SetText("specialshoplist", R"({"target":[5,7]})");
    Dots().SetShopReddot();
    EXPECT_FALSE(Dot(BottomMenuType::Shop)) << "no offers known";
    // Without the hidden 6 these are 5 and 7, just as stored, so there is nothing new.
    Receive(offer({5, 6, 7}));
    EXPECT_FALSE(Dot(BottomMenuType::Shop));
    // The same two products count as unseen here because the lists are compared in order.
    Receive(offer({7, 5}));
    EXPECT_TRUE(Dot(BottomMenuType::Shop)) << "in another order";
    // The argument puts the dot out although the offers still differ from the stored list.
    Dots().SetShopReddot(true);
    EXPECT_FALSE(Dot(BottomMenuType::Shop));
}

TEST_F(ReddotTest, BadgesWaitForTheHero) {
    // The user's id is the end of the key under which the badges are stored, here
    // "BadgeTotalList1001". Without an entry there the dot stays dark; an empty object is enough
    // to light it.
    app::PlayerKeys::userID = "1001";
    Dots().SetHeroReddot();
    EXPECT_FALSE(Dot(BottomMenuType::Hero));
    engine::StoredPreferences().SetText("BadgeTotalList1001", "{}");
    Dots().SetHeroReddot();
    EXPECT_TRUE(Dot(BottomMenuType::Hero));
}

}  // namespace
}  // namespace lobby
