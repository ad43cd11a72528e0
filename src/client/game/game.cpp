/*
 * Sets up a phone or one process of the PC program and serves the popups as their host. Both
 * constructors go through Join, which settles the server addresses, registers the host and calls
 * up the managers; the PC's lobby then opens its window and its network manager. Whether desktop_
 * is set decides the first scene. PagesUnseen stands apart and plays the part of a web view by
 * reporting success.
 */
#include "client/game/game.h"

#include "app/config/deployment.h"
#include "app/config/game_config.h"
#include "app/process_role.h"
#include "commands/command_manager.h"
#include "commands/host/client_host.h"
#include "commands/pc_windows.h"
#include "engine/base/files.h"
#include "engine/base/main_queue.h"
#include "engine/store/preferences.h"
#include "lobby/home/partner_pages.h"
#include "login/login_manager.h"
#include "login/scene_manager.h"
#include "net/packets/lobby/system/balance_and_profile.h"
#include "net/session/network_manager.h"
#include "net/session/send.h"
#include "pc/link/messages/lifetime.h"
#include "pc/lobby/frame/pc_lobby_window.h"
#include "pc/lobby/frame/program_desktop.h"
#include "pc/lobby/server/pc_lobby_network_manager.h"
#include "pc/window/client/pc_table_network_manager.h"
#include "pc/window/start/scene_selecter.h"
#include "platform_sdk/core/ov_utils.h"
#include "studio/debug.h"
#include "table/model/table_info_manager.h"
#include "ui/openers/general.h"

namespace client {
namespace {

// Without a server, each address comes from the deployment's settings; with one, the path is put
// behind it. The "{0}" is passed on unfilled, and the time and telemetry addresses are then the
// bare server.
void FindPlatform(const std::string& server) {
    const auto address = [&](const char* name, const std::string& path) {
        return server.empty() ? app::DeploymentSetting("platform", name) : server + path;
    };
    orvane::OrvaneSharedSettings& settings = orvane::OVUtils::OrvaneSettings();
    settings.ConfigUrl = address("addresses", "/orvane-client-config-url-list/{0}/Urlist");
    settings.ConfigCDNUrl = address("addresses_elsewhere", "/orvane-client-config-url-list/{0}/Urlist");
    settings.TimeServiceUrl = address("time", "");
    settings.TelemetryUrl = address("telemetry", "");
    // A line for each request, and a "warning" for each page that has loaded.
    settings.VisibleOrvaneTraceLog = settings.VisibleOrvaneTraceWarning = studio::QNDebug::showLog;
}

}  // namespace

Game::Game(const std::string& server) {
    // The role comes before Join, which asks whether this process is a child.
    app::ProcessRole::Set(session::Role::phone);
    phone_.emplace();
    Join(server);
}

Game::Game(const std::string& server, const pc::StartArguments& arguments, pc::Desktop& desktop)
    : desktop_(std::make_unique<pc::ProgramDesktop>(desktop)) {
    pc::SceneSelecter::SetArguments(arguments);
    Join(server);
    // What follows is for the lobby's process; the other windows are done here.
    if (!app::ProcessRole::IsLobby()) return;
    // The size is taken only if both sides are positive, so 1280 x 0 changes neither. It has to be
    // set before the window is created and opened.
    if (arguments.size.width > 0 && arguments.size.height > 0) {
        pc::PCLobbyWindow::Width = arguments.size.width;
        pc::PCLobbyWindow::Height = arguments.size.height;
    }
    pc::PCLobbyWindow::Create()->Open();
    pc::PCLobbyNetworkManager::Create();
}

const char* Game::FirstScene() const { return desktop_ ? pc::SceneSelecter::kScene : kFirstScene; }

// `server` comes without a scheme, which is put in front here. If it is empty, the host isn't
// changed, and store_ and ads_ stay empty.
void Game::Join(const std::string& server) {
    const std::string root = server.empty() ? "" : "http://" + server;
    if (!root.empty()) {
        app::GameConfig::Current().UseHost(root);
        store_.emplace(root);
        ads_.emplace(root);
        lobby::PartnerPages::GetSettings().ad_unit = "stand-in/advert/lobby";
    }
    FindPlatform(root);
    ui::SetPopupHost(this);
    // The returned managers aren't used here; the calls are made for their effect. A child process
    // leaves out the login manager.
    commands::ClientHost::Instance();
    commands::CommandManager::Instance();
    if (!app::ProcessRole::IsChild()) app::LoginManager::Instance();
}

// Withdraws the pointer given in Join, before the members are destroyed, so no popup can reach a
// host that is gone.
Game::~Game() { ui::SetPopupHost(nullptr); }

void Game::ForgetPlayer() {
    engine::StoredPreferences().DeleteAll();
    std::error_code error;
    // With the error code, a failure to remove the file doesn't throw, and a missing file is no
    // error at all.
    std::filesystem::remove(engine::DataFolder() / "login_history.json", error);
}

int Game::OpenTables() const {
    // Where there are no lobby windows to ask, this process's own tables are counted.
    const auto* windows = commands::PcWindows::OfLobby();
    return windows ? windows->OpenTables() : table::TableInfoManager::Instance()->GetTableCount();
}

ui::SceneType Game::Scene() const { return app::SceneManager::Instance()->GetCurrentSceneType(); }
void Game::RetryLogin() { app::LoginManager::Instance()->Retry(); }

// What goes out is a balance request, and its answer isn't awaited here.
void Game::AskForSign() { session::SendQuietly(packets::P_Get_Balance_REQ()); }

void Game::Reconnect() {
    // A child sends the request on as a message; any other process treats its own link as lost.
    if (app::ProcessRole::IsChild()) return pc::PCTableNetworkManager::Send(pc::P_Reconnect_REQ_PC{});
    session::WayBack::Instance()->OnLinkLost();
}

void PagesUnseen::Show(const std::string& address, Listener listener) {
    // Posted, so that Show has returned before the listener hears of anything. The address is
    // copied because the caller's string may be gone by then.
    engine::PostToMain([address, listener = std::move(listener)] {
        listener({Event::Kind::Loaded, address});
        listener({Event::Kind::Address, "orvane://success"});
    });
}

}  // namespace client
