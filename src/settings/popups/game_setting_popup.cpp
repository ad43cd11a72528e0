/*
 * Runs the settings popups of the lobby and of the tables. Each is registered under a popup type
 * and calls Reset when it is shown. The lobby's popup takes over the back key only while there are
 * unsaved changes, and asks about them before it leaves; the table's takes it whenever it is in
 * front, and closes. What became of a save arrives separately, through OnAnswered.
 */
#include "settings/popups/game_setting_popup.h"

#include "app/config/game_config.h"
#include "app/data_manager.h"
#include "app/game_kind.h"
#include "app/game_ui_manager.h"
#include "app/process_role.h"
#include "app/signal_manager.h"
#include "app/toasts.h"
#include "commands/lobby/settings_calls.h"
#include "net/packets/lobby/system/social.h"
#include "net/session/send.h"
#include "settings/options/option.h"
#include "settings/options/pending.h"
#include "settings/options/push_consent.h"
#include "ui/openers/general.h"
#include "ui/openers/tables.h"
#include "ui/popup/popup_class.h"
#include "ui/popup/popup_controller.h"
#include "ui/popup/popup_host.h"
#include "ui/popup/popup_manager.h"

namespace settings {
namespace {

using packets::_e_si_no;
using ui::PopupManager;

const ui::PopupClass<GameSettingPopup> lobby_row(ui::PopupType::GameSetting);
const ui::PopupClass<GameSettingInGamePopup> table_row(ui::PopupType::GameSetting,
                                                       "popup_instantiate_layer_InGameSetting_new");
const ui::PopupClass<GameSettingInGamePopup> own_kind_row(ui::PopupType::GameSettingInGame);
const ui::PopupClass<InGameShortCutSettingPopup> short_cut_row(ui::PopupType::InGameShortCutSetting);

// --- What commands tell

void OnAnswered(bool taken) {
    // This goes first: when it returns true, neither the signal nor the toast below follows.
    if (OnSaveAnswered(taken)) return;
    // A refused change can be saved again.
    if (!taken) return app::SignalManager::Instance()->EmitUpdateGameSetting();
    if (IsModified()) return;  // that was another change: the player's own may have been lost with the link
    // GameSettingInGamePopup isn't looked for, so a save with only that one open brings no toast.
    if (PopupManager::Instance()->Find<GameSettingPopup>() ||
        PopupManager::Instance()->Find<InGameShortCutSettingPopup>())
        app::Toast::Wanted().Raise({engine::Terms::Text("krv_set_saves"), 0.5, app::Toast::Icon::Check});
}

const studio::Receiver answered(commands::SettingsAnswered, OnAnswered);

// -1 for a game that has no settings of its own.
int PageOf(_e_si_no game) {
    // The results are indices into _goPage. These two tests come before the range, so that a
    // tournament or all-in-or-fold game lying within it still gets its own page. The range itself
    // leans on the order of the enum: a value added between its ends gets page 0 without a change
    // here.
    if (app::IsTounamentGame(game)) return 1;
    if (app::IsAOFGame(game)) return 2;
    return game >= _e_si_no::HO_NORMAL && game <= _e_si_no::OM_SECOND ? 0 : -1;
}

// False as soon as another popup has been opened after this one, so that a popup underneath
// doesn't keep the back key.
bool IsInFront(const ui::InstantiatePopup& popup) {
    const auto popups = PopupManager::Instance()->GetPopupController();
    return !popup.IsClose() && popups && popups->GetLastInstantiatePopup() == &popup;
}

}  // namespace

bool GameSettingPopup::ShowPopup() {
    InstantiatePopup::ShowPopup();
    Reset();
    if (ui::Host().Scene() != ui::SceneType::GameRoom) {
        // Until the reply is in, the account tab's Refresh finds nothing here and shows the
        // register button.
        app::DataManager::Instance()->AgentRecommendInfo.reset();  // it may be another player's
        session::Send(packets::P_Agent_Recommend_Info_REQ{});
    }
    _screenSwipe->MoveStarted.Add(this, [this](int) { _bettingSetInputControls->Hide(); });
    if (!app::GameConfig::Current().isShowAOF && _goaofscreen) {
        _goaoftoggle->Destroy();
        _goaofscreen->Destroy();
        // The pager is rebuilt after the page and its toggle are gone, so that it no longer
        // reckons with them.
        _screenSwipe->Rebuild();
    }
    return true;
}

// The back key would lead to the home page at once.
void GameSettingPopup::OnLateFrame() {
    if (back_key_.WentDown()) OnClickBack();
    // Renewed each frame, since both conditions can change while the popup is open. With nothing
    // to save, the key is let go and does what it usually does.
    back_key_.Hold(IsInFront(*this) && IsModified());
}

void GameSettingPopup::OnHidden() {
    InstantiatePopup::OnHidden();
    // A hidden popup can't count on another OnLateFrame to let go of the key.
    back_key_.Release();
}

void GameSettingPopup::OnClickBack() {
    if (!IsModified()) return Leave();
    // One question at a time: pressing back again while it is open does nothing.
    if (question_) return;
    const auto answered = ui::Answer(this, [this](int button) {
        // Yes saves and leaves, No only leaves, and any other answer keeps the popup open with its
        // changes. Leave follows OnClickSave at once, without looking at how the save went.
        if (button == ui::CommonPopup::Yes) _saveBar->OnClickSave();
        if (button == ui::CommonPopup::Yes || button == ui::CommonPopup::No) Leave();
    });
    question_ = PopupManager::Instance()->ShowMessageBox(ui::MessageBoxPopup::E_MESSAGEBOX_TYPE::YESNO,
                                                         answered, app::Say("setting_unsaved"), {},
                                                         app::Say("setting_keep"), app::Say("setting_drop"));
}

void GameSettingPopup::Leave() {
    ClosePopup();
    app::GameUIManager::Instance()->GotoMainLobby();
}

bool GameSettingInGamePopup::ShowPopup() {
    Reset();
    _saveBar->Saved.Add(this, &GameSettingInGamePopup::ClosePopupImmediate);
    for (const auto& option : GetObject().GetAllBelow<OptionSwitch>())  // a PC's window can't shake
        if (option->Key() == "vibration") option->GetObject().SetActive(!app::ProcessRole::isMultiClient);
    return InstantiatePopup::ShowPopup();
}

// At a table, the back key leaves full-screen popups alone.
void GameSettingInGamePopup::OnLateFrame() {
    // Unlike the lobby's popup, this one closes without asking about unsaved changes.
    if (back_key_.WentDown()) ClosePopup();
    back_key_.Hold(IsInFront(*this));
}

void GameSettingInGamePopup::OnHidden() {
    InstantiatePopup::OnHidden();
    back_key_.Release();
}

// Opened again, it may stand for another table.
bool InGameShortCutSettingPopup::ShowPopup() {
    Reset();
    const int page = PageOf(_e_si_no(GetParam().GetInt("Type")));
    // With -1 from PageOf no index matches, and all pages are hidden.
    for (int i = 0; i < std::ssize(_goPage); ++i) _goPage[size_t(i)]->SetActive(i == page);
    return InstantiatePopup::ShowPopup();
}

}  // namespace settings
