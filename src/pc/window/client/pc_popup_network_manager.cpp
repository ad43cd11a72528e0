/*
 * Keeps a bare link to the lobby and ends the process when that link is lost. OnCreated sets the
 * process role and makes the link at once, and OnLateFrame polls it from then on. No message
 * callback is set, so what arrives goes nowhere.
 */
#include "pc/window/client/pc_popup_network_manager.h"

#include "app/text/program.h"
#include "pc/channel/link_client.h"
#include "pc/window/client/pc_table_network_manager.h"
#include "studio/debug.h"

namespace pc {

PCPopupNetworkManager::PCPopupNetworkManager() = default;
PCPopupNetworkManager::~PCPopupNetworkManager() = default;

void PCPopupNetworkManager::OnCreated() {
    app::ProcessRole::Set(session::Role::popup);
    Instance = this;
    SetupClient();
}

void PCPopupNetworkManager::SetupClient() {
    // The exchange leaves the shared LaunchToken empty, because a token serves one connection. A
    // second SetupClient would connect with an empty one.
    link_ = std::make_unique<LinkClient>(uint16_t(PCTableNetworkManager::Port),
                                         std::exchange(PCTableNetworkManager::LaunchToken, {}));
    link_->on_connected = [this] {
        isClientConnected = true;
        studio::QNDebug::Log("OnClientConnect", "GCKey[{}]", GCKey);
    };
    // Quits at once, where PCTableNetworkManager first shows a notice for some seconds.
    link_->on_lost = [] {
        studio::QNDebug::LogErr("PCPopupNetworkManager", "OnStopClient - [{}]", GCKey);
        app::ApplicationQuit();
    };
}

bool PCPopupNetworkManager::IsConnected() const { return link_ && link_->IsConnected(); }

void PCPopupNetworkManager::OnLateFrame() { link_->Poll(); }

}  // namespace pc
