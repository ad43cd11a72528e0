// The pages that the game opens, in a real browser: what they say, and what is left of them.
#include <fstream>

#include "engine/base/files.h"
#include "engine/content/terms.h"
#include "engine/platform/web_view.h"
#include "platform_sdk/core/ov.h"
#include "sandbox/server/accounts.h"
#include "sandbox/server/world.h"
#include "sandbox/shop/purchase/payments.h"
#include "shop/purchase/iap_manager.h"
#include "tests/harness/play_test.h"
#include "tests/web_pages/chromium.h"

namespace harness {
namespace {

using engine::Terms;
constexpr auto kDiamonds = packets::_e_currency::jewel;
constexpr const char* kProduct = "diamonds_160";
constexpr int kCount = 160, kPrice = 499;

class WebPagesTest : public PlayTest, public engine::InPlaceOf<engine::WebView> {
protected:
    void Show(const std::string& address, Listener) override { to_open_ = address; }
    void Place(const engine::Rect&) override {}
    void Close() override {}
    bool Showing() override { return false; }

    // The player is in the browser. The game goes on meanwhile.
    void GoToBrowser() {
        Client().SetFocused(false);
        EXPECT_TRUE(Until([&] { return !to_open_.empty(); }, 20)) << "no page";
        browser.Open(std::exchange(to_open_, ""));
    }
    // Where the browser was quick enough, it has opened in the same tab.
    void ReachNextPage(const std::string& text) {
        const auto is_there = [&] {
            if (!to_open_.empty()) browser.Open(std::exchange(to_open_, ""));
            return browser.Shows(text);
        };
        EXPECT_TRUE(Until(is_there, 600)) << text;
    }
    void GoToGame() { Client().SetFocused(true); }

    void Buy() { shop::IAPManager::Instance()->Purchase(kProduct, kPrice, "diamonds"); }
    void ReadThatItCame() {
        GoToGame();
        EXPECT_TRUE(Until([] { return client::SeesText(Terms::Text("shop_success_title")); }, 60));
        EXPECT_EQ(Player().Has(kDiamonds).amount, has_ += kCount);
        Press("_buttonConfirm");
        Wait(2);
    }

    // Everything by which somebody could pass for the player.
    std::vector<std::string> Secrets() {
        const orvane::UserInfo player = orvane::OV::Instance().UserInfo.value();
        std::vector<std::string> secrets{player.AccessToken, player.OrvaneAccessToken,
                                         player.OrvaneRefreshToken};
        for (const char* kind : {"at", "it", "rt"})
            secrets.push_back(sandbox::MakeTicket(Sandbox(), sandbox::Ticket::provider, 0,
                                                  fmt::format("google {} Ada", kind)));
        return secrets;
    }
    std::string FileThatHolds(const std::string& secret) const {
        for (const auto& entry : std::filesystem::recursive_directory_iterator(profile_.Path()))
            if (entry.is_regular_file() &&
                engine::ReadFile(entry.path()).value_or("").find(secret) != std::string::npos)
                return entry.path();
        return "";
    }

private:
    engine::TempFolder profile_;
    std::string to_open_;

protected:
    Chromium browser{profile_.Path(), [this] { Frame(); }};
    int64_t has_ = 0;
};

TEST_F(WebPagesTest, SayHowThingsStandAndKeepNoSecret) {
    // Signs in. The terms follow.
    Press("_goGoogleBtn", 30);
    GoToBrowser();
    browser.Click("Ada");
    ReachNextPage("I agree");
    browser.Click("agree");
    browser.AwaitText(Terms::Text("browser_done"));
    GoToGame();
    EnterLobby();
    Wait(10);
    const std::vector<std::string> secrets = Secrets();
    has_ = Player().Has(kDiamonds).amount;

    // Buys.
    Buy();
    GoToBrowser();
    browser.Click("pay");
    browser.AwaitText(Terms::Text("browser_paid_text"));
    ReadThatItCame();

    // Goes back in the browser, and presses once more. A busy browser loads the page anew.
    browser.Back();
    EXPECT_TRUE(Until([&] { return browser.Shows("Checkout") || browser.Shows("Back to the game"); }, 600));
    browser.Click(browser.Shows("Checkout") ? "pay" : "Back to the game");
    browser.AwaitText(Terms::Text("browser_paid_late"));

    // Cancels.
    Buy();
    GoToBrowser();
    browser.Click("cancel");
    browser.AwaitText(Terms::Text("browser_not_bought"));
    GoToGame();
    EXPECT_TRUE(Until([] { return client::SeesText(Terms::Text("shop_payment_cancelled")); }, 10));
    Wait(5);

    // Closes the tab. The game still waits, and leads back.
    Buy();
    GoToBrowser();
    browser.AwaitText("Checkout");
    browser.CloseTab();
    GoToGame();
    Press("_btnOpenAgain");
    GoToBrowser();
    browser.AwaitText("Checkout");

    // Gives it up in the game, and pays all the same.
    GoToGame();
    Press("_btnClosePage");
    Wait(5);
    Client().SetFocused(false);
    browser.Click("pay");
    browser.AwaitText(Terms::Text("browser_paid_late"));
    ReadThatItCame();

    Wait(60);
    EXPECT_EQ(Player().Has(kDiamonds).amount, has_) << "nothing came twice";
    int paid = 0;
    for (const auto& [id, order] : sandbox::Payments::Of(Sandbox()).orders())
        paid += order.state != sandbox::Payments::Order::State::open;
    EXPECT_EQ(paid, 2);

    browser.Quit();
    EXPECT_NE(FileThatHolds("127.0.0.1"), "") << "there is a history at all";
    for (const std::string& secret : secrets) {
        ASSERT_GT(secret.size(), 8u);
        EXPECT_EQ(FileThatHolds(secret), "") << secret;
    }
}

}  // namespace
}  // namespace harness
