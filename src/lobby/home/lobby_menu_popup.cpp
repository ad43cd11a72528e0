#include "lobby/home/lobby_menu_popup.h"

#include "app/data_manager.h"
#include "app/game_ui_manager.h"
#include "app/inbox_counters.h"
#include "lobby/home/ad_reward_popup.h"
#include "lobby/home/gold_transfer.h"
#include "lobby/home/partner_pages.h"
#include "net/packets/lobby/system/limits.h"
#include "ui/openers/general.h"
#include "ui/openers/people.h"
#include "ui/openers/tables.h"
#include "ui/popup/popup_class.h"

namespace lobby {
namespace {

const ui::PopupClass<LobbyMenuPopup> lobby_menu_popup_row(ui::PopupType::LobbyMenu);

engine::Ref<LobbyBase> TheLobby() { return app::GameUIManager::Instance()->GetLobby<LobbyBase>(); }

void ShowCount(const engine::Ref<engine::Object>& badge, const engine::Ref<engine::Text>& text, int count) {
    if (badge) badge->SetActive(count > 0);
    text->SetNumber(count);
}

}  // namespace

bool LobbyMenuPopup::ShowPopup() {
    const TransferConditions transfers = LastConditions();
    if (_button_transfer) _button_transfer->SetActive(!transfers || transfers->view);
    if (_button_exchange) _button_exchange->SetActive(false);
    ShowCount(_badge_friend, _text_friend, app::DataManager::Instance()->_friendMessageAlramCount);
    ShowCount(_badge_inbox, _text_inbox, app::InboxCounters::Instance()->_inboxAlramCount);
    return InstantiatePopup::ShowPopup();
}

// --- Pages

template <class Opener>
void LobbyMenuPopup::GoTo(Page page, const Opener& open) {
    const auto lobby = TheLobby();
    if (!lobby || LobbyBase::IsOpen(open.Kind())) return;
    lobby->NonselectButton();
    lobby->SelectLobbyMenuButton(page);
    open();
    ClosePopup();
}

void LobbyMenuPopup::OnClickHandHistory() { GoTo(Page::HANDHISTORY, ui::ShowLobbyHandHistoryPopup); }
void LobbyMenuPopup::OnClickFriend() { GoTo(Page::SOCIAL, ui::ShowFriendPopup); }
void LobbyMenuPopup::OnClickInbox() { GoTo(Page::INBOX, ui::ShowInboxPopup); }
void LobbyMenuPopup::OnClickSetting() { GoTo(Page::SETTING, ui::ShowGameSettingPopup); }

// --- Others

void LobbyMenuPopup::OnClickTransfer() {
    ClosePopup();
    OpenTransfer(0, "");
}

void LobbyMenuPopup::OnClickExchange() {
    if (const auto lobby = TheLobby()) lobby->NonselectButton();
    if (PartnerPages::GotoExchange()) ClosePopup();
}

void LobbyMenuPopup::OnClickAdReward() {
    ui::ShowAdRewardPopup();
    ClosePopup();
}

}  // namespace lobby
