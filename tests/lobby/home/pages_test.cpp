// The popups of the lobby, and what the partner platform offers.
#include "app/inbox_counters.h"
#include "engine/content/terms.h"
#include "engine/data/dates.h"
#include "lobby/home/ad_reward_popup.h"
#include "lobby/home/lobby_menu_popup.h"
#include "lobby/home/partner_pages.h"
#include "login/maintenance_popup.h"
#include "net/packets/lobby/system/lobby.h"
#include "tests/lobby/home/lobby_test.h"

namespace lobby {
namespace {

using engine::Terms;
using Page = LobbyBase::E_LOBBY_TYPE;

// --- The menu

TEST_F(LobbyTest, TheMenuLeadsToPages) {
    Open();
    const struct {
        const char* operation;
        const ui::PopupKind& kind;
        Page page;
    } rows[] = {{"OnClickHandHistory", ui::PopupType::LobbyHandHistory, Page::HANDHISTORY},
                {"OnClickFriend", ui::PopupType::Friend, Page::SOCIAL},
                {"OnClickInbox", ui::PopupType::InBox, Page::INBOX},
                {"OnClickSetting", ui::PopupType::GameSetting, Page::SETTING}};
    for (const auto& row : rows) {
        SCOPED_TRACE(row.operation);
        ui::ShowLobbyMenuPopup();
        const auto menu = Popups().Find<LobbyMenuPopup>();
        menu->Perform(row.operation);
        EXPECT_TRUE(IsOpen(row.kind));
        EXPECT_EQ(lobby->LobbyType(), row.page);
        world.StepFor(1);
        EXPECT_FALSE(menu);
    }
    // The player is there already.
    ui::ShowLobbyMenuPopup();
    Popups().Find<LobbyMenuPopup>()->Perform("OnClickSetting");
    world.StepFor(1);
    EXPECT_TRUE(IsOpen(ui::PopupType::LobbyMenu));
}

TEST_F(LobbyTest, TheMenuShowsWhatWaitsAndWhatIsOffered) {
    Open();
    Data()._friendMessageAlramCount = 4;
    app::InboxCounters::Instance()->_inboxAlramCount = 0;
    ui::ShowLobbyMenuPopup();
    EXPECT_EQ(TextOf("_badge_friend"), "4");
    EXPECT_FALSE(Shows("_badge_inbox"));
    EXPECT_TRUE(Shows("_button_transfer"));
    EXPECT_FALSE(Shows("_button_exchange"));

    lobby->TransferInfo = std::make_shared<P_Gold_Transfer_Before_RES>();
    ui::ShowLobbyMenuPopup();
    EXPECT_FALSE(Shows("_button_transfer"));
}

// --- The partner's pages

TEST_F(LobbyTest, TheExchangeGetsTheTicketInItsAddress) {
    PartnerPages::GetSettings().exchange_host = "exchange.test";
    Account().sessionTicket = "a b&c";
    EXPECT_TRUE(PartnerPages::GotoExchange());
    world.StepFor(0.1);
    EXPECT_EQ(web_view.address, "https://exchange.test/broker/?ticket=a%20b%26c&type=1&os=11");

    auto closed = std::make_shared<P_Exchange_Status_INFO>();
    closed->exchange_start_time = 1'700'000'000;
    Data().exchangeState = closed;
    EXPECT_FALSE(PartnerPages::GotoExchange());
    EXPECT_EQ(BagOf(app::PopupType::Maintenance).GetString("start"), "2023-11-14 22:13:20") << "still in UTC";
}

// --- Rewarded adverts

struct ScriptedAds : engine::InPlaceOf<AdService> {
    std::optional<AdInfo> info = AdInfo{.AdAvailable = true, .RemainingCount = 15};
    bool loads = true;
    int asked = 0;
    std::function<void(AdShowState, Text)> shown;

    void GetAdInfo(Text, std::function<void(const AdInfo*, Text)> done) override {
        ++asked;
        done(info ? &*info : nullptr, "");
    }
    void LoadRewardedAds(Text, std::function<void(bool, Text)> done) override { done(loads, ""); }
    void ShowRewardedAds(std::function<void(AdShowState, Text)> changed) override { shown = changed; }
};

class AdTest : public LobbyTest {
protected:
    ScriptedAds ads;

