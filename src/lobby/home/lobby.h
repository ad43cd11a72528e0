#pragma once

#include "app/screens.h"
#include "studio/variant.h"

namespace engine {
struct UnopenedPage;
}

namespace lobby {

// What all lobbies have in common: that of phones, the older one, and the PC program's. The one that was
// created last is the current one; screens ask for the kind that they need:
//
//     if (const auto lobby = app::GameUIManager::Instance()->GetLobby<LobbyBase>()) lobby->...
class Lobby : public app::LobbyScreen {
public:
    virtual void initData() {}
    virtual void refresh() {}  // the server's answer to AskForLobbyInfo has come
    virtual void UpdateDiamond(int64_t /*diamond*/) {}
    virtual void UpdateLumbraCash(int64_t /*cash*/) {}
    virtual void RefreshMessageCount() {}
    virtual void slot_OnUpdateGold(const studio::QNVariant&) {}
    virtual void slot_OnUpdateNickname(const studio::QNVariant&) {}
    virtual void slot_OnUpdateUserImage(const studio::QNVariant&) {}
    virtual void slot_OnUpdateFlag(const studio::QNVariant&) {}

    // Derived ones call these first.
    void OnCreated() override;
    void OnShown() override;
    void OnHidden() override;

protected:
    // Asks how many private messages are new. Nothing while the lobby is hidden, or when that fails.
    void CountNewMessages(std::function<void(int count)> done);

private:
    void OnNoBrowser(const engine::UnopenedPage& page);
    EXPOSE(Lobby)
};

}  // namespace lobby
