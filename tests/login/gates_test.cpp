// What keeps players out: maintenance and old versions.
#include "engine/base/crypto.h"
#include "engine/data/encoding.h"
#include "login/login_controller.h"
#include "net/session/network_manager.h"
#include "tests/harness/log/errors.h"
#include "tests/harness/play_test.h"
#include "tests/login/login_test.h"
#include "tests/ui/content/scripted_installer.h"

namespace app {
namespace {

using ui::SceneType;

TEST_F(LoginTest, MaintenanceKeepsPlayersOutFromItsFirstMomentUntilItsLast) {
    // The two numbers in a scenario are the beginning and the end in seconds from now, and the
    // words after them are the text. An end of 0 is already over. The device's clock mustn't
    // matter: a minute behind doesn't prolong maintenance, and a day ahead doesn't end it.
    const struct {
        const char* scenario;
        bool closed;
        int64_t device_ahead = 0;  // its clock, by so many seconds
    } cases[] = {{"maintenance file -60 60 New felt", true},
                 {"maintenance file 60 120 New felt", false},
                 {"maintenance file -120 0 New felt", false},
                 {"maintenance file -120 0 New felt", false, -60},
                 {"maintenance file -60 60 New felt", true, 86'400},
                 {"maintenance service -60 60 New felt", true},
                 {"maintenance service -60 60", false}};  // without a text, this device may come in
    for (const auto& c : cases) {
        SCOPED_TRACE(c.scenario);
        // Ends what the case before has set up, since the service lives on from one case to the
        // next.
        Scenario("maintenance over");
        Scenario(c.scenario);
        StartAgain();
        // A second has 10,000,000 ticks, so -60 puts the clock back by 600,000,000. It is set
        // after the start because the clock belongs to the run's world.
        run->world.clock.SetUtcTicks(run->world.clock.UtcTicks() + c.device_ahead * 10'000'000);
        // Waits for either outcome, the announcement or the login, so that a wrong one shows in
        // the next check and not as a wait in vain.
        EXPECT_TRUE(run->Until([&] {
            return run->screen.Shows("_textMaintenanceTime") || run->screen.Shows("_goGuestButton");
        }));
        EXPECT_EQ(run->screen.Shows("_textMaintenanceTime"), c.closed);
        if (!c.closed) continue;
        EXPECT_EQ(run->screen.TextOf("_textMaintenanceMsg"), "New felt");
        run->PressIfShown("btn_ok");
        // There is nothing else to do here than to leave, so confirming the message ends the
        // program.
        EXPECT_TRUE(run->world.QuitRequested());
    }
}

TEST_F(LoginTest, AnAnnouncementWithoutReadableDatesOffersAnotherTry) {
    Scenario("maintenance service -60 60 New felt");
    web_fault =
        WebFault{"/conf", 200, R"({"result":0,"down_start":"soon","down_end":"later","txt":"Soon"})", 2};
    StartAgain();
    EXPECT_TRUE(run->Until([&] { return run->screen.ShowsText("Soon"); }));
    // The service is put in order before the button is pressed, because the press is what starts
    // the second try.
    Scenario("maintenance over");
    web_fault.reset();
    run->PressIfShown("btn_DualType_Right");
    EXPECT_TRUE(run->Offers("_goGuestButton"));
}

TEST_F(LoginTest, WhoMayStayPlaysOnWhenMaintenanceBegins) {
    run->SignInAsGuest();
    ASSERT_TRUE(run->ComesTo(SceneType::Lobby));
    // Kept for comparison: the state must stay whatever it was after signing in.
    const LoginState state = LoginManager::Instance()->GetState();
    // Without a text this device may stay, just as it may come in. The same maintenance with a
    // text, further down, puts the player out.
    Scenario("maintenance now -1 60");
    run->Wait(3);
    EXPECT_EQ(LoginManager::Instance()->GetState(), state);
    EXPECT_TRUE(session::NetworkManager::Instance()->IsLsConnected());
    EXPECT_FALSE(run->screen.Shows("_textMaintenanceTime"));

    Scenario("maintenance now -1 60 New felt");
    EXPECT_TRUE(run->Until([&] { return run->screen.Shows("_textMaintenanceTime"); }));
}

TEST_F(LoginTest, OldVersionsHaveToUpdateAndOlderOnesMayWait) {
    // The first half needs a program older than 1.0.0, and the second needs one that 0.9.0 doesn't
    // shut out. Its version therefore has to lie between the two, and these numbers have to move
    // along with it.
    Scenario("update forced 1.0.0");
    StartAgain();
    ASSERT_TRUE(run->Offers("btn_update"));
    EXPECT_FALSE(run->screen.Shows("btn_skip"));
    run->screen.Press("btn_update");
    run->Wait(0.1);
    EXPECT_THAT(browser.opened, testing::ElementsAre(server.WebAddress() + "/store"));
    EXPECT_TRUE(run->screen.Shows("btn_update")) << "there is no way on without it";

    // Lowers the forced version first. As long as 1.0.0 is forced, there is no way to skip.
    Scenario("update forced 0.9.0");
    Scenario("update recommended 1.0.0");
    StartAgain();
    ASSERT_TRUE(run->Offers("btn_skip"));
    run->screen.Press("btn_skip");
    EXPECT_TRUE(run->Offers("_goGuestButton"));
}

// The same gates on a PC. The helpers for the screen are members here, so the test calls them
// without a run.
class PcGatesTest : public harness::PcPlayTest {};

TEST_F(PcGatesTest, WithoutALauncherTheNewVersionIsDownloadedByHand) {
    // Takes the place of the real browser and has to exist before the button is pressed, so that
    // the address ends up in its list.
    engine::ScriptedBrowser browser;
    Scenario("update forced 1.0.0");
    Restart();
    Press("btn_update", 20);
    Wait(0.1);
    EXPECT_THAT(browser.opened, testing::ElementsAre(testing::EndsWith("/store")));
    EXPECT_TRUE(Sees("btn_update"));
}

TEST_F(LoginTest, WhereTheServiceVouchesForAPackageTheProgramInstallsIt) {
    harness::ExpectError("no answer to GET /new.apk");
    ScriptedInstaller installer;
    const std::string package = server.WebAddress() + "/new.apk";
    // The hash is taken from the very bytes that the download delivers below, so the two texts
    // have to change together. The doubled braces are how fmt writes a single one.
    const std::string reply = fmt::format(R"({{"result":0,"url":"{}","sha256":"{}"}})", package,
                                          engine::ToHex(engine::Sha256("version 2")));
    // Only requests whose body begins with "p=10&" get the reply with the package. Others to the
    // same address are passed on to the usual answers, without which the start wouldn't get this
    // far.
    http.Answer("/conf", [=, this](const engine::HttpRequest& request) {
        const bool asks = request.body.starts_with("p=10&");
        return asks ? engine::ScriptedHttp::Status(200, reply) : Answer(request);
    });
    http.Answer("/new.apk", "version 2");
    Scenario("update forced 1.0.0");
    StartAgain();
    ASSERT_TRUE(run->Offers("btn_update"));
    run->screen.Press("btn_update");
    EXPECT_TRUE(run->Until([&] { return !installer.installed.empty(); }));
    // Time enough for a second installation or for the login to go on, neither of which may
    // happen. The list must still hold exactly one package.
    run->Wait(30);
    EXPECT_THAT(installer.installed, testing::ElementsAre("version 2"));
    EXPECT_TRUE(run->screen.Shows("_funcButton")) << "the login doesn't go on behind it";
    // The store page is the way for a service that names no package, so the browser stays unused
    // here.
    EXPECT_TRUE(browser.opened.empty());
}

// The popup that reconnects goes on trying, and has to go when the service is back.
TEST_F(LoginTest, ARefusingServiceIsAskedAgainByItself) {
    harness::ExpectError("game configuration:1");
    web_fault = WebFault{"/conf", 200, R"({"result":5})"};
    StartAgain();
    EXPECT_TRUE(run->Says("reconnect_trying"));
    // From here the service answers again. Nothing is pressed, so the login can appear only if the
    // program asks by itself.
    web_fault.reset();
    EXPECT_TRUE(run->Offers("_goGuestButton"));
    // A popup that was left trying would report its failure within this time and cover the login.
    run->Wait(20);
    EXPECT_TRUE(run->screen.Shows("_goGuestButton"));
    EXPECT_FALSE(run->screen.ShowsText(engine::Terms::Text("reconnect_failed")));
}

}  // namespace
}  // namespace app
