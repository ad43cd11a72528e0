#include "lobby/home/reconnect_popup.h"

#include "app/constants.h"
#include "app/data_manager.h"
#include "app/game_ui_manager.h"
#include "app/lives.h"
#include "app/login_steps.h"
#include "app/text/program.h"
#include "commands/boxes.h"
#include "engine/core/world.h"
#include "lobby/home/table_recovery.h"
#include "login/scene_manager.h"
#include "net/session/network_manager.h"
#include "net/session/session_host.h"
#include "table/model/pc_tables.h"
#include "table/model/table_common.h"
#include "table/model/table_info.h"
#include "table/model/table_info_manager.h"
#include "ui/popup/popup_class.h"
#include "ui/popup/popup_controller.h"

namespace lobby {
namespace {

using app::LoginState;
using app::SceneManager;
using session::NetworkManager;
using ui::PopupManager;
using ui::SceneType;

const ui::PopupClass<ReconnectPopup> reconnect_popup_row(ui::PopupType::Reconnect);

constexpr double kWindow = 15;  // seconds in which it tries by itself

double Now() { return engine::World::Get().clock.RealTime(); }
void SetLoginState(LoginState state) { app::LoginSteps::Current().SetState(state); }

bool IsPcLobby() { return app::ProcessRole::IsLobby() && app::ProcessRole::isMultiClient; }

// The settings are a page too on a phone, and may hold what hasn't been saved.
bool IsOnPage() {
    const auto popups = PopupManager::Instance();
    return popups->IsExistFullPopup() ||
           (!app::ProcessRole::isMultiClient && popups->GetInstantiatePopup(ui::PopupType::GameSetting));
}

// The tables that are still on screen belong to the lost link, with which their records have gone. One that
// was kept for its result stays, unless the server leads back to that tournament and tells the result there.
void RemoveLostTables() {
    const auto tables = table::TableInfoManager::Instance();
    const auto views = app::GameUIManager::Instance()->GetGameTableUI();
    if (!views) return;
    if (tables->GetTableCount() == 0) return views->RemoveAllGameTable();
    const auto& held = app::DataManager::Instance()->GetLockList();
    for (int slot = 1; slot <= table::TableCommonFuction::GetMaxTableCount(); ++slot) {
        const table::TablePtr kept = tables->GetTableInfo(slot);
        if (!kept || std::ranges::count(held, kept->mTourIndex, &packets::P_CONN_LockList::tourNo) > 0)
            session::TableViews->CloseTableView(slot);
    }
}

}  // namespace

bool ReconnectPopup::ShowPopup() {
    InstantiatePopup::ShowPopup();
    NoUseOnAosBack();
    const Type* type = GetParam().GetObject<Type>("Type");
    SetType(type ? *type : Type::Reconnecting);
    if (table::PcLobby) table::PcLobby->FocusLobby();
    return true;
}

void ReconnectPopup::OnHidden() {
    InstantiatePopup::OnHidden();
    Clear(mCorDoUpdateTime);
}

void ReconnectPopup::SetType(Type type) {
    const bool was_trying = mCorDoUpdateTime.Running();
    _type = type;
    PopupManager::Instance()->HideForceLoading();  // what waited for the lost link
    switch (type) {
        case Type::Success:
            Clear(mCorDoUpdateTime);
            ShowState("reconnect_done");
            ResendReqByCurrentPage();
            if (ui::Host().Scene() != SceneType::Slot) After(1, [this] { EndWithSuccess(); });
            return;
        case Type::Fail:
            Clear(mCorDoUpdateTime);
            return ShowState("reconnect_failed");
        case Type::isLsConnectedReconnecting:
            NetworkManager::Instance()->ReconnectDisconnect();
            break;
        case Type::Reconnecting:
            SetLoginState(LoginState::LS_Reconnect);
            break;
        default:
            break;
    }
    // Losing the link once more, or a second popup of this kind, gives no more time.
    if (!was_trying) _startTime = Now();
    mCorDoUpdateTime.Restart(*this, DoUpdateTime());
    ShowState("reconnect_trying");
}

void ReconnectPopup::ShowState(const char* term) {
    _textTitle->SetTerm(term);
    _textState->SetTerm(term + std::string("_text"));
    const auto show = [](const engine::Ref<engine::Object>& part, bool shown) {
        if (part) part->SetActive(shown);
    };
    show(_goLoadingUI, _type != Type::Success && _type != Type::Fail);
    show(_goDone, _type == Type::Success);
    show(_goRetryButtons, _type == Type::Fail);
    show(_goCloseBtn, _type == Type::Fail && ui::Host().Scene() == SceneType::Intro);
}

engine::Routine ReconnectPopup::DoUpdateTime() {
    co_await engine::RealSeconds(5);
    while (Now() - _startTime <= kWindow) {
        SetLoginState(_type == Type::GetWebConfig ? LoginState::Download_Config : LoginState::LS_Reconnect);
        co_await engine::RealSeconds(4);
    }
    SetType(Type::Fail);
}

// --- After a success

void ReconnectPopup::ResendReqByCurrentPage() {
    switch (ui::Host().Scene()) {
        case SceneType::Lobby:
            // Into a machine, which has no tables: the lobby rejoins them when the player is back.
            if (SceneManager::Instance()->IsChanging()) break;
            if (HasTablesToRejoin()) {
                ReconnectGameRoom();
                table::TableInfoManager::Instance()->OpenReservedBehind();
                break;
            }
            RemoveLostTables();  // those that were watched from behind the lobby
            if (!IsOnPage()) {
                PopupManager::Instance()->GetPopupController()->ResetPopupType();
                app::GameUIManager::Instance()->GotoMainLobby();
            }
            break;
        case SceneType::GameRoom:
            ReconnectGameRoom();
            break;
        case SceneType::Slot:
            ReconnectSlot();
            break;
        default:
            break;
    }
    if (IsPcLobby() && std::exchange(SceneManager::Instance()->reconnectedSlotScent, false))
        commands::TellTerm("slot_disconnect_lobby");
    NetworkManager::Instance()->_relogin = false;
    app::LinkRestored.Raise();
}

void ReconnectPopup::ReconnectGameRoom() {
    if (IsPcLobby()) StartWindowsAnew();
    RemoveLostTables();
    table::TableInfoManager::Instance()->ClearReserveTableIndex();
    RejoinTables();
}

void ReconnectPopup::ReconnectSlot() {
    const auto scenes = SceneManager::Instance();
    scenes->enteredSlotScene = false;
    scenes->reconnectedSlotScent = true;
    PopupManager::Instance()->CloseAllMsgPopup();
    PopupManager::Instance()->CloseAllPopup();
    scenes->FadeOut([scenes] { scenes->ChangeScene(SceneType::Lobby); });
}

// --- Buttons

// Twice in vain: the login begins anew.
void ReconnectPopup::OnClickTryAgain() {
    if (ui::Host().Scene() == SceneType::Intro || std::exchange(_triedAgain, true)) return StartOver();
    SetType(Type::Reconnecting);
}

void ReconnectPopup::StartOver() {
    ClosePopup();
    NetworkManager::Instance()->ReturnToIntro();
}

void ReconnectPopup::OnClickQuit() { app::ApplicationQuit(); }

void ReconnectPopup::OnClickDontTouch() { EndWithSuccess(); }

// Nobody tells an open popup that the link was lost again. After a touch, it may be looked for already.
void ReconnectPopup::EndWithSuccess() {
    if (_type != Type::Success) return;
    NetworkManager::Instance()->_relogin ? SetType(Type::Reconnecting) : ClosePopup();
}

}  // namespace lobby
