#include "lobby/home/lobby_popup.h"

#include "app/data_manager.h"
#include "app/game_ui_manager.h"
#include "app/signal_manager.h"
#include "engine/ui/container.h"
#include "lobby/home/lobby_base.h"
#include "lobby/home/widgets/links/game_lists.h"
#include "login/scene_manager.h"
#include "net/packets/lobby/shared/account.h"
#include "net/packets/lobby/system/lobby.h"
#include "ui/popup/popup_class.h"
#include "ui/popup/popup_manager.h"

namespace lobby {

using app::DataManager;
using app::ESignal;
using app::SignalManager;

static const ui::PopupClass<LobbyPopup> lobby_popup_row(ui::PopupType::LobbyMainPopup);

void LobbyPopup::OnCreated() {
    InstantiatePopup::OnCreated();
    app::SceneManager::Instance()->SlotOpened.Add(this, &LobbyPopup::ClearLobbyMainPopup);
}

void LobbyPopup::OnShown() {
    InstantiatePopup::OnShown();
    const auto signals = SignalManager::Instance();
    signals->AddListener(ESignal::LobbyButtonInfo, this, &LobbyPopup::OnLobbyButtonInfo);
    signals->AddListener(ESignal::LobbyNoticeInfo, this, &LobbyPopup::OnLobbyNoticeInfo);
}

void LobbyPopup::OnHidden() {
    InstantiatePopup::OnHidden();
    if (!SignalManager::Exists()) return;
    const auto signals = SignalManager::Instance();
    signals->RemoveListener(ESignal::LobbyButtonInfo, this, &LobbyPopup::OnLobbyButtonInfo);
    signals->RemoveListener(ESignal::LobbyNoticeInfo, this, &LobbyPopup::OnLobbyNoticeInfo);
}

// The banner gives way to the greeting, a call to a seat and the bar of open tables, so that nothing else has
// to move.
void LobbyPopup::OnFrame() {
    constexpr float kLowest = 172, kHighest = 250;
    const float highest = std::max(kLowest, kHighest - heroAlert->GetObject().Size().y);
    engine::Object& banner = _bannerController->GetObject();
    const float others = page->Content()->Size().y - banner.Size().y;
    const float height = std::clamp(page->ViewSize().y - others, kLowest, highest);
    if (banner.Size().y != height) engine::Cell::Of(banner).SetSize({-1, height});
}

bool LobbyPopup::ShowPopup() {
    InstantiatePopup::ShowPopup();
    const auto popups = ui::PopupManager::Instance();
    popups->ShowPopupOnTop();
    popups->resetLockHide();
    Refresh();
    if (const auto lobby = app::GameUIManager::Instance()->GetLobby<LobbyBase>())
        lobby->heroAlert = heroAlert;
    heroAlert->StartHeroAlert(true);
    return true;
}

void LobbyPopup::RefreshAgain() {
    GetObject().SetActive(true);
    Refresh();
}

void LobbyPopup::Refresh() {
    UpdateLobbyUI();
    if (const auto lobby = app::GameUIManager::Instance()->GetLobby<LobbyBase>()) {
        lobby->UpdateSlotList();
        lobby->UpdateRakeRaceIcon();
    }
}

void LobbyPopup::UpdateLobbyUI() {
    UpdateLobbyNotice(DataManager::Instance()->LobbyNoticeListInfo.empty());
    UpdateLobbyButton(DataManager::Instance()->LobbyButtonListInfo.empty());
    UpdateRecentGameButton();
}

// An empty list leaves what is there by default.
void LobbyPopup::OnLobbyNoticeInfo(const studio::QNVariant&) {
    UpdateLobbyNotice(DataManager::Instance()->LobbyNoticeListInfo.empty());
}
void LobbyPopup::OnLobbyButtonInfo(const studio::QNVariant&) {
    UpdateLobbyButton(DataManager::Instance()->LobbyButtonListInfo.empty());
    // The new tiles don't know of the races yet.
    if (const auto lobby = app::GameUIManager::Instance()->GetLobby<LobbyBase>()) lobby->UpdateRakeRaceIcon();
}

void LobbyPopup::UpdateLobbyNotice(bool isDefault) {
    if (!_noticeBanner || !_noticeBanner->IsActive()) return;
    if (isDefault) return _noticeBanner->GenerateDefaultNotice();
    const auto data = DataManager::Instance();
    _noticeBanner->GenerateNotics(data->LobbyNoticeListInfo);
    data->IsLobbyNoticeUpdate = false;
}

void LobbyPopup::UpdateLobbyButton(bool isDefault) {
    std::vector<LobbyButton> buttons;
    if (isDefault) {
        buttons = LobbyButtonFactory::CreateDefaultLobbyButtonList();
    } else {
        const auto data = DataManager::Instance();
        for (const packets::_s_lobby_button& button : data->LobbyButtonListInfo)
            buttons.push_back(LobbyButtonFactory::ConvertToLobbyButton(button));
        data->IsLobbyButtonUpdate = false;
    }
    std::erase_if(buttons, [](const LobbyButton& button) { return !IsOffered(button.subType); });
    if (_gridView && _gridView->IsActive()) _gridView->GenerateButtons(buttons);
}

}  // namespace lobby
