// How long a player who was here before waits for the lobby, and for what. The login's own pauses don't
// count: the game's time runs so fast that they are nearly nothing, while servers and work take as long as
// ever.
#include "benchmarks/bench.h"
#include "client/game/game.h"
#include "client/game/self_player.h"
#include "engine/base/files.h"
#include "engine/base/log.h"
#include "engine/platform/scripted.h"
#include "login/login_manager.h"
#include "login/scene_manager.h"
#include "sandbox/server/server_thread.h"

namespace bench {
namespace {

using Clock = std::chrono::steady_clock;

constexpr double kFaster = 50;

struct Start {
    double seconds = 0;
    std::map<std::string, double> steps;  // seconds in each state of the login
};

double Since(Clock::time_point start) { return std::chrono::duration<double>(Clock::now() - start).count(); }

Start Play(const std::string& server) {
    Start result;
    const Clock::time_point start = Clock::now();
    engine::World world;
    engine::Ui ui(world);
    engine::UiDriver driver(world, ui);
    client::PagesUnseen pages;
    client::Game game(server);
    world.LoadScene(client::Game::kFirstScene);
    Clock::time_point last = start;
    client::PlayUntil("LobbyHome", world, driver, [&] {
        const double passed = Since(last);
        last = Clock::now();
        result.steps[packets::ToText(app::LoginManager::Instance()->GetState())] += passed;
        world.Step(passed * kFaster);
    });
    result.seconds = Since(start);
    world.Quit();
    return result;
}

const Start& Measured() {
    static const Start measured = [] {
        const engine::TempFolder folder;
        setenv("XDG_DATA_HOME", folder.Path().c_str(), 1);
        engine::SetLogWritten(false);
        engine::ScriptedKeyStore key_store;  // the desktop's would keep a key of each run
        sandbox::ServerThread server;
        const std::string address = server.WebAddress().substr(std::strlen("http://"));
        Play(address);  // for the first time, with a question or two
        return Play(address);
    }();
    return measured;
}

const Measurement total("start.lobby_s", [] { return Measured().seconds; });

// Where the time goes.
const std::vector<Measurement> steps = [] {
    std::vector<Measurement> all;
    for (const std::string state :
         {"Start_Intro", "Download_Config", "WebCall_Config", "OrvaneInit", "Check_WebConfig",
          "Download_AssetBundle", "LS_Connect", "LS_SendData", "LS_Login", "Change_LobbyScene"})
        all.emplace_back("start." + state + "_s", [state] {
            const auto& steps = Measured().steps;
            return steps.contains(state) ? steps.at(state) : 0;
        });
    return all;
}();

}  // namespace
}  // namespace bench
