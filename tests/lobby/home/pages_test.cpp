// The popups of the lobby, and what the partner platform offers.
#include "app/inbox_counters.h"
#include "engine/content/terms.h"
#include "engine/data/dates.h"
#include "engine/platform/scripted.h"
#include "lobby/home/ad_reward_popup.h"
#include "lobby/home/gold_transfer.h"
#include "lobby/home/lobby_menu_popup.h"
#include "lobby/home/partner_pages.h"
#include "login/maintenance_popup.h"
#include "net/packets/lobby/system/limits.h"
#include "net/packets/lobby/system/lobby.h"
#include "platform_sdk/core/ov.h"
#include "platform_sdk/core/ov_urls.h"
#include "tests/lobby/home/lobby_test.h"

namespace lobby {
namespace {

using engine::Terms;
using Page = LobbyBase::E_LOBBY_TYPE;

// --- The menu

TEST_F(LobbyTest, TheMenuLeadsToPages) {
    Open();
    // The order matters: the last row leaves the player on the settings page, which the end of the
    // test relies on.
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
        // The reference turns false once the menu is gone, so this proves that choosing a page
        // also closed the menu.
        EXPECT_FALSE(menu);
    }
    // The player is there already.
    ui::ShowLobbyMenuPopup();
    // The settings are open already from the last row, so pressing the entry again changes no page
    // and the menu stays.
    Popups().Find<LobbyMenuPopup>()->Perform("OnClickSetting");
    world.StepFor(1);
    EXPECT_TRUE(IsOpen(ui::PopupType::LobbyMenu));
}

TEST_F(LobbyTest, TheMenuShowsWhatWaitsAndWhatIsOffered) {
    Open();
    Data()._friendMessageAlramCount = 4;
    // A count of zero hides the badge instead of showing "0".
    app::InboxCounters::Instance()->_inboxAlramCount = 0;
    ui::ShowLobbyMenuPopup();
    EXPECT_EQ(TextOf("_badge_friend"), "4");
    EXPECT_FALSE(Shows("_badge_inbox"));
    EXPECT_TRUE(Shows("_button_transfer"));
    EXPECT_FALSE(Shows("_button_exchange"));

    // The answer is left at its defaults, which offer no transfer. The menu reads this when it is
    // shown, so it has to be opened again.
    AskTransferConditions(0, _e_currency::gold);
    Receive(P_Gold_Transfer_Before_RES());
    Frame();
    ui::ShowLobbyMenuPopup();
    EXPECT_FALSE(Shows("_button_transfer"));
}

// --- The partner's pages

TEST_F(LobbyTest, TheExchangeGetsTheTicketInItsAddressAndTheBrowserDoesNot) {
    EXPECT_FALSE(PartnerPages::GotoExchange()) << "there is none";
    PartnerPages::GetSettings().exchange_host = "exchange.test";
    // The blank and the ampersand show that the ticket is escaped: unescaped, "&c" would begin a
    // parameter of its own. The address that the web view ends up with must not contain the ticket
    // at all.
    Account().sessionTicket = "a b&c";
    EXPECT_TRUE(PartnerPages::GotoExchange());
    world.StepFor(0.1);
    EXPECT_EQ(http.Requests().back().url, "https://exchange.test/broker/?ticket=a%20b%26c&type=1&os=11");
    EXPECT_EQ(web_view.address.find("ticket"), web_view.address.npos);

    auto closed = std::make_shared<P_Exchange_Status_INFO>();
    // This moment is 2023-11-14 22:13:20 in UTC, the text that the maintenance popup must get as
    // its start.
    closed->exchange_start_time = 1'700'000'000;
    Data().exchangeState = closed;
    EXPECT_FALSE(PartnerPages::GotoExchange());
    EXPECT_EQ(BagOf(app::PopupType::Maintenance).GetString("start"), "2023-11-14 22:13:20") << "still in UTC";
}

// --- Rewarded adverts

class AdTest : public LobbyTest {
protected:
    engine::ScriptedAds ads;
    engine::Json info{{"AdAvailable", true}, {"RemainingCount", 15}};
    bool known = true;

