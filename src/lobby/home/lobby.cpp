/*
 * Does the work that the lobbies share: registers the lobby as the current one, ties its slots to
 * the app's signals, and reports pages that no browser could open. The signals and the browser
 * event are connected in OnShown and released in OnHidden, so a hidden lobby doesn't react to
 * them.
 */
#include "lobby/home/lobby.h"

#include "app/config/form_post.h"
#include "app/game_ui_manager.h"
#include "app/signal_manager.h"
#include "engine/platform/no_browser.h"
#include "lobby/home/lobby_entry.h"
#include "ui/popup/popup_manager.h"

namespace lobby {
namespace {

using app::ESignal;

// Adding and removing both walk this table, so a signal added here is also released.
constexpr struct {
    ESignal signal;
    void (Lobby::*slot)(const studio::QNVariant&);
} kSlots[] = {{ESignal::UpdateGold, &Lobby::slot_OnUpdateGold},
              {ESignal::UpdateNickname, &Lobby::slot_OnUpdateNickname},
              {ESignal::UpdateUserImage, &Lobby::slot_OnUpdateUserImage},
              {ESignal::UpdateFlag, &Lobby::slot_OnUpdateFlag}};

}  // namespace

void Lobby::OnCreated() {
    // The derived lobby sets up its data before others can find it through the UI manager.
    initData();
    app::GameUIManager::Instance()->SetLobby(this);
    LobbyEntry::Instance();  // from now on it hears when the lobby is entered
}

void Lobby::OnShown() {
    engine::NoBrowser.Add(this, &Lobby::OnNoBrowser);
    for (const auto& row : kSlots) app::SignalManager::Instance()->AddListener(row.signal, this, row.slot);
}

void Lobby::CountNewMessages(std::function<void(int count)> done) {
    if (!IsActive()) return;
    app::PostFormAsPlayer(app::WebService::user, 10, {}, this, [done](const app::FormReply& reply) {
        // A failed request leaves done uncalled, so the caller keeps its former count.
        if (reply) done(int(reply.Number("new")));
    });
}

// The address isn't shown: it may hold the player's ticket.
void Lobby::OnNoBrowser(const engine::UnopenedPage& page) {
    ui::PopupManager::Instance()->ShowToastPopup(engine::Terms::Text("intro_no_browser"), 2.5,
                                                 app::Toast::Icon::Fail);
    page.give_up();
}

void Lobby::OnHidden() {
    engine::NoBrowser.Remove(this, &Lobby::OnNoBrowser);
    // At shutdown the signal manager can be gone before the lobby, and then there is nothing to
    // remove the slots from.
    if (!app::SignalManager::Exists()) return;
    for (const auto& row : kSlots) app::SignalManager::Instance()->RemoveListener(row.signal, this, row.slot);
}

}  // namespace lobby
