/*
 * Plays the login from start to lobby against the sandbox and breaks it on the way: links drop,
 * the server moves or falls silent, web answers are missing or senseless. A test sets the trouble
 * through Scenario or web_fault, lets the run go on, and waits for the text the player is told or
 * the scene he reaches. Trouble for the login itself is set before the run takes its first frame.
 */
#include "app/account/account_manager.h"
#include "app/config/game_config.h"
#include "net/session/network_manager.h"
#include "tests/harness/log/errors.h"
#include "tests/login/login_test.h"

namespace app {
namespace {

using ui::SceneType;

TEST_F(LoginTest, GuestsComeInAndStraightBackIn) {
    run->SignInAsGuest();
    ASSERT_TRUE(run->ComesTo(SceneType::Lobby));
    const int64_t player = AccountManager::Instance()->userNumber;
    // Without this, two runs that both failed to get a number could agree on 0.
    EXPECT_GT(player, 0);

    StartAgain();
    // No button is pressed this time: the second run has to sign in with what the first one
    // stored.
    ASSERT_TRUE(run->ComesTo(SceneType::Lobby));
    EXPECT_EQ(AccountManager::Instance()->userNumber, player);
}

// Before signing in, the way back leads to the buttons again; in the lobby, the player stays there.
TEST_F(LoginTest, ALostLinkComesBack) {
    ASSERT_TRUE(run->Offers("_goGuestButton"));
    Scenario("drop links");
    EXPECT_TRUE(run->Says("reconnect_done"));
    run->Wait(2);
    run->SignInAsGuest();
    ASSERT_TRUE(run->ComesTo(SceneType::Lobby));

    const auto network = session::NetworkManager::Instance();
    const int port = GameConfig::Current().lsPort;
    // Nothing can be reached at port 1, so in that round the client has to learn the server's port
    // anew before it can link.
    for (const int known_port : {port, 1}) {  // the server may have moved
        run->Wait(2);
        GameConfig::Current().lsPort = known_port;
        Scenario("drop links");
        // The loss has to be seen first; otherwise the next condition could hold at once on the
        // link that is about to break.
        EXPECT_TRUE(run->Until([&] { return network->_relogin; }));
        EXPECT_TRUE(run->Until([&] { return network->IsLsConnected() && !network->_relogin; }));
    }
    // Lost again at once. At the server's old place, somebody listens who never answers.
    Scenario("link silent\ndrop links");
    EXPECT_TRUE(run->Until([&] { return network->_relogin; }));
    run->Wait(2);
    GameConfig::Current().lsPort = 1;
    Scenario("link normal");
    EXPECT_TRUE(run->Until([&] { return network->IsLsConnected() && !network->_relogin; }));
    EXPECT_EQ(SceneManager::Instance()->GetCurrentSceneType(), SceneType::Lobby);
}

TEST_F(LoginTest, WithoutANetworkThePlatformIsNotBlamed) {
    device.facts.address.clear();
    // The same fault alone is told as krv_common_e_gsc in the table further down; with no network
    // address, the message is the other one.
    web_fault = WebFault{"/Urlist", 0};
    EXPECT_TRUE(run->Says("krv_common_f_gsc"));
}

// The server answers after all while the player is asked whether to try again.
TEST_F(LoginTest, ALateAnswerTakesTheQuestionBack) {
    for (const bool pc : {false, true}) {
        ProcessRole::isMultiClient = pc;  // there, only the login itself asks
        Scenario("link silent");
        StartAgain();
        EXPECT_TRUE(run->Says("network_delay_error"));
        Scenario("link normal");
        // Nothing is pressed, so the late answer alone must bring the login to its buttons and
        // take the question away.
        EXPECT_TRUE(run->Until([&] { return run->screen.Shows("_goGuestButton"); }));
        run->Wait(1);
        EXPECT_FALSE(run->screen.ShowsText(engine::Terms::Text("network_delay_error"))) << pc;
    }
    ProcessRole::isMultiClient = false;
}

// Each step of the login is answered wrongly or not at all. The player is told, and gets in by trying again.
TEST_F(LoginTest, WhateverGoesWrongIsToldAndCanBeTriedAgain) {
    for (const char* error : {"game configuration:1", "/conf:1", "NetworkManager.Initialize"})
        harness::ExpectError(error);
    const std::string nonsense = "nonsense", platform = "/Urlist";
    // A row breaks either a web answer or the lobby server. Failures of /conf are told as
    // krv_common_f_gsc, those of /Urlist and /SecretKey as krv_common_e_gsc, those of the lobby
    // server as network_delay_error.
    const struct {
        std::optional<WebFault> web;
        const char* lobby_server;
        const char* term;
    } faults[] = {
        {WebFault{"/conf", 0}, "", "krv_common_f_gsc"},
        {WebFault{"/conf", 200, nonsense}, "", "krv_common_f_gsc"},
        {WebFault{"/conf", 200, R"({"result":0,"ls_port":"none"})"}, "", "krv_common_f_gsc"},
        {WebFault{"/conf", 0, "", 2}, "", "krv_common_f_gsc"},
        {WebFault{platform, 0}, "", "krv_common_e_gsc"},
        {WebFault{platform, 200, nonsense}, "", "krv_common_e_gsc"},
        {WebFault{"/SecretKey", 200, R"({"EncKey":"x","IVKey":"y"})"}, "", "krv_common_e_gsc"},
        {{}, "link silent", "network_delay_error"},
        {{}, "reply Check_Version never", "network_delay_error"},
        {{}, "reply Check_Version code -1116", "network_delay_error"},
        {{}, "reply Make_TK never", "network_delay_error"},
        {{}, "reply Get_Config code -1116", "network_delay_error"},
        {{}, "reply CONN_Login never", "network_delay_error"},
    };
    // Gives the device an account, so that each start below goes through the login without the
    // guest button.
    run->SignInAsGuest();
    ASSERT_TRUE(run->ComesTo(SceneType::Lobby));
    const auto in_lobby = [] { return SceneManager::Instance()->GetCurrentSceneType() == SceneType::Lobby; };
    for (const auto& fault : faults) {
        SCOPED_TRACE(fault.web ? fault.web->address + fault.web->body : fault.lobby_server);
        web_fault = fault.web;
        Scenario(fault.lobby_server);
        StartAgain();
        const bool told = run->Until([&] {
            run->PressIfShown("btn_single");  // an error by itself, before the question
            return run->screen.ShowsText(engine::Terms::Text(fault.term));
        });
        EXPECT_TRUE(told) << packets::ToText(LoginManager::Instance()->GetState());

        web_fault.reset();
        Scenario("link normal");
        const bool got_in = run->Until([&] {
            run->PressIfShown("btn_DualType_Right");
            return in_lobby();
        });
        EXPECT_TRUE(got_in) << packets::ToText(LoginManager::Instance()->GetState());
    }
}

}  // namespace
}  // namespace app
