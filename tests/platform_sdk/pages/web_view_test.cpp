/*
 * Opens the SDK's pages through OVWebView and checks what the player's browser or view is given,
 * what the caller hears and how often. A test shows a page, then plays the other side: it fetches
 * the local address and sends the page's return, raises events of the view, or moves the focus and
 * the clock. The states that a caller hears gather in one list, which Heard() empties, so an empty
 * answer afterwards proves that nobody was told twice. Until a view reports an address, the page
 * counts as one in the browser, and several rules depend on that difference.
 */
#include "engine/content/terms.h"
#include "engine/core/service.h"
#include "engine/platform/come_forward.h"
#include "platform_sdk/auth/ov_auth.h"
#include "platform_sdk/core/ov_terms.h"
#include "platform_sdk/core/ov_urls.h"
#include "platform_sdk/store/roviz.h"
#include "platform_sdk/webview/orvane_pc_web_view.h"
#include "tests/harness/log/errors.h"
#include "tests/platform_sdk/pages/page_test.h"

namespace orvane {
namespace {

using engine::Terms;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Not;
using testing::StartsWith;
using Event = engine::WebView::Event;

// The query carries a ticket, so a test can search what was sent for that word.
const std::string kNews = "https://news.test/a?for=ticket-1";

class WebViewTest : public PageTest {
protected:
    void ShowNews() { OVWebView::ShowWebView(kNews, {}, Listen()); }
    void ShowSignIn(const std::string& url = "https://in.test") {
        OVWebView::ShowSocialLoginWebView(url, {},
                                          [this](WebState state, const auto&) { states.push_back(state); });
    }
    // The focus is lost first, because coming back needs a time away. The seconds are spent in the
    // game.
    void ComeBackFor(double seconds) {
        world.SetFocused(false);
        world.SetFocused(true);
        world.StepFor(seconds);
    }
    void OfferTwoPromotions() {
        http.Answer("/Promotion/ContentData", R"([{"title":"A","priority":1,"url":"https://a.test"},)"
                                              R"({"title":"B","priority":2,"url":"https://b.test"}])");
    }
};

// --- Through the browser and back

TEST_F(WebViewTest, ASignInPageReturnsItsTokensOnce) {
    std::vector<std::string> tokens;
    OVWebView::ShowSocialLoginWebView("https://in.test/?a=1", {},
                                      [&](WebState, const WebViewLoginTokens& got) {
                                          // Kept in the order id, access, refresh, which differs
                                          // from the order in the return below.
                                          tokens = {got.IdToken, got.AccessToken, got.RefreshToken};
                                          states.push_back(WebState::OrvaneAuthWebSocialLogin);
                                      });
    // The browser gets an address on this machine, and that one leads on to the sign-in page.
    EXPECT_THAT(web_view.address, StartsWith("http://127.0.0.1:"));
    const std::string page = PageAddress();
    // The page's address has a query already, so returnUrl follows with "&". It is encoded, or its
    // own characters would be read as part of the outer address.
    EXPECT_THAT(page, StartsWith("https://in.test/?a=1&returnUrl=http%3A%2F%2F127.0.0.1%3A"));
    // Only the path that was handed out is answered. The same port with another last part gives
    // 404 and doesn't end the page, so the right return still works afterwards.
    EXPECT_THAT(Fetch(web_view.address.substr(0, web_view.address.rfind('/')) + "/guess"),
                StartsWith("HTTP/1.1 404"));
    EXPECT_THAT(Heard(), IsEmpty());

    Return(page, "to=orvane%3A%2F%2Fat%3Dsecret-a%26it%3Dsecret-i%26rt%3Dsecret-r");
    EXPECT_EQ(Heard().size(), 1u);
    EXPECT_THAT(tokens, ElementsAre("secret-i", "secret-a", "secret-r"));
    EXPECT_THAT(Return(page, "to=orvane%3A%2F%2Fat%3Dsecret-a"), HasSubstr(Terms::Text("browser_late")));
    EXPECT_THAT(Heard(), IsEmpty()) << "nobody listens any more";
    // Gives logs that are still waiting the time to go out, so that the search below covers them
    // too.
    Wait();
    for (const auto& request : http.Requests())
        EXPECT_THAT(request.url + request.body, Not(HasSubstr("secret-")));
}

TEST_F(WebViewTest, TheWayBackLeavesTheAddressAsItIs) {
    // The "?" stands behind the "#" and so belongs to the fragment, not to a query. returnUrl
    // therefore starts a query of its own, and goes before the "#", since a browser doesn't send
    // the fragment to the server.
    ShowSignIn("https://in.test/start/#step?2");
    EXPECT_THAT(PageAddress(),
                testing::MatchesRegex("https://in.test/start/[?]returnUrl=[^#]+&lang=en#step[?]2"));
}

// Browsers keep addresses. What proves who the player is must be in none of them.
TEST_F(WebViewTest, AnAddressWithATicketStaysWithUs) {
    // The reply's url is where the request ended after being led on. The SDK fetches the address
    // with the ticket itself and hands out only this last one.
    http.Answer("/buy?accessToken=secret", [](auto&) {
        auto reply = ScriptedHttp::Status(200, "<html>");
        reply.url = "https://shop.test/visit/7";
        return reply;
    });
    OVWebView::ShowWebView("https://shop.test/buy?accessToken=secret", {}, Listen());
    world.StepFor(0.1);
    EXPECT_EQ(web_view.address, "https://shop.test/visit/7");
    OVWebView::CloseWebView();
    // Drops what closing has told, so that the next check starts from an empty list.
    Heard();

    // Who presses "Buy" once more meanwhile doesn't stop it.
    OVWebView::ShowWebView("https://shop.test/buy?accessToken=secret", {},
                           [](WebState, const std::string&) {});
    // The fetch is still running here, so there is no address to open yet. The page must come up
    // all the same once the fetch is done. This caller also takes a text, and its address gets a
    // returnUrl, which the one above did not.
    OVWebView::OpenAgain();
    world.StepFor(0.1);
    EXPECT_THAT(PageAddress(), StartsWith("https://shop.test/visit/7?returnUrl="));
    OVWebView::CloseWebView();

    // When the fetch fails there is no address without the ticket, so the page ends with Fail.
    http.Answer("/buy?accessToken=secret", [](auto&) { return ScriptedHttp::Status(500); });
    OVWebView::ShowWebView("https://shop.test/buy?accessToken=secret", {}, Listen());
    EXPECT_THAT(Heard(), ElementsAre(WebState::Fail));
}

// The address that we give to the browser, where that leads, and the log: for each page that the SDK can
// open.
TEST_F(WebViewTest, NoPagesAddressHoldsWhatProvesThePlayer) {
    // Walks the values from 0 to the first undefined one and gives each an address with a place
    // for the player's id, so that no page is left out for want of an address.
    for (int url = 0; packets::IsDefined(Url(url)); ++url)
        OVURLs::Set(Url(url), "https://pages.test/" + packets::ToText(Url(url)) + "?of={pid}");
    http.Answer("/purchase?", [](auto&) {
        auto reply = ScriptedHttp::Status(200, "<html>");
        reply.url = "https://pages.test/visit/7";
        return reply;
    });
    http.Answer("/products", R"({"products":[]})");
    http.Answer("/DeviceTerms", "{}");
    harness::ExpectError("No page: ");  // the list names none for coupons
    LogLines log;
    // Both kinds of lines are switched on, so that the search covers as much of the log as the SDK
    // can write.
    OVUtils::OrvaneSettings().VisibleOrvaneTraceLog = OVUtils::OrvaneSettings().VisibleOrvaneTraceWarning =
        true;
    int opened = 0;
    const auto look = [&](const std::string& what) {
        SCOPED_TRACE(what);
        world.StepFor(1);
        // Some calls open nothing, which is fine here. The count at the end makes sure that this
        // doesn't hold for nearly all of them.
        if (web_view.address.empty()) return;
        ++opened;
        // Emptied with the look, or a call that opens nothing would be checked against the page
        // before it.
        std::string seen = std::exchange(web_view.address, "");
        if (seen.starts_with("http://127.0.0.1")) {
            // What a local address answers can name the next address in its headers, so these are
            // searched too. The part after the empty line is the page's content and no address.
            const std::string reply = Fetch(seen);
            seen += reply.substr(0, reply.find("\r\n\r\n"));
        }
        // The tokens from SdkStage::Account begin like this. The player's id alone may appear in
        // an address.
        for (const char* secret : {"service-player", "access-player", "refresh-player"})
            EXPECT_THAT(seen + log.text, Not(HasSubstr(secret)));
        // A page left open could keep the next one out.
        OVWebView::CloseWebView();
        world.StepFor(1);
    };
    for (int mode = 0; mode < int(WebViewMode::None); ++mode) {
        OVWebView::ShowWebView(WebViewMode(mode), {}, WebViewDelegate(), "player-1");
        look(packets::ToText(WebViewMode(mode)));
    }
    for (const StorePlatform store :
         {StorePlatform::Xsolla, StorePlatform::KRVWeb, StorePlatform::OneStore}) {
        ROVIZ::Initialize({.storePlatform = store}, {});
        Wait();
        // Once for a certain product and once for the shop as a whole.
        for (const char* product : {"gems", ""}) {
            ROVIZ::OpenWebShop(product, 499, {}, {});
            look(packets::ToText(store) + product);
        }
    }
    using enum AuthPlatform;
    for (const AuthPlatform provider : {Google, Apple, Facebook, LumBra, LineBiz, Twitter}) {
        OVAuth::Link(provider, {});
        look(packets::ToText(provider));
    }
    // Without this the test would pass even if no page opened and nothing was searched.
    EXPECT_GT(opened, 20);
}

// What the browser shows says what has happened, and a late payment reaches the game.
TEST_F(WebViewTest, EveryReturnIsMetByWhatHasHappened) {
    // What the browser sends back, and the names of the texts it is shown while the page is open
    // and after it was closed.
    struct Row {
        const char* said;
        const char *in_time, *late;
    };
    const Row rows[] = {{"to=orvane://purchasesuccess", "browser_paid_text", "browser_paid_late"},
                        {"status=done", "browser_paid_text", "browser_paid_late"},
                        {"to=orvane://fail", "browser_declined_text", "browser_declined_text"},
                        {"to=orvane://close", "browser_not_bought_text", "browser_not_bought_text"}};
    int paid_late = 0;
    // Told only of payments that return after the page has closed. A payment in time reaches the
    // caller of ShowWebView.
    OVWebView::PaidLate.Add(engine::Service<OrvanePCWebView>::Get().Get(), [&] { ++paid_late; });
    for (const Row& row : rows) {
        SCOPED_TRACE(row.said);
        for (const bool late : {false, true}) {
            OVWebView::ShowWebView("https://shop.test", {}, [](WebState, const std::string&) {});
            const std::string page = PageAddress();
            // Closing first makes the same return a late one.
            if (late) OVWebView::CloseWebView();
            EXPECT_THAT(Return(page, row.said), HasSubstr(Terms::Text(late ? row.late : row.in_time)));
        }
    }
    // Two of the four rows are payments, and each comes back late once: 2.
    EXPECT_EQ(paid_late, 2);
    ShowSignIn();
    const std::string page = PageAddress();
    // The same return gets another text here than in the rows above, because the kind of page
    // decides what closing it means.
    EXPECT_THAT(Return(page, "to=orvane://close"), HasSubstr(Terms::Text("browser_cancelled")));
    OVWebView::ShowTermsInfo({});
    EXPECT_THAT(Return(PageAddress(), "to=orvane://fail"), HasSubstr(Terms::Text("browser_not_agreed")));
}

// The game comes forward once the player has read that, unless there is more to do in the browser.
TEST_F(WebViewTest, TheGameComesForwardAfterTheLastPage) {
    int forward = 0;
    engine::ComeForward.Add(engine::Service<OrvanePCWebView>::Get().Get(), [&] { ++forward; });
    ShowSignIn();
    std::string page = PageAddress();
    Return(page, "to=orvane://close");
    // The second sign-in starts before the game has come forward for the first. That cancels it:
    // ten seconds pass without a call, while after the last return three are enough.
    ShowSignIn();
    world.StepFor(10);
    EXPECT_EQ(forward, 0);
    page = PageAddress();
    Return(page, "to=orvane://close");
    world.StepFor(3);
    EXPECT_EQ(forward, 1);
}

TEST_F(WebViewTest, AShopGetsItsFormWithoutAFile) {
    std::string order;
    OVWebView::ShowWebViewFromHTML("Post", "https://shop.test/buy", {{"sessionTicket", "ticket-1"}}, {},
                                   [&](WebState state, const std::string& text) {
                                       states.push_back(state);
                                       order = text;
                                   });
    const std::string html = Fetch(web_view.address);
    // The form is served from the local address and filled in by a script, so the ticket is in the
    // page's content and not in its address.
    EXPECT_THAT(html, HasSubstr(R"(elem0.value = "ticket-1")"));
    Return(html, "to=orvane%3A%2F%2Fpurchasesuccess%3Forderid%3D77");
    EXPECT_THAT(Heard(), ElementsAre(WebState::WebPurchaseSuccess));
    EXPECT_EQ(order, "77");
}

TEST_F(WebViewTest, APaymentPageOpensOnceForEachPurchase) {
    OVURLs::ParseURL({{"orvaneBPURL", "https://pay.test/"}});
    for (size_t purchase = 1; purchase <= 2; ++purchase) {
        OVWebView::ShowWebView("https://shop.test", {}, [](WebState, const std::string&) {});
        // The view reports the same address twice, as it may during one visit. The browser's list
        // must still grow by one for each purchase, to 1 and then 2.
        for (int i = 0; i < 2; ++i)
            web_view.Raise(
                {Event::Kind::Address, "https://pay.test/purchase/pg/ResultWait.aspx?param1=a%26&param3=c"});
        world.StepFor(0.1);
        ASSERT_EQ(browser.opened.size(), purchase);
        // The parameters are passed on as they were written. If %26 were decoded, the "&" in
        // param1 would begin a new parameter. The dot before param1 stands for the "?" in this
        // pattern.
        EXPECT_THAT(browser.opened.back(),
                    testing::MatchesRegex(
                        "https://pay.test/Purchase/Pg/Ready.aspx.param1=a%26&param3=c&guid=[0-9A-F]+"));
        // Ends this purchase, so that the same address counts anew in the next round.
        OVWebView::CloseWebView();
    }
}

// --- Every caller hears once how it ended

TEST_F(WebViewTest, WhatCantBeShownIsAnsweredAtOnce) {
    harness::ExpectError("No page: ");
    harness::ExpectError("PID not found");
    // Only the address decides here: a script instead of a page is refused before anything opens.
    OVWebView::ShowWebView("javascript:alert(1)", {}, Listen());
    EXPECT_THAT(Heard(), ElementsAre(WebState::Close));
    // A line break in an address would start a header of its own in a reply that passes the
    // address on.
    OVWebView::ShowWebView("https://a.test/\r\nSet-Cookie: a", {}, Listen());
    EXPECT_THAT(Heard(), ElementsAre(WebState::Close));
    OVWebView::ShowNotice(Listen());
    EXPECT_THAT(Heard(), ElementsAre(WebState::Close)) << "the list of addresses doesn't name it";
    OVWebView::ShowLimitLose(1005, "", Listen());
    EXPECT_THAT(Heard(), ElementsAre(WebState::Fail)) << "without a player";
    OVWebView::ShowCertification(CertificationCallType(77), "player-1", Listen());
    EXPECT_THAT(Heard(), ElementsAre(WebState::Fail));
    EXPECT_THAT(web_view.address, IsEmpty());
}

TEST_F(WebViewTest, APageEndsOnceHoweverItEnds) {
    // Four ways to end: the page fails to load, the view is closed, the page's script tries to
    // close its window, or the page goes to an address of the SDK. For the third, the browser
    // refuses and writes this line to the console, which is then the only sign of it.
    const std::pair<Event, WebState> kEnds[] = {
        {{Event::Kind::Failed, "no network"}, WebState::Close},
        {{Event::Kind::Closed, ""}, WebState::Close},
        {{Event::Kind::Console, "Scripts may close only the windows that were opened by it."},
         WebState::Close},
        {{Event::Kind::Address, "orvane://success"}, WebState::Success},
    };
    for (const auto& [event, state] : kEnds) {
        ShowNews();
        // Loading, moving on to another page and a mail link are no ends.
        web_view.Raise({Event::Kind::Loaded, kNews});
        web_view.Raise({Event::Kind::Address, "https://news.test/b"});
        web_view.Raise({Event::Kind::Address, "mailto:help@news.test"});
        EXPECT_THAT(Heard(), IsEmpty());
        web_view.Raise(event);
        // The second one finds the page gone, so the list below still holds one state.
        web_view.Raise(event);
        EXPECT_THAT(Heard(), ElementsAre(state)) << event.text;
        EXPECT_FALSE(web_view.Showing());
    }
    Wait();
    // Logs may tell that a page was shown, but not with the query of kNews, which holds the
    // ticket.
    for (const auto& request : http.Requests())
        EXPECT_THAT(request.body, Not(HasSubstr("ticket"))) << request.url;
}

TEST_F(WebViewTest, APlayerWhoStaysInTheGameHasLeftThePage) {
    ShowNews();
    // Two seconds in the game are too few to count as leaving. The sixty after them are spent away
    // and don't count either. Only the six seconds in a row after the second return end the page.
    ComeBackFor(2);
    world.SetFocused(false);
    world.StepFor(60);
    EXPECT_THAT(Heard(), IsEmpty()) << "only looked in";
    world.SetFocused(true);
    world.StepFor(6);
    EXPECT_THAT(Heard(), ElementsAre(WebState::Close));
}

TEST_F(WebViewTest, ASlowSignInOutlastsALookAtTheGameAndOtherPages) {
    ShowSignIn();
    const std::string page = PageAddress();
    // The same ten minutes would end a page like the news. A sign-in waits on, since the player
    // may only be looking up a password.
    ComeBackFor(600);
    ShowNews();
    EXPECT_THAT(Heard(), ElementsAre(WebState::Close)) << "the news";
    world.SetFocused(false);
    world.StepFor(120);
    // The return still finds its listener, although another page was asked for in between.
    Return(page, "to=orvane%3A%2F%2Fat%3Da");
    EXPECT_THAT(Heard(), ElementsAre(WebState::OrvaneAuthWebSocialLogin));
}

// Or it would keep the next player's pages out.
TEST_F(WebViewTest, APageEndsWithItsPlayer) {
    // Signing out, signing in anew and starting the SDK again each end the player's time.
    const std::function<void()> ends[] = {
        [] { OVAuth::Logout(); }, [] { OVAuth::Login(AuthPlatform::Guest, {}); },
        [] { OV::Initialize({.downloadPlatform = DownloadPlatform::APK, .bEnableAutoLogin = false}, {}); }};
    for (const auto& end : ends) {
        OVWebView::ShowTermsInfo(Listen());
        end();
        EXPECT_THAT(Heard(), ElementsAre(WebState::Fail));
        EXPECT_FALSE(OVWebView::InBrowser());
    }
}

// Only the player knows whether its tab is still there, and is asked as long as the page is open.
TEST_F(WebViewTest, APageInTheBrowserCanBeOpenedAgain) {
    int told = 0;
    const auto notice = WentToBrowser.Replace([&] { ++told; });
    ShowSignIn();
    // The notice doesn't come with the page but a moment later, when it is clear that no view of
    // our own shows it.
    world.StepFor(1);
    EXPECT_EQ(told, 1);
    // Emptied, so that an equal address below can only come from opening it again.
    const std::string address = std::exchange(web_view.address, "");
    OVWebView::OpenAgain();
    EXPECT_EQ(web_view.address, address);
    EXPECT_THAT(Heard(), IsEmpty());
    OVWebView::CloseWebView();
    EXPECT_FALSE(OVWebView::InBrowser());

    ShowSignIn();
    // The player's browser doesn't report where it goes. This event therefore shows that a view of
    // our own holds the page, and it comes before the notice is due.
    web_view.Raise({Event::Kind::Address, "https://in.test/b"});
    world.StepFor(1);
    EXPECT_EQ(told, 1) << "a view of our own stands in the game";
    EXPECT_FALSE(OVWebView::InBrowser());
}

TEST_F(WebViewTest, WithoutABrowserTheAnswerComesAtOnce) {
    struct NoBrowser : engine::InPlaceOf<engine::Browser> {
        bool Open(const std::string&) override { return false; }
    } none;
    // Takes the scripted view away, so that the page has to go to the browser, which refuses it.
    engine::PlatformStandIn<engine::WebView>() = nullptr;
    ShowSignIn();
    EXPECT_THAT(Heard(), ElementsAre(WebState::Close));
    // The page has ended already, so nothing that was waiting for it may answer a second time.
    world.StepFor(31);
    EXPECT_THAT(Heard(), IsEmpty());
}

TEST_F(WebViewTest, OnlyAViewOfOurOwnKeepsASecondPageOut) {
    ShowNews();
    // This listener notes Open whatever it hears. The Close below is thus the first page's, and
    // after the second attempt it can't be this page's.
    OVWebView::ShowWebView("https://other.test", {}, [this](WebState) { states.push_back(WebState::Open); });
    EXPECT_THAT(Heard(), ElementsAre(WebState::Close)) << "the first one: its tab may be long gone";
    EXPECT_EQ(web_view.address, "https://other.test");

    // From here the page is known to stand in our own view, where the player can see it. A further
    // page is then turned away with Close and the address stays.
    web_view.Raise({Event::Kind::Address, "https://other.test/b"});
    world.StepFor(0.1);
    ShowNews();
    EXPECT_THAT(Heard(), ElementsAre(WebState::Close)) << "the new one";
    EXPECT_EQ(web_view.address, "https://other.test");
}

TEST_F(WebViewTest, AHiddenPageComesBackTomorrow) {
    ShowNews();
    // Hides this address for the rest of the day and closes the page, which counts as Close for
    // its caller.
    engine::Service<OrvanePCWebView>::Get()->OnClickNotShowToday();
    EXPECT_THAT(Heard(), ElementsAre(WebState::Close));
    ShowNews();
    EXPECT_FALSE(web_view.Showing());
    // A page that isn't shown still answers, or the caller would wait forever.
    EXPECT_THAT(Heard(), ElementsAre(WebState::Close));
    // A tick is 100 nanoseconds, so this is 86,400 seconds: one day.
    world.clock.SetUtcTicks(world.clock.UtcTicks() + 864'000'000'000);
    ShowNews();
    EXPECT_TRUE(web_view.Showing());
}

// --- The service's pages

TEST_F(WebViewTest, TermsAreAskedForUntilTheyAreAnswered) {
    http.Answer("/DeviceTerms", [](auto&) { return ScriptedHttp::Status(204); });
    int before = 0;
    OVWebView::ShowTermsInfo([&](WebState) { ++before; });
    // Emptied to see that the next two calls open nothing, and kept to compare with what OpenAgain
    // opens.
    const std::string tab = std::exchange(web_view.address, "");
    // After a lost link the same is asked again. The player reads on in the same tab.
    OVWebView::ShowTermsInfo(Listen());
    OVWebView::ShowWebView(kNews, {}, WebViewDelegate());
    EXPECT_THAT(Heard(), IsEmpty());
    EXPECT_THAT(web_view.address, IsEmpty());
    OVWebView::OpenAgain();
    EXPECT_EQ(web_view.address, tab);
    OVWebView::CloseWebView();
    EXPECT_THAT(Heard(), ElementsAre(WebState::Fail)) << "Close would let the player in";
    // The second caller has taken the place of the first, who hears nothing of the end.
    EXPECT_EQ(before, 0);

    OVWebView::ShowTermsInfo(Listen());
    const std::string page = PageAddress();
    EXPECT_THAT(page, StartsWith("https://pages.test/terms?returnUrl="));
    Return(page, "to=orvane%3A%2F%2Fsuccess&smsagree=on");  // as a form sends it
    Wait();
    EXPECT_THAT(Heard(), ElementsAre(WebState::Success));
    // The form's "on" becomes the text "true" for the service.
    EXPECT_EQ(Json::parse(Requests("/DeviceTerms").back().body)["smsAgreement"], "true");

    OVWebView::ShowTermsInfo(Listen());
    // Looks at the list directly, as the answer must have come within the call.
    EXPECT_THAT(states, ElementsAre(WebState::Close)) << "nothing to ask";
}

TEST_F(WebViewTest, TermsWhoseMigrationFailsAreAskedAgain) {
    harness::ExpectError("no reply");
    OVTerms::SetTermsAgree();
    // The player has agreed, but the note that this was passed to the service is gone. The SDK
    // then sends the agreement again before it asks for anything.
    engine::StoredPreferences().Delete("OrvaneTermsMigrationplayer-1");
    ASSERT_TRUE(OVTerms::IsRequiredTermsMigration());
    OVWebView::ShowTermsInfo(Listen());
    Wait();
    // Nothing answers that request here, so the agreement is taken back and the page is shown.
    EXPECT_FALSE(OVTerms::IsTermsAgree());
    EXPECT_TRUE(web_view.Showing());
}

TEST_F(WebViewTest, RightsAreExplainedOnce) {
    OVURLs::ParseURL({{"accessAuthority", "https://pages.test/rights"}});
    OVWebView::ShowAccessAuthority(Listen());
    EXPECT_TRUE(web_view.Showing());
    // Closing is enough to count as having seen it. The second call answers Close without a page.
    OVWebView::CloseWebView();
    EXPECT_THAT(Heard(), ElementsAre(WebState::Close));
    OVWebView::ShowAccessAuthority(Listen());
    EXPECT_FALSE(web_view.Showing());
    EXPECT_THAT(Heard(), ElementsAre(WebState::Close));
}

TEST_F(WebViewTest, PromotionsFollowOneAnother) {
    harness::ExpectError("status 500");
    OfferTwoPromotions();
    OVWebView::ShowPromotion(Listen());
    Wait();
    EXPECT_THAT(PageAddress(), StartsWith("https://a.test?"));
    OVWebView::CloseWebView();
    // Closing the first page leads to the second, so the caller must not hear yet.
    EXPECT_THAT(Heard(), IsEmpty());
    EXPECT_THAT(PageAddress(), StartsWith("https://b.test?"));
    OVWebView::CloseWebView();
    EXPECT_THAT(Heard(), ElementsAre(WebState::Close)) << "the last one answers";

    // Without a list there is nothing to show, and the caller gets the same Close as after the
    // last page.
    http.Answer("/Promotion/ContentData", [](auto&) { return ScriptedHttp::Status(500); });
    OVWebView::ShowPromotion(Listen());
    Wait();
    EXPECT_THAT(Heard(), ElementsAre(WebState::Close));
}

TEST_F(WebViewTest, PromotionsAskedForTwiceAnswerBothCallers) {
    OfferTwoPromotions();
    int first = 0;
    OVWebView::ShowPromotion([&](WebState) { ++first; });
    Wait();
    OVWebView::ShowPromotion(Listen());
    // The second caller is answered at once and doesn't disturb the pages that are already running
    // for the first.
    EXPECT_THAT(Heard(), ElementsAre(WebState::Close));
    EXPECT_THAT(PageAddress(), StartsWith("https://a.test?"));
    // The first caller is still waiting before each of the two pages is closed, and hears once
    // after the second.
    for (int page = 0; page < 2; ++page) {
        EXPECT_EQ(first, 0);
        OVWebView::CloseWebView();
        EXPECT_THAT(Heard(), IsEmpty());
    }
    EXPECT_EQ(first, 1);
}

TEST_F(WebViewTest, PromotionsGiveWayToWhatThePlayerAsksFor) {
    OfferTwoPromotions();
    int ended = 0;
    OVWebView::ShowPromotion([&](WebState) { ++ended; });
    Wait();
    ShowNews();
    // Time enough for promotion B to follow, which would put its address in place of the news.
    Wait();
    EXPECT_EQ(web_view.address, kNews);
    EXPECT_THAT(Heard(), IsEmpty());
    EXPECT_EQ(ended, 1);
}

TEST(WebViewLocaleTest, NamesLanguageAndCountry) {
    const WebViewLocale korea(WebViewLocaleCode::ko_KR), taiwan(WebViewLocaleCode::zh_TW);
    EXPECT_EQ(korea.code + " " + korea.language + " " + korea.country, "ko-kr ko kr");
    // For Taiwan the language keeps its country, "zh-tw", where Korean is just "ko": Chinese alone
    // wouldn't say which script.
    EXPECT_EQ(taiwan.code + " " + taiwan.language + " " + taiwan.country, "zh-tw zh-tw tw");
}

}  // namespace
}  // namespace orvane
