#pragma once

#include "engine/ui/text.h"
#include "lobby/home/lobby_base.h"
#include "ui/popup/base_popup.h"
#include "ui/popup/opener.h"

namespace ui {
namespace PopupType {
inline const PopupKind LobbyMenu{188, "LobbyMenu", {.keeps_animation = true}};
}
inline const Opener ShowLobbyMenuPopup{PopupType::LobbyMenu, "Lobby/LobbyMenuPopup"};
}  // namespace ui

namespace lobby {

// The small menu behind the header's button. It shows how things were when it was opened.
class LobbyMenuPopup : public ui::InstantiatePopup {
public:
    bool ShowPopup() override;

private:
    using Page = LobbyBase::E_LOBBY_TYPE;

    void OnClickHandHistory();
    void OnClickFriend();
    void OnClickInbox();
    void OnClickSetting();
    void OnClickTransfer();
    void OnClickExchange();
    void OnClickAdReward();
    template <class Opener>
    void GoTo(Page page, const Opener& open);

    engine::Ref<engine::Object> _button_transfer, _button_exchange;
    engine::Ref<engine::Object> _badge_friend, _badge_inbox;
    engine::Ref<engine::Text> _text_friend, _text_inbox;
    EXPOSE(LobbyMenuPopup, _button_transfer, _button_exchange, _badge_friend, _badge_inbox, _text_friend,
           _text_inbox, OnClickHandHistory, OnClickFriend, OnClickInbox, OnClickSetting, OnClickTransfer,
           OnClickExchange, OnClickAdReward)
};

}  // namespace lobby