    AdTest() {
        ui::ShowAdRewardPopup();
        world.StepFor(1);  // until it can be pressed
    }
    std::string Watch() {
        Press("btn_confirm");
        std::string told = Answer();
        world.StepFor(3);
        return told;
    }
};

TEST_F(AdTest, EachWatchedAdvertCounts) {
    EXPECT_EQ(TextOf("text_viewCount"), "5");
    Press("btn_confirm");
    ASSERT_TRUE(ads.shown);
    ads.shown(AdShowState::ContentOpened, "");
    ads.shown(AdShowState::Reward, "");
    EXPECT_EQ(Answer(), Terms::Text("krv_video_result_end"));
    // The service hasn't heard of it yet: the count never goes down.
    world.StepFor(3);
    EXPECT_EQ(TextOf("text_viewCount"), "6");
    ads.info->RemainingCount = 12;
    ads.shown(AdShowState::Reward, "");
    Answer();
    world.StepFor(3);
    EXPECT_EQ(TextOf("text_viewCount"), "8");
}

TEST_F(AdTest, WhyThereIsNoAdvert) {
    ads.info->AdAvailable = false;
    EXPECT_EQ(Watch(), Terms::Text("krv_live_charge_error"));
    ads.info->ReasonCode = 8000;
    EXPECT_EQ(Watch(), Terms::Text("krv_video_result_1"));
    ads.info->AdAvailable = true;
    ads.loads = false;
    EXPECT_EQ(Watch(), Terms::Text("krv_live_charge_error"));
    ads.info.reset();
    EXPECT_EQ(Watch(), Terms::Text("krv_live_charge_error"));

    ads.info = AdInfo{.RemainingCount = 0};
    ui::ShowAdRewardPopup();
    const int asked = ads.asked;
    EXPECT_EQ(Watch(), Terms::Text("krv_video_result_over"));
    EXPECT_EQ(ads.asked, asked);
}

TEST_F(AdTest, AHastySecondClickDoesNothing) {
    const int asked = ads.asked;
    Press("btn_confirm");
    Press("btn_confirm");
    EXPECT_EQ(ads.asked, asked + 1);
}

// --- What greets the player

class GreetingTest : public LobbyTest {
protected:
    GreetingTest() { Open(); }
    static Greetings::List Make(std::initializer_list<popuplist> types) {
        Greetings::List list;
        for (const popuplist type : types) {
            list.emplace_back().type = type;
            list.back().balance = 3;
            list.back().nickname = "5";
        }
        return list;
    }
    void NextDay() { world.clock.SetUtcTicks(world.clock.UtcTicks() + 24 * 3600 * 10'000'000ll); }
};

TEST_F(GreetingTest, OneAfterTheOther) {
    lobby->CheckLobbyPopupList();  // there is no list yet
    EXPECT_FALSE(engine::StoredPreferences().Has("show_promotion_webview_kr"));

    lobby->SetLobbyPopupList(
        Make({popuplist::daily_bonus, popuplist::vip_level_change, popuplist::attendance_reward}));
    EXPECT_EQ(BagOf(ui::PopupType::DailyBonus).GetInt("daycount"), 3);
    EXPECT_FALSE(IsOpen(ui::PopupType::VIPChangeGrade));
    lobby->CheckLobbyPopupList();
    EXPECT_EQ(BagOf(ui::PopupType::VIPChangeGrade).GetInt("nextlevel"), 5);
    lobby->CheckLobbyPopupList();
    EXPECT_FALSE(engine::StoredPreferences().Has("show_promotion_webview_kr"));
    lobby->CheckLobbyPopupList();
    EXPECT_TRUE(engine::StoredPreferences().Has("show_promotion_webview_kr"));
}

TEST_F(GreetingTest, TheEndOfARewardIsToldOnceADay) {
    const auto greet = [&] {
        Popups().CloseAllPopup();
        world.StepFor(1);
        lobby->SetLobbyPopupList(Make({popuplist::allin_reward_end}));
        return IsOpen(ui::PopupType::AllinMoney);
    };
    EXPECT_TRUE(greet());
    EXPECT_FALSE(greet());
    NextDay();
    EXPECT_TRUE(greet());
}

}  // namespace
}  // namespace lobby