    // The order counts: settings, player and answers must be in place before the adverts are
    // initialized and the popup opens, because the popup's first count comes from the service.
    AdTest() {
        PartnerPages::GetSettings().ad_unit = "network/unit-1/lobby";
        orvane::OVURLs::Set(orvane::Url::tovrinURL, "https://api.test");
        orvane::OV::Instance().IsInitialized = true;
        orvane::OV::Instance().UserInfo.emplace().pid = "player-1";
        // The answer is put together at the time of the request, so a test can change info or
        // known between two clicks. With known at false the service fails with status 500.
        http.Answer("/player-1/unit-1", [this](const auto&) {
            return engine::ScriptedHttp::Status(known ? 200 : 500, info.dump());
        });
        http.Answer("/AdMob/Token", R"({"adToken":"token-1"})");
        orvane::OVAds::Initialize({});
        ui::ShowAdRewardPopup();
        world.StepFor(1);  // until it can be pressed
    }
    // Gives back the text of the box that follows the click. The three seconds after it keep the
    // next click from being taken for a hasty second one.
    std::string Watch() {
        Press("btn_confirm");
        world.StepFor(1);
        std::string told = Answer();
        world.StepFor(3);
        return told;
    }
    // Hides the Asked() of LobbyTest: it counts web requests for the advert unit since the start
    // and empties nothing, so tests compare it with an earlier value.
    int Asked() const {
        return int(std::ranges::count_if(http.Requests(), [](const auto& request) {
            return request.url.find("unit-1") != std::string::npos;
        }));
    }
};

TEST_F(AdTest, EachWatchedAdvertCounts) {
    // The text shows 20 less the remaining count: 15 left gives 5.
    EXPECT_EQ(TextOf("text_viewCount"), "5");
    EXPECT_EQ(Watch(), Terms::Text("krv_video_result_end"));
    EXPECT_EQ(ads.proof, "token-1");
    // The service hasn't heard of it yet: the count never goes down.
    EXPECT_EQ(TextOf("text_viewCount"), "6");
    // The service has caught up: 20 - 12 = 8, more than the 7 that counting on from 6 would give,
    // so its number wins.
    info["RemainingCount"] = 12;
    Watch();
    EXPECT_EQ(TextOf("text_viewCount"), "8");
}

TEST_F(AdTest, WhyThereIsNoAdvert) {
    info["AdAvailable"] = false;
    EXPECT_EQ(Watch(), Terms::Text("krv_live_charge_error"));
    info["ReasonCode"] = "RequestTooFast";
    EXPECT_EQ(Watch(), Terms::Text("krv_video_result_1"));
    // The reason from before is still in the answer but no longer matters, since an advert is
    // available. What fails now is showing it.
    info["AdAvailable"] = true;
    ads.works = false;
    EXPECT_EQ(Watch(), Terms::Text("krv_live_charge_error"));
    known = false;
    EXPECT_EQ(Watch(), Terms::Text("krv_live_charge_error"));

    known = true;
    info = {{"RemainingCount", 0}};
    ui::ShowAdRewardPopup();
    world.StepFor(1);
    // Taken after the popup was opened anew, since opening asks the service too. With none
    // remaining, the click must be answered without another request.
    const int asked = Asked();
    EXPECT_EQ(Watch(), Terms::Text("krv_video_result_over"));
    EXPECT_EQ(Asked(), asked);
}

TEST_F(AdTest, AHastySecondClickDoesNothing) {
    const int asked = Asked();
    Press("btn_confirm");
    // No time passes between the two clicks, so the second one falls into the pause after the
    // first.
    Press("btn_confirm");
    EXPECT_EQ(Asked(), asked + 1);
}

}  // namespace
}  // namespace lobby
