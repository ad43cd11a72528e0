#include "lobby/home/lobby.h"

#include "app/game_ui_manager.h"
#include "app/signal_manager.h"
#include "lobby/home/lobby_entry.h"

namespace lobby {
namespace {

using app::ESignal;

constexpr struct {
    ESignal signal;
    void (Lobby::*slot)(const studio::QNVariant&);
} kSlots[] = {{ESignal::UpdateGold, &Lobby::slot_OnUpdateGold},
              {ESignal::UpdateNickname, &Lobby::slot_OnUpdateNickname},
              {ESignal::UpdateUserImage, &Lobby::slot_OnUpdateUserImage},
              {ESignal::UpdateFlag, &Lobby::slot_OnUpdateFlag}};

}  // namespace

void Lobby::OnCreated() {
    initData();
    app::GameUIManager::Instance()->SetLobby(this);
    LobbyEntry::Instance();  // from now on it hears when the lobby is entered
}

void Lobby::OnShown() {
    for (const auto& row : kSlots) app::SignalManager::Instance()->AddListener(row.signal, this, row.slot);
}

void Lobby::OnHidden() {
    if (!app::SignalManager::Exists()) return;
    for (const auto& row : kSlots) app::SignalManager::Instance()->RemoveListener(row.signal, this, row.slot);
}

}  // namespace lobby
