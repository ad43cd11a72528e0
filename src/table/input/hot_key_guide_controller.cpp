/*
 * Finds the key markers below the panel, shows or hides their labels, and answers whether a key
 * may act now. Turn, end of game, settings, key bindings and window focus each lead to a refresh
 * of the labels or of the toggle. Labels follow mIsShowHotKey, while the toggle that sets it is
 * offered only when EnableHotKeyToggle() agrees.
 */
#include "table/input/hot_key_guide_controller.h"

#include "app/delegate_manager.h"
#include "app/game_setting_manager.h"
#include "app/process_role.h"
#include "engine/core/world.h"
#include "engine/ui/ui.h"
#include "table/input/nhplo_input_controller.h"

namespace table {
namespace {

using app::eDelegateEnum;
using app::HotKeyType;

bool KeysAreOn() {
    return app::ProcessRole::isMultiClient && app::GameSettingManager::Instance()->IsHotkeyOnOff();
}

}  // namespace

void HotKeyGuide::UpdateUI(HotKeyType type, bool wanted) {
    // The two share the label of Raise. Only the text is affected: IsActive() still compares the
    // marker's own type.
    if (type == HotKeyType::RaiseAllin) type = HotKeyType::Raise;
    const std::string key = wanted ? app::HotKeyManager::Instance()->GetHotKeyText(type, false) : "";
    _textHotKey->Set(key);
    // An unwanted label and a type without key text both end up empty, and so hidden.
    GetObject().SetActive(!key.empty());
}

void HotKeyGuide::OnFrame() {
    constexpr float kPale = 0.5f;
    GetObject().Get<engine::AlphaGroup>()->SetOpacity(engine::Ui::Get().input.TypesOn() ? kPale : 1);
}

HotKeyType HotKeyMarker::GetHotKeyType() const {
    // A text that names no type gives None instead of failing.
    return packets::FromText<HotKeyType>(_hotKeyType).value_or(HotKeyType::None);
}

void HotKeyGuideController::OnCreated() {
    using Self = HotKeyGuideController;
    const auto delegates = app::DelegateManager::Instance();
    delegates->AddListener(eDelegateEnum::UpdateMyTurn, this, &Self::OnUpdateMyTurnCallback);
    delegates->AddListener(eDelegateEnum::UpdateEndGame, this, &Self::OnUpdateEndGameCallback);
    delegates->AddListener(eDelegateEnum::UpdateGameSetting, this, &Self::OnUpdateGameSettingCallback);
    app::HotKeyManager::Instance()->Changed.Add(this, &Self::UpdateUI);
}

void HotKeyGuideController::Init(int64) { OnUpdateGameSettingCallback(); }

void HotKeyGuideController::OnUpdateGameSettingCallback() {
    ShowGuide(app::GameSettingManager::Instance()->IsShowHotkey());
    ShowToggle(EnableHotKeyToggle());
}

// Gathered anew at each call, so no list has to be kept up as controls change.
std::vector<engine::Ref<HotKeyMarker>> HotKeyGuideController::Markers() const {
    return Panel().GetObject().GetAllBelow<HotKeyMarker>(true);
}

bool HotKeyGuideController::IsActive(HotKeyType type) const {
    if (type == HotKeyType::Allin) return true;  // it only sets the amount
    const app::Hotkey* bound = app::HotKeyManager::Instance()->GetHotKey(type);
    const engine::Key key = bound ? bound->secondKey : engine::Key::None;
    // One marker is enough, but it must pass all three tests: the type, being active, and the
    // input being ready for its object and the bound key. An unbound type asks with Key::None.
    return std::ranges::any_of(Markers(), [&](const auto& marker) {
        return marker->GetHotKeyType() == type && marker->IsActive() &&
               engine::Ui::Get().input.Ready(marker->GetObject(), key);
    });
}

void HotKeyGuideController::UpdateUI() {
    for (const auto& marker : Markers())
        marker->ShowGuide(mIsShowHotKey && KeysAreOn() && engine::World::Get().Focused());
}

void HotKeyGuideController::ShowGuide(bool isShow) {
    mIsShowHotKey = isShow;
    _toggleHotKey->SetSilent(isShow);
    // The tooltip goes away on every switch; hovering brings it back only while labels are off.
    ShowMouseOver(false);
    UpdateUI();
}

void HotKeyGuideController::ShowToggle(bool isShow) { _toggleHotKey->Show(isShow); }

bool HotKeyGuideController::EnableHotKeyToggle() const {
    return KeysAreOn() && Panel()._actionControls->IsActive();
}

void HotKeyGuideController::ShowMouseOver(bool isShow) {
    _toggleToolTip->SetActive(isShow && !mIsShowHotKey);
}

}  // namespace table
