/*
 * Runs the phone lobby: it fills the header, steers the bottom menu and asks the server for what
 * the pages show. OnShown refreshes the lobby on each return and starts a repeating inbox request,
 * while OnFirstRun connects the menu buttons and asks for the rake data behind the hero line.
 * _lobbytype follows choices in the menu and is set apart from opening a page. Coming back from a
 * slot machine goes through WaitAfterShowSlot, which may hold the screen black. OnHidden ends that
 * routine and the repeated request.
 */
#include "lobby/home/lobby_base.h"

#include "app/account/account_manager.h"
#include "app/data_manager.h"
#include "app/game_ui_manager.h"
#include "app/text/amounts.h"
#include "app/text/errors.h"
#include "commands/boxes.h"
#include "commands/lobby/balance_hooks.h"
#include "engine/content/terms.h"
#include "engine/core/world.h"
#include "engine/ui/ui.h"
#include "lobby/home/gold_transfer.h"
#include "lobby/home/home_channels.h"
#include "lobby/home/lobby_entry.h"
#include "lobby/home/lobby_menu_popup.h"
#include "lobby/home/lobby_popup.h"
#include "lobby/home/partner_pages.h"
#include "lobby/model/slot_list.h"
#include "login/scene_manager.h"
#include "net/packets/lobby/ranking/general.h"
#include "net/packets/lobby/system/inbox.h"
#include "net/session/send.h"
#include "profile/model/own_profile.h"
#include "tournament/model/spin_and_go_manager.h"
#include "ui/openers/games.h"
#include "ui/openers/shop.h"

