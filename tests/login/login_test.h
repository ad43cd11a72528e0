/*
 * Runs the game client and the sandbox server in one process, on time that moves when a test steps
 * it. LoginTest owns what outlives a program start: data folder, scripted device and web, server
 * and links. GameRun is one such start, built over them and replaced by StartAgain, so a later run
 * finds what an earlier one stored. Wait and Until work by stepping Frame, which moves both clocks
 * and lets messages through. Web requests end in Answer, which gives the fault a test has set or
 * the sandbox's own reply.
 */
#pragma once

#include <gmock/gmock.h>

#include <asio/io_context.hpp>

#include "app/config/game_config.h"
#include "client/game/game.h"
#include "engine/base/files.h"
#include "engine/base/log.h"
#include "engine/content/background.h"
#include "engine/content/terms.h"
#include "engine/data/dates.h"
#include "engine/http/scripted_http.h"
#include "engine/platform/scripted.h"
#include "engine/store/preferences.h"
#include "engine/ui/driver.h"
#include "login/login_manager.h"
#include "login/scene_manager.h"
#include "net/transport/in_process_links.h"
#include "sandbox/scenario/words.h"
#include "sandbox/server/server.h"
#include "tests/sandbox/web/bridge.h"

namespace app {

// One run of the game against a sandbox, from its first scene.
class GameRun {
public:
    GameRun(sandbox::Server& server, asio::io_context& io, transport::InProcessLinks& links)
        : server_(server), io_(io), links_(links), game_(server.WebAddress().substr(std::strlen("http://"))) {
        // Both clocks start at the same time and then take the same 16 ms steps, so client and
        // server agree on the date.
        world.clock.SetUtcTicks(engine::TicksSinceYear1(engine::FromUnixSeconds(server.world.clock.Utc())));
        world.LoadScene(client::Game::kFirstScene);
    }
    ~GameRun() { world.Quit(); }

    // What is sent in one has arrived before the next.
    void Frame() {
        constexpr std::chrono::milliseconds kFrame{16};
        server_.world.clock.Step(kFrame);
        // Takes the server's messages of this step to the client before its frame; the second call
        // takes the client's replies back.
        Exchange();
        world.Step(std::chrono::duration<double>(kFrame).count());
        Exchange();
    }
    void Wait(double seconds) {
        for (const double end = world.clock.RealTime() + seconds; world.clock.RealTime() < end;) Frame();
    }
    // Until it holds, for a minute at most. Answers whether it does.
    bool Until(const std::function<bool()>& holds) {
        // The condition is asked before the first frame, so one that already holds costs no time.
        // The minute is stepped time.
        for (const double end = world.clock.RealTime() + 60; !holds();) {
            if (world.clock.RealTime() > end) return false;
            Frame();
        }
        return true;
    }
    bool ComesTo(ui::SceneType scene) {
        return Until([=] { return SceneManager::Instance()->GetCurrentSceneType() == scene; });
    }
    bool Offers(const char* button) {
        const bool shown = Until([&] { return screen.Shows(button); });
        Wait(0.5);  // it may still be moving
        return shown;
    }
    bool Says(std::string_view term) {
        return Until([&] { return screen.ShowsText(engine::Terms::Text(term)); });
    }
    void PressIfShown(const char* button) {
        if (!screen.Shows(button)) return;
        Wait(0.5);
        // Asked again, since the button may have gone during the half second.
        if (screen.Shows(button)) screen.Press(button);
        Wait(0.5);
    }
    void SignInAsGuest() {
        // A failed assertion leaves this function but not the test that called it.
        ASSERT_TRUE(Offers("_goGuestButton"));
        screen.Press("_goGuestButton");
        ASSERT_TRUE(Offers("btn_DualType_Right"));
        screen.Press("btn_DualType_Right");
    }

private:
    void Exchange() {
        while (io_.poll() + links_.Poll() > 0) continue;
    }

    sandbox::Server& server_;
    asio::io_context& io_;
    transport::InProcessLinks& links_;

public:
    engine::World world;
    engine::Ui ui{world};
    engine::UiDriver screen{world, ui};

private:
    client::Game game_;
};

class LoginTest : public testing::Test {
protected:
    LoginTest() {
        http.Answer("http", [this](const auto& request) { return Answer(request); });
        setenv("XDG_DATA_HOME", folder.Path().c_str(), 1);
        engine::SetLogWritten(false);
        engine::KeepBackgroundOnMain(true);  // stepped time would outrun other threads
        engine::StoredPreferences().DeleteAll();
        GameConfig::Current() = GameConfig();
        // Comes last, as the game loads its first scene here and must find the folder, the
        // preferences and the configuration already reset.
        run.emplace(server, io, links);
    }
    ~LoginTest() override {
        run.reset();
        engine::KeepBackgroundOnMain(false);
    }
    // The program is closed and opened again.
    void StartAgain() {
        run.reset();
        run.emplace(server, io, links);
    }
    void Scenario(const std::string& text) { sandbox::RunScenario(server.world, text, "test"); }
    // What the sandbox answers, but at once; or else what stands here by a part of the address.
    struct WebFault {
        std::string address;
        int status = 200;  // 0: no answer
        std::string body;
        int after = 0;  // so many requests that are answered as usual
    };
    std::optional<WebFault> web_fault;
    engine::HttpReply Answer(const engine::HttpRequest& request) {
        const std::string path = request.url.substr(server.WebAddress().size());
        // Requests to other addresses do not count down. With after = 2, two to the faulty address
        // are answered as usual, and the third and later ones get the fault.
        if (web_fault && path.find(web_fault->address) != path.npos && web_fault->after-- <= 0)
            return engine::ScriptedHttp::Status(web_fault->status, web_fault->body);
        return sandbox::AnswerAtOnce(server.world, request);
    }

    engine::TempFolder folder;
    engine::ScriptedDevice device;
    engine::ScriptedKeyStore key_store;
    engine::ScriptedBrowser browser;
    client::PagesUnseen pages;
    asio::io_context io;
    sandbox::Server server{io, {}};
    // A port other than the server's own is refused with -1, which is how a test can send the
    // client to a wrong place.
    transport::InProcessLinks links{
        [this](int port) { return port == server.links.port() ? server.links.ConnectInProcess() : -1; }};
    engine::ScriptedHttp http;
    std::optional<GameRun> run;
};

}  // namespace app