namespace lobby {
namespace {

using app::AccountManager;
using app::DataManager;
using packets::_e_currency;
using session::Send;
using ui::PopupManager;

int64_t Balance(_e_currency kind) { return AccountManager::Instance()->GetCurrency(kind); }

packets::uint64 UserNumber() { return packets::uint64(AccountManager::Instance()->userNumber); }

// Fades the screen in when it is destroyed, so whichever way its owner ends, the screen doesn't
// stay black. It asks IsDark first, as something else may have lifted the black already.
struct BlackUntilEnd {
    ~BlackUntilEnd() {
        if (const auto scenes = app::SceneManager::Instance(); scenes && scenes->IsDark()) scenes->FadeIn();
    }
};

engine::Ref<Lobby> OpenLobby() { return app::GameUIManager::Instance()->GetLobby<Lobby>(); }

// The request reaches whichever lobby is current, and does nothing while there is none.
const studio::Receiver message_count(commands::RefreshMessageCount, [] {
    if (const auto lobby = OpenLobby()) lobby->RefreshMessageCount();
});

}  // namespace

// --- Life

void LobbyBase::OnShown() {
    Lobby::OnShown();
    PopupManager::Instance()->HideLoadingUI(true);
    PopupManager::Instance()->resetLockHide();
    UpdatePlayerPortrait();
    UpdateBalances();
    // Receiver 0 and gold are the defaults of TransferQuestion, so the reply is what
    // LastConditions() finds when called without arguments.
    AskTransferConditions(0, _e_currency::gold);
    PopupManager::Instance()->ClosePopup(ui::PopupType::IngameShop);
    // IsDark is read now and handed over as a value: the routine needs to know how the screen was
    // on arrival, not after its first wait.
    mCorWaitAfterShowSlot.Restart(*this, WaitAfterShowSlot(app::SceneManager::Instance()->IsDark()));
    came_at_ = engine::World::Get().clock.RealTime();
    WebCall_GetFrameInfos();
    // OnHidden cancels this through inbox_call_. Each showing starts a new call, so without the
    // cancel they would add up.
    inbox_call_ = Every(
        60, [] { session::SendQuietly(packets::P_InBox_Cnt_REQ_V2{}); }, engine::CallClock::Real);
}

bool LobbyBase::IsHomeInSight() const {
    const auto popups = PopupManager::Instance()->GetPopupController();
    // Only the popup that was opened last counts: the home page lying under another one is not in
    // sight.
    const auto last = popups ? popups->GetLastInstantiatePopup() : engine::Ref<ui::InstantiatePopup>();
    return last && last->GetPopupType() == ui::PopupType::LobbyMainPopup;
}

void LobbyBase::OnFirstRun() {
    engine::Terms::Changed().Add(this, &LobbyBase::UpdateBalances);  // "1M" is "100만" in Korean
    DataManager::Instance()->lobbySlotRotateCount = 0;
    if (bottomMenuController)
        bottomMenuController->InitializeButtons(
            [this](BottomMenuType menuType) {
                _lobbytype = GetLobbyTypeToBottomMenuType(menuType);
                if (heroAlert && menuType == BottomMenuType::Lobby) heroAlert->StopNicknameRoutine();
            },
            _lobbytype == E_LOBBY_TYPE::LOBBYMAIN);
    else
        engine::LogError("BottomMenuController is not assigned in LobbyBase.");
    RefreshMessageCount();
    UpdatePngShortCutInfo();
    // The reply can come after the lobby has gone, so the callback holds a Ref and tests it.
    // heroAlert is tested then too, because the home page sets it and may not have done so yet.
    LobbyEntry::Instance()->AskForRakeReward([self = engine::Ref(this)](bool read) {
        if (read && self && self->heroAlert) self->heroAlert->StartHeroAlert(true);
    });
}

// A key that comes too late was meant for the table that has just gone.
void LobbyBase::OnFixedFrame() {
    // Presses are offered once the lobby has stood for kTimeToSee, measured in real time from
    // OnShown.
    const bool seen = engine::World::Get().clock.RealTime() - came_at_ >= engine::UiInput::kTimeToSee;
    if (!seen) return;
    engine::Ui::Get().input.Offer(engine::Key::Escape, [] { return PopupManager::Instance()->OnAOSBack(); });
}

void LobbyBase::OnHidden() {
    Lobby::OnHidden();
    Clear(mCorWaitAfterShowSlot);
    CancelCall(inbox_call_);
}

// --- Pages

bool LobbyBase::IsOpen(const ui::PopupKind& page) {
    const auto popup = PopupManager::Instance()->GetInstantiatePopup(page);
    // A popup that is still registered but already closing counts as not open.
    return popup && !popup->IsClose();
}

LobbyBase::E_LOBBY_TYPE LobbyBase::GetLobbyTypeToBottomMenuType(BottomMenuType menuType) {
    switch (menuType) {
        case BottomMenuType::Lobby:
            return E_LOBBY_TYPE::LOBBYMAIN;
        case BottomMenuType::Ranking:
            return E_LOBBY_TYPE::RANKING;
        case BottomMenuType::Mission:
            return E_LOBBY_TYPE::MISSION;
        case BottomMenuType::Shop:
            return E_LOBBY_TYPE::SHOP;
        // Alarm and Hero land here: their pages can be opened, but have no value that this
        // function returns.
        default:
            return E_LOBBY_TYPE::Unknown;
    }
}

void LobbyBase::GotoMainLobby() { SelectButton(BottomMenuType::Lobby); }

void LobbyBase::ArriveAtMainLobby() {
    if (!bottomMenuController) return;
    _lobbytype = E_LOBBY_TYPE::LOBBYMAIN;
    // GoHome is used in place of SelectButton, so that the arrival doesn't count as a press of the
    // bar.
    bottomMenuController->GoHome();
}

void LobbyBase::SelectButton(BottomMenuType menuType, int additionalIndex) {
    if (!bottomMenuController) return;
    // Set before the button is selected, so whatever the selection sets off already reads the new
    // type.
    _lobbytype = GetLobbyTypeToBottomMenuType(menuType);
    bottomMenuController->SelectButton(menuType, additionalIndex);
}

void LobbyBase::Open(BottomMenuType menuType, int tab) {
    // Unlike SelectButton, this doesn't write _lobbytype itself.
    if (bottomMenuController) bottomMenuController->SelectButton(menuType, tab);
}

void LobbyBase::NonselectButton() {
    _lobbytype = E_LOBBY_TYPE::Unknown;
    if (bottomMenuController) bottomMenuController->NonselectButton();
}

void LobbyBase::OnClick_Liveevent() {
    NonselectButton();
    // Must follow NonselectButton, which sets the type to Unknown.
    _lobbytype = E_LOBBY_TYPE::LIVEEVENT;
    ui::ShowLiveEventPopup();
}

void LobbyBase::OnClick_Menu() { ui::ShowLobbyMenuPopup(); }
void LobbyBase::GotoExchange() { PartnerPages::GotoExchange(); }
void LobbyBase::GotoAds() { PartnerPages::GotoAds(); }

// --- The home page

void LobbyBase::UpdateSlotList() { LoadSlotList(); }
void LobbyBase::RefreshSlotButton() { SlotListCame.Raise(DataManager::Instance()->SlotListInfo); }

void LobbyBase::UpdateRakeRaceIcon() {
    packets::P_GENERAL_Event_Ranking_Exists_REQ request;
    request.request_user_no = UserNumber();
    Send(request, this, [](const packets::P_GENERAL_Event_Ranking_Exists_RES& reply) {
        // An answer with an error isn't passed on, so the tiles keep what they show.
        if (Succeeded(reply.err)) RakeRaceCame.Raise(reply);
    });
}

void LobbyBase::UpdatePngShortCutInfo() { tournament::SpinAndGoManager::Instance()->UpdateRecommendation(); }

// Back from a slot machine, the player finds the list of machines again, or hears of the lost link. The
// screen is black until then, and no longer where a table comes forward first.
engine::Routine LobbyBase::WaitAfterShowSlot(bool is_dark) {
    const auto scenes = app::SceneManager::Instance();
    std::optional<BlackUntilEnd> black;
    // When the screen wasn't dark on arrival, black stays empty and this routine fades nothing.
    if (is_dark) black.emplace();
    co_await engine::Seconds(0.2);
    // The flag is read and cleared in one step, so one visit to a machine opens the list once,
    // even if refresh starts this routine again.
    if (std::exchange(scenes->enteredSlotScene, false)) {
        ui::ShowSlotListPopup("");
        co_await engine::Seconds(0.5);
        // The list has had half a second to stand before the black lifts. Without a visit to a
        // machine, black lasts until the routine ends, after the message about a lost machine.
        black.reset();
    }
    LobbyEntry::TellOfLostMachine();
}

// --- The header

void LobbyBase::refresh() {
    UpdatePlayerPortrait();
    UpdateBalances();
    // A running routine is left alone: restarting it with false would drop its hold on the black
    // screen and begin its waits again.
    if (!mCorWaitAfterShowSlot.Running()) mCorWaitAfterShowSlot.Restart(*this, WaitAfterShowSlot(false));
}

void LobbyBase::UpdatePlayerPortrait() {
    if (_profile) _profile->ShowPlayer();
}

void LobbyBase::UpdateBalances() {
    UpdateGold();
    UpdateChip();
    // The diamond count goes through the virtual UpdateDiamond, which takes the number from its
    // caller, while the gold and chip updates read the account themselves.
    UpdateDiamond(Balance(_e_currency::jewel));
}

void LobbyBase::UpdateGold() {
    _text_gold->Set(app::DisplayChipText(Balance(_e_currency::gold), app::MoneyType::Gold));
}

void LobbyBase::UpdateChip() {
    _text_pokerchip->Set(app::DisplayChipText(Balance(_e_currency::poker_chip), app::MoneyType::Poker_Chip));
}

void LobbyBase::UpdateDiamond(int64_t diamond) { _text_diamond->SetNumber(diamond); }

void LobbyBase::RefreshMessageCount() {
    CountNewMessages([this](int count) {
        // The count is stored before the dot is set and the event raised, so listeners that read
        // it get the new one.
        DataManager::Instance()->_friendMessageAlramCount = count;
        if (_lobbyReddotController) _lobbyReddotController->SetTopMenuReddot();
        FriendMessagesCounted.Raise();
    });
}

void LobbyBase::WebCall_GetFrameInfos() {
    profile::GetUserSummary(0, this, [](const profile::UserSummary* own) {
        // Null means that no summary came, and the stored one stays.
        if (own) profile::StoreOwnSummary(*own);
    });
}

}  // namespace lobby
